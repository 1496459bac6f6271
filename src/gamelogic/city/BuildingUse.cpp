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
#include "gamelogic/scene/qyMainScene.h"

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

bool hasSoulHallNews() {
    return g_Self->kHeroSoulHallHandler->hasHeroSoulHall() || hasTargetTaskRed(ETargetTaskType::HeroSoulHall);
}

/// The hall bears no padlock, yet it has a lock.
void enterSoulHall() {
    if (!qyFunHelper::isLockAndTip(EFuncType::HeroSoul)) g_MainScene->showHeroSoulHall();
}

const BuildingUse kUses[] = {
    {.type = EBuildingType::Pub,
     .enter = [] { g_MainScene->showBarWnd(); },
     .hasNews = redPoint<ERedPointType::Pub>,
     .hasDiscount = [] { return g_Self->kGmActivityHandler->isDiscountBar(); }},
    {.type = EBuildingType::Bgz,
     .enter = [] { g_MainScene->showShenShanListWnd(); },
     .hasNews = redPoint<ERedPointType::Bgz>,
     .hasDoubleDrop = doubleDrop<EActDoubleDropType::Pata, EActDoubleDropType::Bgz>},
    {.type = EBuildingType::World,
     .enter = [] { g_MainScene->showWorld(); },
     .hasNews = redPoint<ERedPointType::World>},
    {.type = EBuildingType::Trial,
     .enter = [] { g_Self->kHeroTrialHandler->openHeroTrial(); },
     .hasNews = redPoint<ERedPointType::HeroTrial>,
     .hasDoubleDrop = doubleDrop<EActDoubleDropType::HeroTrial>},
    {.type = EBuildingType::WaWa,
     .enter = [] { g_WsMsgHandler->WS_Dolls_GetInfo_Req(); },
     .hasNews = redPoint<ERedPointType::Wawaji>},
    {.type = EBuildingType::Arena,
     .enter = [] { g_MainScene->showArenaWnd(); },
     .hasNews = redPoint<ERedPointType::Arena>},
    {.type = EBuildingType::Shop,
     .enter = [] { g_MainScene->showShopWnd(); },
     .hasNews = redPoint<ERedPointType::Shop>,
     .hasDiscount = [] { return g_Self->kGmActivityHandler->isDiscountShop(); },
     .isNewAtFirst = true},
    {.type = EBuildingType::Preview,
     .enter = [] { g_MainScene->showHeroHandbookWnd(); },
     .hasNews = redPoint<ERedPointType::Preview>},
    {.type = EBuildingType::God,
     .enter = [] { g_MainScene->showGodWnd(); },
     .hasNews = redPoint<ERedPointType::GodLevelUp, ERedPointType::GodStarUp, ERedPointType::GodSkillUp>},
    {.type = EBuildingType::Tech,
     .enter = [] { g_MainScene->showTechWnd(); },
     .hasNews = redPoint<ERedPointType::Tech>},
    {.type = EBuildingType::Smithy, .enter = [] { g_MainScene->showDecomposeList(); }, .isNewAtFirst = true},
    {.type = EBuildingType::Rank, .enter = [] { g_WsMsgHandler->WS_Rank_Arena_Req(); }, .isNewAtFirst = true},
    {.type = EBuildingType::Kuafu,
     .enter = [] { g_MainScene->showCrossServerList(); },
     .hasNews = hasCrossServerNews},
    {.type = EBuildingType::Mail,
     .enter = [] { g_MainScene->showMailWnd(); },
     .hasNews = redPoint<ERedPointType::Mail>},
    {.type = EBuildingType::Home,
     .enter = [] { g_MainScene->showHeroTempleWnd(1); },
     .hasNews = [] { return g_Self->kHeroFragHandler->getHeroCanTemple(); }},
    {.type = EBuildingType::HeroSoul, .enter = enterSoulHall, .hasNews = hasSoulHallNews},
};

}  // namespace

const BuildingUse& useOf(EBuildingType type) {
    static const BuildingUse useless{.enter = [] {}};
    const auto found = std::ranges::find(kUses, type, &BuildingUse::type);
    return found == std::end(kUses) ? useless : *found;
}
