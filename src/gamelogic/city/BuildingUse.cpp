/*
 * Ties kinds of building to what a tap opens and to the tests behind their marks, in one constant
 * table that useOf() searches. The tests are plain function pointers without state of their own:
 * at each call they ask the handlers under g_Self, so a mark follows the present data and nothing
 * has to be told of changes. They need a signed-in player, as g_Self is used without a null test.
 */
#include "gamelogic/city/BuildingUse.h"

#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/mail/Openers.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/tech/Openers.h"
#include "gamelogic/tower/Openers.h"
#include "gamelogic/trial/Openers.h"
#include "gamelogic/world/Openers.h"
#include "protocol/activity/Messages.h"
#include "protocol/rank/Messages.h"

namespace {

// Each set of kinds makes a function without arguments, which fits the plain pointers of
// BuildingUse. One kind is enough, and asking stops there: if GodLevelUp is unset and GodStarUp is
// set, GodSkillUp is not asked.
template <ERedPointType... kinds>
bool redPoint() {
    return (g_Self->kRedPointHandler->hasRedPoint(kinds) || ...);
}

// Works like redPoint(): for the Bgz building, a double drop of either Pata or Bgz shows the mark.
template <EActDoubleDropType... kinds>
bool doubleDrop() {
    return (g_Self->kGmActivityHandler->getGmActivityDoubleDrop(kinds) || ...);
}

// What the first two handlers report counts only while the feature belonging to it is open; for
// kYuanzhengHandler that is Bgz. The lock is tested without a tip, since marks are worked out
// without a tap. The target tasks are asked with no lock test here.
bool climbersHaveAwards() {
    return (!qyFunHelper::isLockNoTip(EFuncType::Pata) && g_Self->kPataHandler->getJiFenNotify()) ||
           (!qyFunHelper::isLockNoTip(EFuncType::Bgz) && g_Self->kYuanzhengHandler->getJiFenNotify()) ||
           hasTargetTaskRed(ETargetTaskType::Pata);
}

/// Full stores, and teams that are back.
bool hasHarvest() {
    const qyWorldHandler& world = *g_Self->kWorldHandler;
    // A team with 5 seconds left is still away; at 0 it counts as back.
    const auto isBack = [](const WorldInfo::Team& team) { return secondsUntil(team.EndTm) <= 0; };
    const auto hasReturned = [&](const WorldInfo::TaskNode& task) {
        return std::ranges::any_of(task.TeamList, isBack);
    };
    // The order matters: worldInfo may be null and must be tested before its TaskList is read.
    // Until it is there, or while the building is locked, there is no mark. After that a full
    // store or a single returned team of any task is enough.
    return !qyFunHelper::isBuildingLockNoTip(EBuildingType::World) && world.worldInfo &&
           (world.hasNotiFyResNode() || std::ranges::any_of(world.worldInfo->TaskList, hasReturned));
}

void enterSoulHall() {
    // Asked on a tap, so this lock test is the one that gives a tip, unlike those behind the
    // marks. While the feature is locked the hall does not open.
    if (!qyFunHelper::isLockAndTip(EFuncType::HeroSoul)) showHeroSoulHall();
}

/// They call for what is there to be taken. Fights that are left call nobody from the city.
const BuildingUse kUses[] = {
    {.type = EBuildingType::Pub,
     .enter = [] { showBarWnd(); },
     .hasNews = redPoint<ERedPointType::Pub>,
     .hasDiscount = [] { return g_Self->kGmActivityHandler->isDiscountBar(); }},
    {.type = EBuildingType::Bgz,
     .enter = [] { showShenShanListWnd(); },
     .hasNews = climbersHaveAwards,
     .hasDoubleDrop = doubleDrop<EActDoubleDropType::Pata, EActDoubleDropType::Bgz>,
     .features = {EFuncType::Pata, EFuncType::Bgz}},
    {.type = EBuildingType::World, .enter = [] { showWorld(); }, .hasNews = hasHarvest},
    {.type = EBuildingType::Trial,
     .enter = openHeroTrial,
     .hasNews = [] { return hasTargetTaskRed(ETargetTaskType::HeroTrial); },
     .hasDoubleDrop = doubleDrop<EActDoubleDropType::HeroTrial>},
    {.type = EBuildingType::WaWa,
     .enter = [] { ask::WS_Dolls_GetInfo_Req(); },
     .hasNews = redPoint<ERedPointType::Wawaji>},
    {.type = EBuildingType::Arena, .enter = [] { showArenaWnd(); }},
    {.type = EBuildingType::Shop,
     .enter = [] { showShopWnd(); },
     .hasNews = redPoint<ERedPointType::Shop>,
     .hasDiscount = [] { return g_Self->kGmActivityHandler->isDiscountShop(); },
     .isNewAtFirst = true},
    {.type = EBuildingType::Preview,
     .enter = [] { showHeroHandbookWnd(); },
     .hasNews = redPoint<ERedPointType::Preview>},
    {.type = EBuildingType::God,
     .enter = [] { showGodWnd(); },
     .canGrow = redPoint<ERedPointType::GodLevelUp, ERedPointType::GodStarUp, ERedPointType::GodSkillUp>},
    {.type = EBuildingType::Tech, .enter = [] { showTechWnd(); }, .canGrow = redPoint<ERedPointType::Tech>},
    {.type = EBuildingType::Smithy, .enter = [] { showDecomposeList(); }, .isNewAtFirst = true},
    {.type = EBuildingType::Rank, .enter = [] { ask::WS_Rank_Arena_Req(); }, .isNewAtFirst = true},
    {.type = EBuildingType::Kuafu,
     .enter = [] { showCrossServerList(); },
     .features = {EFuncType::CrossServer, EFuncType::MineWar}},
    {.type = EBuildingType::Mail, .enter = [] { showMailWnd(); }},  // new mail has a button of its own
    {.type = EBuildingType::Home,
     .enter = [] { showHeroTempleWnd(1); },
     .canGrow = [] { return g_Self->kHeroFragHandler->getHeroCanTemple(); }},
    {.type = EBuildingType::HeroSoul,
     .enter = enterSoulHall,
     .hasNews = [] { return hasTargetTaskRed(ETargetTaskType::HeroSoulHall); },
     .canGrow = [] { return g_Self->kHeroSoulHallHandler->hasHeroSoulHall(); },
     .features = {EFuncType::HeroSoul}},
};

}  // namespace

// Never fails: a type that has no entry gets a use whose tap does nothing. Both the table and that
// fallback are static, so callers may keep the reference.
const BuildingUse& useOf(EBuildingType type) {
    // enter is filled in so that it can be called without a null test. The tests stay null, which
    // means no marks, and features stays empty.
    static const BuildingUse useless{.enter = [] {}};
    // Entries are found by their type and not by position, so their order in the table is free. If
    // a type stood there twice, the first would win.
    const auto found = std::ranges::find(kUses, type, &BuildingUse::type);
    return found == std::end(kUses) ? useless : *found;
}
