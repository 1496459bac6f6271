#include "gamelogic/city/BuildingUse.h"

#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/bag/Openers.h"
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

namespace {

template <ERedPointType... kinds>
bool redPoint() {
    return (g_Self->kRedPointHandler->hasRedPoint(kinds) || ...);
}

template <EActDoubleDropType... kinds>
bool doubleDrop() {
    return (g_Self->kGmActivityHandler->getGmActivityDoubleDrop(kinds) || ...);
}

bool waitsForTodaysVisit(EFuncType function, ECSType kind) {
    return !qyFunHelper::isLockNoTip(function) && g_Self->kSetHandler->getCSFirstRedType(kind);
}

bool hasCrossServerNews() {
    return waitsForTodaysVisit(EFuncType::MineWar, ECSType::Minecross) ||
           waitsForTodaysVisit(EFuncType::CrossServer, ECSType::Crossserver);
}

/// The hall bears no padlock, yet it has a lock.
void enterSoulHall() {
    if (!qyFunHelper::isLockAndTip(EFuncType::HeroSoul)) showHeroSoulHall();
}

const BuildingUse kUses[] = {
    {.type = EBuildingType::Pub,
     .enter = [] { showBarWnd(); },
     .hasNews = redPoint<ERedPointType::Pub>,
     .hasDiscount = [] { return g_Self->kGmActivityHandler->isDiscountBar(); }},
    {.type = EBuildingType::Bgz,
     .enter = [] { showShenShanListWnd(); },
     .hasNews = redPoint<ERedPointType::Bgz>,
     .hasDoubleDrop = doubleDrop<EActDoubleDropType::Pata, EActDoubleDropType::Bgz>},
    {.type = EBuildingType::World, .enter = [] { showWorld(); }, .hasNews = redPoint<ERedPointType::World>},
    {.type = EBuildingType::Trial,
     .enter = [] { g_Self->kHeroTrialHandler->openHeroTrial(); },
     .hasNews = redPoint<ERedPointType::HeroTrial>,
     .hasDoubleDrop = doubleDrop<EActDoubleDropType::HeroTrial>},
    {.type = EBuildingType::WaWa,
     .enter = [] { g_WsMsgHandler->WS_Dolls_GetInfo_Req(); },
     .hasNews = redPoint<ERedPointType::Wawaji>},
    {.type = EBuildingType::Arena,
     .enter = [] { showArenaWnd(); },
     .hasNews = redPoint<ERedPointType::Arena>},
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
    {.type = EBuildingType::Rank, .enter = [] { g_WsMsgHandler->WS_Rank_Arena_Req(); }, .isNewAtFirst = true},
    {.type = EBuildingType::Kuafu, .enter = [] { showCrossServerList(); }, .hasNews = hasCrossServerNews},
    {.type = EBuildingType::Mail, .enter = [] { showMailWnd(); }, .hasNews = redPoint<ERedPointType::Mail>},
    {.type = EBuildingType::Home,
     .enter = [] { showHeroTempleWnd(1); },
     .canGrow = [] { return g_Self->kHeroFragHandler->getHeroCanTemple(); }},
    {.type = EBuildingType::HeroSoul,
     .enter = enterSoulHall,
     .hasNews = [] { return hasTargetTaskRed(ETargetTaskType::HeroSoulHall); },
     .canGrow = [] { return g_Self->kHeroSoulHallHandler->hasHeroSoulHall(); }},
};

}  // namespace

const BuildingUse& useOf(EBuildingType type) {
    static const BuildingUse useless{.enter = [] {}};
    const auto found = std::ranges::find(kUses, type, &BuildingUse::type);
    return found == std::end(kUses) ? useless : *found;
}
