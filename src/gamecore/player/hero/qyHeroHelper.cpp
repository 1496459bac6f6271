/*
 * Filters labels by what the player chose in the settings, and works out which labels a set of
 * heroes brings into effect. getHeroTag gathers the labels of all the heroes, counts the carriers
 * of each and holds that number against the label's steps.
 */
#include "gamecore/player/hero/qyHeroHelper.h"

#include "battle/buff/kind/LabelBuffs.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroTagTable.h"

namespace {

/// The labels of group 1 are 6101 and on, those of group 2 6201 and on.
bool passesFilter(int group, int tag) {
    // Whole division drops the last two digits: 6101 and 6199 both give 61, which is 60 + 1.
    const auto isOfGroup = [group](int chosen) { return chosen / 100 == 60 + group; };
    const qySetHandler& settings = *g_Self->kSetHandler;
    return std::ranges::none_of(settings.heroTags(), isOfGroup) ||
           (isOfGroup(tag) && settings.getHeroTagSelect(tag));
}

std::vector<int> tagsOf(const std::vector<int>& heroIds) {
    std::vector<int> tags;
    for (const int hero : heroIds)
        std::ranges::copy(g_HeroTable.getTagListByHeroId(hero), std::back_inserter(tags));
    return tags;
}

// Reaching the lowest step is enough: with steps at 2 and 4, three carriers make the label work.
bool takesEffect(int tag, int carriers) {
    const auto steps = g_HeroTagTable.getTagListById(tag);
    // A label with nothing but a description works for its hero alone.
    return std::ranges::any_of(
        steps, [&](const auto& step) { return step.count > 0 ? step.count <= carriers : steps.size() == 1; });
}

}  // namespace

namespace qyHeroHelper {

bool inHeroTag1List(int tag) { return passesFilter(1, tag); }
bool inHeroTag2List(int tag) { return passesFilter(2, tag); }
bool inHeroTag3List(int tag) { return passesFilter(3, tag); }

std::vector<int> getHeroTag(const std::vector<int>& heroIds) {
    std::vector<int> active;
    for (const int tag : tagsOf(heroIds)) {
        // A label that several heroes share is listed once, where it first turns up.
        if (!std::ranges::count(active, tag) && takesEffect(tag, getHeroCountByTag(heroIds, tag)))
            active.push_back(tag);
    }
    return active;
}

int getHeroCountByTag(const std::vector<int>& heroIds, int tag) {
    const std::vector<int> tags = tagsOf(heroIds);
    // A yes or no, so two shapeshifters still add only one.
    const bool helped =
        tag != BUFF_TYPE_LABEL_BAIBIAN && std::ranges::count(tags, BUFF_TYPE_LABEL_BAIBIAN) > 0;
    return static_cast<int>(std::ranges::count(tags, tag)) + helped;
}

}  // namespace qyHeroHelper
