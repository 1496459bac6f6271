#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// A soldier in rattan armour, who draws the blows and shields his side.

namespace {

class qyTengjiabing_0 final : public qyBaseTauntAttack {};
class qyTengjiabing_1 final : public qyBaseShieldSuperSkill {};

const bool added = qySkillSystem::add<qyTengjiabing_0, qyTengjiabing_1>(12, "Tengjiabing");

}  // namespace
