/*
 * Shows one artifact with its skills, phases and upgrade costs, and sends the request that raises
 * it by a level. refresh copies the artifact and its set id, and the show methods draw from those
 * copies. Answers and changes of wealth go through showAnew, which reads the entry from the
 * handler again; turning the pager changes only the Id of the copy and then takes the same path.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "gamebase/widget/Pager.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/artifact/ArtifactCard.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/artifact/Messages.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"

namespace {

constexpr int kPhaseRows = 4;
constexpr Color kUnreached{121, 121, 121}, kReached{215, 212, 120};

const qyArtiFactHandler& artifacts() { return *g_Self->kArtiFactHandler; }

/// Copies of the artifact itself first. Nothing for one that can't rise any further.
std::vector<Award> costsOf(const ArtifactEntry& artifact) {
    // The costs stand in the record of the level to be reached: an artifact at level 4 pays what
    // record 5 says.
    const auto* next = g_ArtiFactUpGradeTable.getRecord(artifact.Level + 1);
    if (!next) return {};
    std::vector<Award> costs = next->costList;
    // costs is a copy, so the insert leaves the table's own list alone. Standing first, the
    // artifact's copies are also the first thing that onUpgrade finds lacking.
    costs.insert(costs.begin(), {ECommonAwardType::Item, g_ArtiFactTable.getOrEmpty(artifact.Id).templateId,
                                 next->costSelf});
    return costs;
}

/// Raises an activated artifact level by level.
class qyArtifactUpWnd : public qyBaseWnd {
public:
    qyArtifactUpWnd() : qyBaseWnd("artifact/artifact_up") {}

    void refresh(const ArtifactEntry& artifact, int setId) {
        artifact_ = artifact;
        setId_ = setId;
        setShown("btnStarUp", !qyFunHelper::isLockNoTip(EFuncType::ArtifactStar));
        showArtifact(*this, artifact);
        showSetSkill(part("btnSkill"), setId);
        markSetSkill(part("btnSkill"), setId);
        showOthers();
        showArtifactSkills(*this, artifact, nextHeight());
        showPhase();
        showPhases();
        setShown("lbHighest", isAtTop());
        showCosts(part("costs"), costsOf(artifact), {.owned = true});
    }

private:
    void build() override {
        // The request is made anew at the tap, from the artifact shown then. What is in its way is
        // checked first, and onUpgrade runs only when nothing is.
        onTapUnless(part<Button>("btnUpgrade"), inTheWayOf([this] { return upgrade(); }),
                    [this] { onUpgrade(); });
        onTap("btnStarUp", [this] { showArtifactStarUpWnd(setId_, artifact_); });
        onTap("btnSkill", [this] { showArtifactSetUpWnd(setId_); });
        onTap("btnPhases", [this] { setShown("phases", true); });
        onTap("btnAway", [this] { setShown("phases", false); });
        onTap("btnSet", [this] {
            hide();
            showArtifactWnd();
        });
        // Reads artifact_ at each check, so the mark follows the pager to another artifact.
        RedDot::on(part("btnStarUp")).setGrowth([this] { return artifacts().canStarUp(artifact_); });
        using namespace qyGameEvent;
        on({Event_Artifact_Upgrade_Ack, Event_Artifact_Cuilian_Ack, Event_Artifact_UpgradeSet_Ack,
            Event_Update_Wealth},
           [this] { showAnew(); });
    }

    // The phases start closed at each showing, even if they were open when the window was left.
    void onShown() override { setShown("phases", false); }

    void showAnew() {
        // Looks for the artifact within the set in setId_; if it isn't found, the window stays as
        // it is.
        if (const ArtifactEntry* artifact = artifacts().getArtiFactInfo(setId_, artifact_.Id))
            refresh(ArtifactEntry(*artifact), setId_);
    }

    /// The arrows lead through the set's activated artifacts.
    void showOthers() {
        std::vector<int> active;
        if (const ArtifactSet* set = artifacts().getArtiSetInfo(setId_)) {
            // Artifacts at level 0 are passed over: levels 3, 0 and 7 give two pages.
            for (const ArtifactEntry& artifact : set->ArtifactList) {
                if (artifact.Level > 0) active.push_back(artifact.Id);
            }
        }
        const auto shown = std::ranges::find(active, artifact_.Id);
        // An artifact that isn't among the activated ones counts as the first page.
        const auto index = shown == active.end() ? 0 : shown - active.begin();
        // The callback keeps its own copy of active, because the local list is gone by the time an
        // arrow is tapped. The page number is an index into that copy.
        part<Pager>("pager").set(static_cast<int>(active.size()), static_cast<int>(index),
                                 [this, active](int turnedTo) {
                                     // Until showAnew has read the new entry, artifact_ holds the
                                     // new Id with the level and star of the artifact shown
                                     // before.
                                     artifact_.Id = active[static_cast<std::size_t>(turnedTo)];
                                     showAnew();
                                 });
    }

    /// What the upgrade that the window offers leads to.
    ArtifactEntry nextHeight() const {
        // Only the level rises and the star stays, so the skill rows show what the level alone
        // brings. At the top the result equals artifact_, and showArtifactSkills then hides the
        // second values.
        ArtifactEntry next = artifact_;
        next.Level = std::min(next.Level + 1, g_ArtiFactUpGradeTable.maxLevel());
        return next;
    }

    void showPhase() {
        const auto* level = g_ArtiFactUpGradeTable.getRecord(artifact_.Level);
        // Without a record for the level the phase texts keep what they showed.
        if (!level) return;
        // In the last phase next equals the current phase, which hides the two controls below. In
        // phase 2 of 4 it is 3, and they show.
        const int next = std::min(level->phase + 1, g_ArtiFactUpGradeTable.maxPhase());
        for (const char* name : {"nextPhase", "lbNextPhase"}) setShown(name, next > level->phase);
        setText("lbPhase", qyArtiFactHandler::getArtiFactPhaseAttr(artifact_, level->phase).text());
        setText("lbNextPhase", qyArtiFactHandler::getArtiFactPhaseAttr(artifact_, next).text());
        setText("lbNextPhaseLevel", levelText(g_ArtiFactUpGradeTable.getPhaseLevel(next)));
    }

    void showPhases() {
        for (int phase = 1; phase <= kPhaseRows; ++phase) {
            const std::string row = fmt::format("phaseRow.{}", phase);
            setShown(row, phase <= g_ArtiFactUpGradeTable.maxPhase());
            const int level = g_ArtiFactUpGradeTable.getPhaseLevel(phase);
            // Reaching the phase's own level is enough: an artifact at level 20 has a phase of
            // level 20.
            const bool isReached = artifact_.Level >= level;
            setText(row + ".lbLevel", levelText(level));
            setText(row + ".lbText", qyArtiFactHandler::getArtiFactPhaseAttr(artifact_, phase).text());
            part(row).setGrey(!isReached);
            for (const auto* label : {".lbLevel", ".lbText"})
                part(row + label).setColor(isReached ? kReached : kUnreached);
        }
    }

    bool isAtTop() const { return artifact_.Level >= g_ArtiFactUpGradeTable.maxLevel(); }
    UnsentRequest upgrade() const { return request::WS_Artifact_Upgrade(artifact_.Id, 1); }

    void onUpgrade() {
        const std::vector<Award> costs = costsOf(artifact_);
        const auto lacks = [](const Award& cost) { return !g_Self->kWealthHandler->canPay(cost); };
        // Lacking items are looked for first, wherever they stand among the costs, because the
        // player can be shown how to get them. Any other lack only gets a bubble, and the request
        // goes out when nothing lacks.
        const auto item =
            std::ranges::find_if(costs, [&](const Award& cost) { return cost.isItem() && lacks(cost); });
        if (item != costs.end()) {
            openGetWay(item->awardId, this, *item);
        } else if (std::ranges::any_of(costs, lacks)) {
            g_Bubble.bubbleInfo(lackOf(costs));
        } else {
            send(upgrade());
        }
    }

    ArtifactEntry artifact_;
    int setId_ = 0;
};

const RegisterWnd<qyArtifactUpWnd> registered(showArtifactUpWnd);

}  // namespace
