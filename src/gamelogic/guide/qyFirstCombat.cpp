/*
 * Starts the opening battle from a scripted record and halts it where the story takes over. Round
 * 3 of wave 1 pauses it for the video, and `gotoNextSection` lets it go on. After the legend skill
 * the eye closes, the battle is finished and the caption window follows.
 */
#include "gamelogic/guide/qyFirstCombat.h"

#include "battle/qyFirstCombatScript.h"
#include "gamecore/show/CombatShow.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/guide/Openers.h"
#include "protocol/records/BattleInfo.h"

void qyFirstCombat::start() {
    constexpr int kTalk = 12345, kField = 21;
    active = true;
    g_CombatSystem->combatTalkId = kTalk;
    g_CombatSystem->combatSceneId = kField;
    g_CombatSystem->startCombatTest(
        Value::record({{"BattleInfo", toValue(qyFirstCombatScript::createRecord())}}));
}

void qyFirstCombat::onRound(int wave, int round) {
    if (wave != 1 || round != 3) return;
    g_CombatSystem->pause();
    showGuideVideoWnd();
}

void qyFirstCombat::gotoNextSection() {
    if (active) g_CombatSystem->resume();
}

/// The screen closes like an eye over a field on which the figures live on.
void qyFirstCombat::onLegendSkillOver() {
    // The fight itself stands still, while the show is set going again so that the figures keep
    // moving behind the eye.
    g_CombatSystem->pause();
    g_CombatSystem->show()->setPaused(false);
    auto& eye = g_CombatSystem->screen()->part<Skeleton>("eye");
    eye.stopActions();
    eye.run(sequence(engine::wait(4.0 / 3), engine::showNode(),
                     engine::call([&eye] { eye.play("animation_2", false); }), engine::wait(2),
                     engine::hideNode(), engine::call([this] {
                         // `active` is still true during `finish`, and is cleared before the
                         // captions appear.
                         g_CombatSystem->finish();
                         stop();
                         showGuideLabelWnd();
                     })));
}
