/*
 * Explains two switches of the battle screen, holding the battle for as long as the step runs.
 * `startBattleGuide` starts it at most once a role: `finish` notes it in the configuration, and
 * `isBattleGuideDue` reads that note.
 */
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/guide/GuidePath.h"
#include "gamelogic/guide/startBattleGuide.h"

namespace {

constexpr int kLevel = 6;

std::string guideKey() { return ofRole("GuideAuto"); }

std::vector<GuideLesson> lessons() {
    return {{[] { return true; },
             {{.wnd = &showCombat, .control = "btnMuilt", .talk = 1001},
              {.wnd = &showCombat, .control = "btnAuto", .talk = 1002}}}};
}

/// The switches of the battle screen, while the battle stands still.
class qyGuideLevel006 : public GuidePath {
public:
    qyGuideLevel006() : GuidePath(lessons()) {}

    void start() override {
        GuidePath::start();
        g_CombatSystem->pause();
    }
    void stop() override {
        // Resumes the battle that `start` paused, then brings the pause button in line with it.
        g_CombatSystem->resume();
        g_CombatSystem->screen()->refreshPauseButton();
    }

private:
    void finish() override {
        GuidePath::finish();
        // Written only here, so a step that was stopped without finishing stays due.
        qyGameCore::Instance().setConfigValue(guideKey(), 1);
    }
};

const RegisterGuide registered{{GUIDE_STEP_LEVEL006, std::make_shared<qyGuideLevel006>}};

}  // namespace

bool isBattleGuideDue() {
    // Exactly level 6, so a player beyond it is no longer taught. A running step also blocks this
    // one, since `execGuide` would replace it.
    return g_Self->getLevel() == kLevel && !g_Guide.isGuiding() &&
           qyGameCore::Instance().getConfigValue(guideKey()) != "1";
}

void startBattleGuide() {
    if (isBattleGuideDue()) g_Guide.execGuide(GUIDE_STEP_LEVEL006);
}
