/*
 * The skills work through state kept in their siblings. qyGongSunZanSP_1 counts its arrows as they
 * land and with the last one starts qyGongSunZanSP_3, which raises the counter that
 * qyGongSunZanSP_0 reads for its number of shots. qyGongSunZanSP_2 has no script of its own: it
 * borrows that of qyGongSunZanSP_0, which tells the two cases apart by srcSkill. Outside a QTE
 * repeat, qyGongSunZanSP_4 is woven in after each shot and adds its lasting damage.
 */
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// GongsunzanSP steals MP with every shot, and shoots more often and harder the longer the battle lasts.

namespace {

/// Each ultimate adds a shot to his normal attack for good.
class qyGongSunZanSP_3 final : public qyBaseSkill {
public:
    // Read by shots() in qyGongSunZanSP_0: after two ultimates the normal attack has 1 + 2 = 3
    // shots.
    int addAttackCount = 0;

private:
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_WIN; }
    void action(Cast& cast) override {
        cast.undark().rise({.effect = false}).at(10_f).run([this] { ++addAttackCount; });
        cast.sound("audio/sound/rise_normal.mp3").rest().finish();
    }
};

/// Each shot makes him stronger for good.
class qyGongSunZanSP_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).at(10_f).run([this] {
            hero->addExtraDamage(0.03, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest();
    }
};

/// Shots that steal MP. For his second skill they are two, harder, and leave their targets stiff.
class qyGongSunZanSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim();
        for (int shot = 0; shot < shots(); ++shot) {
            cast.rise().at(19_f).aimAnew().volley().rest();
            if (!srcSkill->isQteRedoing()) cast.weaveInCombosToo<qyGongSunZanSP_4>();
        }
        cast.finishMissile(ECastEnd::StepsAndLastMissile);
    }
    bool isSecondSkill() const { return srcSkill != this; }
    int shots() const {
        // Tested first, so the second skill keeps to two shots whatever the counter says. A QTE
        // repeat of the normal attack falls back to one.
        if (isSecondSkill()) return 2;
        const auto* riders = sibling<qyGongSunZanSP_3>();
        return riders && !isQteRedoing() ? 1 + riders->addAttackCount : 1;
    }
    void onHurt(const Hit& hit) override {
        if (isSecondSkill()) createBuff(hit.target, BUFF_TYPE_MISC_JIANGZHI);
        // Worked out before the drain, while curMp still shows what there was to take: from a
        // target with 6 MP he gains 6, from one with none nothing.
        const double stolen = std::min(hit.target.curMp, 10.0);
        hit.target.addMpAndTell(-10);
        if (stolen > 0) hero->addMpAndTell(stolen);
    }
    double getDamageRatio(const qyHero&) override { return isSecondSkill() ? 1.2 : 1; }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (isSecondSkill() ? srcSkill->getDamageAbsBase() : 0);
    }
};

/// An arrow for everybody that tears shields away, four times as hard on the stiff.
class qyGongSunZanSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        // Starts each cast from zero; a leftover count would miss the comparison in onStruck.
        landed_ = 0;
        cast.aim().opening().rise().at(31_f).volley().rest().undark().finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override { buffs().clearHeroShield(hit.target); }
    void onStruck(const Hit&) override {
        auto* riders = sibling<qyGongSunZanSP_3>();
        // With four targets the fourth arrow to strike starts the extra cast, and the earlier ones
        // just count.
        if (++landed_ == targetList.size() && isActioning() && riders) riders->actFor(*this);
    }
    double getDamageRatio(const qyHero& target) override {
        // A stiff target among several takes 0.8 * 4 = 3.2; alone, and with qyGongSunZanSP_3
        // present, 4.2. The bonus for a lone enemy is added after the multiplication, not
        // multiplied with it.
        return 0.8 * timesOn(target) + (onLoneEnemy() ? 1 : 0);
    }
    double getDamageAbs(const qyHero& target) override {
        const qyBaseSkill* more = onLoneEnemy();
        return getDamageAbsBase() * timesOn(target) + (more ? more->getDamageAbsBase() : 0);
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    static double timesOn(const qyHero& target) { return target.has(BUFF_TYPE_MISC_JIANGZHI) ? 4 : 1; }
    const qyBaseSkill* onLoneEnemy() const {
        return targetList.size() == 1 ? sibling<qyGongSunZanSP_3>() : nullptr;
    }

    std::size_t landed_ = 0;
};

class qyGongSunZanSP_2 final : public qyBaseSkill {
    void action(Cast&) override {
        popupSkillBubble();
        // Handing itself over as the source is what makes srcSkill differ there, and so brings the
        // two shots, the higher ratio, this skill's flat damage and the stiffness.
        sibling<qyGongSunZanSP_0>()->actFor(*this);
    }
};

const bool added = qySkillSystem::add<qyGongSunZanSP_0, qyGongSunZanSP_1, qyGongSunZanSP_2, qyGongSunZanSP_3,
                                      qyGongSunZanSP_4>(4103, "GongSunZanSP");

}  // namespace
