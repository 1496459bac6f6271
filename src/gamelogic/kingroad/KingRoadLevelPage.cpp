/*
 * Feeds the shared page of award tracks with the king road: the server's record says how far the
 * player is and what is taken, the table says what each level gives.
 */
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "gamelogic/kingroad/Openers.h"
#include "protocol/kingroad/Messages.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"

std::optional<AwardTrack> KingRoadLevelPage::read() const {
    const auto& info = g_Self->kKingRoadHandler->KingRoadAwardInfo;
    // Until the server has told the awards there is no track, which differs from a track at level
    // 0.
    if (!info) return std::nullopt;
    AwardTrack road{.reached = info->KingLevel,
                    .takenByAll = info->NormalAwardLv,
                    .takenByBuyers = info->KingAwardLv,
                    .isBought = info->isBought()};
    // The low award is passed before the high one, in the order in which AwardTrack's levels take
    // them.
    for (const auto& level : g_KingRoadLevelTable.records())
        road.levels.push_back({level.level, level.awardLow, level.awardHigh});
    return road;
}

/// The server gives what both tracks have up to that level.
void KingRoadLevelPage::claim(int level) const { ask::WS_KingRoad_GetLevelAward_Req(level); }

void KingRoadLevelPage::sell() const { showKingRoadActiveWnd(); }
