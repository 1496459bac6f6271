#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// ZhangliaoSP draws his strength from the allies in his row, and ends every attack on his guard.

namespace {

/// Before each attack he grows stronger for every ally in his row.
class qyZhangliaoSP_4 final : public qyBaseSkill {
public:
    int getTriggerCount() {
        const HeroList row = selectTarget(ESideType::Self, ETargetType::Default, ESubTargetType::Row);
        return static_cast<int>(row.size()) - 1;
    }

private:
    void actionEx(Cast& cast) override {
        const int count = getTriggerCount();
        if (count <= 0) return;
        cast.rise().at(44_f).run([this, count] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.2 * count, getDamageAbsBase() * count,
                       1);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest();
    }
};

/// After each attack he takes less damage for a turn.
class qyZhangliaoSP_3 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.rise().at(20_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.15, getDamageAbsBase(), 1);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest().finish();
    }
};

/// Strikes once, and once more for every ally in his row; each blow gives him MP.
class qyZhangliaoSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        sequenceName = "skill0";
        skillDurationTime = 58_f;
    }
    void action(Cast& cast) override {
        auto* row = sibling<qyZhangliaoSP_4>();
        strikesLeft_ = row ? row->getTriggerCount() : 0;
        lunge(cast.aim().weave<qyZhangliaoSP_4>().rise());
    }
    void lunge(Cast& cast) {
        cast.charge(20_f).at(37_f).strike().rest().retreat().run([this] { goOn(); }).finish();
    }
    void goOn() {
        hero->addMpAndTell(20);
        if (strikesLeft_-- > 0) {
            actFor(*this, [this](Cast& again) {
                lunge(again.aim().rise().run([this] { view().skillNamed(*sibling<qyZhangliaoSP_4>()); }));
            });
        } else if (auto* guard = sibling<qyZhangliaoSP_3>()) {
            guard->actFor(*this);
        }
    }

    int strikesLeft_ = 0;
};

/// Falls on the weakest enemy: the more it has lost, the harder.
class qyZhangliaoSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        sequenceName = "skill1_1";
        skillDurationTime = 85_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyZhangliaoSP_4>().rise().charge(20_f).at(35_f).sound(
            "audio/sound/vo_male.mp3");
        cast.at(60_f).strike().rest().undark().retreat().offer<qyZhangliaoSP_3>().finish();
    }
    double getDamageRatio(const qyHero& target) override {
        return 3 + 0.03 * std::floor((100 - target.getHpPercent()) / 5);
    }
};

/// A leap that is the harder the more enemies stand behind its target.
class qyZhangliaoSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangliaoSP_4>().rise().at(40_f).charge(20_f).at(76_f).strike();
        cast.rest().retreat().offer<qyZhangliaoSP_3>().finish();
    }
    double getDamageRatio(const qyHero& target) override {
        const auto isHeld = [&](int behind) {
            return battle().getLiveHeroByFormationIndex(target.forceType,
                                                        target.getFormationIndex() + behind) != nullptr;
        };
        return 2 + isHeld(3) + isHeld(6);
    }
};

const bool added =
    qySkillSystem::add<qyZhangliaoSP_0, qyZhangliaoSP_1, qyZhangliaoSP_2, qyZhangliaoSP_3, qyZhangliaoSP_4>(
        1101, "ZhangliaoSP");

}  // namespace
