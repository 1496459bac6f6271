#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/guide/GuideRows.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/task/Openers.h"
#include "protocol/campaign/Messages.h"
#include "protocol/god/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/task/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/Buildings.h"
#include "tables/god/qyGodUpgradeTable.h"
#include "tables/hero/HeroEnums.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/task/TaskEnums.h"

// The lessons of the player levels 2 to 5.
namespace {

constexpr int kExpPill = 2020301, kGodPill = 2022101;

const qyHeroHandler& heroes() { return *g_Self->kHeroHandler; }
bool holds(int itemId) { return g_Self->kBagItemHandler->getItemCountByTemplateId(itemId) > 0; }

/// As many as lead to its second level, for which its bar must run over.
int pillsForTreasure() {
    const double missing = g_GodUpgradeTable.getOrEmpty(1).exp - g_GameData.GodInfo.Exp;
    const int pills = static_cast<int>(missing / g_ItemTable.getOrEmpty(kGodPill).virtualValue) + 1;
    return std::min(pills, g_Self->kBagItemHandler->getItemCountByTemplateId(kGodPill));
}

// --- level 3: what battles bring, and how heroes grow by it -----------------------------------------------

constexpr int kFirstBoxStars = 2;

/// From the city onto the map of the first chapter.
std::vector<GuideRow> ontoMap(std::vector<GuideRow> further) {
    std::vector<GuideRow> rows = {{.wnd = &showMain, .control = "btnFight"},
                                  {.wnd = &showWarPath, .control = "chapter.1"}};
    std::ranges::move(further, std::back_inserter(rows));
    return rows;
}

bool canOpenStarBox() {
    const qyWarPathHandler& campaign = *g_Self->kWarPathHandler;
    return campaign.getForceStarCount(ELevelType::Normal, 1).won >= kFirstBoxStars &&
           !campaign.isGetForceAward(ELevelType::Normal, 1, kFirstBoxStars);
}
void openStarBox() { ask::WS_GameLevel_StarAward_Req(1, ELevelType::Normal, kFirstBoxStars); }

bool canHuntTreasure() {
    return g_Self->kTreaSureHandler->isOpen(1) && g_Self->kBagItemHandler->getMagnifierInfo() &&
           g_Self->kTreaSureHandler->getTreaSureInfoById(1).value_or(TreasureInfo::Chapter()).Count == 0;
}

std::vector<int> fighters() {
    std::vector<int> ids;
    for (const HeroEntry* hero : heroes().getWorkHeros()) ids.push_back(hero->id());
    return ids;
}

/// The first fighter beside the one that the fairy brought.
int student() {
    const auto ids = fighters();
    const auto other = std::ranges::find_if(ids, [](int id) { return id != kFirstHero; });
    return other == ids.end() ? kFirstHero : *other;
}

bool canWear(int hero, EEquipType place) {
    return !heroes().getHeroEquipByPos(hero, place) &&
           !g_Self->kBagEquipHandler->getBagEquipByPos(place, g_HeroTable.getOrEmpty(hero).heroType).empty();
}

void showFighter(int hero) {
    showHeroDetailWnd(hero, fighters(), EHeroTabType::Battle, EHeroDetailTab::Detail);
}

GuideLesson dressHeroes() {
    return {[] { return canWear(student(), EEquipType::Armor); },
            {{.wnd = &showMain, .control = "menuHero", .talk = 701},
             {.wnd = &showHeroListWnd, .control = "list.btnTouch", .act = [] { showFighter(student()); }},
             {.wnd = &showHeroDetailWnd, .control = "equipArmor.btnFrame"},
             {.wnd = &showEquipSelectWnd, .control = "btnWear"},
             {.wnd = &showHeroDetailWnd,
              .control = "btnAuto",
              .talk = 702,
              .act = [] { ask::WS_Hero_FastUpgradeEquip_Req(student()); }},
             {.wnd = &showHeroDetailWnd, .control = "tab2", .talk = 703},
             {.wnd = &showHeroDetailWnd, .control = "skill1.btnAddUp"},
             {.wnd = &showHeroDetailWnd, .control = "btnRight", .act = [] { showFighter(kFirstHero); }},
             {.wnd = &showHeroDetailWnd, .control = "equipWeapon.btnFrame"},
             {.wnd = &showEquipSelectWnd, .control = "btnWear"},
             {.wnd = &showHeroDetailWnd,
              .control = "btnAuto",
              .act = [] { ask::WS_Hero_FastUpgradeEquip_Req(kFirstHero); }},
             {.wnd = &showHeroDetailWnd, .control = "tab2"},
             {.wnd = &showHeroDetailWnd, .control = "skill1.btnAddUp"},
             {.wnd = &showHeroDetailWnd, .control = "tab5", .talk = 704},
             {.wnd = &showHeroDetailWnd, .control = "btnStarup"}}};
}

bool canCompose() {
    const FragEntry* fragments = g_GameData.HeroFragList.find(kComposedHero);
    const int stars = g_HeroTable.getOrEmpty(kComposedHero).star;
    return !heroes().hasHeroByTemplateId(kComposedHero) && fragments &&
           fragments->Count >= g_HeroTable.getHeroStarRate(kComposedHero, stars);
}

GuideLesson composeHero() {
    return {canCompose,
            {{.wnd = &showMain, .control = "menuHero", .talk = 801},
             {.wnd = &showHeroListWnd, .control = "tab4"},
             {.wnd = &showHeroListWnd, .control = "fragList.btnTouch", .act = [] {
                  ask::WS_HeroFrag_Compose_Req(kComposedHero);
              }}}};
}

GuideLesson feedHero() {
    return {[] {
                return heroes().getHeroLevel(kComposedHero) == 1 &&
                       heroes().hasHeroByTemplateId(kComposedHero) && holds(kExpPill);
            },
            {{.wnd = &showMain, .control = "menuHero"},
             {.wnd = &showHeroListWnd, .control = "tab3", .talk = 802},
             {.wnd = &showHeroListWnd,
              .control = "list.btnTouch",
              .act =
                  [] {
                      showHeroListWnd.hide();
                      showHeroDetailWnd(kComposedHero, std::vector<int>(), EHeroTabType::UnUse,
                                        EHeroDetailTab::Detail);
                  }},
             {.wnd = &showHeroDetailWnd, .control = "btnAddExp"},
             {.wnd = &showHeroDetailAddExpWnd, .control = "btnFrame1", .act = [] {
                  showHeroDetailAddExpWnd.hide();
                  ask::WS_Hero_Upgrade_Req(kComposedHero, kExpPill, 1);
              }}}};
}

/// The new hero joins the others on the way.
GuideLesson winLevelWithNewHero() {
    GuideLesson battle = winLevel(10004);
    battle.rows.insert(battle.rows.end() - 1,
                       {{.wnd = &showEmbattleLevel, .control = "btnFormation"},
                        {.wnd = &showFormationWnd, .control = "btnAutoFormation", .talk = 803},
                        {.wnd = &showFormationWnd, .control = "btnClose"}});
    return battle;
}

std::vector<GuideLesson> thirdLevel() {
    return {
        winLevel(10003),
        {canOpenStarBox,
         ontoMap({{.wnd = &showWarForce, .control = "forceStarAward.1", .talk = 804, .act = openStarBox}})},
        {canHuntTreasure, ontoMap({{.wnd = &showWarForce, .control = "treaSureTag", .talk = 805},
                                   {.wnd = &showTreasureWnd, .control = "btnGo"}})},
        dressHeroes(),
        composeHero(),
        feedHero(),
        winLevelWithNewHero(),
    };
}

// --- level 5: tasks, and the treasure of the battles ------------------------------------------------------

GuideLesson claimTask(int id, int talk = 0) {
    return {[id] { return isTaskWaiting(id); },
            {{.wnd = &showMain, .control = "menuTask", .talk = talk},
             {.wnd = &showTaskWnd, .control = "main.list.btnGetAward", .act = [id] {
                  ask::WS_MainTask_Award_Req(id);
              }}}};
}

std::vector<GuideLesson> fifthLevel() {
    return {
        claimTask(kFirstLevelTask, 901),
        claimTask(210103),
        claimTask(210106),
        {[] { return holds(kGodPill) && g_GameData.GodInfo.Level == 1; },
         {enterBuilding(EBuildingType::God, 902),
          {.wnd = &showGodWnd, .control = "btnLvUp"},
          {.wnd = &showGodLevelUpWnd,
           .control = "btnFrame1",
           .act =
               [] {
                   showGodLevelUpWnd.hide();
                   ask::WS_God_Upgrade_Req(kGodPill, pillsForTreasure());
               }}}},
    };
}

const RegisterGuide registered{
    guidePath(
        GUIDE_STEP_LEVEL002, [] { return std::vector{winLevel(10002, 705)}; }, GUIDE_STEP_LEVEL003),
    guidePath(GUIDE_STEP_LEVEL003, thirdLevel, GUIDE_STEP_LEVEL004),
    guidePath(GUIDE_STEP_LEVEL004,
              [] { return std::vector{winLevel(10005), winLevel(10006), winLevel(20001)}; }),
    guidePath(GUIDE_STEP_LEVEL005, fifthLevel),
};

}  // namespace
