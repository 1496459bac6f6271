/*
 * Draws awards by weight from the sets of the item box table and gathers them in one list.
 */
#include "localserver/bag/BoxSets.h"

#include "localserver/Dice.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/common/addAward.h"

void drawFromSet(std::vector<Award>& gains, int setId, int draws, Dice& dice) {
    const auto set = g_ItemBoxTable.getRecord(setId);
    // An unknown set adds nothing, and no draw is made from an empty range.
    if (set.empty()) return;
    for (int drawn = 0; drawn < draws; ++drawn) {
        // Nothing is taken out of the set, so the same content can come again.
        const qyItemBoxRecord& content = *drawByWeight(set, &qyItemBoxRecord::weight, dice);
        addAward(gains, {content.awardType, content.templateId, content.count});
    }
}

// The box must hold two numbers, or at throws. The dice are a copy, so the caller's own do not
// move on.
std::vector<Award> drawFromBox(const std::vector<int>& box, Dice dice) {
    std::vector<Award> gains;
    drawFromSet(gains, box.at(0), box.at(1), dice);
    return gains;
}
