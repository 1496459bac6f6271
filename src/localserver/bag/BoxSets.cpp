#include "localserver/bag/BoxSets.h"

#include "tables/bag/qyItemBoxTable.h"
#include "tables/common/addAward.h"

void drawFromSet(std::vector<Award>& gains, int setId, int draws, std::mt19937& dice) {
    const auto set = g_ItemBoxTable.getRecord(setId);
    if (set.empty()) return;
    std::vector<int> weights;
    for (const auto* content : set) weights.push_back(content->weight);
    std::discrete_distribution<std::size_t> draw(weights.begin(), weights.end());
    for (int drawn = 0; drawn < draws; ++drawn) {
        const qyItemBoxRecord& content = *set[draw(dice)];
        addAward(gains, {content.awardType, content.templateId, content.count});
    }
}
