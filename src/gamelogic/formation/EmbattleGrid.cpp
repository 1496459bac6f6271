/*
 * Draws the slots of one side and turns touches on them into moves. Each slot keeps its hero
 * beside the nodes that show it, and a drag changes only the drawing. When it ends, the owner's
 * callback is told and the grid redraws from the stored heroes; it never exchanges them itself, so
 * the owner has to call show with the new line-up. allowMoves must come before carry, because it
 * creates the figure in hand.
 */
#include "gamelogic/formation/EmbattleGrid.h"

#include "battle/qyCombatGrid.h"
#include "gamelogic/common/HeroFigure.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroTable.h"

using engine::Touch;
using engine::TouchPhase;

namespace {

/// The finger holds a hero by the belt.
constexpr Vec2 kFeetBelowFinger{0, -44};
constexpr double kFirstStepUp = 0.1, kBetweenStepsUp = 0.15;

}  // namespace

EmbattleGrid::EmbattleGrid(Node& grid, ForceType side, int slots) {
    Parts all(grid);
    for (int number = 1; number <= slots; ++number) {
        Parts parts(all.part(fmt::format("slot.{}", number)));
        // Heads reach into the row behind, so the drawing order follows the row; slots outside the
        // formation keep the order of the layout.
        if (isFormationSlot(number)) parts.root().setZOrder(getTargetFormationRow(number));
        auto* figure = addNew<HeroFigure>(parts.part("figure"));
        figure->setMirrored(side == ForceType::Left);  // figures are drawn facing left
        // Fetched before parts is moved into the slot on the next line.
        Node* body = &parts.part("body");
        // The standing begins with nothing but its slot number, which stays for good; a templateId
        // of 0 marks an empty slot.
        slots_.push_back({std::move(parts), body, figure, {number}});
    }
}

// Null for a slot number out of range or a hero missing from the table, and callers skip these.
// Slot 1 is element 0.
EmbattleGrid::Slot* EmbattleGrid::placeOf(const Standing& hero) {
    const bool fits = hero.slot >= 1 && hero.slot <= std::ssize(slots_);
    return fits && g_HeroTable.getRecord(hero.templateId) ? &slots_[hero.slot - 1] : nullptr;
}

void EmbattleGrid::show(const LineUp& lineUp) {
    for (Slot& slot : slots_) {
        // Steps of showOneByOne may still be waiting, and would put old heroes into the new
        // line-up.
        slot.parts.root().stopActions();
        // Clears the hero but keeps the slot's own number, on which touches and marks rely.
        slot.hero = {slot.hero.slot};
    }
    for (const Standing& hero : lineUp) {
        if (Slot* slot = placeOf(hero)) slot->hero = hero;
    }
    redraw();
}

void EmbattleGrid::showOneByOne(const LineUp& lineUp) {
    show({});
    double delay = kFirstStepUp;
    for (const Standing& hero : lineUp) {
        Slot* slot = placeOf(hero);
        if (!slot) continue;
        // The hero is stored only when its step runs, so shown() leaves out whoever is still
        // waiting.
        slot->parts.root().run(sequence(engine::wait(delay), engine::call([slot, hero] {
                                            slot->hero = hero;
                                            draw(*slot);
                                        })));
        // Three heroes step up after 0.1, 0.25 and 0.4. One without a place is skipped above and
        // leaves no gap.
        delay += kBetweenStepsUp;
    }
}

void EmbattleGrid::redraw() {
    lifted_ = 0;
    // Null on a grid that was never given allowMoves.
    if (inHand_) inHand_->free();
    for (Slot& slot : slots_) draw(slot);
}

void EmbattleGrid::draw(Slot& slot) {
    slot.figure->show(slot.hero.templateId, slot.hero.awaked, ANIMATION_SEQUENCE_IDLE);
    slot.parts.setShown("spEmpty", slot.hero.templateId == 0);
    slot.parts.setShown("spStand", slot.hero.templateId != 0);
    slot.parts.setShown("spriteFormatinTip", false);
}

void EmbattleGrid::showSlotFormationTip(int techId) {
    const FormationShape* shape = findFormationShape(techId);
    for (Slot& slot : slots_) {
        // Without a known shape all slots stay as they were drawn.
        if (!shape || !isFormationSlot(slot.hero.slot)) continue;
        const bool belongs = std::ranges::count(shape->slots, slot.hero.slot) > 0;
        // Cells outside the shape get the empty mark even where a hero stands; the figures aren't
        // touched.
        slot.parts.setShown("spEmpty", !belongs);
        slot.parts.setShown("spStand", false);
        slot.parts.setShown("spriteFormatinTip", belongs);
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

void EmbattleGrid::allowMoves(Node& dragLayer, Moves moves) {
    inHand_ = addNew<HeroFigure>(dragLayer);
    inHand_->setName("inHand");
    // Takes its direction from the first slot, so the grid needs at least one.
    inHand_->setMirrored(slots_.front().figure->isMirrored());
    moves_ = std::move(moves);
    // The handlers hold references into slots_, which stay valid because the vector doesn't grow
    // after the constructor.
    for (Slot& slot : slots_) {
        slot.parts.root().setTouchHandler([this, &slot](const Touch& finger) {
            if (slot.isLocked && moves_.touchedLock) moves_.touchedLock(slot.hero.slot);
            return touch(slot, finger);
        });
        // The body lies above the ground, so a hero can also be picked up there.
        slot.body->setTouchHandler([this, &slot](const Touch& finger) { return touch(slot, finger); });
    }
}

bool EmbattleGrid::touch(Slot& slot, const Touch& touch) {
    if (slot.isLocked || slot.hero.templateId == 0) return false;
    if (touch.phase == TouchPhase::Began) isDrag_ = false;
    // Once a drag, the touch stays one until the next begins, so a finger that returns to its
    // start doesn't count as a tap.
    isDrag_ |= engine::isDrag(touch.position - touch.start);

    if (touch.phase == TouchPhase::Moved && isDrag_) carry(slot.hero, touch.position);
    if (touch.phase == TouchPhase::Ended && isDrag_) drop(slot.hero.slot, touch.position);
    if (touch.phase == TouchPhase::Ended && !isDrag_ && moves_.tapped) moves_.tapped(slot.hero.slot);
    // Puts the hero back without telling the owner of a move.
    if (touch.phase == TouchPhase::Cancelled) redraw();
    return true;
}

void EmbattleGrid::carry(const Standing& hero, Vec2 world) {
    lifted_ = hero.slot;
    // A hero with slot 0 comes from outside the grid and has no figure here to take away.
    if (Slot* home = placeOf(hero)) home->figure->free();
    inHand_->show(hero.templateId, hero.awaked, ANIMATION_SEQUENCE_PICKUP);
    inHand_->setPosition(inHand_->parent()->toLocal(world) + kFeetBelowFinger);
    const int target = slotAt(world);
    for (Slot& other : slots_)
        other.parts.setShown("spriteFormatinTip", other.hero.slot == target && target != lifted_);
}

void EmbattleGrid::drop(int from, Vec2 world) {
    // Has to precede redraw, which clears lifted_: until then the carried hero's body at its old
    // slot is ignored.
    const int target = slotAt(world);
    // A locked slot also gives 0, so a drop there counts as outside.
    if (target == 0 && moves_.droppedOutside) moves_.droppedOutside(from, world);
    if (target != 0 && target != from) moves_.moved(from, target);
    // Runs even if nothing was moved, which returns the hero to its slot.
    redraw();
}

int EmbattleGrid::slotAt(Vec2 world) const {
    // Heads reach into the row behind: whoever can be seen there goes before the ground.
    auto found = std::ranges::find_if(slots_, [&](const Slot& slot) {
        return slot.hero.templateId != 0 && slot.hero.slot != lifted_ && slot.body->containsWorld(world);
    });
    if (found == slots_.end())
        found = std::ranges::find_if(
            slots_, [&](const Slot& slot) { return slot.parts.root().containsWorld(world); });
    return found == slots_.end() || found->isLocked ? 0 : found->hero.slot;
}
