#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/skill/Manoeuvres.h"

// What GuojiaSP's spells do depends on how many they meet. When he falls he fights on as a soul.

namespace {

constexpr std::string_view kChant = "audio/sound/rise_normal.mp3";

/// Three times in a battle he rises as a soul. Two strikes later he lives again, by what they have dealt.
class qyGuojiaSP_3 final : public qyBaseSkill {
public:
    /// A soul can't hold the field alone: it is gone for good.
    void haunt(qyBaseSkill& source) {
        if (allies().size() == 1) {
            lives_ = 0;
            buffs().removeHeroBuffById(*hero, BUFF_TYPE_MISC_LINGHUN);
            return hero->cure(hero, -hero->maxHp);
        }
        actFor(source, [this](Cast& cast) {
            cast.aim()
                .run([this] { popupSkillBubble(); })
                .effect(skillRecord->riseAttackEffectId)
                .sound(kChant);
            cast.at(28_f).strike().run([this] { hero->energy.addCount(); });
            cast.at(45_f).run([this] { returnIfDue(); }).wait(FIGHT_NORMAL_WAIT_TIME).finishMissile();
        });
    }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        hero->energy.maxCount = 2;
    }
    bool deathActionDue() const override { return lives_ > 0 && !isActioning(); }
    void action(Cast& cast) override {
        if (!deathActionDue()) return;
        --lives_;
        cast.run([this] { buffs().removeHeroAllDebuff(*hero); }).rise().at(25_f).run([this] {
            hero->resurrect(hero, 1);
            createBuff(*hero, BUFF_TYPE_MISC_LINGHUN);
            linghunDamageAccum_ = 0;
            hero->energy.visible = true;
        });
        cast.rest().wait(FIGHT_NORMAL_WAIT_TIME).finishMissile();
    }
    void onHurt(const Hit& hit) override { linghunDamageAccum_ += hit.damage; }
    void returnIfDue() {
        if (!hero->energy.isFull()) return;
        effect(*hero, 11080040);
        buffs().removeHeroBuffById(*hero, BUFF_TYPE_MISC_LINGHUN);
        hero->cure(hero, std::exchange(linghunDamageAccum_, 0));
        hero->energy.visible = false;
    }

    int lives_ = 3;
    double linghunDamageAccum_ = 0;
};

/// Once a round, while an enemy bears a grave wound of his, he grows stronger and adds his second skill.
class qyGuojiaSP_4 final : public qyBaseSkill {
    void action(Cast& cast) override {
        const int round = battle().round.getCurRound();
        if (!hasWounded() || std::exchange(lastRound_, round) == round) return;
        cast.rise().at(10_f).run([this] { strengthen(*hero, EAttackType::Magic, 0.2, getDamageAbsBase()); });
        cast.sound(kChant).rest().run([this] {
            srcSkill->checkHitedTargetPassiveSkill();
            if (qyBaseSkill* scarecrow = hero->skill(2)) scarecrow->actFor(*srcSkill);
        });
        cast.finish();
    }
    bool hasWounded() const {
        return std::ranges::any_of(enemies(), [this](const qyHero* enemy) {
            return buffs().heroHasAttackerBuff(*enemy, BUFF_TYPE_CONTROL_ZHONGSHANG, *hero);
        });
    }

    int lastRound_ = 0;
};

/// A soul knows no spell but its strike.
class qyGuojiaSPSpell : public qyBaseSkill {
    void action(Cast& cast) final {
        if (auto* soul = sibling<qyGuojiaSP_3>(); soul && hero->is(EStatus::Linghun))
            return soul->haunt(*srcSkill);
        conjure(cast.aim());
        cast.offer<qyGuojiaSP_4>().finish();
    }
    virtual void conjure(Cast&) = 0;
};

/// Strikes a row: one enemy gives him MP, two are silenced, three disarmed.
class qyGuojiaSP_0 final : public qyGuojiaSPSpell {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row); }
    void conjure(Cast& cast) override { cast.rise().sound(kChant).at(28_f).strike().rest(); }
    void onHurt(const Hit& hit) override {
        if (targetList.size() == 1) hero->addMpAndTell(10);
        if (targetList.size() == 2) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        if (targetList.size() == 3) createBuff(hit.target, BUFF_TYPE_MISC_JIAOXIE);
    }
};

/// Strikes everybody: an odd number is crippled, an even one gravely wounded.
class qyGuojiaSP_1 final : public qyGuojiaSPSpell {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void conjure(Cast& cast) override {
        cast.opening().rise({.effect = isOdd()}).sound(kChant);
        if (!isOdd()) cast.effect(skillRecord->riseAttackEffectId);
        cast.bombEffect(isOdd() ? 11080011 : 11080013).at(46_f).strike().rest().undark();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, isOdd() ? BUFF_TYPE_CONTROL_CANFEI : BUFF_TYPE_CONTROL_ZHONGSHANG);
    }
    bool isOdd() const { return targetList.size() % 2 == 1; }
};

/// Turns an enemy into a scarecrow, at which his whole side must strike.
class qyGuojiaSP_2 final : public qyGuojiaSPSpell {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 1.5;
        skillDurationTime = 45_f;
    }
    void conjure(Cast& cast) override { cast.rise().sound(kChant).targetEffect().at(23_f).strike().rest(); }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_DAOCAOREN);
        for (qyHero* ally : allies())
            buffs().createControlBuff(&hit.target, *ally, BUFF_TYPE_CONTROL_CHAOFENG);
    }
};

const bool added = qySkillSystem::add<qyGuojiaSP_0, qyGuojiaSP_1, qyGuojiaSP_2, qyGuojiaSP_3, qyGuojiaSP_4>(
    1108, "GuojiaSP");

}  // namespace
