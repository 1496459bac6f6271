#pragma once

class qyItem;
struct qyItemRecord;

// Materials that a finger feeds to a hero, the battle treasures or a piece of equipment.

int heldOf(const qyItemRecord* food);
/// With how many the player holds; grey without any.
void showFood(qyItem& icon, const qyItemRecord* food);
