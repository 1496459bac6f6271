/*
 * Sets up a unit from its battle entry and table record, then handles its places, damage
 * modifiers, skills and pauses. create looks up the record, takes the attributes and loads the
 * skills, in that order. A cast is held by the casting timeline together with castingFor_, the
 * skill it acts for: cast replaces both, while cutCast only stops the timeline and leaves a flag
 * for endCutCast to settle later. pause and thaw stop and restart the casting and body timelines
 * together and add up the time stood still.
 */
#include "battle/qyHero.h"

#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "battle/laojunStatue.h"
#include "battle/skill/qySkillSystem.h"
#include "platform/Log.h"
#include "protocol/records/wholeAttributes.h"
#include "tables/combat/qyAnimationTable.h"
#include "tables/combat/qyStrikeOffsetTable.h"
#include "tables/hero/HeroAttributes.h"

namespace {

/// How often a friend's boss has its hit points. The second degree goes by (level + 10) ^ -0.3, whose root is
/// written out, since a library's may differ between machines.
double friendBossHp(int degree, double level) {
    // Degree 1 gives a factor of 40, and degrees other than 1 and 2 leave the hit points as they
    // are.
    if (degree != 2) return degree == 1 ? 40 : 1;
    // The tenth root of the cube is (level + 10) ^ 0.3, and 200 is divided by it. At level 90 the
    // cube is 1,000,000, its root about 3.98 and the factor about 50.2.
    const double cube = (level + 10) * (level + 10) * (level + 10);
    double tenthRoot = 20;
    for (int i = 0; i < 60; ++i) {
        const double square = tenthRoot * tenthRoot;
        // Newton's step for the tenth root. From a start well above the root each step takes off
        // about a tenth, so 20 comes down to around 4 in some 16 steps, and the rest settle the
        // digits.
        tenthRoot = (9 * tenthRoot + cube / (square * square * square * square * tenthRoot)) / 10;
    }
    return 200 / tenthRoot;
}

/// Fires its passives once its cast is over, of which they would drop the rest.
void fireAfterCast(qyHero& hero, EPassiveTriggerType trigger) {
    const BattleTime due = hero.casting.due();
    // Without a due time there is nothing to wait for exactly, so it looks again after one tick.
    const BattleTime wait = due == kNever ? kBattleTick : due - hero.battle.clock.now();
    hero.battle.later(wait, [&hero, trigger] {
        if (hero.isDie()) return;
        // Another cast may have begun during the wait, and then it waits once more.
        hero.casting.busy() ? fireAfterCast(hero, trigger) : hero.execPassiveSkill(trigger);
    });
}

/// What answers a death comes late, and may have to wait for ultimates. The unit's next turn mustn't cut it
/// off.
void keepFromNextTurn(const qyHero& hero, const qyBaseSkill* doing) {
    const bool isAnswer = doing && doing->passiveTriggerType == EPassiveTriggerType::DeathAttack;
    if (isAnswer && hero.casting.busy()) hero.battle.round.beginHold();
}

}  // namespace

// Returns null for a template id that the hero table lacks, so callers have to check. The
// attributes are taken before the skills are made, so that these meet a unit with its starting
// values.
std::unique_ptr<qyHero> qyHero::create(Battle& battle, ForceType side, const BattleInfo::Hero& entry,
                                       double factor) {
    const qyHeroRecord* record = g_HeroTable.getRecord(entry.HeroBaseInfo.TemplateId);
    if (!record) {
        platform::logWarning("invalid hero templateId = {}", entry.HeroBaseInfo.TemplateId);
        return nullptr;
    }
    // The constructor is private, which keeps std::make_unique from calling it.
    std::unique_ptr<qyHero> hero(new qyHero(battle, side, entry, *record));
    hero->takeAttributes(factor);
    hero->loadSkill();
    return hero;
}

// Keeps references to the entry and the record, so both must outlive the unit. getFixPosition
// reads forceType and heroBattleData, which must therefore stay declared before position. An
// avatar id above 0 in the entry goes before the table's.
qyHero::qyHero(Battle& itsBattle, ForceType side, const BattleInfo::Hero& entry, const qyHeroRecord& record)
    : battle(itsBattle),
      forceType(side),
      heroBattleData(entry),
      heroRecord(record),
      avatarId(entry.HeroBaseInfo.AvatarId > 0 ? entry.HeroBaseInfo.AvatarId : record.avatarId),
      position(getFixPosition()) {}

qyHero::~qyHero() = default;

BattleTime qyHero::getAnimDuration(std::string_view sequence) const {
    return fromSeconds(g_AnimationTable.getAnimDuration(avatarId, sequence));
}

std::string qyHero::describe() const {
    return fmt::format("{} {} {}", forceType == ForceType::Left ? "left" : "right", getFormationIndex(),
                       qySkillSystem::getUnitName(getTemplateId()));
}

// ------------------------------------------------------------------------------------------------- places

void qyHero::moveTo(CombatPos to, BattleTime duration) {
    // The new place counts from the start of the run, not from its end. Moving to where it already
    // stands or is heading tells the view nothing.
    if (std::exchange(position, to) != to) battle.view.moved(*this, to, duration);
}

void qyHero::lungeTo(CombatPos to, BattleTime duration) {
    if (std::exchange(position, to) != to) battle.view.lunged(*this, to, duration);
}

void qyHero::returnHome() {
    // The dead stay where they fell.
    if (!isDie() && position != getFixPosition()) moveTo(getFixPosition(), FIGHT_RETREAT_TIME);
}

CombatPos qyHero::getBeattackPosition(const qyHero& attacker, int slot) const {
    // It strikes where its target stands, not before it.
    constexpr int kWithin = 19;
    if (attacker.avatarId == kWithin) return position;
    // Slots count from 0, the table's offsets from 1.
    const double offset = g_StrikeOffsetTable.getOrEmpty(attacker.avatarId).offset.number(slot + 1);
    return ahead(forceType, position, getCombatGridOffset() + offset);
}

// --------------------------------------------------------------------------------------------- attributes

void qyHero::takeAttributes(double factor) {
    using enum EAttrType;
    // Attributes that nobody supplies stay 0. The extra place lets MaxNum itself be an index.
    std::array<double, static_cast<std::size_t>(EAttrType::MaxNum) + 1> values{};
    const auto take = [&](EAttrType type, double value) {
        // A type from the record that lies outside the array is dropped instead of written past
        // its end.
        if (const auto place = static_cast<std::size_t>(type); place < values.size()) values[place] = value;
    };
    for (const AttributeValue& each : heroBattleData.HeroAttr) take(each.type, wholeAttribute(each, factor));
    // The table stands in only when the entry brings no attributes at all; one single value in the
    // entry leaves the others at 0. The factor doesn't touch the table's values.
    if (heroBattleData.HeroAttr.empty()) {
        const HeroGrowth growth{heroRecord.forceGrowth, heroRecord.intelligenceGrowth, heroRecord.tiliGrowth};
        for (const auto& [type, value] : heroAttributes(heroRecord, getLevel(), growth)) take(type, value);
    }
    const auto has = [&](EAttrType type) { return values[static_cast<std::size_t>(type)]; };
    force = has(Force);
    intelligence = has(Intelligence);
    tili = has(Tili);
    physicAttack.base = has(PhysicAttack);
    physicDefend.base = has(PhysicDefend);
    magicAttack.base = has(MagicAttack);
    magicDefend.base = has(MagicDefend);
    hit.base = has(Hit);
    dodge.base = has(Dodge);
    violent.base = has(Violent);
    tough.base = has(Tough);
    pierceDamage.base = has(PierceDamage);
    block.base = has(Block);
    maxHp = has(HP);

    const BattleOptions& options = battle.options;
    // Battles of these two types go without boss strength, the doubling for PvP and starting
    // morale.
    if (options.combatType != COMBAT_TYPE_UNKNOWN && options.combatType != COMBAT_TYPE_LOCALTEST) {
        takeBossHp();
        if (options.isPvP()) maxHp *= 2;
        // Both sides start with 20 in PvP; elsewhere the left has 70 and the right nothing.
        curMp = options.isPvP() ? 20 : forceType == ForceType::Left ? 70 : 0;
    }
    // At least 1, because getHpPercent divides by maxHp and a unit with 0 hit points counts as
    // dead.
    baseMaxHp_ = curHp = maxHp = std::max(maxHp, 1.0);
    // A big boss may come in already hurt: with 35 percent of 1,000,000 it starts at 350,000. Even
    // at 0 percent it keeps one point, so that it doesn't enter dead.
    if (isBigBoss()) curHp = std::max(1.0, maxHp * options.bossHpPercent / 100);
    bigBossInitHp_ = curHp;
}

bool qyHero::isLegionBoss() const {
    return hasBossHalo() && battle.options.combatType == COMBAT_TYPE_LEGIONBOSS;
}

/// Bosses hit harder and last longer, each kind of battle in its own way.
void qyHero::takeBossHp() {
    const auto toughen = [this](double moreDamage, double hpFactor) {
        addExtraDamage(moreDamage);
        // The statue's factor is 100 whatever the case asks for; the added damage still goes by
        // the case.
        maxHp *= avatarId == kLaojunStatue ? 100 : hpFactor;
    };
    // Some kinds of battle strengthen any unit with a boss halo, others only the big boss. A
    // legion boss with 1,000 hit points gets 720,000. A unit that doesn't qualify breaks out to
    // the call at the end.
    switch (battle.options.combatType) {
        case COMBAT_TYPE_LEVEL:
        case COMBAT_TYPE_TRIAL:
            if (hasBossHalo()) return toughen(0.5, 5);
            break;
        case COMBAT_TYPE_LEGIONBOSS:
            if (hasBossHalo()) return toughen(1.5, 720);
            break;
        case COMBAT_TYPE_FRIENDBOSS:
            if (isBigBoss()) return toughen(0.5, friendBossHp(battle.options.bossDegree, getLevel()));
            break;
        case COMBAT_TYPE_WORLDBOSS:
            if (isBigBoss()) return toughen(2, 4000);
            break;
        case COMBAT_TYPE_GMTIMEFORCE:
            if (isBigBoss()) return toughen(0.5, 20);
            break;
        default:
            break;
    }
    // Changes nothing for usual units, but still gives the statue its hundredfold hit points.
    toughen(0, 1);
}

void qyHero::addExtraDamage(double ratio, double abs) {
    for (DamageModifier* damage : {&physicDamage_, &magicDamage_}) {
        // Shares add up: 0.5 and 0.3 make 0.8, and adding -0.3 takes the second away again.
        damage->ratio += ratio;
        damage->abs += abs;
    }
}

void qyHero::addExtraDamageDefend(double ratio, double abs) {
    for (DamageModifier* damage : {&physicDamage_, &magicDamage_}) {
        // Shares multiply here: guards of 0.2 and 0.5 let 0.8 * 0.5 = 0.4 of the damage through.
        // Flat amounts simply add up.
        damage->defendRatio *= 1 - ratio;
        damage->defendAbs += abs;
    }
}

bool qyHero::has(int buffType) const { return battle.buffs.heroHasBuff(*this, buffType); }

bool qyHero::isUntouchable() const {
    static const StatusSet any = (EStatus::Dark | EStatus::Yikong) | (EStatus::Liufang | EStatus::Linghun) |
                                 (EStatus::Wuhun | EStatus::Guwu);
    // One of these states is enough.
    return isAny(any);
}

// -------------------------------------------------------------------------------------------------- skills

int qyHero::getSkillLevel(int skillId) const {
    if (skillId == 0) return 0;
    // An entry that lists no skills counts as having each of them at level 1. Once it lists some,
    // those left out are at level 0.
    if (heroBattleData.SkillList.empty()) return 1;
    for (const HeroEntry::Skill& learnt : heroBattleData.SkillList) {
        if (learnt.SkillId == skillId) return learnt.Level;
    }
    return 0;
}

qyBaseSkill* qyHero::skill(int slot) const {
    for (const auto& each : skillList) {
        // Slots are compared, not places in skillList: loadSkill leaves skills out, so the two can
        // differ.
        if (each->skillSeqIndex == slot) return each.get();
    }
    return nullptr;
}

void qyHero::loadSkill() {
    constexpr std::size_t kUsualBuffs = 12;
    buffList.reserve(kUsualBuffs);
    skillList.reserve(heroRecord.skills.size());
    for (std::size_t slot = 0; slot < heroRecord.skills.size(); ++slot) {
        const int id = heroRecord.skills[slot].skillId;
        // The first two slots are loaded even at level 0; later ones only when learnt.
        if (id <= 0 || (slot >= 2 && getSkillLevel(id) <= 0)) continue;
        auto made = qySkillSystem::createSkill(*this, id);
        if (!made) continue;
        skillList.push_back(std::move(made));
        // Slot 1 holds the ultimate. The pointer stays good when skillList grows, since the list
        // owns the skills through unique_ptr.
        if (slot == 1) bigSkill = skillList.back().get();
    }
    // Keeps the table's order and repeats, and drops slots whose skill wasn't made or has no
    // level.
    for (const int slot : heroRecord.skillSequence) {
        if (const qyBaseSkill* learnt = skill(slot); learnt && learnt->getLevel() > 0)
            mySkillSequence_.push_back(slot);
    }
    if (mySkillSequence_.empty())
        platform::logInfo("{} has learnt nothing for its turns: {}", describe(),
                          heroRecord.skills[0].skillId);
}

void qyHero::execPassiveSkill(EPassiveTriggerType trigger) {
    // While in either state, the unit answers only its death, unless ActsWhileControlled lets it
    // do more.
    const bool isControlled = is(EStatus::Hunmi) || is(EStatus::Bingdong);
    if (isControlled && trigger != EPassiveTriggerType::DeathAttack && !is(EStatus::ActsWhileControlled))
        return;
    // An ultimate is too dear to be cut short by anything but the unit's death.
    if (trigger != EPassiveTriggerType::DeathAttack && casting.busy() && castingFor_ == bigSkill)
        return fireAfterCast(*this, trigger);
    for (const auto& each : skillList) {
        // Several skills may share a trigger; they run in slot order.
        if (each->passiveTriggerType == trigger) each->execSkill();
    }
}

void qyHero::cast(qyBaseSkill& skill, std::vector<Timeline::Step>& steps) {
    // A skill may act for another one, and the cast is booked under that source.
    qyBaseSkill& source = *skill.srcSkill;
    // Must come before castingFor_ changes, or the wrong skill would be told that its action is
    // over.
    if (isCastCut_) endCutCast();
    // What it was doing for another skill ends here.
    if (casting.busy() && castingFor_ && castingFor_ != &source) castingFor_->setActioning(false);
    // The steps that would have ended its darkness go, too; a skill that takes over has its own.
    if (castingFor_ != &source && battle.isDarkFor(*this)) battle.endDarkness();
    castingFor_ = &source;
    casting.start(steps, battle.clock.now());
    source.setActioning(true);
    // Has to follow casting.start, since it asks whether the unit is busy.
    keepFromNextTurn(*this, castingFor_);
    battle.view.skillBegan(skill);
}

/// Its unit has died, and does nothing more. What it has sent flies on.
void qyHero::cutCast() {
    // Asked before the stop, which ends the cast. A second call finds nothing running and mustn't
    // wipe out the first one's mark.
    isCastCut_ = isCastCut_ || casting.busy();
    casting.stop();
}

/// Only now, since the blow that killed the unit may have been its own, and goes on until it is settled.
void qyHero::endCutCast() {
    isCastCut_ = false;
    castingFor_->setActioning(false);
    if (battle.isDarkFor(*this)) battle.endDarkness();
    // returnHome wouldn't do here, as it leaves the dead where they are.
    if (position != getFixPosition()) moveTo(getFixPosition(), FIGHT_RETREAT_TIME);
}

void qyHero::pause() {
    // A second pause changes nothing, so the time keeps counting from the first.
    if (std::exchange(isFrozen_, true)) return;
    frozenSince_ = battle.clock.now();
    casting.freeze(battle.clock.now());
    body.freeze(battle.clock.now());
    battle.view.frozen(*this, true);
}

BattleTime qyHero::getFrozenTime() const {
    // Includes a pause that is still going on: frozen from second 2 to 5 and again from 8, it
    // gives 3 + 1 = 4 at second 9.
    return frozenFor_ + (isFrozen_ ? battle.clock.now() - frozenSince_ : BattleTime{});
}

void qyHero::thaw() {
    isFrozen_ = false;
    // Needs frozenSince_ from the last pause, so resume calls this only for a frozen unit.
    frozenFor_ += battle.clock.now() - frozenSince_;
    casting.thaw(battle.clock.now());
    body.thaw(battle.clock.now());
    // An answer to a death that still has steps to play asks for its hold on the round again, now
    // that its timeline runs on.
    keepFromNextTurn(*this, castingFor_);
    battle.view.frozen(*this, false);
}
