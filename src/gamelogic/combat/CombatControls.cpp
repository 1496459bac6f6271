/*
 * Handles the three buttons for auto-battle, speed and fast result. A tap goes through its lock
 * first, which answers with a bubble; past it the choice is set in g_CombatSystem, stored under a
 * key of the role and shown by updateLooks. refresh brings the stored auto and fast result choices
 * back for a new battle, while the speed is read once in the constructor and then kept in
 * lastSpeed_.
 */
#include "gamelogic/combat/CombatControls.h"

#include "base/util/qyGameCore.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/Parts.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "tables/vip/VipLevels.h"

namespace {

constexpr int kAutoAndSpeedLevel = 6;
constexpr int kFastResultLevel = 15;

enum Text {
    kAutoInPvP = 10137,
    kAutoLocked = 10138,
    kAutoNowOn = 10139,
    kAutoNowOff = 10140,
    kSpeedLocked = 10141,
    kAutoTitleOff = 11372,
    kAutoTitleOn = 11373,
    kFastResultLocked = 11604,
};

std::string speedKey() { return ofRole("CombatSpeed"); }
std::string fastResultKey() { return ofRole("FastSpeedFlag"); }
std::string autoKey() { return ofRole("autocombat"); }

const std::string& stored(const std::string& key) { return qyGameCore::Instance().getConfigValue(key); }
void store(const std::string& key, int choice) { qyGameCore::Instance().setConfigValue(key, choice); }

bool isBeginner() { return g_Self->getLevel() < kAutoAndSpeedLevel; }
// Both the VIP level and the player's level must be reached; one alone doesn't open it.
bool isFastResultLocked() {
    return g_Self->getVipLevel() < kFastResultVip || g_Self->getLevel() < kFastResultLevel;
}
bool takesTaps() { return g_CombatSystem->battle()->takesTaps(); }
/// Others wait for the outcome of a legion's battle.
bool isSpeedForced() { return g_CombatSystem->combatType == COMBAT_TYPE_LEGIONBATTLE; }

// The order matters: a battle that takes no taps shows its own lock to beginners too, just as
// onAuto tests that case first.
std::string_view autoLook() {
    if (!takesTaps()) return "auto_lock";
    if (isBeginner()) return "auto_lock_2";
    return g_CombatSystem->isAutoCombat() ? "auto_on" : "auto_off";
}

std::string_view speedLook() {
    if (isBeginner()) return "multiple_lock";
    if (isSpeedForced()) return "multiple_lock2";
    // Reads the speed in force, not lastSpeed_, so setSpeed has to come before the looks are
    // updated.
    return g_CombatSystem->getSpeed() == COMBAT_SPEED_10 ? "multiple_1" : "multiple_2";
}

std::string pictureOf(std::string_view look) { return fmt::format("image/combat/battleui/{}.png", look); }

}  // namespace

CombatControls::CombatControls(Parts& screen)
    : screen_(screen),
      lastSpeed_(toNumber(stored(speedKey())) > 1 && !g_FirstCombat.isActive() ? COMBAT_SPEED_20
                                                                               : COMBAT_SPEED_10) {
    screen_.onTap("btnAuto", [this] { onAuto(); });
    screen_.onTap("btnMuilt", [this] { onSpeed(); });
    screen_.onTap("btnBreak", [this] { onBreak(); });
}

bool CombatControls::isAutoOpen() { return !isBeginner(); }

void CombatControls::refresh() {
    const bool isTutorial = g_FirstCombat.isActive();
    for (const char* button : {"btnAuto", "btnMuilt", "btnBreak"}) screen_.setShown(button, !isTutorial);
    // A beginner can't switch it off, so it must not be left over from a battle against a player.
    if (takesTaps())
        g_CombatSystem->setAutoCombat(!isTutorial && !isBeginner() && toNumber(stored(autoKey())) == 1);
    // Must precede updateLooks, which draws the speed button from the speed set here.
    applySpeed();
    g_CombatSystem->setFastResulting(stored(fastResultKey()) == "1");
    updateLooks();
}

void CombatControls::onAuto() {
    if (!takesTaps()) return g_Bubble.bubbleInfo(kAutoInPvP);
    if (isBeginner()) return g_Bubble.bubbleInfo(kAutoLocked);
    // Turns round the state in force, not the stored one, then stores the result.
    const bool automatic = !g_CombatSystem->isAutoCombat();
    g_CombatSystem->setAutoCombat(automatic);
    store(autoKey(), automatic);
    updateLooks();
    g_Bubble.bubbleInfo(automatic ? kAutoNowOn : kAutoNowOff);
}

void CombatControls::onSpeed() {
    if (isBeginner()) return g_Bubble.bubbleInfo(kSpeedLocked);
    const bool doubles = lastSpeed_ != COMBAT_SPEED_20;
    lastSpeed_ = doubles ? COMBAT_SPEED_20 : COMBAT_SPEED_10;
    store(speedKey(), doubles ? 2 : 1);
    applySpeed();
    updateLooks();
}

void CombatControls::onBreak() {
    if (isFastResultLocked()) return g_Bubble.bubbleInfo(kFastResultLocked);
    // Once the battle is finished, a tap changes neither the setting nor what is stored.
    if (g_CombatSystem->battle()->isFinished()) return;
    const bool fast = !g_CombatSystem->isFastResulting();
    g_CombatSystem->setFastResulting(fast);
    store(fastResultKey(), fast);
    updateLooks();
}

void CombatControls::applySpeed() {
    // Sets the forced speed before it is handed on, so the battle can't start at the slower one.
    if (isSpeedForced()) lastSpeed_ = COMBAT_SPEED_20;
    g_CombatSystem->setSpeed(lastSpeed_);
}

void CombatControls::updateLooks() {
    auto& automatic = screen_.part<Button>("btnAuto");
    const std::string_view look = autoLook();
    // While pressed, the button already shows what the tap will lead to; a locked look has no
    // other side and stays the same.
    const std::string_view afterTap = look == "auto_on" ? "auto_off" : look == "auto_off" ? "auto_on" : look;
    automatic.setPicture(pictureOf(look));
    automatic.setPicture(pictureOf(afterTap), ButtonState::Highlighted);
    // Without taps the title says on, whatever the setting, since the player can't act in such a
    // battle.
    const bool isOn = !takesTaps() || g_CombatSystem->isAutoCombat();
    screen_.setText("lbAuto", getStringTable(isOn ? kAutoTitleOn : kAutoTitleOff));
    screen_.part<Button>("btnMuilt").setPicture(pictureOf(speedLook()));

    auto& fastResult = screen_.part<Button>("btnBreak");
    fastResult.setPicture(pictureOf(isFastResultLocked() ? "btn_breaklock" : "btn_break"));
    // Grey means open but switched off. A locked button has its own picture and isn't greyed as
    // well.
    fastResult.setGrey(!isFastResultLocked() && !g_CombatSystem->isFastResulting());
}
