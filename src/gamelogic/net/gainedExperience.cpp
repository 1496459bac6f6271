/*
 * Shows gained experience and a new level around the step that stores `BaseInfo`.
 */
#include "gamelogic/net/gainedExperience.h"

#include "gamecore/GameData.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/scene/qyMainScene.h"

void showExperience(const Answer& answer) {
    // Needs the old value still in place: 120 known and 150 told shows 30.
    const Value gained = answer.data["BaseInfo"]["Exp"].number() - g_GameData.BaseInfo.Exp;
    if (gained.number() > 0)
        g_Self->kDataChange->showWithNext({ECommonAwardType::RoleExp, 0, gained.integer()});
}

void celebrateLevel(const Answer&) {
    if (g_MainScene) g_MainScene->checkShowLevelUpWnd();
}
