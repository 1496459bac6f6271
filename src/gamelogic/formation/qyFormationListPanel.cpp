/*
 * Shows the player's studied formations as a fold-out list of entries and reports a tapped one
 * through the callback given at construction. refresh() takes the tech handler's sorted list,
 * drops the hidden ones and fills the fixed entries. Pressing an entry previews its formation in
 * the tip and on the grid, and letting go takes both away again. How long the press lasted decides
 * whether it also counts as a choice.
 */
#include "gamelogic/formation/qyFormationListPanel.h"

#include "gamebase/window/FrameClock.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/formation/EmbattleGrid.h"
#include "gamelogic/formation/LineUpFacts.h"
#include "gamelogic/formation/Openers.h"
#include "tables/formation/FormationSlots.h"
#include "tables/tech/qyTechTable.h"

qyFormationListPanel::qyFormationListPanel(Node& panel, EmbattleGrid& grid,
                                           std::function<void(int techId)> choose)
    : Parts(panel), grid_(grid), choose_(std::move(choose)) {
    onTap("btnShapes", [this] { setShown("shapeList", !part("shapeList").isVisible()); });
    // Hears touches anywhere on the screen without swallowing them, so a tap that closes the list
    // still reaches what lies under it.
    part("shapeList")
        .setTouchHandler([this](const auto& touch) { return closeOnTapOutside(touch); },
                         {.swallow = false, .everywhere = true});
}

/// Dragging leaves it open, so that the player can put the heroes where an entry wants them.
bool qyFormationListPanel::closeOnTapOutside(const engine::Touch& touch) {
    const bool isTap =
        touch.phase == engine::TouchPhase::Ended && !engine::isDrag(touch.position - touch.start);
    if (isTap && !part("shapeList").containsWorld(touch.position)) setShown("shapeList", false);
    return true;
}

void qyFormationListPanel::refresh() {
    setShown("btnShapes", !qyFunHelper::isLockNoTip(EFuncType::Tech));
    auto studied = g_Self->kTechHandler->sortFormationList();
    // Must come before the emptiness check and the loop: a hidden formation would otherwise take
    // up an entry, and lbNoShape would stay away though nothing is listed.
    std::erase_if(studied,
                  [](const TechEntry* tech) { return !g_Self->kTechHandler->isVisible(tech->TechId); });
    setShown("lbNoShape", studied.empty());
    for (std::size_t i = 0; i < FormationSlots.size(); ++i) {
        auto& entry = part<Button>(fmt::format("entry.{}", i + 1));
        // Entries are named from 1 while the list counts from 0: with three formations, entry.1 to
        // entry.3 show and the rest are hidden.
        entry.setVisible(i < studied.size());
        if (i < studied.size()) showEntry(entry, *studied[i]);
    }
}

void qyFormationListPanel::showEntry(Control& entry, const TechEntry& studied) {
    const int id = studied.TechId;
    Parts parts(entry);
    parts.setPicture("spIcon", smallFormationIcon(id));
    parts.setText("lbName", g_TechTable.getOrEmpty(id).name.text);
    parts.setDigits("dgLevel", studied.Level);
    entry.on(ControlEvent::Down, [this, id] {
        pressedAt_ = g_FrameClock.time;
        showFormationTip(g_TechTable.getRecord(id));
        grid_.showSlotFormationTip(id);
    });
    entry.on(ControlEvent::End, [this] {
        showFormationTip.hide();
        grid_.redraw();
    });
    entry.onTap([this, id] {
        // In seconds: let go after 0.3 it chooses, after 0.5 it was only a look.
        constexpr double kLongestTap = 0.4;  // who holds it only looks
        if (g_FrameClock.time - pressedAt_ < kLongestTap) choose_(id);
    });
}
