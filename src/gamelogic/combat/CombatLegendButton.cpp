/*
 * Lets the player release the legend's strike and shows how near it is. update carries the energy
 * to the bar and decides on finger, halo and sound; a tap is checked in onLegendTouch, ordered by
 * execBigSkill and answered by showTrigger. Opening the details may pause the battle, and update
 * resumes it once that window is gone.
 */
#include "gamelogic/combat/CombatLegendButton.h"

#include "battle/Battle.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "tables/god/qyGodBaseTable.h"

namespace {

constexpr int kTextLacksEnergy = 10016;
constexpr int kTextNoTreasure = 10144;
constexpr int kTextStrikesByItself = 10145;

bool takesTaps() { return g_CombatSystem->battle()->takesTaps(); }

const qyCombatLegend& legend() { return *g_CombatSystem->getLegend(); }

bool isFull() { return legend().getEnergy() >= 100; }

// Null without a legend, and callers must allow for that.
const qyGodBaseRecord* godRecord() {
    return legend().isEmpty() ? nullptr : g_GodBaseTable.getRecord(legend().getId());
}

bool legendIsCanTouch() { return takesTaps() && !g_CombatSystem->isPaused() && legend().isCanExec(); }

}  // namespace

CombatLegendButton::CombatLegendButton(Parts& screen)
    : screen_(screen),
      energy_(screen.part<Progress>("barLegend")),
      halo_(screen.part("legendHalo")),
      finger_(screen.part("legendFinger")) {
    screen_.onTap("btnLegend", [this] { onLegendTouch(); });
    screen_.onTap("btnLegendDetail", [this] { onDetail(); });
}

void CombatLegendButton::refresh() {
    const qyGodBaseRecord* god = godRecord();
    screen_.setShown("spriteLegend", god != nullptr);
    if (god) screen_.setPicture("spriteLegend", god->iconPath);
    screen_.setShown("btnLegendDetail", god && !g_FirstCombat.isActive());
    screen_.setShown("legendTrigger", false);
    isReading_ = false;
    energy_.jumpTo(0);
    // Set before update, so that a bar already full at the start doesn't play the sound.
    isFull_ = isFull();
    update();
}

/// Nobody misses a round for reading, where the battle may wait.
void CombatLegendButton::onDetail() {
    const qyGodBaseRecord* god = godRecord();
    if (!god) return;
    showGodDetailWnd(god);
    // True only if this window causes the pause, so update never resumes a battle that something
    // else had stopped. With a time limit the battle runs on behind the window.
    isReading_ = !g_CombatSystem->isPaused() && !g_CombatSystem->battle()->state.hasTimeLimit();
    if (isReading_) g_CombatSystem->pause();
}

void CombatLegendButton::update() {
    if (isReading_ && !showGodDetailWnd.isShown()) {
        isReading_ = false;
        g_CombatSystem->resume();
    }
    energy_.glideTo(legend().getEnergy());
    // One lesson at a time: a hero's finger has paused the battle.
    finger_.update(showsFinger && (finger_.isShown() ? legend().isCanExec() : legendIsCanTouch()));
    // The finger counts by itself, because legendIsCanTouch is false while the battle is paused.
    halo_.setVisible(finger_.isShown() || legendIsCanTouch());
    // The exchange yields the old state and stores the new one, so the sound plays only as the
    // energy becomes full, not for as long as it stays so.
    if (!std::exchange(isFull_, isFull()) && isFull_) g_Audio.playSound(AudioDefine::UI_BATTLE_MPFULL);
}

bool CombatLegendButton::execBigSkill() {
    // The comma shows the bubble and then returns false, so the caller plays no trigger.
    if (!isFull()) return g_Bubble.bubbleInfo(kTextLacksEnergy), false;
    g_CombatSystem->battle()->order(BattleOrder::Kind::Legend);
    return true;
}

void CombatLegendButton::onLegendTouch() {
    if (!takesTaps()) return g_Bubble.bubbleInfo(kTextStrikesByItself);
    if (legend().isEmpty()) return g_Bubble.bubbleInfo(kTextNoTreasure);
    // Told before legendIsCanTouch is asked, since that refuses a paused battle.
    finger_.followed();
    if (legendIsCanTouch() && execBigSkill()) showTrigger();
}

void CombatLegendButton::showTrigger() {
    auto& trigger = screen_.part<Skeleton>("legendTrigger");
    trigger.play("animation", false);
    // Shown for half a second, then hidden, however long the animation is.
    trigger.run(sequence(engine::showNode(), engine::wait(0.5), engine::hideNode()));
}
