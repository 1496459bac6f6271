#include "gamelogic/result/whyLost.h"

#include <numeric>

#include "base/text/qyLanguage.h"
#include "battle/Battle.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/CombatKind.h"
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
    HigherLevels = 22221,
    FreeFollower = 22222,
    SkillsWait = 22223,
    EquipmentWaits = 22224,
    LeftBehind = 22234,
    TooSlow = 22235,
};

const Battle& battle() { return *g_CombatSystem->battle(); }

// --- how it ended ------------------------------------------------------------------------------------------

std::string tellFall() {
    const qyCombatPlayer& enemy = battle().rightPlayer;
    const auto waves = std::ssize(battle().record.EnemyFormation);
    if (battle().options.trialType == ETrialType::LimitRoundSurvival)
        return formatText(FellTooEarly, battle().round.getAccumRound(), battle().round.maxRound);
    if (enemy.getCurSection() < waves) return formatText(FellInWave, enemy.getCurSection(), waves);
    return formatText(AllFell, enemy.getLivedHeroCount(), enemy.getCurrHpPercent());
}

std::string tellEnding() {
    const qyCombatPlayer &own = battle().leftPlayer, &enemy = battle().rightPlayer;
    if (!battle().isFinished() || enemy.isAllDied()) return {};
    if (own.isAllDied()) return tellFall();
    const int left = std::max(enemy.getCurrHpPercent(), 1);
    if (battle().state.hasTimeLimit() && battle().state.getTimeLeft() <= BattleTime{})
        return formatText(TimeOver, own.getLivedHeroCount(), left);
    if (battle().options.trialType == ETrialType::NarrowMeet)
        return formatText(RoundsOverBehind, battle().round.maxRound, own.getCurrHpPercent(), left);
    return formatText(RoundsOver, battle().round.maxRound, own.getLivedHeroCount(), left);
}

// --- what would have helped --------------------------------------------------------------------------------

int meanLevel(ForceType side) {
    const HeroList& heroes = battle().getHeros(side);
    if (heroes.empty()) return 0;
    const auto sum = [](int levels, const qyHero* hero) { return levels + hero->getLevel(); };
    return std::accumulate(heroes.begin(), heroes.end(), 0, sum) / static_cast<int>(heroes.size());
}

/// Who is so far above others can't be beaten by playing better.
bool isFarAbove(int level, int other) {
    constexpr int kFar = 5;
    return level >= other + std::max(kFar, other / 10);
}

std::vector<int> lineUp() {
    std::vector<int> ids;
    for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) ids.push_back(hero->id());
    return ids;
}

/// The fighter of the lowest level, if the player could raise them far. Null for none.
const HeroEntry* leftBehind() {
    constexpr int kFar = 3;
    const auto heroes = g_Self->kHeroHandler->getWorkHeros();
    const auto lowest =
        std::ranges::min_element(heroes, {}, [](const HeroEntry* hero) { return hero->HeroBaseInfo.Level; });
    const bool isFar = lowest != heroes.end() && (*lowest)->HeroBaseInfo.Level + kFar <= g_Self->getLevel();
    return isFar ? *lowest : nullptr;
}

void feedWhoIsLeftBehind() {
    const HeroEntry* hero = leftBehind();
    if (!hero) return;
    showHeroDetailWnd(hero->id(), lineUp(), EHeroTabType::Battle, EHeroDetailTab::Detail);
    showHeroDetailAddExpWnd(hero->id());
}

int fighters() { return g_Self->kFormation->getWorkingHeroCount(); }

/// The first fighter for whom something can be done.
int fighterWho(bool (qyHeroHandler::*can)(const HeroEntry&) const) {
    const qyHeroHandler& heroes = *g_Self->kHeroHandler;
    for (const HeroEntry* hero : heroes.getWorkHeros())
        if ((heroes.*can)(*hero)) return hero->id();
    return 0;
}

template <bool (qyHeroHandler::*can)(const HeroEntry&) const, EHeroDetailTab tab>
void showFighterWho() {
    if (const int hero = fighterWho(can)) showHeroDetailWnd(hero, lineUp(), EHeroTabType::Battle, tab);
}

/// What helps most comes first.
WhyLost advise() {
    using enum EHeroDetailTab;
    const bool isByHand = g_CombatSystem->combatData->kind.ultimates == CombatKind::ByHand;
    if (isByHand && g_CombatSystem->combatData->forgotUltimates)
        return {.advice = getStringTable(NoUltimate), .button = "btnRetry"};
    if (isByHand && battle().leftPlayer.legend.getEnergy() >= 100)
        return {.advice = getStringTable(IdleTreasure), .button = "btnRetry"};
    if (canFieldMore()) return {.advice = formatText(FreePlaces, fighters()), .button = "btnFormation"};
    if (const Recruit* recruit = fighters() < qyFormation::kFighters ? waitingRecruit() : nullptr)
        return {.advice = formatText(FewHeroes, fighters(), getStringTable(recruit->text)),
                .button = "btnRecruit",
                .go = recruit->go};
    if (const HeroEntry* behind = leftBehind())
        return {
            .advice = formatText(LeftBehind, getHeroName(behind->HeroBaseInfo), behind->HeroBaseInfo.Level),
            .button = "btnPartner",
            .go = feedWhoIsLeftBehind};
    const int enemies = meanLevel(ForceType::Right), own = meanLevel(ForceType::Left);
    if (isFarAbove(enemies, own))
        return {.advice = formatText(HigherLevels, enemies, own), .button = "btnPartner"};
    constexpr auto canFollow = &qyHeroHandler::getHeroCanParners;
    if (!qyFunHelper::isLockNoTip(EFuncType::Follower) && fighterWho(canFollow))
        return {.advice = getStringTable(FreeFollower),
                .button = "btnPartner",
                .go = showFighterWho<canFollow, Partner>};
    constexpr auto canLearn = &qyHeroHandler::getHeroCanskillUp;
    if (fighterWho(canLearn))
        return {.advice = getStringTable(SkillsWait),
                .button = "btnSkill",
                .go = showFighterWho<canLearn, Skill>};
    constexpr auto canDress = &qyHeroHandler::getHeroEquipNotify;
    if (fighterWho(canDress))
        return {.advice = getStringTable(EquipmentWaits),
                .button = "btnEquip",
                .go = showFighterWho<canDress, Detail>};
    return {};
}

}  // namespace

bool canFieldMore() {
    return fighters() < std::min(g_Self->kHeroHandler->getHeroCount(), qyFormation::kFighters);
}

WhyLost whyLost() {
    if (!g_CombatSystem->isFighting()) return {};
    WhyLost why = advise();
    if (why.advice.empty() && !battle().leftPlayer.isAllDied())
        why = {.advice = getStringTable(TooSlow), .button = "btnPartner"};
    why.ending = tellEnding();
    return why;
}
