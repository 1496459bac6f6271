/*
 * Shows one artifact set with its level, skill, phases and artifacts, and lets the player raise it
 * by one level. refresh keeps the set id, so that the set can be read from the handler again after
 * a set upgrade or a change of wealth. The button sends the request for that set, and the terms
 * registered here supply the text for what stands in its way.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/artifact/ArtifactCard.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/artifact/Messages.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"

namespace {

enum Text { NeedsAllAtLevel = 11803, NotYet = 11805 };

/// Why the set can't rise now; its level is 0 before the player has it.
std::string whyNot(const Value& request) {
    const ArtifactSet* set = g_Self->kArtiFactHandler->getArtiSetInfo(request["SetId"].integer());
    if (!set) return "";
    // Tested before setCanUpgrade, so that a set at its highest level gets this reason and not
    // NotYet.
    if (set->SetLevel >= g_ArtiFactUpGradeTable.maxLevel()) return getStringTable(texts::HighestLevel);
    return tellIf(!qyArtiFactHandler::setCanUpgrade(*set), NotYet);
}
const AskFirst terms = {{MSG_ID::WS_Artifact_UpgradeSet_Req, {.obstacle = whyNot}}};

constexpr int kPhaseRows = 4;
constexpr Color kUnreached{121, 121, 121}, kReached{148, 82, 0};

/// A set rises with its artifacts, and has skills of its own.
class qyArtifactSetUpWnd : public qyBaseWnd {
public:
    qyArtifactSetUpWnd() : qyBaseWnd("artifact/artifact_set") {}

    void refresh(int setId) {
        setId_ = setId;
        const ArtifactSet* set = g_Self->kArtiFactHandler->getArtiSetInfo(setId);
        // For a set that the handler doesn't have, the controls stay as they were.
        if (!set) return;
        if (const auto* record = g_ArtiFactSetTable.getRecord(setId)) {
            showSet(*set, *record);
            showPhases(*set);
        }
        // The cards come from the player's own data, so they are filled even when the set has no
        // table record.
        showArtifacts(*set);
    }

private:
    void build() override {
        // The request is made by a function and not once here, so it carries the set of the latest
        // refresh.
        onTapSend(part<Button>("btnUp"), [this] { return request::WS_Artifact_UpgradeSet(setId_, 1); });
        on({qyGameEvent::Event_Artifact_UpgradeSet_Ack, qyGameEvent::Event_Update_Wealth},
           [this] { refresh(setId_); });
    }

    void showSet(const ArtifactSet& set, const qyArtiFactSetRecord& record) {
        setPicture("spSetIcon", record.icon);
        setText("lbSetName", record.name.text);
        part("lbSetName").setColor(qyColor::getItemColor(static_cast<int>(record.quality)));
        setNumber("lbSetLevel", set.SetLevel);
        setText("lbFightValue", getStringTable(texts::FightValue) + amountText(set.SetFV));
        // Only the first skill of the list is shown. With an empty list or an unknown skill the
        // label keeps its text.
        const auto* skill =
            record.skillList.empty() ? nullptr : g_ArtiFactSkillTable.getRecord(record.skillList.front());
        if (skill)
            setText("lbSetSkill", skill->name.text + qyArtiFactHandler::getArtiFactSetLvAttr(
                                                         set.SetLevel, *skill, record.quality));
    }

    void showPhases(const ArtifactSet& set) {
        for (int phase = 1; phase <= kPhaseRows; ++phase) {
            const std::string row = fmt::format("phase.{}", phase);
            const int level = g_ArtiFactUpGradeTable.getPhaseLevel(phase);
            // The phase's own level counts as reached: a set at level 5 has a phase of level 5,
            // while one of level 10 stays grey.
            const bool isReached = set.SetLevel >= level;
            const auto skill = qyArtiFactHandler::getArtiFactSetPhaseAttr(set.SetId, phase);
            setShown(row, phase <= g_ArtiFactUpGradeTable.maxPhase());
            part(row).setGrey(!isReached);
            // The first pair fixes the element type, and the others convert to it.
            for (const auto& [label, text] : {std::pair{".lbLevel", levelText(level)},
                                              {".lbSkill", skill.name},
                                              {".lbValue", skill.value}}) {
                setText(row + label, text);
                part(row + label).setColor(isReached ? kReached : kUnreached);
            }
        }
    }

    void showArtifacts(const ArtifactSet& set) {
        const bool isHighest = set.SetLevel >= g_ArtiFactUpGradeTable.maxLevel();
        fillPlaces<Node>("card.", set.ArtifactList, showArtifactCard);
        setShown("lbHighest", isHighest);
        // Shown only while something is missing: not at the highest level, and not when the set
        // can rise already. The text names the level to reach, so a set at level 4 asks for 5.
        setShown("lbNeed", !isHighest && !qyArtiFactHandler::setCanUpgrade(set));
        setText("lbNeed", formatText(NeedsAllAtLevel, set.SetLevel + 1));
    }

    int setId_ = 0;
};

const RegisterWnd<qyArtifactSetUpWnd> registered(showArtifactSetUpWnd);

}  // namespace
