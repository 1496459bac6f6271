/*
 * Finds out whether anything is said at a moment of the battle, and makes the battle go on either
 * way. When there are lines, the dialogue window pauses the battle and hides the display, and its
 * end runs the same continuation that is called at once when there are none. A boss's introduction
 * comes before its wave's opening lines: its window calls roundCombatTalk when it closes.
 */
#include "battle/qyHero.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/combatTalk.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/common/TalkWnd.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/combat/CombatSettings.h"

namespace {

// When something is said, beside the rounds from 2 on.
constexpr int kWaveBegins = 0;
constexpr int kAfterVictory = 100;

/// A level tells its story until it has been won.
bool tellsStory() {
    const qyCombatData& data = *g_CombatSystem->combatData;
    return g_FirstCombat.isActive() ||
           (data.getLevelType() == ELevelType::Normal && data.getLastLevelStar() == 0);
}

std::vector<TalkLine> linesOf(int section, int round) {
    const CombatTalk* story = tellsStory() ? getCombatTalk(g_CombatSystem->combatTalkId) : nullptr;
    if (!story) return {};
    // After a victory the section doesn't count, so the wave given with round 100 is ignored.
    // Otherwise both must fit: wave 2 in round 3 takes the first part with section 2 and
    // triggerRound 3.
    const auto said = std::ranges::find_if(story->talk, [=](const CombatTalk::Part& part) {
        return part.triggerRound == round && (round == kAfterVictory || part.section == section);
    });
    return said == story->talk.end() ? std::vector<TalkLine>() : said->content;
}

void goOn() {
    g_CombatSystem->resume();
    g_CombatSystem->screen()->showUI();
    g_CombatSystem->talkOver();
}

/// A line a tap, while the battle stands still.
class qyCombatTalkWnd : public TalkWnd {
public:
    void refresh(int section, int round) {
        g_CombatSystem->pause();
        g_CombatSystem->screen()->hideUI();
        say(linesOf(section, round));
    }
    // Closing early leaves the remaining lines unsaid but still lets the battle go on; merely
    // hiding would keep it paused.
    void requestClose(CloseReason) override { onSaid(); }

private:
    void onSaid() override {
        hide();
        goOn();
    }
};

const RegisterWnd<qyCombatTalkWnd> registered(showCombatTalk);

bool introduceBoss(int section) {
    const qyHero* boss = g_CombatSystem->getBossHero();
    const int levelId = g_CombatSystem->combatData->getLevelId();
    if (!tellsStory() || !boss || !g_ForceSetTable.getOrEmpty(levelId).showBoss) return false;
    showShowNewBossWnd(boss->getTemplateId(), section, kWaveBegins);
    g_CombatSystem->pause();
    return true;
}

}  // namespace

void startCombatTalk(int enemyWave) {
    if (!introduceBoss(enemyWave)) roundCombatTalk(enemyWave, kWaveBegins);
}

bool roundCombatTalk(int enemyWave, int round) {
    const bool isSaid = !linesOf(enemyWave, round).empty();
    isSaid ? void(showCombatTalk(enemyWave, round)) : goOn();
    return isSaid;
}

void finishCombatTalk() {
    constexpr int kAnyWave = 1;
    g_CombatSystem->combatResult.isWon() ? void(roundCombatTalk(kAnyWave, kAfterVictory)) : goOn();
}
