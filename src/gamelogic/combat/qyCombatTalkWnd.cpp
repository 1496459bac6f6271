#include <boost/algorithm/string/replace.hpp>

#include "base/text/qyLanguage.h"
#include "battle/qyHero.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/combat/CombatSettings.h"
#include "tables/common/qyIconHelper.h"

namespace {

// When something is said, beside the rounds from 2 on.
constexpr int kWaveBegins = 0;
constexpr int kAfterVictory = 100;

// The words that stand for the player in names and lines.
constexpr int kTextPlayer = 10435;
constexpr int kTextLord = 10436;

constexpr int kPlayersPortrait = 0;
constexpr int kFixedPortrait = 1'000'000;
constexpr int kSpeaksFromLeft = 1;

/// A level tells its story until it has been won.
bool tellsStory() {
    const qyCombatData& data = *g_CombatSystem->combatData;
    return g_FirstCombat.isActive() ||
           (data.getLevelType() == ELevelType::Normal && data.getLastLevelStar() == 0);
}

const Value& linesOf(int section, int round) {
    static const Value none;
    if (!tellsStory()) return none;
    for (const Value& entry : getCombatTalk(g_CombatSystem->combatTalkId).items()) {
        const bool inWave = round == kAfterVictory || entry["section"].integer() == section;
        if (inWave && entry["triggerRound"].integer() == round) return entry["content"];
    }
    return none;
}

std::string speakerOf(const Value& line) {
    const std::string name = line["name"].text();
    return name == getStringTable(kTextPlayer) || name == getStringTable(kTextLord) ? g_Self->getName()
                                                                                    : name;
}

std::string wordsOf(const Value& line) {
    return boost::replace_all_copy(RichLabel::plainText(line["desc"].text()), getStringTable(kTextPlayer),
                                   g_Self->getName());
}

std::string portraitOf(const Value& line) {
    const int avatar = line["avatarId"].integer();
    if (avatar == kFixedPortrait) return "animation/uiex/icon/herocard/1.png";
    return qyIconHelper::getHeroCardIconPath(avatar == kPlayersPortrait ? g_Self->getAvatarId() : avatar);
}

/// What is said in a battle, a line a tap, while it stands still. Said or not, the battle's display comes
/// back through here, and at the end its result goes out.
class qyCombatTalkWnd : public qyBaseWnd {
public:
    qyCombatTalkWnd() : qyBaseWnd("combat/combat_talk") {}

    void start(int section) {
        if (!introduceBoss(section)) talk(section, kWaveBegins);
    }
    /// Whether anything is said. The window that introduces a boss comes back through here, too.
    bool talk(int section, int round) { return say(linesOf(section, round)); }
    void finish() { say(g_CombatSystem->combatResult.isWon() ? linesOf(1, kAfterVictory) : Value()); }

    void requestClose(CloseReason) override { popupCombatWnd(); }

private:
    void build() override {
        onTap("btnTalk", [this] { showLine(curStep_ + 1); });
    }

    bool introduceBoss(int section) {
        const qyHero* boss = g_CombatSystem->getBossHero();
        const int levelId = g_CombatSystem->combatData->getLevelId();
        if (!tellsStory() || !boss || !g_ForceSetTable.getOrEmpty(levelId).showBoss) return false;
        if (!showShowNewBossWnd(boss->getTemplateId(), section, kWaveBegins)) return false;
        hide();
        g_CombatSystem->pause();
        return true;
    }

    bool say(const Value& lines) {
        lines_ = lines;
        return showLine(0);
    }

    bool showLine(std::size_t step) {
        curStep_ = step;
        const Value& line = lines_[step];
        if (!line.isRecord()) return popupCombatWnd(), false;

        const bool fromLeft = line["dir"].integer() == kSpeaksFromLeft;
        setShown("left", fromLeft);
        setShown("right", !fromLeft);
        Parts speaker(part(fromLeft ? "left" : "right").shared_from_this(), "combat/combat_talk");
        speaker.setText("lbName", speakerOf(line));
        speaker.setText("lbText", wordsOf(line));
        speaker.setPicture("spritePortrait", portraitOf(line));
        layout()->play("appear", speaker.root());
        popupTalkWnd();
        return true;
    }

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

    Value lines_;
    std::size_t curStep_ = 0;
};

const RegisterWnd<qyCombatTalkWnd> registered(startCombatTalk, showCombatTalk, newRoundOfTalk, finishTalk);

}  // namespace
