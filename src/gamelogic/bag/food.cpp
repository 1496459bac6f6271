/*
 * Counts come from the player's bag at the moment of the call; a count of zero greys the icon, and
 * any other count lifts the grey again.
 */
#include "gamelogic/bag/food.h"

#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "tables/bag/qyItemTable.h"

int heldOf(const qyItemRecord* food) { return g_Self->kBagItemHandler->getItemCountByTemplateId(food->id); }

void showFood(qyItem& icon, const qyItemRecord* food) {
    icon.refreshAward({ECommonAwardType::Item, food->id, heldOf(food)}, {.name = false, .tip = false});
    icon.setGrey(heldOf(food) == 0);
}
