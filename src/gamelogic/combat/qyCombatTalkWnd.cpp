#include "battle/qyHero.h"
#include "gamelogic/combat/Openers.h"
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
    const auto said = std::ranges::find_if(story->talk, [=](const CombatTalk::Part& part) {
        return part.triggerRound == round && (round == kAfterVictory || part.section == section);
    });
    return said == story->talk.end() ? std::vector<TalkLine>() : said->content;
}

/// What is said in a battle, a line a tap, while it stands still. Said or not, the battle's display comes
/// back through here, and at the end its result goes out.
class qyCombatTalkWnd : public TalkWnd {
public:
    void start(int section) {
        if (!introduceBoss(section)) talk(section, kWaveBegins);
    }
    /// Whether anything is said. The window that introduces a boss comes back through here, too.
    bool talk(int section, int round) { return interrupt(linesOf(section, round)); }
    void finish() {
        interrupt(g_CombatSystem->combatResult.isWon() ? linesOf(1, kAfterVictory) : std::vector<TalkLine>());
    }

    void requestClose(CloseReason) override { popupCombatWnd(); }

private:
    bool introduceBoss(int section) {
        const qyHero* boss = g_CombatSystem->getBossHero();
        const int levelId = g_CombatSystem->combatData->getLevelId();
        if (!tellsStory() || !boss || !g_ForceSetTable.getOrEmpty(levelId).showBoss) return false;
        showShowNewBossWnd(boss->getTemplateId(), section, kWaveBegins);
        hide();
        g_CombatSystem->pause();
        return true;
    }

    bool interrupt(const std::vector<TalkLine>& lines) {
        const bool isSaid = say(lines);
        if (isSaid) popupTalkWnd();
        return isSaid;
    }

    void onSaid() override { popupCombatWnd(); }

    void popupTalkWnd() {
        g_CombatSystem->pause();
        g_CombatSystem->screen()->hideUI();
        show();
    }

    void popupCombatWnd() {
        hide();
        g_CombatSystem->resume();
        g_CombatSystem->screen()->showUI();
        g_CombatSystem->talkOver();
    }
};

const RegisterWnd<qyCombatTalkWnd> registered(startCombatTalk, showCombatTalk, newRoundOfTalk, finishTalk);

}  // namespace
