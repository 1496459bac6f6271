/*
 * Chooses the units that a skill acts on. selectTarget lets the stronger claims speak first: a
 * scripted fight, then a combo or duel, then the player's focus or a taunt. What is left open goes
 * through a filter by side and status, a pick by target type and a widening to rows, columns or
 * neighbours. heed applies the combo, duel, focus and taunt to a list that a skill has already
 * chosen. All random picks share the battle's dice, so an added or dropped throw changes the picks
 * that follow.
 */
#include "battle/skill/qyTargetHandler.h"

#include "battle/Battle.h"

namespace {

enum class Extreme { Least, Most };

struct Condition {
    Extreme wanted;
    double (*valueOf)(const qyHero&);
};

// The return type double is spelt out where a field has another type, because a lambda converts
// only to a function pointer with its own return type. Condition_MaxHp compares the present hit
// points, Condition_UpMaxHp the upper limit.
const std::map<ETargetType, Condition>& conditions() {
    using enum ETargetType;
    using enum Extreme;
    static const std::map<ETargetType, Condition> all{
        {Condition_MaxHp, {Most, [](const qyHero& h) { return h.curHp; }}},
        {Condition_MinHpPercent, {Least, [](const qyHero& h) { return h.getHpPercent(); }}},
        {Condition_UpMinHp, {Least, [](const qyHero& h) { return h.maxHp; }}},
        {Condition_UpMaxHp, {Most, [](const qyHero& h) { return h.maxHp; }}},
        {Condition_MinMp, {Least, [](const qyHero& h) { return h.curMp; }}},
        {Condition_MaxMp, {Most, [](const qyHero& h) { return h.curMp; }}},
        {Condition_MinForce, {Least, [](const qyHero& h) { return h.force; }}},
        {Condition_MaxForce, {Most, [](const qyHero& h) { return h.force; }}},
        {Condition_MinIntelligence, {Least, [](const qyHero& h) { return h.intelligence; }}},
        {Condition_MaxIntelligence, {Most, [](const qyHero& h) { return h.intelligence; }}},
        {Condition_MinTili, {Least, [](const qyHero& h) { return h.tili; }}},
        {Condition_MaxTili, {Most, [](const qyHero& h) { return h.tili; }}},
        {Condition_MinPhyAttack, {Least, [](const qyHero& h) -> double { return h.physicAttack; }}},
        {Condition_MaxPhyAttack, {Most, [](const qyHero& h) -> double { return h.physicAttack; }}},
        {Condition_MinMagicAttack, {Least, [](const qyHero& h) -> double { return h.magicAttack; }}},
        {Condition_MaxMagicAttack, {Most, [](const qyHero& h) -> double { return h.magicAttack; }}},
        {Condition_MinPhyDefend, {Least, [](const qyHero& h) -> double { return h.physicDefend; }}},
        {Condition_MaxPhyDefend, {Most, [](const qyHero& h) -> double { return h.physicDefend; }}},
        {Condition_MinMagicDefend, {Least, [](const qyHero& h) -> double { return h.magicDefend; }}},
        {Condition_MaxMagicDefend, {Most, [](const qyHero& h) -> double { return h.magicDefend; }}},
        {Condition_MaxFV, {Most, [](const qyHero& h) { return h.heroBattleData.HeroBaseInfo.FV; }}},
    };
    return all;
}

HeroList findCandidates(qyHero& hero, ESideType side, ETargetType targetType) {
    // Whatever isn't Self looks at the other side, None included.
    const ForceType force = side == ESideType::Self ? hero.forceType : getFlipForceType(hero.forceType);
    const bool wantsDead = targetType == ETargetType::Random_1_Died;
    const qyHero* excluded = targetType == ETargetType::Random_1_EXCLUDESELF ? &hero : nullptr;
    // Linghun rules a unit out for each target type, Yanmie only when a dead one is wanted, and
    // GathersWounds only on the hero's own side.
    StatusSet unwanted;
    unwanted |= EStatus::Linghun;
    if (wantsDead) unwanted |= EStatus::Yanmie;
    if (side == ESideType::Self) unwanted |= EStatus::GathersWounds;
    return hero.battle.getHeros(force).where([=](const qyHero& each) {
        const bool isDead = each.isDie();
        const bool isUnwanted = each.isAny(unwanted);
        return (isDead == wantsDead) & !isUnwanted & (&each != excluded);
    });
}

/// Who is picked twice costs another throw.
HeroList pickSome(const HeroList& candidates, std::size_t count, BattleDice& dice) {
    // A single pick costs exactly one throw. With no candidates the code below throws nothing and
    // returns an empty list.
    if (count == 1 && !candidates.empty())
        return {candidates[static_cast<std::size_t>(dice.draw()) % candidates.size()]};
    // Has room for ten candidates, so a longer list must not come in here.
    std::array<bool, 10> picked{};
    // The smaller of the two numbers ends the loop when there are fewer candidates than wanted; it
    // still throws until each has come up. For two out of four, throws of 6, 2 and 9 give places
    // 2, 2 again and 1, so places 1 and 2 are picked.
    for (std::size_t picks = 0; picks < std::min(count, candidates.size());) {
        const std::size_t place = static_cast<std::size_t>(dice.draw()) % candidates.size();
        if (!std::exchange(picked[place], true)) ++picks;
    }
    HeroList some;
    // The result follows the order of the candidates, not that of the throws.
    for (std::size_t i = 0; i < candidates.size(); ++i) {
        if (picked[i]) some.add(candidates[i]);
    }
    return some;
}

HeroList inRow(const HeroList& heros, int row) {
    return heros.where(
        [row](const qyHero& each) { return getTargetFormationRow(each.getFormationIndex()) == row; });
}

HeroList pickRow(const HeroList& candidates, BattleDice& dice) {
    HeroList row;
    // A throw of 7 asks for row 2, as 7 % 3 + 1 is 2. An empty row costs another throw; after ten
    // misses the first candidate stands in alone.
    for (int tries = 0; tries < 10 && row.empty() && !candidates.empty(); ++tries)
        row = inRow(candidates, dice.draw() % 3 + 1);
    return row.empty() ? HeroList{candidates.first()} : row;
}

qyHero* findFacing(const qyHero& hero, const HeroList& candidates) {
    // Candidates stand in slot order, so the first of a row is its foremost.
    const HeroList row = inRow(candidates, getTargetFormationRow(hero.getFormationIndex()));
    return row.empty() ? candidates.first() : row.first();
}

// Draws a key for each candidate and takes the lowest. Without a shield 1000 is added, so a
// shielded unit with 940 still beats an unshielded one with 12, whose key is 1012. If nobody has a
// shield, the same keys make a plain random choice. No candidates give null.
qyHero* findShielded(const HeroList& candidates, Battle& battle) {
    qyHero* found = nullptr;
    int lowest = 0;
    for (qyHero* each : candidates) {
        const int key = battle.dice.random(1, 1000) + (battle.buffs.heroHasShield(*each) ? 0 : 1000);
        if (!found || key < lowest) std::tie(found, lowest) = std::pair(each, key);
    }
    return found;
}

// Values are negated when the least is wanted, so that one comparison serves both: of 300 and 200
// the second wins, as -200 is more than -300. A tie stays with the earlier candidate, and no
// candidates give null.
qyHero* findExtreme(const HeroList& candidates, const Condition& condition) {
    qyHero* found = nullptr;
    double best = 0;
    for (qyHero* each : candidates) {
        const double value =
            condition.wanted == Extreme::Most ? condition.valueOf(*each) : -condition.valueOf(*each);
        if (!found || value > best) std::tie(found, best) = std::pair(each, value);
    }
    return found;
}

HeroList getTargetHeros(qyHero& hero, const HeroList& candidates, ETargetType targetType) {
    using enum ETargetType;
    BattleDice& dice = hero.battle.dice;
    switch (targetType) {
        case None:
            return {};
        case Default:
            return {findFacing(hero, candidates)};
        case Self:
            // Doesn't look at the candidates, so their filter has no say here.
            return {&hero};
        case Random_1:
        case Random_1_EXCLUDESELF:
        // These three differ only in whom findCandidates let through.
        case Random_1_Died:
            return pickSome(candidates, 1, dice);
        case Random_1_ShieldOnly:
            return pickSome(
                candidates.where([](qyHero& each) { return each.battle.buffs.heroHasShield(each); }), 1,
                dice);
        case Random_2:
            return pickSome(candidates, 2, dice);
        case Random_3:
            return pickSome(candidates, 3, dice);
        case Random_4:
            return pickSome(candidates, 4, dice);
        case Random_5:
            return pickSome(candidates, 5, dice);
        case Random_1_Shield:
            return {findShielded(candidates, hero.battle)};
        case RandomRow:
            return pickRow(candidates, dice);
        default:
            // A target type with neither a case above nor an entry in the table makes at() throw,
            // so a new one needs either.
            return {findExtreme(candidates, conditions().at(targetType))};
    }
}

HeroList widen(const HeroList& mainTargets, ESubTargetType subTargetType) {
    // All keeps the main targets as they are, whereas None falls through the loop and yields an
    // empty list.
    if (subTargetType == ESubTargetType::All) return mainTargets;
    HeroList all;
    for (qyHero* target : mainTargets) {
        switch (subTargetType) {
            case ESubTargetType::None:
            case ESubTargetType::All:  // above
                break;
            case ESubTargetType::Row:
                all.add(qyTargetHandler::rowHeros(*target));
                break;
            case ESubTargetType::Column:
                all.add(qyTargetHandler::columnHeros(*target));
                break;
            case ESubTargetType::Ten:
                all.add(qyTargetHandler::tenHeros(*target));
                break;
        }
    }
    return all;
}

/// The enemy that the player wants dead first.
qyHero* findFocus(const qyHero& hero) {
    const Battle& battle = hero.battle;
    // A focus may be dead or out of reach. Both callers check that themselves.
    return battle.options.isPvP() || hero.forceType != ForceType::Left ? nullptr : battle.focus.getTarget();
}

/// A taunt can come back to its own side. Who obeyed it would strike and answer himself for ever.
qyHero* findTaunt(const qyHero& hero) {
    qyHero* taunt = hero.chaofengSrc;
    return taunt && !hero.isSameSide(*taunt) && !taunt->isDie() ? taunt : nullptr;
}

/// To whom a combo or a duel holds its blows. What follows a combo's kill is free.
HeroList findBound(const qyHero& hero, const qyBaseSkill& skill) {
    qyHero* combo = hero.battle.qte.getTargetOf(hero);
    // A combo goes before a duel. While the combo is being redone its target stays bound even when
    // dead.
    if (combo && (skill.isQteRedoing() || !combo->isDie())) return {combo};
    return hero.is(EStatus::Duijue) ? HeroList{hero.sourceDuijue, hero.targetDuijue} : HeroList{};
}

/// Him alone, unless he is one of several; then he comes first.
HeroList ledBy(qyHero& wanted, const HeroList& found) {
    HeroList led{&wanted};
    if (found.size() >= 2 && found.contains(&wanted)) led.add(found);
    return led;
}

}  // namespace

HeroList qyTargetHandler::selectTarget(qyHero& hero, const qyBaseSkill& skill, ESideType side,
                                       ETargetType targetType, ESubTargetType subTargetType) {
    if (const HeroList scripted = hero.battle.firstCombat.selectTarget(hero); !scripted.empty())
        return scripted;
    const bool isDamage = skill.isDamageSkill();
    // Returns before any widening, so a row or column skill also strikes only those whom the combo
    // or duel names.
    if (const HeroList bound = isDamage ? findBound(hero, skill) : HeroList{}; !bound.empty()) return bound;

    // Only a damage skill that picks among enemies can be swayed. Random_5 takes everybody anyway.
    const bool isChoice = isDamage && side == ESideType::Enemy && targetType != ETargetType::Random_5;
    qyHero* focus = isChoice ? findFocus(hero) : nullptr;
    // A taunt is looked for only when no focus is set.
    qyHero* taunt = isChoice && !focus ? findTaunt(hero) : nullptr;
    const bool isWide = subTargetType == ESubTargetType::Row || subTargetType == ESubTargetType::Column ||
                        subTargetType == ESubTargetType::Ten;
    // The area is laid around the taunter, and no dice are thrown.
    if (taunt && isWide) return widen({taunt}, subTargetType);

    const HeroList candidates = findCandidates(hero, side, targetType);
    // The focus must pass the same filter as everybody else; otherwise the skill picks by its own
    // rule.
    const bool isFocused = focus && candidates.contains(focus);
    const HeroList found =
        widen(isFocused ? HeroList{focus} : getTargetHeros(hero, candidates, targetType), subTargetType);
    // The dice have been thrown by now, even if the taunter replaces the pick.
    return taunt ? ledBy(*taunt, found) : found;
}

HeroList qyTargetHandler::heed(const qyHero& hero, const qyBaseSkill& skill, const HeroList& chosen) {
    if (!skill.isDamageSkill()) return chosen;
    if (const HeroList bound = findBound(hero, skill); !bound.empty()) return bound;
    qyHero* focus = findFocus(hero);
    // Here a dead focus gives way to a taunt.
    qyHero* wanted = focus && !focus->isDie() ? focus : findTaunt(hero);
    // The mark stays on a soul, which nothing reaches.
    if (!wanted || wanted->is(EStatus::Linghun)) return chosen;
    // The wanted unit takes the place of somebody at the end: with D wanted, a choice of A, B and
    // C becomes D, A and B. An empty choice still yields the wanted unit.
    HeroList led{wanted};
    for (qyHero* each : chosen) {
        if (led.size() < chosen.size()) led.add(each);
    }
    return led;
}

HeroList qyTargetHandler::rowHeros(qyHero& target) {
    return inRow(target.battle.getLivedHeros(target.forceType),
                 getTargetFormationRow(target.getFormationIndex()));
}

HeroList qyTargetHandler::columnHeros(qyHero& target) {
    const int column = getTargetFormationColumn(target.getFormationIndex());
    HeroList found;
    // Goes in first, so that a living target leads its column.
    if (!target.isDie()) found.add(&target);
    for (qyHero* each : target.battle.getLivedHeros(target.forceType)) {
        // Column 0 matches nobody, so such a target brings in no others.
        if (column && getTargetFormationColumn(each->getFormationIndex()) == column) found.add(each);
    }
    return found;
}

HeroList qyTargetHandler::tenHeros(qyHero& target) {
    HeroList found{&target};
    found.add(tenHerosEx(target.battle, target.forceType, target.getFormationIndex()));
    return found;
}

HeroList qyTargetHandler::tenHerosEx(Battle& battle, ForceType side, int slot) {
    return battle.getLivedHeros(side).where([slot](const qyHero& each) {
        return each.getFormationIndex() == slot || areNeighbours(each.getFormationIndex(), slot);
    });
}

void qyTargetHandler::randomTargetList(Battle& battle, HeroList& list) {
    // Holds ten units at most, which the caller has to keep to.
    std::array<std::pair<int, qyHero*>, 10> keyed{};
    std::size_t count = 0;
    for (qyHero* each : list) keyed[count++] = {battle.dice.random(1, 1000), each};
    // The keys are drawn beforehand, one for each unit, since a comparison that drew its own would
    // contradict itself. Equal keys keep their order, which makes the result depend on the keys
    // alone: A, B and C with 700, 30 and 700 become B, A, C.
    std::stable_sort(keyed.begin(), keyed.begin() + count,
                     [](auto& a, auto& b) { return a.first < b.first; });
    for (std::size_t i = 0; i < count; ++i) list.begin()[i] = keyed[i].second;
}
