/*
 * Three skills share one dance of three strikes, and their hits add energy if qyGuanfengSP_3 is
 * present. A full cast ends in close(), which first lets qyGuanfengSP_3 spend full energy and then
 * lets qyGuanfengSP_4 look for a stunned enemy. If it finds none, it buffs her and runs the dance
 * of qyGuanfengSP_0 once more through again(), which ends without close().
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// GuanfengSP strikes in threes that stun, silence and cripple, and once more while no enemy is stunned.

namespace {

/// Five blows that hurt heal her, give her MP and make her untouchable.
class qyGuanfengSP_3 final : public qyBaseSkill {
public:
    void bloom() {
        if (!hero->energy.isFull()) return;
        hero->energy.clearCount();
        popupSkillBubble();
        hero->cure(hero, hero->physicAttack + getDamageAbsBase());
        createWudiImmuneShield(*hero, 1);
        hero->addMpAndTell(30);
        sound("audio/sound/skill_buff1.mp3");
    }

private:
    void initMy() override { hero->energy.show(5); }
};

/// Unless an enemy is stunned, a stronger normal attack follows every cast.
class qyGuanfengSP_4 final : public qyBaseSkill {
public:
    // Defined further down, because it calls again() and so needs the complete qyGuanfengSP_0.
    void followUp(qyBaseSkill& source);
};

/// What her three dances have in common.
class qyGuanfengSPDance : public qyBaseSkill {
protected:
    Cast& dance(Cast& cast, BattleTime second, BattleTime third) {
        cast.rise({.name = false, .effect = false}).charge(20_f).riseEffect();
        // The first blow falls at frame 29 in each dance, so second and third have to be later
        // frames, in rising order.
        return cast.at(29_f).strike().at(second).strike().at(third).strike().rest().retreat();
    }
    Cast& bloom(Cast& cast) {
        auto* flower = sibling<qyGuanfengSP_3>();
        return flower ? cast.run([flower] { flower->bloom(); }) : cast;
    }
    void close(Cast& cast) {
        // Both steps are queued after the strikes, so they see the energy and the stuns of this
        // very cast.
        bloom(cast);
        if (auto* again = sibling<qyGuanfengSP_4>()) cast.run([this, again] { again->followUp(*this); });
        cast.finish();
    }
    void gainEnergy() {
        if (sibling<qyGuanfengSP_3>()) hero->energy.addCount();
    }
};

/// Each blow may stun, silence or cripple.
class qyGuanfengSP_0 final : public qyGuanfengSPDance {
public:
    // Ends with bloom and not with close: otherwise each follow-up could call for another, for as
    // long as no enemy is stunned.
    void again(Cast& cast) { bloom(dance(cast.aim(), 36_f, 59_f)).finish(); }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 0.35;
    }
    void action(Cast& cast) override {
        dance(cast.aim(), 36_f, 59_f);
        if (!isQteRedoing()) return close(cast);
        // A QTE repeat skips both passives, but its hits still add energy, which a later cast can
        // spend.
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        constexpr int kControls[] = {BUFF_TYPE_CONTROL_HUNMI, BUFF_TYPE_CONTROL_CHENMO,
                                     BUFF_TYPE_CONTROL_CANFEI};
        gainEnergy();
        // One roll decides whether there is a control at all, a second picks which. The bounds 0
        // and 2 are indexes into kControls and have to change with it.
        if (isSucceedRate(150)) createControlBuff(hit.target, kControls[battle().dice.random(0, 2)]);
    }
};

void qyGuanfengSP_4::followUp(qyBaseSkill& source) {
    if (std::ranges::any_of(enemies(),
                            [](const qyHero* enemy) { return enemy->has(BUFF_TYPE_CONTROL_HUNMI); }))
        return;
    popupSkillBubble();
    // Has to come before the extra attack is started, so that the attack profits from it.
    createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.2, getDamageAbsBase(), 1);
    auto* normal = sibling<qyGuanfengSP_0>();
    normal->actFor(source, [normal](Cast& cast) { normal->again(cast); });
}

/// Strikes everybody; the first she hurts is silenced, and may be crippled and stunned.
class qyGuanfengSP_1 final : public qyGuanfengSPDance {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        // Set anew for each cast, since the first hit uses it up.
        controls_ = true;
        close(dance(cast.aim().opening(), 43_f, 72_f).undark());
    }
    void onHurt(const Hit& hit) override {
        gainEnergy();
        // Reads and clears the flag in one go: of the hits of three strikes on up to five enemies,
        // the first alone gets past this line.
        if (!std::exchange(controls_, false)) return;
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }

    bool controls_ = false;
};

/// Stuns the weakest, if he survives.
class qyGuanfengSP_2 final : public qyGuanfengSPDance {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override { close(dance(cast.aim(), 41_f, 58_f)); }
    void onHurt(const Hit& hit) override {
        gainEnergy();
        // The energy above is gained for a killing blow too; the stun is kept for a target still
        // alive.
        if (!hit.killed) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

const bool added =
    qySkillSystem::add<qyGuanfengSP_0, qyGuanfengSP_1, qyGuanfengSP_2, qyGuanfengSP_3, qyGuanfengSP_4>(
        2110, "GuanfengSP");

}  // namespace
