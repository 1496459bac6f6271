#include "gamelogic/formation/EmbattleGrid.h"

#include "battle/qyCombatGrid.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamelogic/common/HeroFigure.h"
#include "tables/hero/qyHeroTable.h"

using engine::Touch;
using engine::TouchPhase;

namespace {

/// The finger holds a hero by the belt.
constexpr Vec2 kFeetBelowFinger{0, -44};

}  // namespace

EmbattleGrid::EmbattleGrid(Node& grid, ForceType side) {
    Parts all(grid.shared_from_this(), "formation grid");
    for (int number = 1; number <= qyFormation::kCells; ++number) {
        Parts parts(all.part(fmt::format("slot.{}", number)).shared_from_this(), "formation slot");
        parts.root().setZOrder(getTargetFormationRow(number));
        auto* figure = addNew<HeroFigure>(parts.part("figure"));
        figure->setMirrored(side == ForceType::Left);  // figures are drawn facing left
        Node* body = &parts.part("body");
        slots_.push_back({std::move(parts), body, figure, {number}});
    }
}

void EmbattleGrid::show(const LineUp& lineUp) {
    for (Slot& slot : slots_) slot.hero = {slot.hero.slot};
    for (const Standing& hero : lineUp) {
        if (isFormationSlot(hero.slot) && g_HeroTable.getRecord(hero.templateId))
            slots_[hero.slot - 1].hero = hero;
    }
    redraw();
}

void EmbattleGrid::redraw() {
    lifted_ = 0;
    if (inHand_) inHand_->free();
    for (auto& [parts, body, figure, hero] : slots_) {
        figure->show(hero.templateId, hero.awaked, ANIMATION_SEQUENCE_IDLE);
        parts.setShown("spEmpty", hero.templateId == 0);
        parts.setShown("spStand", hero.templateId != 0);
        parts.setShown("spriteFormatinTip", false);
    }
}

LineUp EmbattleGrid::shown() const {
    LineUp lineUp;
    for (const Slot& slot : slots_) {
        if (slot.hero.templateId != 0) lineUp.push_back(slot.hero);
    }
    return lineUp;
}

// --- moving heroes -----------------------------------------------------------------------------------------

void EmbattleGrid::allowMoves(Node& dragLayer, Move onMove) {
    inHand_ = addNew<HeroFigure>(dragLayer);
    inHand_->setName("inHand");
    inHand_->setMirrored(slots_.front().figure->isMirrored());
    onMove_ = std::move(onMove);
    for (Slot& slot : slots_) {
        for (Node* grip : {&slot.parts.root(), slot.body})
            grip->setTouchHandler([this, &slot](const Touch& finger) { return touch(slot, finger); });
    }
}

bool EmbattleGrid::touch(Slot& slot, const Touch& touch) {
    if (slot.hero.templateId == 0) return false;
    if (touch.phase == TouchPhase::Moved) carry(slot, touch);
    if (touch.phase == TouchPhase::Ended) drop(slot, slotAt(touch.position));
    if (touch.phase == TouchPhase::Cancelled) redraw();
    return true;
}

void EmbattleGrid::carry(Slot& slot, const Touch& touch) {
    const Node& layer = *inHand_->parent();
    const Vec2 finger = layer.toLocal(touch.position);
    if (lifted_ == 0) {
        const Vec2 way = finger - layer.toLocal(touch.start);
        if (std::hypot(way.x, way.y) <= engine::MOVE_TEST_DELTA) return;
        lifted_ = slot.hero.slot;
        slot.figure->free();
        inHand_->show(slot.hero.templateId, slot.hero.awaked, ANIMATION_SEQUENCE_PICKUP);
    }
    inHand_->setPosition(finger + kFeetBelowFinger);
    const int target = slotAt(touch.position);
    for (Slot& other : slots_)
        other.parts.setShown("spriteFormatinTip", other.hero.slot == target && target != lifted_);
}

void EmbattleGrid::drop(const Slot& slot, int target) {
    if (target != 0 && target != slot.hero.slot) onMove_(slot.hero.slot, target);
    redraw();
}

int EmbattleGrid::slotAt(Vec2 world) const {
    // Heads reach into the row behind: whoever can be seen there goes before the ground.
    for (const Slot& slot : slots_) {
        const bool isSeen = slot.hero.templateId != 0 && slot.hero.slot != lifted_;
        if (isSeen && slot.body->containsWorld(world)) return slot.hero.slot;
    }
    const auto found = std::ranges::find_if(
        slots_, [&](const Slot& slot) { return slot.parts.root().containsWorld(world); });
    return found == slots_.end() ? 0 : found->hero.slot;
}
