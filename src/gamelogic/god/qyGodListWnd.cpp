/*
 * Builds a window whose ring holds one cell for each record of g_GodBaseTable, in the table's
 * order, so that a cell's index is also its record's index. Rolling the ring and
 * Event_Update_GodInfo both lead through refreCurItem to refreshGodEquip, which fills in the texts
 * and remembers the record in front. The button and a tap on the ring then work on that remembered
 * record.
 */
#include "engine/CircleScrollView.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/GameData.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/god/Messages.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/god/qyGodBaseTable.h"

namespace {

constexpr int kOpensWithChapter = 11161;

/// All battle treasures on a ring. The one in front may go into the line-up.
class qyGodListWnd : public qyBaseWnd {
public:
    qyGodListWnd() : qyBaseWnd("god/god_list") {}

    void refreCurItem() {
        // A negative index leaves the texts and the remembered record as they were.
        const int index = ring().getCenterCellIdx();
        if (index >= 0) refreshGodEquip(g_GodBaseTable.records()[static_cast<std::size_t>(index)]);
    }

private:
    void build() override {
        std::vector<NodePtr> gods;
        for (const qyGodBaseRecord& god : g_GodBaseTable.records()) {
            gods.push_back(layout()->buildTemplate("god"));
            Parts(gods.back(), "god/god_list").setPicture("spGod", god.iconPath);
        }
        // No record may be skipped or moved above, because refreCurItem turns a cell's index into
        // a record and onShown a record into an index.
        ring().setCells(std::move(gods));
        ring().onRoll([this] { refreCurItem(); });
        ring().onTap([this] { showGodDetailWnd(godEquipRecord_); });

        for (const auto& [arrow, step] : {std::pair{"btnLeft", -1}, {"btnRight", 1}}) {
            onTap(arrow, [this, step] { ring().setCenterCellIdx(ring().getCenterCellIdx() + step, true); });
            qyUIEffect::runFadeToAction(part(arrow));
        }
        onTap("btnSure", [this] { onSure(); });
        on(qyGameEvent::Event_Update_GodInfo, [this] { refreCurItem(); });
    }

    void onShown() override {
        const auto& gods = g_GodBaseTable.records();
        const auto current = std::ranges::find(gods, g_GameData.GodInfo.GodId, &qyGodBaseRecord::id);
        // If no record has the id in use, the ring stays where it is.
        if (current != gods.end()) ring().setCenterCellIdx(static_cast<int>(current - gods.begin()));
    }

    engine::CircleScrollView& ring() { return part<engine::CircleScrollView>("circleScrollView"); }

    void refreshGodEquip(const qyGodBaseRecord& god) {
        // Points into the table instead of copying, so the records must stay in place for as long
        // as the window uses them.
        godEquipRecord_ = &god;
        setText("lbName", god.name.text);
        qyGodHandler::setGodTypeTexture(part<Label>("lbType"), god.type);
        setText("lbDesc", god.desc.text);

        const bool isOpen = g_Self->kGodHandler->isGodOpen(god.id);
        const bool isInUse = g_GameData.GodInfo.GodId == god.id;
        const qyForceRecord* chapter = g_ForceTable.getRecord(god.open);
        // At most one of these three shows. A closed treasure whose opening chapter has no record
        // shows none of them.
        setShown("btnSure", isOpen && !isInUse);
        setShown("spuse", isOpen && isInUse);
        setShown("godGetWay", !isOpen && chapter);
        if (chapter) setText("godGetWay", formatText(kOpensWithChapter, chapter->name));
    }

    void onSure() {
        // Null until refreshGodEquip has run for the first time.
        if (!godEquipRecord_) return;
        hide();
        ask::WS_God_Change_Req(godEquipRecord_->id);
    }

    const qyGodBaseRecord* godEquipRecord_ = nullptr;
};

const RegisterWnd<qyGodListWnd> registered(showGodListWnd);

}  // namespace
