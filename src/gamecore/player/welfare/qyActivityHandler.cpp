/*
 * Works out from the standing activities what the player can collect: chapter awards, boxes for
 * time online and the award for a created role. Each query reads its activity anew through
 * `standing`, which gives nothing until the server has told of it, so each has to settle what an
 * untold activity means. Nothing is stored or sent here.
 */
#include "gamecore/player/welfare/qyActivityHandler.h"

#include "base/data/entryWith.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "tables/welfare/qyActForceAwardTable.h"

namespace {

std::optional<ChapterAwards> chapterAwards() { return standing<ChapterAwards>("ForceAward"); }

bool hasSlot(bool (*isMeant)(const OnlineBoxes::Slot& slot)) {
    const auto boxes = standing<OnlineBoxes>("OnlineBox");
    return boxes && std::ranges::any_of(boxes->SlotList, isMeant);
}

}  // namespace

bool qyActivityHandler::isBar50Getted(int chapter) const {
    const auto awards = chapterAwards();
    return awards && std::ranges::count(awards->RecordList, chapter) > 0;
}

bool qyActivityHandler::isBar50Over() const {
    // Untold awards count as over, although `isBar50Getted` calls each of them not taken.
    return !chapterAwards() || std::ranges::all_of(g_ActForceAwardTable.records(), [&](const auto& award) {
        return isBar50Getted(award.fid);
    });
}

bool qyActivityHandler::hasBar50Gift() const {
    // The first test is needed because `isBar50Getted` is false for untold awards: every cleared
    // chapter would seem to have a gift.
    return chapterAwards() && std::ranges::any_of(g_ActForceAwardTable.records(), [&](const auto& award) {
               return !isBar50Getted(award.fid) && g_Self->kWarPathHandler->bForcePassed(award.fid);
           });
}

std::optional<OnlineBoxes::Slot> qyActivityHandler::getOnlineSlotInfo(int index) const {
    const OnlineBoxes boxes = standing<OnlineBoxes>("OnlineBox").value_or(OnlineBoxes());
    // Looks for the slot's own `Index`, not its position in the list. The entry belongs to the
    // local `boxes`, so it is copied out.
    const auto* slot = entryWith(boxes.SlotList, &OnlineBoxes::Slot::Index, index);
    return slot ? std::optional(*slot) : std::nullopt;
}

bool qyActivityHandler::hasBoxSlot() const {
    return hasSlot([](const auto& slot) { return slot.isEmpty() && slot.Vip <= g_Self->getVipLevel(); });
}

bool qyActivityHandler::hasOnlineFreeRand() const {
    const auto boxes = standing<OnlineBoxes>("OnlineBox");
    return boxes && boxes->rollsLeft() > 0 && boxes->RandomCost <= 0 && hasBoxSlot();
}

bool qyActivityHandler::hasOnlineBoxCanGet() const {
    // A box can be taken from the very second of its `EndTm`.
    return hasSlot([](const auto& slot) { return !slot.isEmpty() && secondsUntil(slot.EndTm) <= 0; });
}

bool qyActivityHandler::hasCreateRoleAwardNotify() const {
    return standing<AccountAward>("AccountAward").value_or(AccountAward()).CreateRole.IsAward == 0;
}
