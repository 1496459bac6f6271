#include "gamecore/player/welfare/qyActivityHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/welfare/qyActForceAwardTable.h"

namespace {
const Value& chapterAwards() { return g_GameData["ActivityAct"]["ForceAward"]; }
}  // namespace

bool qyActivityHandler::isBar50Getted(int chapter) const {
    return chapterAwards()["RecordList"].contains(chapter);
}

bool qyActivityHandler::isBar50Over() const {
    return !chapterAwards().isTable() ||
           std::ranges::all_of(g_ActForceAwardTable.records(),
                               [&](const auto& award) { return isBar50Getted(award.fid); });
}

bool qyActivityHandler::hasBar50Gift() const {
    return chapterAwards().isTable() &&
           std::ranges::any_of(g_ActForceAwardTable.records(), [&](const auto& award) {
               return !isBar50Getted(award.fid) && g_Self->kWarPathHandler->bForcePassed(award.fid);
           });
}

bool qyActivityHandler::hasCreateRoleAwardNotify() const {
    return equals(g_GameData["ActivityAct"]["AccountAward"]["CreateRole"]["IsAward"], 0);
}
