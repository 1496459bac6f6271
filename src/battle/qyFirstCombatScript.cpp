/*
 * Plays one fixed battle from a table instead of working it out. kRounds says for a wave and round
 * who acts, on whom, with which skill slot and for how much damage. findRound fetches the entry
 * for the battle's present counters, and the methods answer from it afresh on each call, so no
 * progress is kept here. createRecord supplies the formations, whose units, waves and hit points
 * have to fit that table.
 */
#include "battle/qyFirstCombatScript.h"

#include "battle/Battle.h"
#include "battle/qyCombatTest.h"

namespace {

// The order matters: findUnit looks for ids below Lvbu on the left and for the rest on the right.
// The values count up from 20001, so Lvbu is 20006.
enum Unit {
    Guanyu = 20001,
    Zhaoyun,
    Zhangfei,
    Liubei,
    Zhugeliang,
    Lvbu,
    Diaochan,
    BossLvbu,
};
const std::vector<int> kShu{Guanyu, Zhaoyun, Zhangfei, Liubei, Zhugeliang};

struct Turn {
    int attacker;
    std::vector<int> targets;
};
// Found by wave and round together. Its turns mustn't be empty, since curRoundIsOver reads the
// last one.
struct Round {
    int wave;
    int round;
    int skillSlot;
    /// What a whole attack costs its target, by the side that strikes.
    double left;
    double right;
    std::vector<Turn> turns;
};
// By this table Diaochan loses 2 * 666'666 in the first round and has 3'099'996 of her 4'433'328
// left, so the fourth blow of 999'999 in the second round fells her. A round without an entry has
// no attackers.
const std::vector<Round> kRounds{
    {1,
     1,
     0,
     666'666,
     888'888,
     {{Guanyu, {Lvbu}},
      {Zhaoyun, {Lvbu}},
      {Zhangfei, {Lvbu, Diaochan}},
      {Liubei, {Lvbu}},
      {Zhugeliang, {Lvbu, Diaochan}},
      {Lvbu, {Zhaoyun}},
      {Diaochan, {Zhaoyun}}}},
    {1,
     2,
     1,
     999'999,
     999'999,
     {{Guanyu, {Diaochan}},
      {Zhaoyun, {Lvbu, Diaochan}},
      {Zhangfei, {Lvbu, Diaochan}},
      {Liubei, kShu},
      {Zhugeliang, {Lvbu, Diaochan}}}},
    {2, 1, 1, 9'999'999, 9'999'999, {{BossLvbu, kShu}}},
};
// More than eleven times what kHitPoints gives BossLvbu, so one strike is enough.
constexpr double kLegendDamage = 9'999'999;

/// So many that the demon's attack leaves Zhugeliang alone on his feet.
const std::map<int, double> kHitPoints{
    {Guanyu, 888'888},        {Zhaoyun, 2'962'960}, {Zhangfei, 888'888},   {Liubei, 888'888},
    {Zhugeliang, 11'111'110}, {Lvbu, 7'777'770},    {Diaochan, 4'433'328}, {BossLvbu, 888'888},
};

const Round* findRound(const Battle& battle) {
    // The table's second wave begins at round 1 again, so the battle's round count has to start
    // over with each wave.
    const int wave = battle.rightPlayer.getCurSection(), round = battle.round.getCurRound();
    const auto found = std::ranges::find_if(
        kRounds, [&](const Round& each) { return each.wave == wave && each.round == round; });
    return found == kRounds.end() ? nullptr : &*found;
}

qyHero* findUnit(const Battle& battle, int templateId) {
    return battle.getHeroByTemplateId(templateId < Lvbu ? ForceType::Left : ForceType::Right, templateId);
}

/// In their glory, as the screen shows them.
BattleInfo::Wave waveOf(const qyCombatTest::Team& team) {
    using enum EAttrType;
    // Only the left side's wave is wanted; the empty right team and the seed are thrown away with
    // the record.
    BattleInfo::Wave wave = qyCombatTest::createRecord(team, {}, 0).SelfFormation.front();
    for (BattleInfo::Hero& hero : wave.HeroList) {
        BattleInfo::HeroBase& base = hero.HeroBaseInfo;
        base.Star = 5;
        base.Quality = 11;
        base.Boss = base.TemplateId == BossLvbu;
        // Replaces all the attributes that createRecord worked out. at() throws for a unit that
        // kHitPoints lacks, so a new one needs an entry there.
        hero.HeroAttr = {{.type = HP, .value = kHitPoints.at(base.TemplateId)}};
        for (const EAttrType type : {PhysicAttack, PhysicDefend, MagicAttack, MagicDefend})
            hero.HeroAttr.push_back({.type = type, .value = 10000});
    }
    return wave;
}

}  // namespace

BattleInfo qyFirstCombatScript::createRecord() {
    constexpr int kLevel = 60;
    BattleInfo record;
    record.RandomSeed = 12345;
    record.SelfFormation = {waveOf({{Guanyu, 1, kLevel},
                                    {Zhaoyun, 2, kLevel},
                                    {Zhangfei, 3, kLevel},
                                    {Liubei, 5, kLevel},
                                    {Zhugeliang, 8, kLevel}})};
    // Two waves, in the order of the wave numbers in kRounds.
    record.EnemyFormation = {waveOf({{Lvbu, 5, kLevel}, {Diaochan, 8, kLevel}}),
                             waveOf({{BossLvbu, 5, kLevel}})};
    BattleInfo::God& treasure = record.SelfFormation.front().BattleGod;
    treasure.GodId = 5;
    treasure.Level = treasure.Star = 1;
    treasure.Power = treasure.FV = 1;
    treasure.SkillList = {{.Index = 1, .SkillId = 501, .Level = 1}};
    return record;
}

qyHero* qyFirstCombatScript::getNextAttackerHero(const qyHero* current) const {
    const Round* round = findRound(battle_);
    if (!round) return nullptr;
    auto turn = round->turns.begin();
    if (current) {
        // The place in the round is found again from the unit that acted last, so a unit can have
        // only one turn in a round. After Liubei comes Zhugeliang; after the last attacker, or one
        // that isn't listed, comes null.
        turn = std::ranges::find(round->turns, current->getTemplateId(), &Turn::attacker);
        if (turn != round->turns.end()) ++turn;
    }
    return turn == round->turns.end() ? nullptr : findUnit(battle_, turn->attacker);
}

bool qyFirstCombatScript::curRoundIsOver(const qyHero* current) const {
    const Round* round = findRound(battle_);
    // False without an entry or a current unit, so only the last listed attacker closes a round.
    return round && current && current->getTemplateId() == round->turns.back().attacker;
}

void qyFirstCombatScript::playInterlude() {
    // After the first wave this brings on BossLvbu; in the last one the treasure gets its energy
    // and strikes.
    if (!battle_.rightPlayer.isLastSection()) return battle_.state.gotoNextSection(ForceType::Right);
    battle_.leftPlayer.legend.addEnergy(100);
    battle_.leftPlayer.legend.execBigSkill();
}

int qyFirstCombatScript::getAttackSlot() const {
    const Round* round = findRound(battle_);
    return round ? round->skillSlot : 0;
}

HeroList qyFirstCombatScript::selectTarget(const qyHero& attacker) const {
    HeroList targets;
    // Asks active_ itself, so outside the scripted battle the list is empty.
    const Round* round = active_ ? findRound(battle_) : nullptr;
    if (!round) return targets;
    for (const Turn& turn : round->turns) {
        if (turn.attacker != attacker.getTemplateId()) continue;
        for (const int templateId : turn.targets) {
            if (qyHero* target = findUnit(battle_, templateId); target && !target->isDie())
                targets.add(target);
        }
    }
    return targets;
}

void qyFirstCombatScript::calcDamage(Hit& hit) const {
    const Round* round = findRound(battle_);
    if (!round) return;
    const double whole = hit.attacker.forceType == ForceType::Left ? round->left : round->right;
    hit.result = EDamageResult::Hit;
    // Rounded up, so the parts never add up to less than the whole: 888'888 in 5 sections is
    // 177'778 each, 888'890 together.
    hit.damage = std::ceil(whole / hit.sections());
    hit.target.addHp(&hit.attacker, -hit.damage, {.scattered = hit.sections() > 1});
    hit.skill.addHitedTarget(hit.target);
    // Asked only after addHp, since isDie goes by the hit points that are left.
    hit.killed = hit.target.isDie();
}

// Has no attacker, so nobody is credited with the damage.
void qyFirstCombatScript::calcLegendDamage(qyHero& target) { target.addHp(nullptr, -kLegendDamage); }
