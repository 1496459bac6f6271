#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// Guanyu strikes where the guard is lowest, hardest at the beginning and at the end of a fight. Each blow
// that hurts brings him nearer to the war soul, in which he can't be hurt and every blow is critical.

namespace {

const BuffKinds kinds{BuffKind(BUFF_TYPE_MISC_WUHUN).lasts(1).endsWithHero().sets(EStatus::Wuhun)};

/// Before each of his first three casts he makes a sworn brother stronger for good; his own blows lose
/// strength from round to round.
class qyGuanyu_3 final : public qyBaseNamedPassive {
public:
    double getDamageAddRatio() const { return std::max(1 - (battle().round.getCurRound() - 1) * 0.2, 0.0); }

private:
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void actionEx(Cast& cast) override {
        if (++times_ > 3) return;
        qyHero* brother = findBrother();
        if (!brother) return;
        cast.rise().at(12_f).sound("audio/sound/skill_buff1.mp3").run([this, brother] {
            brother->addExtraDamage(0.3, getDamageAbsBase());
            bubble(*brother, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.rest();
    }
    qyHero* findBrother() {
        HeroList allies = selectTarget(sideType, targetType);
        qyTargetHandler::randomTargetList(battle(), allies);
        return allies.where([this](const qyHero& ally) { return ally.isCountryShu() && &ally != hero; })
            .first();
    }

    int times_ = 0;
};

/// Takes less from each hit until one enemy is left, and then strikes harder.
class qyGuanyu_4 final : public qyBaseSkill {
public:
    double getDamageAddRatio() const { return isDuel() ? 1.2 : 0; }

private:
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.3;
        changesHit({EHitStep::RoundShield, 20}, EHitRole::Target, [this](double damage, const Hit& hit) {
            return isDuel() ? damage : std::max(lessened(damage, hit), 1.0);
        });
    }
    void action(Cast& cast) override {
        cast.rise({.name = false}).at(35_f).run([this] { popupSkillBubble(); }).rest().finish();
    }
    bool isDuel() const { return enemies().size() == 1; }
};

/// What his three blows have in common.
class qyGuanyuBlow : public qyBaseSkill {
protected:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinPhyDefend); }
    void onHurt(const Hit& hit) override {
        if (hero->is(EStatus::Wusheng)) hero->energy.addCount();
        if (hero->is(EStatus::Wuhun)) buffs().clearHeroShield(hit.target);
    }
    double getDamageRatio(const qyHero&) override {
        const auto* first = sibling<qyGuanyu_3>();
        const auto* last = sibling<qyGuanyu_4>();
        return damageRatio + (first ? first->getDamageAddRatio() : 0) +
               (last ? last->getDamageAddRatio() : 0);
    }
    bool isMustViolent(const qyHero&) override { return mustViolent || hero->is(EStatus::Wuhun); }
    bool canClearImmuneShield(const qyHero&) override { return hero->is(EStatus::Wuhun); }

    /// Takes three such blows.
    void becomeWarSoul(Cast& cast) {
        if (!hero->energy.isFull()) return;
        cast.rise({.sequence = ANIMATION_SEQUENCE_WIN, .name = false, .effect = false});
        cast.at(8_f).sound("audio/sound/rise_normal.mp3").run([this] {
            hero->energy.clearCount();
            createBuff(*hero, BUFF_TYPE_MISC_WUHUN);
        });
        cast.rest().retreat().finish();
    }
    Cast& finishAsWarSoul(Cast& cast) {
        return cast.offer([this](Cast& soul) { becomeWarSoul(soul); }).finish();
    }
};

class qyGuanyu_2 final : public qyGuanyuBlow {
    void initMy() override {
        qyGuanyuBlow::initMy();
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyGuanyu_3>().charge().rise().at(22_f).strike().rest().retreat();
        finishAsWarSoul(cast);
    }
    bool isMustViolent(const qyHero& target) override {
        return qyGuanyuBlow::isMustViolent(target) || target.force < hero->force;
    }
};

/// Strikes again at once where somebody is already in trouble.
class qyGuanyu_0 final : public qyGuanyuBlow {
    void initMy() override {
        qyGuanyuBlow::initMy();
        hero->energy.show(3);
    }
    void action(Cast& cast) override {
        strikesAgain_ = false;
        cast.aim().weave<qyGuanyu_3>().charge().rise().at(6_f).strike().rest().retreat();
        finishAsWarSoul(cast.offer<qyGuanyu_2>([this] { return strikesAgain_; }));
    }
    void onHurt(const Hit& hit) override {
        qyGuanyuBlow::onHurt(hit);
        strikesAgain_ = buffs().heroHasDebuffThisRound(hit.target);
    }

    bool strikesAgain_ = false;
};

/// Throws his blade; the weak are hurt twice as much.
class qyGuanyu_1 final : public qyGuanyuBlow {
    void initMy() override {
        qyGuanyuBlow::initMy();
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyGuanyu_3>().rise().at(38_f).volley().undark();
        cast.rest().retreat().finishMissile();
    }
    void onStruck(const Hit&) override {
        actFor(*this, [this](Cast& cast) { becomeWarSoul(cast); });
    }
    double getDamageRatio(const qyHero& target) override {
        return qyGuanyuBlow::getDamageRatio(target) + (isWeak(target) ? damageRatio : 0);
    }
    double getDamageAbs(const qyHero& target) override {
        return getDamageAbsBase() * (isWeak(target) ? 2 : 1);
    }
    static bool isWeak(const qyHero& target) { return target.getHpPercent() < 40; }
};

const bool added =
    qySkillSystem::add<qyGuanyu_0, qyGuanyu_1, qyGuanyu_2, qyGuanyu_3, qyGuanyu_4>(2002, "Guanyu");

}  // namespace
