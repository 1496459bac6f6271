/*
 * Shows a layer with an opponent and leads the player into the fight. refresh() keeps the tower's
 * data, picks the buttons by whether the opponent is beaten and whether a sweep reaches further,
 * and starts the reveal. onFight() works from the kept data: the scene walks the player up first,
 * and the line-up opens only when the walk is over.
 */
#include "gamelogic/tower/qyPataWnd_Fight.h"

#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/result/ResultReveal.h"
#include "platform/Log.h"
#include "protocol/records/PlayerLineUp.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataMatchBossTable.h"

namespace {

constexpr int kSweepsUpTo = 10838;
constexpr double kStep = 0.25;
constexpr float kAlone = 425, kBesideSweep = 618;

}  // namespace

qyPataWnd_Fight::qyPataWnd_Fight(Parts& wnd, TowerScene& scene) : wnd_(wnd), scene_(scene) {
    wnd.onTap("btnFight", [this] { onFight(); });
    wnd.onTap("btnChallenge", [this] { onFight(); });
}

void qyPataWnd_Fight::refresh(const PataInfo& tower) {
    // Kept even when the layer has no opponent, so that onFight() refuses by the new data and not
    // by that of the layer before.
    tower_ = tower;
    isWalking_ = false;
    const auto& opponent = tower.FightLayerInfo.PlayerInfo;
    if (!opponent) return;
    const bool isBeaten = tower.FightLayerInfo.FightResultState != 0;
    // A sweep must lead beyond this layer: with TodaySaoDangLayer at 20 it is offered on layer 12,
    // but not on layer 20 itself.
    const bool canSweep = !isBeaten && tower.BaseInfo.TodaySaoDangLayer > tower.BaseInfo.Layer;
    showOpponent(opponent->PlayerBaseInfo);
    wnd_.setShown("nodeFight", true);
    Node& fight = wnd_.part("btnFight");
    fight.setPosition(canSweep ? kBesideSweep : kAlone, fight.position().y);
    wnd_.setShown("btnChallenge", !isBeaten);
    wnd_.setShown("btnFight", !isBeaten);
    wnd_.setShown("btnSweep", canSweep);
    wnd_.setShown("lbSweep", canSweep);
    wnd_.setShown("btnNext", isBeaten && tower.BaseInfo.Layer < g_PataLayerBaseTable.number());
    wnd_.setText("lbSweep", formatText(kSweepsUpTo, tower.BaseInfo.TodaySaoDangLayer));

    ResultReveal reveal(wnd_.part("nodeFight"), 0);
    for (const char* name : {"opponent", "opponentInfo", "btnFight", "btnSweep"})
        reveal.add(wnd_.part(name), kStep);
    reveal.add(wnd_.part("lbSweep"), 0);
    reveal.add(wnd_.part("btnNext"), kStep);
}

void qyPataWnd_Fight::offerOnlySweep() {
    wnd_.setShown("nodeFight", true);
    wnd_.setShown("btnFight", false);
    wnd_.setShown("lbSweep", false);
    wnd_.setShown("btnSweep", true);
}

void qyPataWnd_Fight::showOpponent(const BattleInfo::Player& player) {
    if (const auto* row = g_PataMatchBossTable.getRecord(tower_.BaseInfo.Layer))
        wnd_.setDigits("dgBaseScore", row->baseScore);
    wnd_.setText("lbName", player.RoleName);
    wnd_.setText("lbLevel", levelText(player.Level));
    wnd_.setDigits("dgPower", std::floor(player.FV));

    const int heroId = player.HeadId;
    // Without a hero record there is no figure to place, so the method ends before it shows the
    // opponent and their info.
    if (!g_HeroTable.getRecord(heroId))
        return platform::logWarning("The tower's opponent has the look of hero {}, whom nobody knows",
                                    heroId);
    scene_.placeOpponent(heroId, tower_.FightLayerInfo.FightResultState != 0);
    wnd_.setShown("opponent", true);
    wnd_.setShown("opponentInfo", true);
}

void qyPataWnd_Fight::onFight() {
    if (isWalking_ || tower_.FightLayerInfo.FightResultState != 0 || !tower_.FightLayerInfo.PlayerInfo)
        return;
    // Keeps a second tap from starting another walk. It falls again when the walk ends or new data
    // arrives, so the same opponent can be challenged once more.
    isWalking_ = true;
    wnd_.setShown("btnClose", false);
    scene_.walkToOpponent([this] {
        isWalking_ = false;
        showEmbattlePata(PlayerLineUp{.HeroList = tower_.FightLayerInfo.PlayerInfo->HeroList},
                         tower_.BaseInfo.Layer);
    });
}
