#pragma once
#include "battle/Battle.h"
#include "battle/skill/qyBaseSkill.h"

/// A skill whose missile flies level to the middle of the enemies and bursts below, on the ground.
template <class Base = qyBaseSkill>
class qyGroundBurst : public Base {
protected:
    void launchLevel(double raised) {
        // A missile bursts where it ends, and this one ends in the air.
        qyHeroSkillRecord burstless = *this->skillRecord;
        burstless.targetEffectId = 0;
        const auto* own = std::exchange(this->skillRecord, &burstless);
        const CombatPos from{this->hero->position.x + 30, this->hero->position.y + raised};
        this->launchAt(from, {midst().x, from.y});
        this->skillRecord = own;
    }
    void burst() const {
        this->bombEffect(this->enemySide(), midst(), this->skillRecord->targetEffectId);
        this->sound("audio/sound/bomb_2.mp3");
    }

private:
    CombatPos midst() const { return getCombatHeroPos(this->enemySide(), 5); }
};
