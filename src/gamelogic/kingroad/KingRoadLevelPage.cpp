#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "gamelogic/kingroad/Openers.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"

std::optional<AwardTrack> KingRoadLevelPage::read() const {
    const Value& info = g_Self->kKingRoadHandler->KingRoadAwardInfo;
    if (!info.isRecord()) return std::nullopt;
    AwardTrack road{.reached = info["KingLevel"].integer(),
                    .takenByAll = info["NormalAwardLv"].integer(),
                    .takenByBuyers = info["KingAwardLv"].integer(),
                    .isBought = info["KingState"].integer() == 1};
    for (const auto& level : g_KingRoadLevelTable.records())
        road.levels.push_back({level.level, level.awardLow, level.awardHigh});
    return road;
}

/// The server gives what both tracks have up to that level.
void KingRoadLevelPage::claim(int level) const { g_WsMsgHandler->WS_KingRoad_GetLevelAward_Req(level); }

void KingRoadLevelPage::sell() const { showKingRoadActiveWnd(); }
