#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Manoeuvres.h"

// XunyuSP shields his side in one stance and strikes in the other. His ten points of energy go into critical
// hits and into rising again.

namespace {

/// Sweeps a row from the front; guarding, he first shields himself and two allies. It keeps his stance.
class qyXunyuSP_0 final : public qyBaseSkill {
public:
    bool guards() const { return guards_; }
    void changeStance() {
        guards_ = !guards_;
        hero->idleSequence = guards_ ? ANIMATION_SEQUENCE_IDLE1 : ANIMATION_SEQUENCE_IDLE2;
    }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.5;
        hero->idleSequence = ANIMATION_SEQUENCE_IDLE1;
    }
    void action(Cast& cast) override {
        cast.aim().rise().sound("audio/sound/skill_buff1.mp3").run([this] {
            bombEffect(enemySide(), frontOfRow(*targetList.first()), skillRecord->targetEffectId);
        });
        cast.at(35_f);
        if (guards_) cast.run([this] { shieldThree(); });
        sweepColumns(cast, *this).rest().finish();
    }
    void shieldThree() {
        HeroList others =
            selectAllies(ETargetType::Random_5).where([this](const qyHero& ally) { return &ally != hero; });
        qyTargetHandler::randomTargetList(battle(), others);
        for (std::size_t i = 0; i < 2 && i < others.size(); ++i)
            createShield(*others[i], BUFF_TYPE_SHIELD_PHYSICMAGIC, cureValue());
        createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, cureValue());
    }
    bool isMustViolent(const qyHero&) override { return !guards_; }

    bool guards_ = true;
};

/// The last of his side, he calls an ally back; without energy he gathers some instead.
class qyXunyuSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_Died);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        if (allies().size() > 1) return;
        targetList = selectTarget(sideType, targetType);
        if (hero->energy.getCount() > 0 && targetList.empty()) return;
        cast.rise()
            .at(16_f)
            .run([this] { hero->energy.getCount() > 0 ? callBack() : gather(); })
            .rest()
            .finish();
    }
    void callBack() {
        for (qyHero* ally : targetList) {
            ally->resume();
            resurrect(*ally, cureValue());
            createWudiImmuneShield(*ally, 1);
            ally->addMpAndTell(50);
            hero->addMpAndTell(50);
        }
    }
    void gather() {
        hero->energy.addCount();
        hero->addMpAndTell(30);
    }
};

/// A skill whose damage becomes shields while he guards, and that ends in the other stance.
class qyXunyuSPTurning : public qyBaseSkill {
protected:
    bool guards() const { return sibling<qyXunyuSP_0>()->guards(); }
    void shareDamage(bool withHimself) {
        if (!guards() || damageDealt <= 0) return;
        const HeroList side = selectAllies(ETargetType::Random_5);
        for (qyHero* ally : side) {
            if (withHimself || ally != hero)
                createShield(*ally, BUFF_TYPE_SHIELD_PHYSICMAGIC,
                             damageDealt / static_cast<double>(side.size()));
        }
    }
    void close(Cast& cast) {
        cast.run([this] { sibling<qyXunyuSP_0>()->changeStance(); }).offer<qyXunyuSP_4>().finish();
    }
};

/// Strikes everybody; when he doesn't guard, it steals MP.
class qyXunyuSP_1 final : public qyXunyuSPTurning {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().bombEffect(skillRecord->targetEffectId).at(32_f).strike();
        close(cast.run([this] { shareDamage(true); }).rest().undark());
    }
    void onHurt(const Hit& hit) override {
        if (!guards()) stealMp(hit.target, 10);
    }
};

/// Strikes three enemies; when he doesn't guard, critically.
class qyXunyuSP_2 final : public qyXunyuSPTurning {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_3);
        damageRatio = 0.8;
    }
    void action(Cast& cast) override {
        cast.aim().rise().sound("audio/sound/skill_buff1.mp3").at(23_f);
        cast.each([this](qyHero& target) { view().jolted(target, skillRecord->targetEffectId); });
        close(cast.at(0.9_s).strike().run([this] { shareDamage(false); }).rest());
    }
    bool isMustViolent(const qyHero&) override { return !guards(); }
};

/// A point of energy doubles a critical hit, or brings him back, three times at most.
class qyXunyuSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.7;
        hero->energy.show(10);
        hero->energy.addCount(10);
        hero->set(EStatus::KeepsEnergyOnDeath);
        changesHit({EHitStep::RoundShield, 250}, EHitRole::Attacker, [this](double damage, Hit& hit) {
            if (!hit.critical || hero->energy.getCount() == 0) return damage;
            hero->energy.decCount();
            return damage * 2;
        });
    }
    bool canReborn() const { return hero->energy.getCount() > 0 && dieCount_ < 3; }
    bool deathActionDue() const override { return canReborn(); }
    void action(Cast& cast) override {
        if (!canReborn()) return;
        hero->energy.decCount();
        ++dieCount_;
        cast.rise().at(16_f).run([this] { hero->resurrect(hero, cureValue()); }).rest().finish();
    }

    int dieCount_ = 0;
};

const bool added =
    qySkillSystem::add<qyXunyuSP_0, qyXunyuSP_1, qyXunyuSP_2, qyXunyuSP_3, qyXunyuSP_4>(1109, "XunyuSP");

}  // namespace
