/*
 * Registers a tutorial step for each feature that the player visits for the first time. Such a
 * step is a single lesson: the go button of the new-feature window, then the rows given for that
 * feature. The finders give the node to point at, or null when there is nothing to do there, and
 * those for the world map also centre it on the place. Finders and acts read the player's state
 * when they are called, not when the step is registered.
 */
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/guide/GuideRows.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/task/Openers.h"
#include "gamelogic/tech/Openers.h"
#include "gamelogic/tower/Openers.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/qyWorld.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "protocol/world/Messages.h"
#include "tables/hero/HeroEnums.h"

// The first visit to a feature that has just opened. The notice of it leads there.
namespace {

constexpr int kResourcePoint = 20;

/// `go` where the notice itself leads elsewhere.
GuideStepMaker featureGuide(GuideStepId id, int talk, std::vector<GuideRow> visit,
                            std::function<void()> go = {}) {
    // The notice's row goes in front of the others, so a feature with an empty `visit`, such as
    // GUIDE_STEP_HEROTRAIL, consists of this row alone.
    visit.insert(visit.begin(), {.wnd = &showNewFuncWnd, .control = "btnGo", .talk = talk, .act = go});
    // Everything is captured by copy, because the parameters are gone by the time the lessons are
    // built. The lesson's condition is constantly true, so no state of the player makes it fall
    // away.
    return guidePath(id, [=] { return std::vector<GuideLesson>{{[] { return true; }, visit}}; });
}

// Opens the page of the first fighting hero, with all fighting heroes as the list to leaf through.
// Without a fighting hero only the notice closes.
void showFirstHero() {
    showNewFuncWnd.hide();
    std::vector<int> heroes;
    for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) heroes.push_back(hero->id());
    if (!heroes.empty())
        showHeroDetailWnd(heroes.front(), heroes, EHeroTabType::Battle, EHeroDetailTab::Detail);
}

void trainFirstHero() {
    const auto heroes = g_Self->kHeroHandler->getWorkHeros();
    if (heroes.empty()) return;
    // Priced for the same hero whose page `showFirstHero` opens. If the player can't pay, no
    // request is sent.
    const Award price = Training(*heroes.front()).price(TrainWith::Material);
    if (g_Self->kWealthHandler->canPay(price))
        ask::WS_Hero_Xilian_Req(heroes.front()->id(), static_cast<int>(TrainWith::Material), 1);
}

/// Null once the player holds the point.
Node* findResourcePoint() {
    qyWorldMap& map = *g_MainScene->wnd<qyWorld>()->wordMap;
    const auto* node = map.mapNodeMgr.getNodeById(kResourcePoint);
    if (!node || g_Self->kWorldHandler->getHoldNode(kResourcePoint)) return nullptr;
    // Centred only after both checks, so the map stays where it is when there is no point to show.
    map.centreOn(kResourcePoint);
    return &node->resBg;
}

/// Null once today's fights are used up.
Node* findArenaFight() {
    const bool hasFights = g_Self->kArenaHandler->hasArenaCanFight();
    return hasFights ? showTipPlayerWnd.wnd()->root().find("btnArenaFight") : nullptr;
}

/// A blank place where nobody has looked yet, 0 without any.
int unknownPlace() {
    const auto& world = g_Self->kWorldHandler->worldInfo;
    // `worldInfo` may still be empty, which counts as having no such place.
    return world && !world->SpecialList.empty() ? world->SpecialList.front() : 0;
}

Node* findUnknownPlace() {
    qyWorldMap& map = *g_MainScene->wnd<qyWorld>()->wordMap;
    // The id comes from the player's data and the node from the map, so a place that the map
    // doesn't hold gives null.
    const auto node = map.mapNodeMgr.randNodelist.find(unknownPlace());
    if (node == map.mapNodeMgr.randNodelist.end()) return nullptr;
    map.centreOn(node->first);
    return &node->second->resBg;
}

// Where a tap must open the window of the next row with particular contents, the row brings its
// own act: GUIDE_STEP_WORLD opens the info window for kResourcePoint, and GUIDE_STEP_HEROXIULIAN
// replaces the notice's way by `showFirstHero`.
const RegisterGuide registered{
    featureGuide(GUIDE_STEP_DAILYTASK, 1101, {{.wnd = &showTaskWnd, .control = "daily.list.btnGetAward"}}),
    featureGuide(GUIDE_STEP_HEROTRAIL, 1102, {}),
    featureGuide(GUIDE_STEP_TECH, 1103, {{.wnd = &showTechWnd, .control = "btnUp"}}),
    featureGuide(GUIDE_STEP_HEROXIULIAN, 1104,
                 {{.wnd = &showHeroDetailWnd, .control = "tab3"},
                  {.wnd = &showHeroDetailWnd, .control = "btnXiulian1", .act = trainFirstHero}},
                 showFirstHero),
    featureGuide(GUIDE_STEP_WORLD, 1105,
                 {{.wnd = &showWorld,
                   .talk = 1106,
                   .act = [] { showWorldResInfoWnd(kResourcePoint); },
                   .find = findResourcePoint},
                  {.wnd = &showWorldResInfoWnd, .control = "btnFight"},
                  {.wnd = &showEmbattleWorldRes, .control = "btnStart"}}),
    featureGuide(GUIDE_STEP_ARENA, 1107,
                 {{.wnd = &showArenaWnd, .control = "player.1.btnFight"},
                  {.wnd = &showTipPlayerWnd, .find = findArenaFight},
                  {.wnd = &showEmbattleArena, .control = "btnStart"}}),
    featureGuide(GUIDE_STEP_PATA, 1111, {{.wnd = &showPataWnd, .control = "btnFight"}}),
    featureGuide(GUIDE_STEP_TUANSHU, 1108,
                 {{.wnd = &showYuanZhengWnd, .control = "btnTask", .talk = 1109},
                  {.wnd = &showWorld,
                   .talk = 1110,
                   .act = [] { ask::WS_WorldSpe_Open_Req(unknownPlace()); },
                   .find = findUnknownPlace}}),
};

}  // namespace
