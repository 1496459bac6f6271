/*
 * Five skills that share one status, Dianran, which isBurning() reads and most of them set. An
 * enemy already alight gives them more: a spark jumps on, a row passes the flames back, the four
 * blasts take control of him and spread around him, and the strengthening buff grows. The sweep
 * and the buff offer the spark as a follow-up. The last skill works on the defending side and
 * changes hits aimed at him. Lists, rows and counters that belong to one cast are members, so
 * action() resets them before the first hit lands.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"
#include "battle/skill/Skills.h"

// LuxunSP sets the enemy on fire and feeds on the flames. Ultimates don't touch him.

namespace {

bool isBurning(const qyHero& hero) { return hero.is(EStatus::Dianran); }

/// A spark after his attacks. From an enemy who was burning already it jumps to another, twice at most.
class qyLuxunSP_4 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        struck_.clear();
        spark(cast, selectTarget(sideType, targetType));
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_CONTROL_DIANRAN);
        struck_.add(&hit.target);
        // Three struck are the first target and two jumps. The skill that the spark follows must
        // still be running, because the jump is played on its behalf.
        if (!jumps_ || struck_.size() >= 3 || !srcSkill->isActioning()) return;
        const HeroList fresh =
            enemies().where([this](const qyHero& enemy) { return !struck_.contains(&enemy); });
        // The jump goes straight to spark(), since action() would empty struck_ and let the fire
        // return to somebody already hit.
        actFor(*srcSkill, [&](Cast& cast) { spark(cast, fresh); });
    }

    void spark(Cast& cast, HeroList candidates) {
        qyTargetHandler::randomTargetList(battle(), candidates);
        qyHero* target = candidates.first();
        // Read before the missile lands: onHurt() ignites the target first, so a check made there
        // would find fire even on somebody who wasn't burning.
        jumps_ = target && isBurning(*target);
        cast.aim({target}).rise().at(16_f).volley().rest().retreat().finishMissile();
    }

    HeroList struck_;
    bool jumps_ = false;
};

/// Fire sweeps the enemy from front to back. It catches the first of each row, and runs on from those who
/// burnt.
class qyLuxunSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        rows_ = {};
        cast.aim()
            .rise()
            .at(11_f)
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/rise_normal.mp3");
        sweepColumns(cast.at(16_f), *this);
        cast.rest().retreat().offerInCombosToo<qyLuxunSP_4>().finish();
    }
    // Relies on the hits reaching each row from the front. Take A, B and C in one row, with every
    // hit doing damage and every buff taking hold. If A was burning, B catches from him and C from
    // B. If nobody was, A alone catches.
    void onStruck(const Hit& hit) override {
        Row& row = rows_[static_cast<std::size_t>(getTargetFormationRow(hit.target.getFormationIndex()))];
        // A hit without damage still marks the row as reached, so the next one behind doesn't
        // count as its front.
        const bool isFront = !std::exchange(row.isReached, true);
        if (hit.damage > 0 && row.burns) createBuff(hit.target, BUFF_TYPE_CONTROL_DIANRAN);
        // This sits between the two ignitions on purpose. Somebody just lit by the one ahead
        // passes the fire on, but a front hero lit only by the line below does not.
        row.burns = isBurning(hit.target);
        if (hit.damage > 0 && isFront) createBuff(hit.target, BUFF_TYPE_CONTROL_DIANRAN);
    }

    struct Row {
        bool isReached = false;
        bool burns = false;
    };
    /// By their numbers, 1 to 3.
    std::array<Row, 4> rows_;
};

/// Four blasts on all enemies, which ignite the less clever. Those who were burning lose control, and the
/// blasts spread around them.
class qyLuxunSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageSectionCount = 4;
    }
    void action(Cast& cast) override {
        blasts_ = 0;
        hearths_.clear();
        cast.aim()
            .opening()
            .rise()
            .at(23_f)
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/rise_normal.mp3");
        for (int blast = 0; blast < damageSectionCount; ++blast)
            cast.wait(10_f).strike().run([this] { spread(); });
        cast.rest().undark().finish();
    }
    void onHurt(const Hit& hit) override {
        // Must come before the ignition below, or a target lit by this very hit would count as
        // burning. The counter rises at the end of spread(), so from the second blast on nobody
        // new is controlled.
        if (blasts_ == 0 && isBurning(hit.target)) {
            control(hit.target);
            hearths_.add(&hit.target);
        }
        if (hero->intelligence > hit.target.intelligence) createBuff(hit.target, BUFF_TYPE_CONTROL_DIANRAN);
    }
    // Hits dealt by spread() go without the flat part of the damage, which belongs to the blasts
    // themselves.
    double getDamageAbs(const qyHero&) override { return isSpreading_ ? 0 : getDamageAbsBase(); }

    void control(qyHero& target) {
        constexpr std::array kControls{BUFF_TYPE_CONTROL_HUNMI, BUFF_TYPE_CONTROL_HUNLUAN,
                                       BUFF_TYPE_MISC_JIAOXIE, BUFF_TYPE_CONTROL_CHENMO};
        // The bounds are the first and last index of kControls and have to follow any change to
        // that list.
        const auto type = kControls[static_cast<std::size_t>(battle().dice.random(0, 3))];
        type == BUFF_TYPE_MISC_JIAOXIE ? createBuff(target, type) : createControlBuff(target, type);
    }
    void spread() {
        isSpreading_ = true;
        // Overlaps add up: an enemy near two hearths is hurt twice in each blast, on top of the
        // blast itself.
        for (const qyHero* hearth : hearths_) {
            for (qyHero* near :
                 qyTargetHandler::tenHerosEx(battle(), enemySide(), hearth->getFormationIndex()))
                hurt(*near);
        }
        isSpreading_ = false;
        ++blasts_;
    }

    int blasts_ = 0;
    HeroList hearths_;
    bool isSpreading_ = false;
};

/// Grows stronger, and more so with every burning enemy.
class qyLuxunSP_2 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.rise().at(0.8_s).run([this] { hero->addMpAndTell(10); }).sound("audio/sound/rise_normal.mp3");
        cast.at(1.1_s).run([this] {
            // Counted when this step runs, not when the cast is planned. Three burning enemies
            // give 4, so a ratio of 2.0 and four times the flat part.
            const double times = 1 + static_cast<double>(enemies().where(isBurning).size());
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.5 * times, getDamageAbsBase() * times,
                       2);
        });
        cast.rest().offer<qyLuxunSP_4>().finish();
    }
};

/// An ultimate does nothing but heal and wake him, and no other hit takes more than 30% of his hit points.
class qyLuxunSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 3;
        // A hit that something else already keeps off skips wardsOff(), so it doesn't earn him the
        // heal.
        changesHit(EHitStep::Immune, EHitRole::Target, [this](double immune, Hit& hit) {
            return immune <= 0 && wardsOff(hit) ? hit.keptOff() : immune;
        });
        // With 10000 maximum hit points a hit of 4500 is cut to 3000, while one of 2500 passes
        // unchanged.
        changesHit({EHitStep::RoundShield, 150}, EHitRole::Target, [this](double damage, Hit& hit) {
            return damage > hero->maxHp * 0.3 ? hit.softened(hero->maxHp * 0.3) : damage;
        });
    }
    void action(Cast& cast) override {
        // Ordinary hits leave the flag down and end here. Taking it down at once means several
        // hits warded off before this runs bring one heal.
        if (!std::exchange(hasWardedOff_, false)) return;
        cast.rise().at(17_f).sound("audio/sound/rise_normal.mp3").run([this] {
            createBuff(*hero, BUFF_TYPE_MISC_QINGXING);
            hero->cure(hero, cureValue());
        });
        cast.rest().retreat().finish();
    }

    bool wardsOff(Hit& hit) {
        constexpr int SKILLID_SUNQUAN_4 = 30014;
        if (!hit.skill.isUltimate() && hit.skill.skillId != SKILLID_SUNQUAN_4) return false;
        hero->lastAttacker = &hit.attacker;
        hit.skill.addHitedTarget(*hero);
        return hasWardedOff_ = true;
    }

    bool hasWardedOff_ = false;
};

const bool added =
    qySkillSystem::add<qyLuxunSP_0, qyLuxunSP_1, qyLuxunSP_2, qyLuxunSP_3, qyLuxunSP_4>(3103, "LuxunSP");

}  // namespace
