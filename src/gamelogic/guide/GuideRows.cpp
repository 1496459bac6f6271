/*
 * Makes a row and a lesson for GuidePath to run. Their functions capture plain values and look up
 * windows and progress only when called, so each check sees the present state.
 */
#include "gamelogic/guide/GuideRows.h"

#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/qyWarForceWnd.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/campaign/levelId.h"
#include "tables/city/Buildings.h"

GuideRow enterBuilding(EBuildingType type, int talk) {
    const auto find = [type]() -> Node* {
        qyMainWnd_Scene& city = *g_MainScene->wnd<qyMainWnd>()->mainScene;
        // Turns the building into sight before the finger points at it. GuidePath searches again
        // at each update while it waits on this row, so turning to the same angle must bear
        // repetition.
        city.rotateScene(static_cast<float>(findBuilding(type)->rotate));
        return city.buildingHandler->getBuildNode(type)->find("spriteBanner");
    };
    return {.wnd = &showMain, .talk = talk, .find = find};
}

GuideLesson winLevel(int levelId, int talk) {
    const int chapter = chapterOf(levelId), number = numberInChapter(levelId);
    // Those before it come first, however a lesson about them ended.
    const auto nextNumber = [=] {
        // For number 3 this tests levelId - 2, then levelId - 1, and stops at the first not
        // passed. It ends at 3 without testing levelId itself, which isDue does.
        int next = 1;
        while (next < number && g_Self->kWarPathHandler->blevelPassed(chapter, levelId - number + next))
            ++next;
        return next;
    };
    const auto findLevel = [=]() -> Node* {
        const auto* map = g_MainScene->wnd<qyWarForceWnd>();
        // The map of another chapter gives null, which GuidePath takes as a row not in sight.
        return map->forceId() == chapter ? map->root().find(fmt::format("level.{}", nextNumber())) : nullptr;
    };
    const auto introduce = [=] { showNewChapterWnd(chapter); };
    // Being repeated, the lesson starts over after each battle until levelId itself is passed,
    // with findLevel moving on to the next level. Any chapter but 1 leads to "chapter.2".
    return {.isDue = [=] { return !g_Self->kWarPathHandler->blevelPassed(chapter, levelId); },
            .rows = {{.wnd = &showMain, .control = "btnFight", .talk = talk},
                     {.wnd = &showWarPath, .control = chapter == 1 ? "chapter.1" : "chapter.2"},
                     {.wnd = &showWarForce,
                      .find = findLevel,
                      .arrive = number == 1 ? std::function<void()>(introduce) : nullptr},
                     {.wnd = &showLevelDialog, .control = "btnAttack"},
                     {.wnd = &showEmbattleLevel, .control = "btnStart"}},
            .isRepeated = true};
}
