/*
 * Ties five skills together by a flag, the void and a single exile. The entrance skill raises
 * yujiSPFirstAdd, and the normal attack trades it for the ultimate, which moves the exile to a new
 * victim. The death skill puts him into the void; the normal attack and qyYujiSP_2 therefore ask
 * staysInVoid() before anything else, and go through leaveVoid() before they strike.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"
#include "battle/skill/qyYikongSkill.h"

// YujiSP sends the toughest enemy into exile, and escapes his own death into the void.

namespace {

/// Exiles the enemy with most hit points, unless it is the last. He holds one exile at a time.
class qyYujiSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim(chooseVictim()).opening().rise().each([this](qyHero& target) {
            view().jolted(target, skillRecord->targetEffectId);
        });
        // Counted just before the strike and kept for onHurt(), so that nothing the strike does
        // can alter the answer: with two enemies left it stays false, even if one falls.
        cast.at(26_f).run([this] { isLastEnemy_ = enemies().size() == 1; }).strike();
        cast.rest().undark().retreat().finish();
    }
    /// Nothing reaches whom he holds in exile already.
    HeroList chooseVictim() const {
        const HeroList usual =
            qyTargetHandler::selectTarget(*hero, *this, sideType, targetType, subTargetType);
        const HeroList others =
            enemies().where([](const qyHero& each) { return !each.is(EStatus::Liufang); });
        // The usual choice stands unless its first is in exile, whoever sent it there, and
        // somebody else is free. With 900 hit points in exile and 700 and 500 free, the 700 is
        // taken. The check for an empty list also keeps max_element from yielding an end that
        // can't be dereferenced.
        if (!usual.first() || !usual.first()->is(EStatus::Liufang) || others.empty()) return usual;
        return {*std::ranges::max_element(others, {}, &qyHero::curHp)};
    }
    void onHurt(const Hit& hit) override {
        if (isLastEnemy_) return;
        // The old exile ends before the new one begins; the other way round, this loop would find
        // the fresh buff and strip it again.
        for (qyHero* enemy : enemies()) {
            if (buffs().heroHasAttackerBuff(*enemy, BUFF_TYPE_MISC_LIUFANG, *hero))
                buffs().removeHeroBuffById(*enemy, BUFF_TYPE_MISC_LIUFANG);
        }
        createBuff(hit.target, BUFF_TYPE_MISC_LIUFANG);
    }

    bool isLastEnemy_ = false;
};

/// His normal attacks hit harder, and the first is his ultimate instead.
class qyYujiSP_4 final : public qyBaseSkill {
public:
    // Public because qyYujiSP_0 reads and lowers it. It stays up until the ultimate has really
    // been acted.
    bool yujiSPFirstAdd = false;

private:
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        yujiSPFirstAdd = true;
        cast.rise().sound("audio/sound/rise_normal.mp3").rest().finish();
    }
};

/// A missile that weakens.
class qyYujiSP_0 final : public qyBoostedSkill<qyYujiSP_4, qyYikongSkill> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        if (staysInVoid()) return;
        if (auto* fourth = sibling<qyYujiSP_4>(); fourth && fourth->yujiSPFirstAdd) {
            // A refused ultimate gives !false, so the flag stays up, the missile flies, and the
            // next normal attack tries again.
            fourth->yujiSPFirstAdd = !sibling<qyYujiSP_1>()->actFor(*this);
            if (!fourth->yujiSPFirstAdd) return;
        }
        leaveVoid(cast.aim(), "skill3_2").rise().at(11_f).volley().rest().retreat().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        // The same buff type strengthens with a positive ratio; here the ratio is negative and the
        // flat part 0.
        createBuff(hit.target, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, -0.3, 0, 2);
    }
};

/// Melts the shields of all enemies.
class qyYujiSP_2 final : public qyYikongSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        if (staysInVoid()) return;
        leaveVoid(cast.aim(), "skill3_2").rise().at(14_f).sound("audio/sound/rise_normal.mp3").targetEffect();
        cast.at(0.8_s).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_RONGJIE); }
};

/// Instead of falling he recovers in the void, once in a battle.
class qyYujiSP_3 final : public qyYikongSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        sequenceName = "skill3_1";
        skillDurationTime = 55_f;
        damageRatio = 2;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        showDeathAndReturn(*hero, false);
        // He is brought back to life first, then rid of his debuffs, and only then enters the
        // void.
        cast.rise().at(10_f).run([this] {
            hero->resurrect(hero, cureValue());
            buffs().removeHeroAllDebuff(*hero);
            enterVoid();
        });
        // Ends with endInVoid() instead of finish(), as he is still in the void; the second
        // showDeathAndReturn() is the counterpart of the one above.
        endInVoid(cast.rest().retreat().run([this] { showDeathAndReturn(*hero, true); }));
    }
};

const bool added =
    qySkillSystem::add<qyYujiSP_0, qyYujiSP_1, qyYujiSP_2, qyYujiSP_3, qyYujiSP_4>(4105, "YujiSP");

}  // namespace
