/*
 * Registers two skills under id 4 whose whole behaviour comes unchanged from the twin-blade base
 * classes.
 */
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// A soldier with two blades.

namespace {

class qyShuangdaobing_0 final : public qyBaseTwinAttack {};
class qyShuangdaobing_1 final : public qyBaseTwinSuperSkill {};

const bool added = qySkillSystem::add<qyShuangdaobing_0, qyShuangdaobing_1>(4, "Shuangdaobing");

}  // namespace
