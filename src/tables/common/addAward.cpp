/*
 * Adds up, subtracts and multiplies lists of awards. Two entries are the same thing when both
 * their type and their id agree. Sums and products are worked out as doubles and brought back to
 * int through one clamp, so a huge count stops at the int limit instead of wrapping around.
 */
#include "tables/common/addAward.h"

static int asManyAsCanBe(double count) {
    constexpr double kMost = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(count, -kMost, kMost));
}

void addAward(std::vector<Award>& awards, const Award& more) {
    const auto same = std::ranges::find_if(awards, [&](const Award& award) {
        return award.awardType == more.awardType && award.awardId == more.awardId;
    });
    // Heroes are never merged, so two of the same id stay two entries.
    if (same == awards.end() || more.awardType == ECommonAwardType::Hero)
        awards.push_back(more);
    else
        same->awardCount = asManyAsCanBe(static_cast<double>(same->awardCount) + more.awardCount);
}

std::vector<Award> restOf(std::vector<Award> awards, const std::vector<Award>& given) {
    // Each gift is copied because its count is used up as it goes: 5 given against entries of 3
    // and 4 leaves 0 and 2.
    for (Award paid : given) {
        for (Award& award : awards) {
            if (award.awardType != paid.awardType || award.awardId != paid.awardId) continue;
            const int both = std::min(award.awardCount, paid.awardCount);
            award.awardCount -= both;
            paid.awardCount -= both;
        }
    }
    // This also drops entries that came in with a count of zero.
    std::erase_if(awards, [](const Award& award) { return award.awardCount <= 0; });
    return awards;
}

std::vector<Award> timesOver(std::vector<Award> awards, int times) {
    for (Award& award : awards)
        award.awardCount = asManyAsCanBe(static_cast<double>(award.awardCount) * times);
    return awards;
}
