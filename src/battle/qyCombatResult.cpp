/*
 * Reads the state in which a battle ended and turns it into a winner, a star grade and a table of
 * what each unit did. calcFightResult stores what grade decides from the left side's point of
 * view; calcHeroFightData fills the rows of both sides by itself. Neither changes the battle, so
 * both have to run while the units still stand as the fight left them.
 */
#include "battle/qyCombatResult.h"

#include "battle/Battle.h"

namespace {

/// Three stars without a loss, one less for the first steps on the way down.
EBattleResult byLosses(int losses, int lastOfTwoStars) {
    // With lastOfTwoStars = 2, no loss gives three stars, one or two losses give two, and three or
    // more give one.
    return losses <= 0                ? EBattleResult::Win3
           : losses <= lastOfTwoStars ? EBattleResult::Win2
                                      : EBattleResult::Win1;
}

}  // namespace

void qyCombatResult::calcFightResult(const Battle& battle) {
    const Grade graded = grade(battle);
    winForce = graded.winForce;
    result = graded.result;
    energy = battle.leftPlayer.legend.getEnergy();
}

qyCombatResult::Grade qyCombatResult::grade(const Battle& battle) {
    const qyCombatPlayer& own = battle.leftPlayer;
    const qyCombatPlayer& enemy = battle.rightPlayer;
    const Grade lost{ForceType::Right, EBattleResult::Fail};
    const int ownAlive = own.getLivedHeroCount();
    const int ownDead = static_cast<int>(own.getHeros().size()) - ownAlive;
    const bool enemyAlive = enemy.getLivedHeroCount() > 0;
    // Sections count from 1, so a side fighting with its third team has lost two.
    const int teamsLost = own.getCurSection() - 1;

    if (battle.options.gradedByWaves) {
        // The own side is asked too, so a battle in which both sides are wiped out is lost.
        if (ownAlive == 0 || enemyAlive) return lost;
        return {ForceType::Left, byLosses(teamsLost, 1)};
    }
    if (battle.options.trialType > ETrialType::MaxCount) return {std::nullopt, EBattleResult::Fail};
    switch (battle.options.trialType) {
        case ETrialType::LimitRoundSurvival:
            // Surviving is enough here: living enemies don't matter, and only the own dead cost
            // stars.
            if (ownAlive == 0) return lost;
            return {ForceType::Left, byLosses(ownDead, 2)};
        case ETrialType::NarrowMeet:
            if (ownAlive == 0) return lost;
            if (!enemyAlive) return {ForceType::Left, byLosses(teamsLost, 1)};
            // With both sides standing, the larger share of health wins one star; equal shares
            // lose.
            if (own.getCurrHpPercent() <= enemy.getCurrHpPercent()) return lost;
            return {ForceType::Left, EBattleResult::Win1};
        case ETrialType::GoldCopy:
            // The gold is won however it ends; a half-hurt enemy counts for more than a badly hurt one.
            if (enemy.isAllRealDied()) return {ForceType::Left, EBattleResult::Win3};
            return {ForceType::Left,
                    enemy.getCurrHpPercent() >= 50 ? EBattleResult::Win2 : EBattleResult::Win1};
        default:
            // Clearing the enemy counts only while the round counter hasn't passed maxRound. One
            // dead unit then leaves two stars, two or more leave one.
            if (ownAlive == 0 || enemyAlive || battle.round.getCurRound() > battle.round.maxRound)
                return lost;
            return {ForceType::Left, byLosses(ownDead, 1)};
    }
}

void qyCombatResult::calcHeroFightData(const Battle& battle) {
    resultInfo = {getMvpIndex(battle, ForceType::Left), getMvpIndex(battle, ForceType::Right)};
}

// The first pass finds the best score, the second builds the rows, since a row can't be marked
// before all scores are known. 1000 damage, 500 healing and 200 taken make 1000 + 600 + 300 =
// 1900.
std::vector<qyCombatResult::HeroRow> qyCombatResult::getMvpIndex(const Battle& battle, ForceType side) {
    double bestScore = 0;
    int mvp = 0;
    for (const qyHero* hero : battle.getHeros(side)) {
        const double score = hero->damageStat + 1.2 * hero->cureStat + 1.5 * hero->behitStat;
        // The strict comparison keeps the earlier unit on a tie, and leaves mvp at 0 when nobody
        // scored.
        if (score > bestScore) std::tie(bestScore, mvp) = std::pair(score, hero->getTemplateId());
    }
    std::vector<HeroRow> rows;
    rows.reserve(battle.getHeros(side).size());
    for (const qyHero* hero : battle.getHeros(side)) {
        rows.push_back({hero->getTemplateId(), hero->damageStat, hero->cureStat, hero->behitStat,
                        hero->getTemplateId() == mvp, hero->killStat, hero->isDie()});
    }
    return rows;
}
