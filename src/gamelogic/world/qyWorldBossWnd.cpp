/*
 * Shows the world boss, the player's fights against it and the hours of the fight, and leads to
 * the battle. The window draws from copies of the handler's data, which showBoss renews whenever
 * news comes, and onSecond only moves the clock. Fights, the end of a wait and the boost are
 * bought by requests, whose obstacles and prices stand in the terms below, while fight chooses
 * which request or window is next.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/home/WorldBossHours.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onceMore.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/records/WorldBoss.h"
#include "protocol/world/Messages.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/world/WorldSettings.h"

namespace {

enum Text { AsksToClear = 24430, StartsIn = 24432, EndsIn = 24433, IsAway = 24437, Inspire = 24438 };

WorldBoss::Self today() { return g_Self->kWorldHandler->worldBossSelfInfo.value_or(WorldBoss::Self()); }

/// Why nobody fights now.
std::string whyAway() {
    // A beaten boss is told before the hours, so the player learns that waiting is of no use. An
    // unknown boss is no reason by itself.
    const auto& boss = g_Self->kWorldHandler->worldBossInfo;
    if (boss && boss->DeadTm != 0) return getStringTable(texts::BossIsBeaten);
    return tellIf(!WorldBossHours::today().isFightOn(), IsAway);
}
std::string whileItFights(const Value&) { return whyAway(); }
OnceMore moreFights(const Value&) { return moreWorldBossFights(today(), g_Self->getVipLevel()); }

// Each of the three is held back while nobody can fight, so no diamonds are spent on a boss that
// is beaten or away.
const AskFirst terms = {
    {MSG_ID::WS_WorldBoss_BuyFightTimes_Req,
     onceMore(moreFights, texts::AskToBuyFight, texts::NoMoreToBuy, whileItFights)},
    {MSG_ID::WS_WorldBoss_ClearCD_Req,
     {.obstacle = whileItFights,
      .price = [](const Value&) { return inDiamonds(m_kWorldBossCfg.clearCDCostDiamond); },
      .offer = [](const Value&) { return formatText(AsksToClear, m_kWorldBossCfg.clearCDCostDiamond); }}},
    {MSG_ID::WS_WorldBoss_Inspire_Req,
     {.obstacle = whileItFights,
      .price = [](const Value&) { return inDiamonds(m_kWorldBossCfg.InspireCostDiamond); },
      .gain = [](const Value&) { return getStringTable(Inspire); }}},
};

// inTheWayOf makes a check for the request, and the last brackets run it at once, which tells why
// another fight can't be bought.
std::string whyNoMore() {
    return inTheWayOf([] { return request::WS_WorldBoss_BuyFightTimes(); })();
}

/// The boss that all players of the server fight together.
class qyWorldBossWnd : public qyBaseWnd {
public:
    qyWorldBossWnd() : qyBaseWnd("world/boss") {}

    void refresh() {
        showBoss();
        // The answer leads to showBoss and not back here, or each answer would ask for the next
        // without end.
        ask::WS_WorldBoss_GetInfo_Req();
    }

private:
    void build() override {
        // With fights left only the boss or the hour can stand in the way. Without them the tap is
        // stopped only when no more can be bought, and otherwise goes on to fight, which asks for
        // the purchase.
        onTapUnless(
            part<Button>("btnFight"), [] { return today().FightCount > 0 ? whyAway() : whyNoMore(); },
            [this] { fight(); });
        onTapSend(part<Button>("btnBuy"), [] { return request::WS_WorldBoss_BuyFightTimes(); });
        onTapUnless(part<Button>("btnInspire"), whyAway, [] { showWorldBossInspire(); });
        onTapSend(part<Button>("btnClear"), [] { return request::WS_WorldBoss_ClearCD(); });
        onTap("btnRank", [] { ask::WS_WorldBoss_DamageRank_Req(); });
        onTap("btnAward", [] { showWorldBossAward(); });
        onTap("btnRankAward", [] { showRuleWorldBossWnd(); });
        redDot("btnAward", [this] { return self_.AwardState != EWorldBossAwardState::None; });
        on(qyGameEvent::Event_WorldBoss_GetInfo_Ack, [this] { showBoss(); });
        on(qyGameEvent::Event_WorldBoss_Inspire_Ack, [this] { showBoss(); });
        // The fights and the hours belong to a day, and news may have been missed while the
        // connection was down, so both ask the server again.
        onWhileShown({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected}, [this] { refresh(); });
    }

    void onSecond() override { showHours(); }

    void showBoss() {
        const qyWorldHandler& world = *g_Self->kWorldHandler;
        const bool isKnown = world.worldBossInfo && world.worldBossSelfInfo;
        setShown("boss", isKnown);
        setShown("fights", isKnown);
        // Without both records nothing is copied, and the old boss_ and self_ stay as they were.
        if (!isKnown) return;
        boss_ = *world.worldBossInfo;
        self_ = *world.worldBossSelfInfo;
        showFigure();
        std::string life = percentLeftText(boss_.HpPercent);
        life.pop_back();  // its sign stands in the text
        part<Progress>("barHp").setPercent(boss_.HpPercent);
        setText("lbHp", formatText(texts::LifeLeft, life));
        setShown("spBeaten", boss_.DeadTm != 0);
        setShown("spInspired", !world.worldBossBuffList.empty());
        setShown("btnAward", self_.AwardState != EWorldBossAwardState::None);
        setText("lbHurt", formatText(texts::DamageDealt, amountText(self_.HurtHp)));
        setText("lbFights", formatText(texts::FightsLeft, self_.FightCount));
        showCoolDown();
        showHours();
    }

    /// One who stands there already goes on moving.
    void showFigure() {
        // Stores the new id and compares it with the last one. Going from 0 to 5 shows the figure;
        // from 5 to 5 it is left alone, so its movement doesn't start again with every answer.
        if (std::exchange(shownBossId_, boss_.BossId) == boss_.BossId) return;
        setText("lbName", g_HeroTable.getOrEmpty(boss_.BossId).name.text);
        part<Pedestal>("figure").show(boss_.BossId);
    }

    void showCoolDown() {
        // After the boss is beaten no wait is shown, even if FightTm still lies ahead.
        const double wait = boss_.DeadTm != 0 ? 0 : secondsToWait();
        setShown("coolDown", wait > 0);
        // The row hides itself at the end of the count, without waiting for news.
        if (wait > 0) countDown("lbCoolDown", wait, [this] { setShown("coolDown", false); });
    }

    void showHours() {
        // With 600 seconds to the start and 4200 to the end it counts the 600; once the start is
        // past it counts to the end, and after that the line is empty.
        const auto [toStart, toEnd] = WorldBossHours::today();
        const bool isAhead = toStart > 0;
        setText("lbTime", toEnd <= 0 ? ""
                                     : formatText(isAhead ? StartsIn : EndsIn,
                                                  qyUtil::SprintfHHMMSS(isAhead ? toStart : toEnd)));
    }

    // Worked out anew at each call, so fight sees the wait as it is at the tap and not as it was
    // when last shown.
    double secondsToWait() const { return secondsUntil(self_.FightTm); }

    void fight() {
        // The order matters: a fight is bought before a wait is cleared, so nobody pays to end a
        // wait with no fight left. Each purchase ends the tap here, and the player taps again when
        // it is done.
        if (self_.FightCount <= 0) return ask::WS_WorldBoss_BuyFightTimes_Req();
        if (secondsToWait() > 0) return ask::WS_WorldBoss_ClearCD_Req();
        hide();
        // The formation window is told whether the player is inspired, read from the handler at
        // this moment.
        showEmbattleWorldBoss(boss_.BossId, !g_Self->kWorldHandler->worldBossBuffList.empty());
    }

    WorldBoss::Boss boss_;
    WorldBoss::Self self_;
    int shownBossId_ = 0;
};

const RegisterWnd<qyWorldBossWnd> registered(showWorldBoss);

}  // namespace
