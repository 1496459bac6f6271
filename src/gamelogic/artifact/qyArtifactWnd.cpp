/*
 * Lists the artifact sets, draws the details of one selected artifact, and turns taps into server
 * requests or other windows. The selection is kept as a pair of ids, and the entry behind it is
 * looked up through the handler whenever it is needed. refresh() picks a first artifact when no
 * entry is found, fills the list and then the detail area. Game events for artifacts and bag items
 * lead back to refresh(), while a tap on a slot goes through select().
 */
#include "base/text/AmountText.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/GameData.h"
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyGetWayHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/artifact/ArtifactCard.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/artifact/Messages.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactTable.h"

namespace {

const qyArtiFactHandler& artifacts() { return *g_Self->kArtiFactHandler; }

/// All sets with their artifacts, and what can be done with the selected one.
class qyArtifactWnd : public qyBaseWnd {
public:
    qyArtifactWnd() : qyBaseWnd("artifact/artifact") {}

    void refresh() {
        // Taken before selectFirst() changes the ids, so that it still tells a kept selection from
        // a fresh one at the end, where only a fresh one scrolls the list to the top.
        const bool isSelected = selected() != nullptr;
        // The choice has to be made before the list is filled, because showSlot() compares every
        // slot with the two ids to place the frame.
        if (!isSelected) selectFirst();
        list().fill(g_GameData.ArtifactInfo, [this](Row& row, const ArtifactSet& set) { showSet(row, set); });
        if (!isSelected) list().scrollTo(0);
        showSelected();
    }

private:
    void build() override {
        // Nothing is redrawn on the tap itself; refresh() runs once Event_Artifact_Upgrade_Ack is
        // heard.
        onTap("btnActive", [this] { ask::WS_Artifact_Upgrade_Req(id_, 1); });
        onTap("btnGet", [this] { onGet(); });
        onTap("btnUp", [this] {
            if (const ArtifactEntry* artifact = selected()) showArtifactUpWnd(*artifact, setId_);
        });
        onTap("btnStarUp", [this] { onStarUp(); });
        onTap("btnSkill", [this] { showArtifactSetUpWnd(setId_); });
        // The rule is a callback that looks the selection up anew, so it follows select() without
        // being set again. The null test comes first because canStarUp() is given a dereferenced
        // entry.
        RedDot::on(part("btnStarUp")).setGrowth([this] {
            return selected() && artifacts().canStarUp(*selected());
        });
        RedDot::on(part("btnUp")).setGrowth([this] {
            return selected() && artifacts().canUpgrade(*selected());
        });
        using namespace qyGameEvent;
        on({Event_Artifact_Upgrade_Ack, Event_Artifact_Cuilian_Ack, Event_Artifact_UpgradeSet_Ack,
            Event_Update_BagItem},
           [this] { refresh(); });
    }

    /// Whoever comes back from another window finds the selection as it was; whoever closes this one starts
    /// anew.
    void requestClose(CloseReason) override {
        setId_ = id_ = 0;
        hide();
    }

    /// The wheel holds all but the highest.
    void onGet() {
        // One wheel entry among the ways to the item is enough to go straight to the wheel; only
        // an item without one gets the general window, which is told that this window asked.
        const int item = g_ArtiFactTable.getOrEmpty(id_).templateId;
        const bool isInWheel =
            std::ranges::count(g_GetWayItemTable.getWays(item), EItemGetWayType::GetWay_ArtifactWheel,
                               &qyItemWay::wayType) > 0;
        if (isInWheel)
            showArtifactWheelWnd();
        else
            openGetWay(item, this);
    }

    const ArtifactEntry* selected() const { return artifacts().getArtiFactInfo(setId_, id_); }

    // Looks at the first set alone. Without sets, or when that set has no artifacts, both ids
    // become 0.
    void selectFirst() {
        const auto& sets = g_GameData.ArtifactInfo;
        const bool isAny = !sets.empty() && !sets.front().ArtifactList.empty();
        setId_ = isAny ? sets.front().SetId : 0;
        id_ = isAny ? sets.front().ArtifactList.front().Id : 0;
    }

    void select(int setId, int id) {
        setId_ = setId;
        id_ = id;
        // The refill moves the frame from the old slot to the new one, since the ids are already
        // stored by now.
        list().refill();
        showSelected();
    }

    void showSet(Row& row, const ArtifactSet& set) {
        const qyArtiFactSetRecord& record = g_ArtiFactSetTable.getOrEmpty(set.SetId);
        row.setText("lbSetName", record.name.text);
        row.setText("lbSetLevel", levelText(set.SetLevel));
        for (const auto* label : {"lbSetName", "lbSetLevel"})
            row.part(label).setColor(qyColor::getItemColor(static_cast<int>(record.quality)));
        // The id is copied into the handler because the tap comes after this call has ended, when
        // the reference to the set may no longer hold.
        row.onTap("btnSetSkill", [setId = set.SetId] { showArtifactSetUpWnd(setId); });
        row.fillPlaces("slot", set.ArtifactList, [this, &set](Parts& slot, const auto& artifact) {
            showSlot(slot, set.SetId, artifact);
        });
    }

    void showSlot(Parts& slot, int setId, const ArtifactEntry& artifact) {
        // Covers both waking and levelling: at level 0 a true value shows "canWake" and the red
        // dot, at level 3 only the dot.
        const bool canRise = artifacts().canUpgrade(artifact);
        showArtifactCard(slot.part("card"), artifact);
        slot.setShown("spFrame", setId == setId_ && artifact.Id == id_);
        slot.setShown("canWake", canRise && artifact.Level == 0);
        RedDot::on(slot.root()).setGrowth(canRise || artifacts().canStarUp(artifact));
        slot.onTap("btnTouch", [this, setId, id = artifact.Id] { select(setId, id); });
    }

    // Shows one of three states: level 0 and upgradable gives "activation", level 0 otherwise
    // gives "get", and level 1 or more gives "levelUp" with "lower". Without a selection it
    // returns early and the panels stay as they were.
    void showSelected() {
        const ArtifactEntry* artifact = selected();
        if (!artifact) return;
        const bool isActive = artifact->Level >= 1;
        const bool canWake = !isActive && artifacts().canUpgrade(*artifact);
        showArtifact(*this, *artifact);
        showSetSkill(part("btnSkill"), setId_);
        markSetSkill(part("btnSkill"), setId_);
        setShown("activation", canWake);
        setShown("get", !isActive && !canWake);
        for (const auto* panel : {"levelUp", "lower"}) setShown(panel, isActive);
    }

    void onStarUp() {
        // A locked function ends the tap here, before the selection is even looked up.
        if (qyFunHelper::isLockAndTip(EFuncType::ArtifactStar)) return;
        if (const ArtifactEntry* artifact = selected()) showArtifactStarUpWnd(setId_, *artifact);
    }

    // Written together wherever the selection changes, since an artifact is looked up by both; 0
    // in both stands for no choice.
    int setId_ = 0;
    int id_ = 0;
};

const RegisterWnd<qyArtifactWnd> registered(showArtifactWnd);

}  // namespace
