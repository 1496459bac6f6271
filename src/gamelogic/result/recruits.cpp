/*
 * Finds the first place where a new hero can be had. Each entry of the table pairs a test with a
 * text id and a way to open the fitting window, and waitingRecruit returns the first entry whose
 * test holds.
 */
#include "gamelogic/result/recruits.h"

#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/task/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/records/Tasks.h"
#include "tables/hero/HeroEnums.h"
#include "tables/task/qyMainTaskTable.h"

namespace {

bool isInTasks() {
    return std::ranges::any_of(told<std::vector<MainTask>>(), [](const MainTask& task) {
        // A task that the table doesn't know yields an empty record, so it has no hero among its
        // awards.
        const auto& awards = g_MainTaskTable.getOrEmpty(task.TaskId).award;
        return task.State == ClaimState::Waiting &&
               std::ranges::count(awards, ECommonAwardType::Hero, &Award::awardType) > 0;
    });
}

// The order is the priority: an entry is reached only if none above it waits.
constexpr Recruit kRecruits[] = {
    {isInTasks, 22229, [] { showTaskWnd(ETaskType::Success); }},
    {[] { return g_Self->kActivityHandler->hasCreateRoleAwardNotify(); }, 22232,
     [] { showCreateRoleAwardWnd(); }},
    {[] { return g_Self->kHeroHandler->getUnObtainHeroNotify(); }, 22233,
     [] {
         showHeroListWnd();
         // Follows the opening, since the tab is chosen in the list just shown.
         selectHeroListTab(static_cast<int>(EHeroTabType::UnObtain));
     }},
    {[] { return g_Self->kPubHandler->hasNormalGift(); }, 22231, [] { showBarWnd(); }, true},
};

}  // namespace

const Recruit* waitingRecruit() {
    const auto* found = std::ranges::find_if(kRecruits, [](const Recruit& each) { return each.waits(); });
    // The pointer leads into a table that lives as long as the program, so callers may keep it;
    // null means that nothing waits.
    return found == std::end(kRecruits) ? nullptr : found;
}
