#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Huangyueying drains, curses and shields, and after every cast helps the wisest of her side.

namespace {

/// Her normal attack is harder and may disarm.
class qyHuangyueying_3 final : public qyBaseNamedPassive {
    void initMy() override { damageRatio = 0.5; }
};

/// The wisest of her side gains magic damage and MP.
class qyHuangyueying_4 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MaxIntelligence); }
    void actionEx(Cast& cast) override {
        cast.rise().at(5_f).aimAnew().targetEffect().each([this](qyHero& ally) {
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.2, getDamageAbsBase(), 2);
        });
        cast.sound("audio/sound/skill_buff1.mp3")
            .at(25_f)
            .each([](qyHero& ally) { ally.addMpAndTell(30); })
            .rest();
    }
};

/// Takes MP from her target.
class qyHuangyueying_0 final : public qyBoostedSkill<qyHuangyueying_3> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise().at(10_f).targetEffect().at(15_f).strike().rest().weave<qyHuangyueying_4>().finish();
    }
    void onHurt(const Hit& hit) override {
        if (sibling<qyHuangyueying_3>() && isSucceedRate(200)) createBuff(hit.target, BUFF_TYPE_MISC_JIAOXIE);
        hit.target.addMpAndTell(-20);
    }
};

/// Curses everybody.
class qyHuangyueying_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(28_f).targetEffect().at(38_f).strike().rest();
        cast.weave<qyHuangyueying_4>().undark().finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU); }
};

/// Halves the damage that her side takes.
class qyHuangyueying_2 final : public qyBaseSkill {
    void action(Cast& cast) override {
        const auto everybody = [this] { return allies(); };
        cast.rise().at(17_f).aimAnew(everybody).targetEffect().at(22_f).aimAnew(everybody).each(
            [this](qyHero& ally) {
                createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.5, getDamageAbsBase(), 2);
            });
        cast.rest().weave<qyHuangyueying_4>().finish();
    }
};

const bool added = qySkillSystem::add<qyHuangyueying_0, qyHuangyueying_1, qyHuangyueying_2, qyHuangyueying_3,
                                      qyHuangyueying_4>(2006, "Huangyueying");

}  // namespace
