/*
 * Works out from a slot's end time how long its box still takes, what skipping that costs and
 * whether it waits behind another.
 */
#include "gamelogic/welfare/onlineBoxes.h"

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "tables/welfare/WelfareSettings.h"

double secondsLeft(const OnlineBoxes::Slot& slot) { return std::max(secondsUntil(slot.EndTm), 0.0); }

int priceToOpen(const OnlineBoxes::Slot& slot) {
    return Value(secondsLeft(slot) / 60 * kOnlineTable.cdMinuteCost).integer();
}

// EndTm includes the waits ahead: with 900 seconds left and 600 of its own, the box begins in 300.
bool isQueueing(const OnlineBoxes::Slot& slot) { return secondsLeft(slot) > getCdByBoxid(slot.BoxId); }

bool isLocked(const OnlineBoxes::Slot& slot) { return slot.Vip > g_Self->getVipLevel(); }

bool hasRoom(const OnlineBoxes& boxes) {
    return std::ranges::any_of(boxes.SlotList,
                               [](const auto& slot) { return slot.isEmpty() && !isLocked(slot); });
}
