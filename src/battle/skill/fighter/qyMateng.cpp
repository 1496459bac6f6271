#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Mateng shares one blow out over a row, and makes his side sturdier.

namespace {

/// Makes his normal attack harder, and lets it heal him by its damage.
class qyMateng_4 final : public qyBaseSkill {};

/// One blow shared among a row; awake, twice as hard.
class qyMateng_0 final : public qyBaseSkill {
public:
    /// Among how many he last shared it.
    double targetCount = 0;

    double wholeRatio() const { return (sibling<qyMateng_4>() ? 1.2 : 1) * times(); }
    double wholeAbs() const {
        const auto* more = sibling<qyMateng_4>();
        return (getDamageAbsBase() + (more ? more->getDamageAbsBase() : 0)) * times();
    }

private:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row); }
    void action(Cast& cast) override {
        if (cast.aim(); targetList.empty()) return;
        targetCount = static_cast<double>(targetList.size());
        cast.charge().rise({.effectAfter = 10_f}).at(14_f).strike().rest().retreat();
        if (!isQteRedoing() && sibling<qyMateng_4>()) cast.run([this] { cure(*hero, damageDealt); });
        cast.finish();
    }
    double getDamageRatio(const qyHero&) override { return wholeRatio() / std::max(targetCount, 1.0); }
    double getDamageAbs(const qyHero&) override { return wholeAbs() / std::max(targetCount, 1.0); }

    double times() const { return hero->isAwake() ? 2 : 1; }
};

/// Stuns the enemy before him. Awake, a kill lets him do it once more.
class qyMateng_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        smash(cast).offer([this](Cast& again) {
            if (hasKilled && hero->isAwake()) smash(again).finish();
        });
        cast.finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }

    static Cast& smash(Cast& cast) {
        return cast.aim().opening().charge().rise().at(32_f).undark().strike().rest().retreat();
    }
};

/// His last normal attack twice more, a little harder. Kills give him MP.
class qyMateng_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
    }
    void action(Cast& cast) override {
        cast.aim();
        for (int blow = 0; blow < 2; ++blow)
            cast.charge().rise({.effectAfter = 10_f}).at(14_f).strike().rest().retreat();
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (hit.killed) hero->addMpAndTell(30);
    }
    double getDamageRatio(const qyHero&) override { return 0.1 + normal().wholeRatio() / shares(); }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + normal().wholeAbs() / shares();
    }

    const qyMateng_0& normal() const { return *sibling<qyMateng_0>(); }
    /// Before his first normal attack, those of its own row.
    double shares() const {
        return normal().targetCount > 0 ? normal().targetCount
                                        : std::max(static_cast<double>(targetList.size()), 1.0);
    }
};

/// His entrance gives his side more hit points. Awake, he takes a tenth less for each fifth that he has lost.
class qyMateng_3 final : public qyBaseNamedPassive {
    void initMy() override {
        if (!hero->isAwake()) return;
        hero->energy.visible = true;
        hero->energy.share = 0;
        changesHit({EHitStep::RoundShield, 10}, EHitRole::Target, [this](double damage, Hit& hit) {
            const double share = *hero->energy.share;
            return share > 0 ? hit.softened(std::max(damage * (1 - share), 1.0)) : damage;
        });
    }
    void action(Cast&) override {
        popupSkillBubble();
        for (qyHero* ally : selectTarget(ESideType::Self, ETargetType::Random_5)) {
            ally->addBuffMaxHp(hero, (hero->physicAttack * 0.1 + getDamageAbsBase()) / ally->baseMaxHp());
            bubble(*ally, ECombatBubble::MaxHpUp);
        }
    }
    void onHpChanged(const qyHero*, double, double) override {
        if (hero->isAwake()) hero->energy.share = std::floor((100 - hero->getHpPercent()) / 20) / 10;
    }
};

const bool added =
    qySkillSystem::add<qyMateng_0, qyMateng_1, qyMateng_2, qyMateng_3, qyMateng_4>(4012, "Mateng");

}  // namespace
