/*
 * Keeps the battle screen's texts and its low-health warning in step with the battle. refresh sets
 * everything up for a new battle and ends by calling newRound and update. newRound rewrites round,
 * goal, wave and opponents, which change seldom; update handles the countdown and the warning. Two
 * flags remember what has been shown, so that repeated updates neither restart the warning nor
 * repeat the message that time is over.
 */
#include "gamelogic/combat/CombatDisplays.h"

#include "base/text/TimeText.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamebase/window/Parts.h"
#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/showCombatPlayer.h"
#include "gamelogic/guide/qyFirstCombat.h"

namespace {

constexpr int kTextWave = 10590;
constexpr int kTextKingsGuard = 10591;
constexpr int kTextTimeOver = 10136;
/// For fights that nobody loses.
constexpr int kTextBossTimeOver = 22114;
constexpr double kLowHpPercent = 30;

const Battle& battle() { return *g_CombatSystem->battle(); }

int goalText(ETrialType trial) {
    constexpr std::pair<ETrialType, int> kGoals[] = {{ETrialType::LimitRoundKill, 11120},
                                                     {ETrialType::LimitRoundSurvival, 11121},
                                                     {ETrialType::ImageFight, 11122},
                                                     {ETrialType::GoldCopy, 11123}};
    constexpr int kBeatThemAll = 11119;
    const auto* goal = std::ranges::find(kGoals, trial, &std::pair<ETrialType, int>::first);
    // A trial without a row, and any battle that is no trial of these kinds, gets the general
    // goal.
    return goal == std::end(kGoals) ? kBeatThemAll : goal->second;
}

}  // namespace

CombatDisplays::CombatDisplays(Parts& screen)
    : screen_(screen), countdown_(screen.part<Label>("lbCountdown")) {}

void CombatDisplays::refresh() {
    const bool isTutorial = g_FirstCombat.isActive();
    screen_.setShown("layerUIRound", !isTutorial);
    screen_.setShown("layerTarget", !isTutorial);
    countdown_.setVisible(battle().state.hasTimeLimit());
    screen_.setShown("layerWarning", false);
    // Cleared before update runs below, which compares against isWarning_ and may tell the time
    // anew.
    isWarning_ = hasToldTimeOver_ = false;
    newRound();
    update();
}

void CombatDisplays::newRound() {
    const qyCombatRound& rounds = battle().round;
    const ETrialType trial = battle().options.trialType;
    // In these two trials the accumulated round is shown instead of the current one, and the wave
    // is left out.
    const bool countsOn = trial == ETrialType::LimitRoundKill || trial == ETrialType::LimitRoundSurvival;
    // Kept between 1 and maxRound: a round 0 shows as 1, and 21 of 20 shows as 20.
    const int round =
        std::max(std::min(countsOn ? rounds.getAccumRound() : rounds.getCurRound(), rounds.maxRound), 1);
    screen_.setDigits("lbRound", fmt::format("{}/{}", round, rounds.maxRound));
    // The present round counts as left, so the last one passes 1, not 0.
    showGoal(rounds.maxRound - round + 1);

    const auto waves = std::ssize(battle().record.EnemyFormation);
    screen_.setShown("lbSection", waves > 1 && !countsOn);
    screen_.setText("lbSection", formatText(kTextWave, battle().rightPlayer.getCurSection(), waves));
    refreshRecord();
}

/// In the last rounds also that whoever doesn't win by then has lost.
void CombatDisplays::showGoal(int roundsLeft) {
    constexpr int kTextRoundsRunOut = 22116;
    constexpr int kLastRounds = 4;
    const ETrialType trial = battle().options.trialType;
    // Leaves out the battles in which running out of rounds isn't a defeat to warn of.
    const bool mustWin = trial != ETrialType::LimitRoundSurvival && trial != ETrialType::NarrowMeet &&
                         trial != ETrialType::GoldCopy && !isBossCombatType(g_CombatSystem->combatType) &&
                         battle().round.endsWithLastRound();
    // The warning covers the last 4 rounds, or half of them in a short battle: with 20 it begins
    // in round 17, with 6 in round 4. With a single round the half is 0, so it doesn't appear.
    const bool runsOut = mustWin && roundsLeft <= std::min(kLastRounds, battle().round.maxRound / 2);
    screen_.setText("lbTarget", runsOut ? formatText(kTextRoundsRunOut, roundsLeft)
                                        : formatText(goalText(trial), battle().round.maxRound));
    screen_.part("lbTarget").setColor(styleColor(runsOut ? "red" : "text"));
}

void CombatDisplays::refreshRecord() {
    const BattleInfo::Player* own = battle().leftPlayer.getCurPlayerBaseInfo();
    const BattleInfo::Player* enemy = battle().rightPlayer.getCurPlayerBaseInfo();
    const bool isShown = g_CombatSystem->isPvPCombatType() && !isNobody(enemy);
    screen_.setShown("layerRecord", isShown);
    if (!isShown) return;
    // Our side may have no base info and is then shown as an empty player; the enemy was tested
    // above.
    showCombatPlayer(screen_.part("layerRecord.left"), own ? *own : BattleInfo::Player());
    showCombatPlayer(screen_.part("layerRecord.right"), *enemy,
                     g_CombatSystem->combatType == COMBAT_TYPE_ARENA && !canShowArenaInfo());
    // Comes after showCombatPlayer, so that this name is the one that stays.
    if (g_CombatSystem->combatType == COMBAT_TYPE_FOFKING)
        screen_.setText("layerRecord.right.lbName", getStringTable(kTextKingsGuard));
}

void CombatDisplays::update() {
    updateWarning();
    if (battle().state.hasTimeLimit()) updateCountdown();
}

void CombatDisplays::updateCountdown() {
    const double left = toSeconds(battle().state.getTimeLeft());
    // In the player's own seconds. The cheers after it go on at single speed.
    if (left <= 0 || !battle().isFinished())
        countdown_.setText(qyUtil::SprintfMMSS(left / g_CombatSystem->getSpeed()));
    const bool isBoss = isBossCombatType(g_CombatSystem->combatType);
    // The time is tested first, so the flag is set only when it has run out, and the bubble comes
    // once per battle.
    if (left <= 0 && !std::exchange(hasToldTimeOver_, true))
        g_Bubble.bubbleInfo(getStringTable(isBoss ? kTextBossTimeOver : kTextTimeOver), 1.5);
}

void CombatDisplays::updateWarning() {
    const auto isLow = [](const qyHero* hero) { return hero->getHpPercent() < kLowHpPercent; };
    // Each hero on the left must be under 30 percent; exactly 30 isn't low. With no heroes at all,
    // all_of is true as well.
    const bool warns = battle().state.getCurrStateId() == CombatState_Fight &&
                       std::ranges::all_of(battle().getHeros(ForceType::Left), isLow);
    // Goes on only when the state changes; otherwise each update would start the pulse afresh.
    if (warns == std::exchange(isWarning_, warns)) return;
    Node& veil = screen_.part("layerWarning");
    veil.stopActions();
    veil.setVisible(true);
    if (warns) {
        veil.setOpacity(0);
        veil.run(forever(sequence(engine::fadeTo(1.5, 255), engine::fadeTo(1.5, 128))));
    } else {
        // Rises to full from wherever the pulse was, then fades and hides, so the warning doesn't
        // break off abruptly.
        veil.run(sequence(engine::fadeTo(1, 255), engine::fadeOut(1.5), engine::hideNode()));
    }
}
