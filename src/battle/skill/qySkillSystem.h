#pragma once
#include "battle/Inherits.h"
#include "battle/skill/qyBaseSkill.h"

/// The events for which a skill's class has a function of its own.
template <class Skill>
constexpr SkillEvents heardBy() {
    unsigned long long heard = 0;
    const auto note = [&](ESkillEvent event, bool isInherited) {
        if (!isInherited) heard |= 1ULL << static_cast<int>(event);
    };
    note(ESkillEvent::DeathActionDue, INHERITS(Skill, qyBaseSkill, deathActionDue));
    note(ESkillEvent::NewBigRound, INHERITS(Skill, qyBaseSkill, newBigRound));
    note(ESkillEvent::NewRound, INHERITS(Skill, qyBaseSkill, newRound));
    note(ESkillEvent::TurnEnded, INHERITS(Skill, qyBaseSkill, onTurnEnded));
    note(ESkillEvent::HpChanged, INHERITS(Skill, qyBaseSkill, onHpChanged));
    note(ESkillEvent::Beaten, INHERITS(Skill, qyBaseSkill, onBeaten));
    note(ESkillEvent::BuffReceived, INHERITS(Skill, qyBaseSkill, onBuffReceived));
    note(ESkillEvent::UltimateEnded, INHERITS(Skill, qyBaseSkill, onUltimateEnded));
    return heard;
}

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
        return add(templateId, unitName, {[]() -> std::unique_ptr<qyBaseSkill> {
                       std::unique_ptr<qyBaseSkill> skill = std::make_unique<Skills>();
                       skill->hears = heardBy<Skills>();
                       return skill;
                   }...});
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
