/*
 * Stamps stacks with the moment they run out and tells whether that moment has come. A veteran's
 * share starts the clock for each timed item in the bag.
 */
#include "localserver/bag/TimeLimits.h"

#include "localserver/ServerTime.h"
#include "localserver/role/NewRole.h"
#include "tables/bag/qyItemTable.h"

void startTimeLimit(Role& role, int templateId) {
    const int days = g_ItemTable.getOrEmpty(templateId).timeLimit;
    const ItemEntry* held = role.game.BagItemList.find(templateId);
    if (days <= 0 || !held) return;
    ItemEntry stack = *held;
    stack.TimeLimit = static_cast<double>(serverTime() + days * kSecondsADay);
    role.game.BagItemList.put(stack);
}

bool hasExpired(const ItemEntry& stack) {
    // A TimeLimit of 0 means the stack never expires.
    return stack.TimeLimit != 0 && stack.TimeLimit <= static_cast<double>(serverTime());
}

static const VeteranShare timedItems{[](Role& role) {
    for (const qyItemRecord& item : g_ItemTable.records()) startTimeLimit(role, item.id);
}};
