/*
 * Offers the choice of a focus target and shows how many rounds remain until it is open again. A
 * tap passes the checks in onFocus before the choosing window opens; updateFocus follows the
 * countdown of the battle's focus.
 */
#include "gamelogic/combat/CombatFocusButton.h"

#include "battle/Battle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/guide/qyFirstCombat.h"

namespace {

constexpr int kFocusLevel = 8;
constexpr int kTextResting = 10015;
constexpr int kTextInCombo = 10146;

/// Whether the present battle has it.
bool isOffered() {
    return g_Self->getLevel() >= kFocusLevel && !g_FirstCombat.isActive() &&
           g_CombatSystem->battle()->takesTaps();
}

void onFocus() {
    const Battle& battle = *g_CombatSystem->battle();
    // Between rounds or with one side dead there is nobody to choose, so the tap is dropped
    // without a word.
    if (!battle.isInRounds() || battle.leftPlayer.isAllDied() || battle.rightPlayer.isAllDied()) return;
    if (const int rounds = battle.focus.getCountdown(); rounds > 0)
        return g_Bubble.bubbleInfo(kTextResting, rounds);
    // Tested after the countdown, so a player who must wait anyway learns the number of rounds.
    if (battle.qte.isRunning()) return g_Bubble.bubbleInfo(kTextInCombo);
    showCombatFocus();
}

}  // namespace

CombatFocusButton::CombatFocusButton(Parts& screen)
    : screen_(screen), countdown_(screen.part<Label>("lbFocusRounds")) {
    screen_.onTap("btnFocus", onFocus);
}

void CombatFocusButton::refresh() {
    screen_.setShown("btnFocus", isOffered());
    updateFocus();
}

void CombatFocusButton::updateFocus() {
    const int rounds = g_CombatSystem->battle()->focus.getCountdown();
    // Touches the label only when the number changes. shownRounds_ starts at -1, so even a first 0
    // is written and hides the label.
    if (std::exchange(shownRounds_, rounds) == rounds) return;
    countdown_.setNumber(rounds);
    countdown_.setVisible(rounds > 0);
}
