/*
 * Builds the lessons of four tutorial steps from small parts: a condition on the player's state
 * and the rows of taps that lead to the goal. The conditions ask what is left to do, so a player
 * who has already forged, learned or claimed something isn't led there again, and no progress has
 * to be stored. `onPageOf` is the shared way to a hero's page, and `growOnPageOf`, `dress`,
 * `forge` and the like build on it. Heroes are passed as functions, because who is meant may
 * change between building a lesson and tapping.
 */
#include "base/data/entryWith.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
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
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/Tasks.h"
#include "protocol/task/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/Buildings.h"
#include "tables/god/qyGodUpgradeTable.h"
#include "tables/hero/HeroEnums.h"
#include "tables/hero/qyHeroTable.h"

// The lessons of the player levels 2 to 5.
namespace {

constexpr int kExpPill = 2020301, kGodPill = 2022101;

const qyHeroHandler& heroes() { return *g_Self->kHeroHandler; }
// True for at least one piece of the item in the bag.
bool holds(int itemId) { return g_Self->kBagItemHandler->getItemCountByTemplateId(itemId) > 0; }

/// As many as lead to its second level, for which its bar must run over.
int pillsForTreasure() {
    const double missing = g_GodUpgradeTable.getOrEmpty(1).exp - g_GameData.GodInfo.Exp;
    // The division is cut to whole pills and one is added. With 100 missing and 30 a pill, 3.33
    // becomes 3 and then 4 pills; with exactly 90 missing it is 4 as well, since 3 would only fill
    // the bar. The next line limits this to what the player holds.
    const int pills = static_cast<int>(missing / g_ItemTable.getOrEmpty(kGodPill).virtualValue) + 1;
    return std::min(pills, g_Self->kBagItemHandler->getItemCountByTemplateId(kGodPill));
}

// --- level 3: what battles bring, and how heroes grow by it -----------------------------------------------

constexpr int kFirstBoxStars = 2;

/// From the city onto the map of the first chapter.
std::vector<GuideRow> ontoMap(std::vector<GuideRow> further) {
    std::vector<GuideRow> rows = {{.wnd = &showMain, .control = "btnFight"},
                                  {.wnd = &showWarPath, .control = "chapter.1"}};
    // `further` is a copy of its own, so its rows can be moved behind the two that lead onto the
    // map.
    std::ranges::move(further, std::back_inserter(rows));
    return rows;
}

bool canOpenStarBox() {
    const qyWarPathHandler& campaign = *g_Self->kWarPathHandler;
    // The box must be both earned, with 2 stars or more in chapter 1, and not yet fetched;
    // fetching it ends the lesson.
    return campaign.getForceStarCount(ELevelType::Normal, 1).won >= kFirstBoxStars &&
           !campaign.isGetForceAward(ELevelType::Normal, 1, kFirstBoxStars);
}
void openStarBox() { ask::WS_GameLevel_StarAward_Req(1, ELevelType::Normal, kFirstBoxStars); }

bool canHuntTreasure() {
    // Needs an open chapter 1, a magnifier in the bag and no hunt so far. Without a record of the
    // chapter, a default one is asked for its count.
    return g_Self->kTreaSureHandler->isOpen(1) && g_Self->kBagItemHandler->getMagnifierInfo() &&
           g_Self->kTreaSureHandler->getTreaSureInfoById(1).value_or(TreasureInfo::Chapter()).Count == 0;
}

// --- what makes a hero stronger: for the one that the fairy brought, and for one beside it

std::vector<int> fighters() {
    std::vector<int> ids;
    for (const HeroEntry* hero : heroes().getWorkHeros()) ids.push_back(hero->id());
    return ids;
}

// A function, so that it fits `Chosen` and can stand wherever `student` does.
int firstHero() { return kFirstHero; }

/// Who has an armour already has begun with it.
int student() {
    auto others = fighters();
    std::erase(others, kFirstHero);
    // `student` is asked anew for each condition and tap. Putting on the armour makes that hero
    // the one found here, so forging and skill lessons stay with it even if the order of the
    // fighters changes. If several wear an armour, the first in the list counts.
    const auto begun = std::ranges::find_if(
        others, [](int id) { return heroes().getHeroEquipByPos(id, EEquipType::Armor) != nullptr; });
    if (begun != others.end()) return *begun;
    // Nobody has begun: the first of the others is taken, or the fairy's hero if it fights alone.
    return others.empty() ? kFirstHero : others.front();
}

bool canWear(int hero, EEquipType place) {
    // The place must be free and the bag must hold a piece for it that suits the hero's type.
    // Wearing the piece fills the place, and so ends the lesson.
    return !heroes().getHeroEquipByPos(hero, place) &&
           !g_Self->kBagEquipHandler->getBagEquipByPos(place, g_HeroTable.getOrEmpty(hero).heroType).empty();
}

/// Nothing that the hero wears has been raised yet.
bool canForgeFirst(const HeroEntry& hero) {
    const auto isRaised = [](const HeroEntry::Worn& worn) { return worn.Equip.Level > 1; };
    // Level 1 counts as not raised. A hero that wears nothing passes this first test too, so it is
    // the second that rules it out: at the player's level and gold, at least one piece must be
    // raisable.
    return std::ranges::none_of(hero.EquipList, isRaised) &&
           forgeAll(hero, g_Self->getLevel(), g_GameData.Wealth[ECommonAwardType::Gold]).raised > 0;
}

bool canLearnFirst(const HeroEntry& hero) {
    const auto isRaised = [](const HeroEntry::Skill& skill) { return skill.Level > 1; };
    // One skill above level 1 is enough to show that the player knows how it is done.
    return std::ranges::none_of(hero.SkillList, isRaised) && heroes().getHeroCanskillUp(hero);
}

bool canRiseFirst(const HeroEntry& hero) {
    // The table gives the quality with which the hero begins, so anything above it means that it
    // has risen before.
    return hero.HeroBaseInfo.Quality <= g_HeroTable.getOrEmpty(hero.id()).quality &&
           heroes().getHeroCanJuxingUp(hero);
}

using Chosen = int (*)();

void showFighter(int hero) {
    showHeroDetailWnd(hero, fighters(), EHeroTabType::Battle, EHeroDetailTab::Detail);
}

/// From the city onto the hero's page, or there from another's.
GuideLesson onPageOf(Chosen hero, int talk, std::function<bool()> isDue, std::vector<GuideRow> further) {
    // Evaluated whenever the row is considered, since the page may change to another hero under
    // the player's hands.
    const auto isThere = [hero] { return heroInDetail() == hero(); };
    const auto go = [hero] { showFighter(hero()); };
    std::vector<GuideRow> rows = {
        {.wnd = &showMain, .control = "menuHero", .talk = talk},
        {.wnd = &showHeroListWnd, .control = "list.btnTouch", .act = go},
        {.wnd = &showHeroDetailWnd, .control = "btnRight", .act = go, .isWanted = std::not_fn(isThere)}};
    // The rows on the hero's page are wanted only while it shows the right hero, and the one for
    // btnRight only while it shows another. Exactly one of the two kinds therefore applies on that
    // page. Rows of other windows, such as the choice of equipment, keep their own condition.
    for (GuideRow& row : further) {
        if (row.wnd == &showHeroDetailWnd) row.isWanted = isThere;
        rows.push_back(std::move(row));
    }
    return {std::move(isDue), std::move(rows)};
}

GuideLesson growOnPageOf(Chosen hero, bool (*canGrow)(const HeroEntry&), std::vector<GuideRow> rows) {
    const auto isDue = [=] {
        // Null while the player doesn't own the hero, in which case the lesson isn't due.
        const HeroEntry* owned = heroes().getHeroByTemplateId(hero());
        return owned && canGrow(*owned);
    };
    return onPageOf(hero, 0, isDue, std::move(rows));
}

GuideLesson dress(Chosen hero, EEquipType place, std::string_view slot, int talk = 0) {
    // The condition is checked against the same place whose slot the finger points at, so `place`
    // and `slot` must be given to match.
    return onPageOf(
        hero, talk, [=] { return canWear(hero(), place); },
        {{.wnd = &showHeroDetailWnd, .control = slot}, {.wnd = &showEquipSelectWnd, .control = "btnWear"}});
}

GuideLesson forge(Chosen hero, int talk = 0) {
    // Raising any piece above level 1 makes `canForgeFirst` false, so a single request completes
    // the lesson.
    return growOnPageOf(hero, canForgeFirst,
                        {{.wnd = &showHeroDetailWnd, .control = "btnAuto", .talk = talk, .act = [hero] {
                              ask::WS_Hero_FastUpgradeEquip_Req(hero());
                          }}});
}

GuideLesson raiseSkill(Chosen hero, int talk = 0) {
    // Two taps: the tab of the skills, then the button of the first skill, although
    // `canLearnFirst` looks at all of them.
    return growOnPageOf(hero, canLearnFirst,
                        {{.wnd = &showHeroDetailWnd, .control = "tab2", .talk = talk},
                         {.wnd = &showHeroDetailWnd, .control = "skill1.btnAddUp"}});
}

GuideLesson raiseQuality(Chosen hero, int talk) {
    return growOnPageOf(hero, canRiseFirst,
                        {{.wnd = &showHeroDetailWnd, .control = "tab5", .talk = talk},
                         {.wnd = &showHeroDetailWnd, .control = "btnStarup"}});
}

// --- a third hero

bool canCompose() {
    // Null if the player has no fragment of this hero at all.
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
                // Level 1 means that it has never been fed, and a pill must be there to feed it
                // with.
                return heroes().getHeroLevel(kComposedHero) == 1 &&
                       heroes().hasHeroByTemplateId(kComposedHero) && holds(kExpPill);
            },
            {{.wnd = &showMain, .control = "menuHero"},
             {.wnd = &showHeroListWnd, .control = "tab3", .talk = 802},
             {.wnd = &showHeroListWnd,
              .control = "list.btnTouch",
              .act =
                  [] {
                      // The list gives way to the page, which is opened for this hero alone, with
                      // no others to leaf to, and under UnUse because it isn't fighting yet.
                      showHeroListWnd.hide();
                      showHeroDetailWnd(kComposedHero, std::vector<int>(), EHeroTabType::UnUse,
                                        EHeroDetailTab::Detail);
                  }},
             {.wnd = &showHeroDetailWnd, .control = "btnAddExp"},
             {.wnd = &showHeroDetailAddExpWnd, .control = "btnFrame1", .act = [] {
                  // Closes the choice of pills before one pill is asked for.
                  showHeroDetailAddExpWnd.hide();
                  ask::WS_Hero_Upgrade_Req(kComposedHero, kExpPill, 1);
              }}}};
}

/// The new hero joins the others on the way.
GuideLesson winLevelWithNewHero() {
    GuideLesson battle = winLevel(10004);
    // The new rows go in front of the last one, which stays the last tap: from rows A, B, C come
    // A, B, the three for the line-up, and C.
    battle.rows.insert(battle.rows.end() - 1,
                       {{.wnd = &showEmbattleLevel, .control = "btnFormation"},
                        {.wnd = &showFormationWnd, .control = "btnAutoFormation", .talk = 803},
                        {.wnd = &showFormationWnd, .control = "btnClose"}});
    return battle;
}

// The order matters: the student puts on the armour before it is forged, as that is also what
// marks the student, and the third hero is composed before it is fed and taken into battle.
std::vector<GuideLesson> thirdLevel() {
    return {
        winLevel(10003),
        {canOpenStarBox,
         ontoMap({{.wnd = &showWarForce, .control = "forceStarAward.1", .talk = 804, .act = openStarBox}})},
        {canHuntTreasure, ontoMap({{.wnd = &showWarForce, .control = "treaSureTag", .talk = 805},
                                   {.wnd = &showTreasureWnd, .control = "btnGo"}})},
        dress(student, EEquipType::Armor, "equipArmor.btnFrame", 701),
        forge(student, 702),
        raiseSkill(student, 703),
        dress(firstHero, EEquipType::Weapon, "equipWeapon.btnFrame"),
        forge(firstHero),
        raiseSkill(firstHero),
        raiseQuality(firstHero, 704),
        composeHero(),
        feedHero(),
        winLevelWithNewHero(),
    };
}

// --- level 5: tasks, and the treasure of the battles ------------------------------------------------------

bool isTaskWaiting(int mainTask) {
    const auto tasks = told<std::vector<MainTask>>();
    // A task that the player hasn't been told of gives null and counts as not waiting, as does one
    // in any other state than Waiting.
    const auto* task = entryWith(tasks, &MainTask::TaskId, mainTask);
    return task && task->State == ClaimState::Waiting;
}

GuideLesson claimTask(int id, int talk = 0) {
    // The id is captured by copy in both functions, which outlive this call. Once the award is
    // claimed and the task leaves the Waiting state, the lesson is no longer due.
    return {[id] { return isTaskWaiting(id); },
            {{.wnd = &showMain, .control = "menuTask", .talk = talk},
             {.wnd = &showTaskWnd, .control = "main.list.btnGetAward", .act = [id] {
                  ask::WS_MainTask_Award_Req(id);
              }}}};
}

std::vector<GuideLesson> fifthLevel() {
    return {
        claimTask(300001, 901),
        claimTask(210103),
        claimTask(210106),
        {[] { return holds(kGodPill) && g_GameData.GodInfo.Level == 1; },
         {enterBuilding(EBuildingType::God, 902),
          {.wnd = &showGodWnd, .control = "btnLvUp"},
          {.wnd = &showGodLevelUpWnd,
           .control = "btnFrame1",
           .act =
               [] {
                   // The number of pills is worked out at the tap, from the experience and the bag
                   // as they are then.
                   showGodLevelUpWnd.hide();
                   ask::WS_God_Upgrade_Req(kGodPill, pillsForTreasure());
               }}}},
    };
}

// Level 2 names level 3 as its successor, and level 3 names level 4. Levels 4 and 5 name none, so
// level 5 has to be started on its own.
const RegisterGuide registered{
    guidePath(
        GUIDE_STEP_LEVEL002, [] { return std::vector{winLevel(10002, 705)}; }, GUIDE_STEP_LEVEL003),
    guidePath(GUIDE_STEP_LEVEL003, thirdLevel, GUIDE_STEP_LEVEL004),
    guidePath(GUIDE_STEP_LEVEL004,
              [] { return std::vector{winLevel(10005), winLevel(10006), winLevel(20001)}; }),
    guidePath(GUIDE_STEP_LEVEL005, fifthLevel),
};

}  // namespace
