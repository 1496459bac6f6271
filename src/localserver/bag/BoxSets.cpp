#include "localserver/bag/BoxSets.h"

#include "tables/bag/qyItemBoxTable.h"

void addGain(std::vector<Award>& gains, const Award& award) {
    const auto same = std::ranges::find_if(gains, [&](const Award& gain) {
        return gain.awardType == award.awardType && gain.awardId == award.awardId;
    });
    if (same == gains.end() || award.awardType == ECommonAwardType::Hero)
        gains.push_back(award);
    else
        same->awardCount += award.awardCount;
}

void drawFromSet(std::vector<Award>& gains, int setId, int draws, std::mt19937& dice) {
    const auto set = g_ItemBoxTable.getRecord(setId);
    if (set.empty()) return;
    std::vector<int> weights;
    for (const auto* content : set) weights.push_back(content->weight);
    std::discrete_distribution<std::size_t> draw(weights.begin(), weights.end());
    for (int drawn = 0; drawn < draws; ++drawn) {
        const qyItemBoxRecord& content = *set[draw(dice)];
        addGain(gains, {content.awardType, content.templateId, content.count});
    }
}
