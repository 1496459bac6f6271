/*
 * Brings ranking entries of differing shapes into one RankedPlayer, and makes the same for the
 * player from local data, so that windows needn't know which answer a place came from. Further
 * helpers write out campaign progress, show a change of rank, and open details on a tapped hero or
 * player.
 */
#include "gamelogic/rank/RankedPlayer.h"

#include "gamecore/GameData.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/told.h"
#include "gamelogic/rank/Openers.h"
#include "protocol/common/Messages.h"
#include "protocol/records/ArenaInfo.h"
#include "protocol/records/OfficeInfo.h"
#include "tables/formation/FormationEnums.h"

namespace {

int ownArenaRank() {
    // The told arena data goes first, then the record held by the arena handler; with neither the
    // rank is 0.
    if (const auto arena = ifTold<ArenaInfo>()) return arena->ArenaBaseInfo.Rank;
    const auto& held = g_Self->kArenaHandler->ArenaBaseInfo;
    return held ? held->Rank : 0;
}

std::string ownLegion() {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    return legion.isInLegion() ? legion.detail().LegionBaseInfo.LegionName : "";
}

}  // namespace

RankedPlayer readRanked(const Value& entry, ERankTab tab) {
    // The place lies in RankInfo for FV and directly in the entry for the other tabs. The player
    // lies directly in an arena entry and in PlayerBaseInfo otherwise.
    const auto flat = readAs<RankedHero>(entry);
    const RankPlace place = tab == ERankTab::FV ? readAs<RankedEntry>(entry).RankInfo : RankPlace(flat);
    const PlayerInfo player = tab == ERankTab::Arena ? readAs<PlayerInfo>(entry) : flat.PlayerBaseInfo;
    RankedPlayer ranked{.player = player,
                        .rank = place.Rank,
                        .power = tab == ERankTab::Arena ? player.FV : place.RankValue,
                        .headId = player.HeadId,
                        .level = player.Level};
    // Only one of the two is filled in, so legion stays without a value for FV, which differs from
    // an empty legion name.
    if (tab == ERankTab::FV)
        ranked.change = place.RankChange;
    else
        ranked.legion = player.LegionName;
    // Replaces the player's face and level set above with the hero's, so it has to come after
    // them.
    if (tab == ERankTab::HeroBestFV) {
        ranked.hero = flat.HeroDetail;
        ranked.headId = ranked.heroBase().AvatarId;
        ranked.level = ranked.heroBase().Level;
    }
    return ranked;
}

RankedPlayer ownRank(ERankTab tab) {
    // The office isn't part of the base info, so it is added to the card before the card is read
    // as a PlayerInfo.
    Value card = toValue(g_GameData.BaseInfo);
    if (const auto office = ifTold<OfficeInfo>())
        card.set("OfficeId", office->OfficeId).set("OfficeQuality", office->OfficeQuality);
    RankedPlayer own{.player = readAs<PlayerInfo>(card),
                     .power = g_Self->getFightValue(),
                     .headId = g_GameData.BaseInfo.HeadId,
                     .level = g_Self->getLevel()};
    if (tab == ERankTab::Arena) {
        own.rank = ownArenaRank();
        own.legion = ownLegion();
    } else {
        // Tabs other than the arena take the place from the FV ranking; a player without one there
        // gets rank 0 and no change.
        const auto told = readAs<RankingTold>(g_Self->kRankHandler->FVRankData).SelfRankInfo;
        own.rank = told ? told->Rank : 0;
        own.change = told ? told->RankChange : 0;
    }
    return own;
}

std::string chapterLevelText(const RankPlace& place) {
    const int reached = static_cast<int>(place.RankValue);
    // A value of 120003 gives 120003 / 10000 = 12 and 120003 % 10 = 3, so "12-3".
    return fmt::format("{}-{}", reached / 10000, reached % 10);
}

void lookAtRanked(const RankedPlayer& ranked) {
    // readRanked fills in the hero for the HeroBestFV tab alone; entries of other tabs lead to the
    // player.
    if (ranked.hero.isRecord())
        showRankTipSingleWnd(ranked.hero);
    else
        lookAtPlayer(ranked.player.PlayerId);
}

void lookAtPlayer(const ToldId& playerId) {
    // A tap on oneself ends in a hint, without a request.
    if (playerId == g_Self->getPlayerId()) return g_Self->tipTouchSelf();
    const bool isFriend = g_Self->kFriendHandler->isFriendByRoleId(playerId);
    ask::WS_Player_Formation_Req(playerId, isFriend ? EFormationTip::Friend : EFormationTip::Stranger);
}

// A rise is positive. For -2 the row shows the picture for a fall and the text "-2"; for 0 the
// whole part is hidden, whatever is set in it.
void showRankChange(Parts& row, int places) {
    row.setShown("change", places != 0);
    row.setPicture("spChange", places > 0 ? "image/rank/rank_up.png" : "image/rank/rank_down.png");
    row.setText("lbChange", std::to_string(places));
}
