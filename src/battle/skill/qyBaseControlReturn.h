/*
 * Hands control on to an enemy instead of suffering it. The first call of action only shows the
 * skill's name and switches the trigger to Beattacked; later calls lay out a cast, provided none
 * is running and one of the four statuses holds. In that cast passOn moves the controls to the
 * target, the strike follows, and a last sweep takes off what is left.
 */
#pragma once
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

/// No debuff holds on the unit but control, and that it passes on to an enemy when it is attacked.
class qyBaseControlReturn : public qyBaseSkill {
protected:
    qyBaseControlReturn(std::string_view sequence, BattleTime hitsAt) {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = sequence;
        hitFrame = hitsAt;
        damageRatio = 0.2;
    }

private:
    static constexpr std::pair<EStatus, int> kControls[] = {{EStatus::Chenmo, BUFF_TYPE_CONTROL_CHENMO},
                                                            {EStatus::Hunmi, BUFF_TYPE_CONTROL_HUNMI},
                                                            {EStatus::Fengyin, BUFF_TYPE_CONTROL_FENGYIN},
                                                            {EStatus::Jiaoxie, BUFF_TYPE_MISC_JIAOXIE}};

    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        // AnswersControl is what checkControlledAnswer in qyBaseSkill looks for; without it the
        // unit would be asked only after it was hit itself.
        hero->set(EStatus::ActsWhileControlled | EStatus::AnswersControl, true);
        hero->set(EStatus::KeepsControlBuffs | EStatus::ImmuneDebuff, true);
    }
    void action(Cast& cast) override {
        if (isFirstTime()) {
            passiveTriggerType = EPassiveTriggerType::Beattacked;
            return popupSkillBubble();
        }
        // He is asked after every cast for as long as he is controlled.
        if (isActioning()) return;
        if (std::ranges::none_of(kControls, [this](const auto& control) { return hero->is(control.first); }))
            return;
        cast.rise()
            .at(hitFrame)
            .aimAnew()
            .each([this](qyHero& enemy) { passOn(enemy); })
            .strike()
            .run([this] {
                // passOn returns early for an enemy that is immune to debuffs and moves nothing,
                // so the unit is freed here in that case.
                for (const auto& [status, type] : kControls) buffs().removeHeroBuffById(*hero, type);
            });
        cast.rest().retreat().finish();
    }
    void passOn(qyHero& enemy) {
        if (enemy.is(EStatus::ImmuneDebuff)) return;
        for (const auto& [status, type] : kControls) {
            if (!hero->is(status)) continue;
            status == EStatus::Jiaoxie ? createBuff(enemy, type) : createControlBuff(enemy, type);
            // Taken off whether or not the enemy accepted it, since the answer of the create call
            // isn't looked at.
            buffs().removeHeroBuffById(*hero, type);
        }
    }
};
