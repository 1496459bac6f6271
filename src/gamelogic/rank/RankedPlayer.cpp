#include "gamelogic/rank/RankedPlayer.h"

#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/rank/Openers.h"
#include "tables/formation/FormationEnums.h"

namespace {

int ownArenaRank() {
    const Value& told = g_GameData["SelfArenaInfo"];
    if (told.isTable()) return told["ArenaBaseInfo"]["Rank"].integer();
    const auto& held = g_Self->kArenaHandler->ArenaBaseInfo;
    return held ? held->Rank : 0;
}

std::string ownLegion() {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    return legion.isInLegion() ? legion.detail().LegionBaseInfo.LegionName : "";
}

}  // namespace

RankedPlayer readRanked(const Value& entry, ERankTab tab) {
    const Value& player = tab == ERankTab::Arena ? entry : entry["PlayerBaseInfo"];
    const Value& place = tab == ERankTab::FV ? entry["RankInfo"] : entry;
    RankedPlayer ranked{.player = player,
                        .rank = place["Rank"].integer(),
                        .power = place[tab == ERankTab::Arena ? "FV" : "RankValue"].number(),
                        .headId = player["HeadId"].integer(),
                        .level = player["Level"].integer()};
    if (tab == ERankTab::FV) {
        ranked.change = place["RankChange"];
    } else {
        ranked.legion = player["LegionName"].text();
    }
    if (tab == ERankTab::HeroBestFV) {
        ranked.hero = entry["HeroDetail"];
        ranked.headId = ranked.hero["HeroBaseInfo"]["AvatarId"].integer();
        ranked.level = ranked.hero["HeroBaseInfo"]["Level"].integer();
    }
    return ranked;
}

RankedPlayer ownRank(ERankTab tab) {
    Value player = toValue(g_GameData.BaseInfo);
    const Value& office = g_GameData["OfficeBaseInfo"];
    player.set("OfficeId", office["OfficeId"]).set("OfficeQuality", office["OfficeQuality"]);
    RankedPlayer own{.player = player,
                     .power = g_Self->getFightValue(),
                     .headId = g_GameData.BaseInfo.HeadId,
                     .level = g_Self->getLevel()};
    if (tab == ERankTab::Arena) {
        own.rank = ownArenaRank();
        own.legion = ownLegion();
    } else {
        const Value& place = g_Self->kRankHandler->FVRankData["SelfRankInfo"];
        own.rank = place["Rank"].integer();
        own.change = place["RankChange"];
    }
    return own;
}

std::string chapterLevelText(const Value& place) {
    const int reached = place["RankValue"].integer();
    return fmt::format("{}-{}", reached / 10000, reached % 10);
}

void lookAtRanked(const RankedPlayer& ranked) {
    if (ranked.hero.isRecord())
        showRankTipSingleWnd(ranked.hero);
    else
        lookAtPlayer(ranked.player["PlayerId"].whole());
}

void lookAtPlayer(std::int64_t playerId) {
    if (playerId == g_Self->getPlayerId()) return g_Self->tipTouchSelf();
    const bool isFriend = g_Self->kFriendHandler->isFriendByRoleId(playerId);
    g_WsMsgHandler->WS_Player_Formation_Req(playerId,
                                            isFriend ? EFormationTip::Friend : EFormationTip::Stranger);
}

void showRankChange(Parts& row, const Value& change) {
    const int places = change.integer();
    row.setShown("change", places != 0);
    row.setPicture("spChange", places > 0 ? "image/rank/rank_up.png" : "image/rank/rank_down.png");
    row.setText("lbChange", std::to_string(places));
}
