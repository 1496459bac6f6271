/*
 * Keeps a table from template ids to a unit's name and the makers of its skills, and turns a skill
 * id into a skill that is bound to its hero. An id splits by ten, so 23 is slot 3 of unit 2.
 * createSkill asks the slot's maker, or builds a common attack for a unit that isn't in the table,
 * and teach then fills in what every skill needs. A unit must be added before its skills are asked
 * for, or it fights with the common ones.
 */
#include "battle/skill/qySkillSystem.h"

#include <boost/unordered/unordered_flat_map.hpp>

#include "battle/skill/qyBaseAttacks.h"
#include "platform/Log.h"

namespace {

struct Unit {
    std::string_view name;
    std::vector<std::unique_ptr<qyBaseSkill> (*)()> skills;
};

// The table lives inside a function so that it exists as soon as the first unit's file adds itself
// during static initialisation, in whatever order the files come.
auto& units() {
    static boost::unordered_flat_map<int, Unit> all;
    return all;
}

constexpr std::array kSequences{ANIMATION_SEQUENCE_PHYATTACK, ANIMATION_SEQUENCE_SKILL1,
                                ANIMATION_SEQUENCE_SKILL2, ANIMATION_SEQUENCE_SKILL3,
                                ANIMATION_SEQUENCE_SKILL4};

template <class Melee, class Missile, class Magic>
std::unique_ptr<qyBaseSkill> createOfItsKind(const qyHero& hero) {
    // Magic goes first, so a magic hero never counts as a shooter. For the others the record of
    // the first skill decides for all slots.
    if (hero.isMagic()) return std::make_unique<Magic>();
    const bool shoots = g_HeroSkillTable.getOrEmpty(hero.heroRecord.skills[0].skillId).flyEffectId != 0;
    if (shoots) return std::make_unique<Missile>();
    return std::make_unique<Melee>();
}

/// What units fight with that have no file: attacks of their kind, as strong as the usual ones, and no
/// passives. The ultimate of a mage spreads over all enemies.
std::unique_ptr<qyBaseSkill> createCommonSkill(const qyHero& hero, std::size_t slot) {
    constexpr std::array kRatios{1.0, 3.0, 2.0};
    if (slot >= kRatios.size()) return nullptr;
    const bool isUltimate = slot == 1;
    auto skill =
        isUltimate
            ? createOfItsKind<qyBaseNormalAttackSuperSkill, qyBaseMissileSuperSkill, qyBaseMagicSuperSkill>(
                  hero)
            : createOfItsKind<qyBaseNormalAttack, qyBaseMissileAttack, qyBaseMagicAttack>(hero);
    // These values are set before teach calls initMy, so they last only where the class leaves
    // them alone there.
    skill->damageRatio = kRatios[slot];
    if (slot == 2) skill->hitFrame = 20_f;
    if (isUltimate && hero.isMagic()) {
        skill->targetType = ETargetType::Random_5;
        skill->damageRatio = 1;
    }
    return skill;
}

}  // namespace

bool qySkillSystem::add(int templateId, std::string_view unitName, std::vector<Make> skills) {
    // A template id that is already taken keeps its first unit, and the caller gets false.
    return units().try_emplace(templateId, Unit{unitName, std::move(skills)}).second;
}

std::unique_ptr<qyBaseSkill> qySkillSystem::createSkill(qyHero& hero, int skillId) {
    // A negative id would also give a negative remainder, which turns into a huge slot.
    if (skillId <= 0) return nullptr;
    const auto slot = static_cast<std::size_t>(skillId % 10);
    const auto unit = units().find(skillId / 10);
    std::unique_ptr<qyBaseSkill> skill;
    if (unit == units().end()) {
        skill = createCommonSkill(hero, slot);
    } else if (slot < unit->second.skills.size()) {
        skill = unit->second.skills[slot]();
    } else {
        platform::logWarning("invalid skillId = {}", skillId);
    }
    if (skill) teach(hero, *skill, skillId);
    return skill;
}

bool qySkillSystem::isSkillExist(int skillId) {
    const auto unit = units().find(skillId / 10);
    return unit != units().end() && skillId % 10 < std::ssize(unit->second.skills);
}

void qySkillSystem::teach(qyHero& hero, qyBaseSkill& skill, int skillId) {
    skill.hero = &hero;
    hero.hears |= skill.hears;
    skill.skillId = skillId;
    skill.skillSeqIndex = skillId % 10;
    skill.sequenceName = kSequences[static_cast<std::size_t>(skill.skillSeqIndex)];
    skill.skillRecord = g_HeroSkillTable.getRecord(skillId);
    if (!skill.skillRecord) {
        // Static, because the skill keeps the pointer. With it skillRecord is never null after
        // this.
        static const qyHeroSkillRecord none;
        skill.skillRecord = &none;
        platform::logWarning("invalid skill: attacker={}, skillId={}", hero.heroRecord.name.text, skillId);
    }
    // Comes last, so that initMy can already use the hero, the id and the record.
    skill.initMy();
}

std::string qySkillSystem::getUnitName(int templateId) {
    const auto found = units().find(templateId);
    return found == units().end() ? std::to_string(templateId) : std::string(found->second.name);
}

std::vector<int> qySkillSystem::getUnits() {
    std::vector<int> ids;
    for (const auto& [id, unit] : units()) ids.push_back(id);
    std::ranges::sort(ids);
    return ids;
}
