#include "gamecore/player/welfare/qyActivityHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/welfare/qyActForceAwardTable.h"

namespace {
const Value& chapterAwards() { return g_GameData["ActivityAct"]["ForceAward"]; }
const Value& onlineBoxes() { return g_GameData["ActivityAct"]["OnlineBox"]; }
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

const Value& qyActivityHandler::getOnlineSlotInfo(int index) const {
    return onlineBoxes()["SlotList"].entryWith("Index", index);
}

bool qyActivityHandler::hasBoxSlot() const {
    return anyRow(onlineBoxes()["SlotList"], [](const Value& slot) {
        return equals(slot["BoxId"], 0) && slot["Vip"].number() <= g_Self->getVipLevel();
    });
}

bool qyActivityHandler::hasOnlineFreeRand() const {
    const Value& boxes = onlineBoxes();
    return boxes["RandomCount"].number() < boxes["DailyCount"].number() &&
           boxes["RandomCost"].number() <= 0 && hasBoxSlot();
}

bool qyActivityHandler::hasOnlineBoxCanGet() const {
    return anyRow(onlineBoxes()["SlotList"], [](const Value& slot) {
        return slot["BoxId"].number() != 0 && serverNow() >= slot["EndTm"].number();
    });
}

bool qyActivityHandler::hasCreateRoleAwardNotify() const {
    return equals(g_GameData["ActivityAct"]["AccountAward"]["CreateRole"]["IsAward"], 0);
}
