#pragma once
#include "battle/skill/qyBaseSkill.h"

/// Knows the skills of every unit. A unit's file adds them at its end:
///
///     const bool added = qySkillSystem::add<qyDaobing_0, qyDaobing_1>(1, "Daobing");
///
/// The classes stand in the order of their slots; a skill's id is its unit's template id times ten plus the
/// slot.
class qySkillSystem {
public:
    template <class... Skills>
    static bool add(int templateId, std::string_view unitName) {
        static_assert(sizeof...(Skills) <= 5, "A unit has five slots.");
        return add(templateId, unitName,
                   {[]() -> std::unique_ptr<qyBaseSkill> { return std::make_unique<Skills>(); }...});
    }

    /// Nothing for a slot that the unit doesn't have. Units without a file have common skills.
    static std::unique_ptr<qyBaseSkill> createSkill(qyHero& hero, int skillId);
    /// Whether a unit's file has it.
    static bool isSkillExist(int skillId);
    /// Makes the skill the unit's own.
    static void teach(qyHero& hero, qyBaseSkill& skill, int skillId);

    /// For logs.
    static std::string getUnitName(int templateId);
    /// Everybody with a file, by template id.
    static std::vector<int> getUnits();

private:
    using Make = std::unique_ptr<qyBaseSkill> (*)();
    static bool add(int templateId, std::string_view unitName, std::vector<Make> skills);
};
