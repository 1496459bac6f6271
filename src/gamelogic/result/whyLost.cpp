/*
 * Explains a lost battle in two parts: how it ended, read from the battle that still stands, and
 * what would have helped, read mostly from the player's present heroes. whyLost joins both. The
 * advice goes from what was forgotten in the battle over free places and recruits to the growth
 * that gains most, and the first that applies is taken. Only then may the enemy's strength or the
 * lack of speed be named.
 */
#include "gamelogic/result/whyLost.h"

#include <numeric>

#include "base/text/qyLanguage.h"
#include "battle/Battle.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/prospects.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/CombatControls.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/result/recruits.h"
#include "tables/hero/HeroEnums.h"

namespace {

enum Text {
    AllFell = 22211,
    FellInWave = 22212,
    FellTooEarly = 22213,
    RoundsOver = 22214,
    RoundsOverBehind = 22215,
    TimeOver = 22216,
    NoUltimate = 22217,
    IdleTreasure = 22218,
    FreePlaces = 22219,
    FewHeroes = 22220,
    FollowerWaits = 22222,
    SkillsWait = 22223,
    EquipmentWaits = 22224,
    LevelWaits = 22234,
    TooSlow = 22235,
    QualityWaits = 22236,
    StarWaits = 22237,
    Deadliest = 22238,
    NoUltimateYet = 22240,
    FarStronger = 22241,
};

// Dereferences without a check, so the helpers here may run only after whyLost has seen that a
// battle stands.
const Battle& battle() { return *g_CombatSystem->battle(); }

// --- how it ended ------------------------------------------------------------------------------------------

/// Of several enemies the one who did most of the damage alone, and the share in percent. Null where they
/// shared it.
std::pair<const qyHero*, int> deadliest() {
    constexpr int kMostOfIt = 60;
    const HeroList& enemies = battle().getHeros(ForceType::Right);
    // A lone enemy would always have the whole share, which tells nothing.
    if (enemies.size() < 2) return {};
    const qyHero* most = *std::ranges::max_element(enemies, {}, &qyHero::damageStat);
    const auto sum = [](double damage, const qyHero* enemy) { return damage + enemy->damageStat; };
    const double all = std::accumulate(enemies.begin(), enemies.end(), 0.0, sum);
    // The share is cut to a whole number: 3000 of 5000 is 60 and counts, 2999 is 59 and doesn't.
    // Without any damage it stays 0, which also avoids a division by zero.
    const int share = all > 0 ? static_cast<int>(most->damageStat / all * 100) : 0;
    return share >= kMostOfIt ? std::pair(most, share) : std::pair<const qyHero*, int>();
}

std::string tellDeadliest() {
    const auto [enemy, share] = deadliest();
    return enemy ? formatText(Deadliest, enemy->heroRecord.name.text, share) : "";
}

std::string tellFall() {
    const qyCombatPlayer& enemy = battle().rightPlayer;
    const auto waves = std::ssize(battle().record.EnemyFormation);
    // Here it matters how many rounds the team held out, so neither waves nor the deadliest enemy
    // are told.
    if (battle().options.trialType == ETrialType::LimitRoundSurvival)
        return formatText(FellTooEarly, battle().round.getAccumRound(), battle().round.maxRound);
    // Before the last wave the player reads which wave it was, such as 2 of 3. In the last one he
    // reads how many enemies lived and how much life they had.
    const std::string fall = enemy.getCurSection() < waves
                                 ? formatText(FellInWave, enemy.getCurSection(), waves)
                                 : formatText(AllFell, enemy.getLivedHeroCount(), enemy.getCurrHpPercent());
    return fall + tellDeadliest();
}

std::string tellEnding() {
    const qyCombatPlayer &own = battle().leftPlayer, &enemy = battle().rightPlayer;
    // An unfinished battle and one whose enemies all died have no ending to tell.
    if (!battle().isFinished() || enemy.isAllDied()) return {};
    if (own.isAllDied()) return tellFall();
    // Some enemy still lives here, so the text never says 0 percent.
    const int left = std::max(enemy.getCurrHpPercent(), 1);
    // Time is asked before rounds: what comes after this line takes the round limit as the reason.
    if (battle().state.hasTimeLimit() && battle().state.getTimeLeft() <= BattleTime{})
        return formatText(TimeOver, own.getLivedHeroCount(), left);
    if (battle().options.trialType == ETrialType::NarrowMeet)
        return formatText(RoundsOverBehind, battle().round.maxRound, own.getCurrHpPercent(), left);
    return formatText(RoundsOver, battle().round.maxRound, own.getLivedHeroCount(), left);
}

// --- what would have helped --------------------------------------------------------------------------------

/// Of all enemies together, in per cent.
int lifeLeftToEnemies() {
    const qyCombatPlayer& enemy = battle().rightPlayer;
    const int waves = std::max(static_cast<int>(battle().record.EnemyFormation.size()), 1);
    // Waves yet to come count as full. In wave 1 of 3 with 50 percent left it is (200 + 50) / 3 =
    // 83; in wave 2 with 40 percent left, (100 + 40) / 3 = 46. A record without a formation counts
    // as one wave.
    return ((waves - enemy.getCurSection()) * 100 + enemy.getCurrHpPercent()) / waves;
}

/// Fight values don't tell it, nor do levels. But where this much was left, nine of ten more tries are lost,
/// too. Who only has to hold out needn't hurt anybody.
bool isEnemyFarStronger() {
    constexpr int kMostOfIt = 60;
    if (battle().options.trialType == ETrialType::LimitRoundSurvival) return false;
    const qyCombatPlayer& own = battle().leftPlayer;
    // Tells of the player's own team only, and only when all of it fell.
    return own.isOwnTeam() && own.isAllDied() && lifeLeftToEnemies() >= kMostOfIt;
}

// Counts the line-up as it is now, not as it was when the battle began.
int fighters() { return g_Self->kFormation->getWorkingHeroCount(); }

/// A way to grow, and the page of the hero who gains most by it.
struct Growth {
    EGrowth way;
    Text text;
    std::string_view button;
    EHeroDetailTab page;
};
// On equal gain the earlier row wins, since adviseGrowth takes a later one only if it gains more.
// The rows must live as long as the program, because the action made in tell keeps a reference to
// one.
constexpr Growth kGrowths[] = {
    {EGrowth::Level, LevelWaits, "btnPartner", EHeroDetailTab::Detail},
    {EGrowth::Quality, QualityWaits, "btnPartner", EHeroDetailTab::Phase},
    {EGrowth::Star, StarWaits, "btnPartner", EHeroDetailTab::StarUp},
    {EGrowth::Partners, FollowerWaits, "btnPartner", EHeroDetailTab::Partner},
    {EGrowth::Skills, SkillsWait, "btnSkill", EHeroDetailTab::Skill},
    {EGrowth::Equipment, EquipmentWaits, "btnEquip", EHeroDetailTab::Detail},
};

void showWhoGains(const Growth& growth, int hero) {
    std::vector<int> lineUp;
    for (const HeroEntry* each : g_Self->kHeroHandler->getWorkHeros()) lineUp.push_back(each->id());
    showHeroDetailWnd(hero, lineUp, EHeroTabType::Battle, growth.page);
    // For a level the window that adds experience opens after the hero's page.
    if (growth.way == EGrowth::Level) showHeroDetailAddExpWnd(hero);
}

WhyLost tell(const Growth& growth, const Prospect& prospect) {
    // The prospect must name a hero the player owns, as the result is used unchecked.
    const HeroEntry* hero = g_Self->kHeroHandler->getHeroByTemplateId(prospect.hero);
    // The action keeps the hero's id rather than the pointer, since it runs later, when the button
    // is tapped.
    return {.advice = formatText(growth.text, getHeroName(hero->HeroBaseInfo), prospect.level),
            .button = growth.button,
            .go = [&growth, id = hero->id()] { showWhoGains(growth, id); }};
}

/// What brings most comes first.
WhyLost adviseGrowth() {
    const Growth* best = nullptr;
    Prospect most;
    for (const Growth& growth : kGrowths) {
        const Prospect prospect = prospectOf(growth.way);
        // A way must gain more than an empty Prospect to be advised at all; if none does, the
        // answer stays empty.
        if (prospect.gain <= most.gain) continue;
        best = &growth;
        most = prospect;
    }
    return best ? tell(*best, most) : WhyLost{};
}

/// What costs nothing comes first, then who is missing.
WhyLost advise() {
    // Ultimates and the treasure are blamed only where the player could tap in the battle. The
    // text depends on whether automatic combat is open to him.
    if (battle().takesTaps() && g_CombatSystem->combatData->forgotUltimates)
        return {.advice = getStringTable(CombatControls::isAutoOpen() ? NoUltimate : NoUltimateYet),
                .button = "btnRetry"};
    if (battle().takesTaps() && battle().leftPlayer.legend.getEnergy() >= 100)
        return {.advice = getStringTable(IdleTreasure), .button = "btnRetry"};
    if (canFieldMore()) return {.advice = formatText(FreePlaces, fighters()), .button = "btnFormation"};
    // Recruits are looked for only while the team isn't full. As canFieldMore was false, no owned
    // hero is left to fill the place.
    if (const Recruit* recruit = fighters() < qyFormation::kFighters ? waitingRecruit() : nullptr)
        return {.advice = formatText(FewHeroes, fighters(), getStringTable(recruit->text)),
                .button = "btnRecruit",
                .go = recruit->go};
    WhyLost growth = adviseGrowth();
    // The enemy's strength is named only when no growth would help. No button is set with it.
    if (growth.advice.empty() && isEnemyFarStronger()) growth.advice = getStringTable(FarStronger);
    return growth;
}

}  // namespace

bool canFieldMore() {
    // The limit is the smaller of heroes owned and places, so a player who fields all he has gets
    // false even with places free.
    return fighters() < std::min(g_Self->kHeroHandler->getHeroCount(), qyFormation::kFighters);
}

WhyLost whyLost() {
    if (!g_CombatSystem->isFighting()) return {};
    WhyLost why = advise();
    // With somebody still standing and nothing else to advise, the team simply didn't win in time.
    if (why.advice.empty() && !battle().leftPlayer.isAllDied())
        why = {.advice = getStringTable(TooSlow), .button = "btnPartner"};
    // Set last, because the line above may replace the whole answer.
    why.ending = tellEnding();
    return why;
}
