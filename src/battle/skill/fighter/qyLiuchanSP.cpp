#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// LiuchanSP brings a shield that wanders among the units of Shu, and raises it level by level.

namespace {

/// Of the shield that the unit holds, from 1 to 3; 0 without one.
int liuchanShieldLevel(const qyHero& unit) {
    return unit.battle.buffs.getLayers(unit, BUFF_TYPE_MISC_LIUCHAN);
}

/// Halves the hits of one cast on its carrier and goes on to another unit of Shu, weaker the fewer are left.
/// From its second level on it brings MP with every cast, from the third it throws half of a hit back.
class qyShieldLiuchan final : public qyBaseBuff {
public:
    static double reduce(qyBaseBuff& shield, double damage, Hit& hit) {
        return shield.getLayers() >= 1 ? hit.softened(std::max(damage * 0.5, 1.0)) : damage;
    }
    static double throwBack(qyBaseBuff& shield, double damage, Hit& hit) {
        if (shield.getLayers() < 3) return damage;
        hit.attacker.addHp(&hit.target, -damage * 0.5);
        hit.target.battle.view.bubble(hit.target, ECombatBubble::FanTan);
        return damage;
    }
    int getLayers() const override { return static_cast<int>(param1); }

private:
    void castBegins() override {
        if (getLayers() >= 2) hero->addMpAndTell(20);
    }
    void carrierStruck() override {
        const int level = getLayers();
        const int shu = battle().getLiveCountryCount(hero->forceType, ECountryType::Shu);
        battle().buffs.removeHeroBuffById(*hero, buffId());
        if (shu <= 1 || (shu == 2 && level <= 1)) return;
        for (qyHero* next : battle().getLiveHerosRandomSort(hero->forceType)) {
            if (next == hero || !next->isCountryShu() || liuchanShieldLevel(*next) >= level) continue;
            battle().buffs.createBuff(hero, *next, BUFF_TYPE_MISC_LIUCHAN,
                                      shu > 2 ? level : std::max(level - 1, 1), 0, 1000);
            break;
        }
    }
};
const BuffKinds kinds{BuffKind(BUFF_TYPE_MISC_LIUCHAN)
                          .lasts(1000)
                          .shield()
                          .changesHit({EHitStep::Reduce, 10}, EHitRole::Target, qyShieldLiuchan::reduce)
                          .changesHit(EHitStep::Reflect, EHitRole::Target, qyShieldLiuchan::throwBack)
                          .by<qyShieldLiuchan>()};

/// Enters with his shield. Whoever hits him is locked on to, and does less from then on.
class qyLiuchanSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        damageRatio = 0.3;
        changesHit({EHitStep::Reduce, 20}, EHitRole::Target, [this](double damage, Hit& hit) {
            if (hit.attacker.has(BUFF_TYPE_MISC_SUODING))
                return hit.softened(std::max(lessened(damage, hit), 1.0));
            createBuff(hit.attacker, BUFF_TYPE_MISC_SUODING);
            return std::max(damage, 1.0);
        });
    }
    void action(Cast& cast) override {
        cast.rise().at(41_f).run([this] { createShield(*hero, BUFF_TYPE_MISC_LIUCHAN, 1); }).rest().finish();
    }
};

/// After his skills, all who hold his shield get hit points and MP; even the dead.
class qyLiuchanSP_4 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = "skill4_1";
        skillDurationTime = 45_f;
    }
    void action(Cast& cast) override {
        if (holders().empty()) return;
        actionEx(cast);
        cast.finish();
    }
    void actionEx(Cast& cast) override {
        cast.aim(holders()).rise().at(30_f).each([this](qyHero& holder) {
            holder.addHp(hero, hero->maxHp * 0.05 + getDamageAbsBase());
            effect(holder, 2004);
            holder.addMpAndTell(20);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest();
    }
    HeroList holders() const { return battle().getHeros(hero->forceType).where(liuchanShieldLevel); }
};

/// A taunting shot at anybody; up to three while they hit enemies who are locked on to.
class qyLiuchanSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        hitCount_ = 0;
        shoot(cast);
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
    void onStruck(const Hit& hit) override {
        if (!isActioning()) return;
        if (hit.damage > 0 && hit.target.has(BUFF_TYPE_MISC_SUODING) && hitCount_ < 3) {
            actFor(*this, [this](Cast& cast) { shoot(cast); });
        } else if (auto* refresh = sibling<qyLiuchanSP_4>()) {
            refresh->actFor(*this);
        }
    }

    void shoot(Cast& cast) {
        ++hitCount_;
        cast.aim().rise().at(33_f).aimAnew().volley().rest().retreat().finishMissile();
    }

    int hitCount_ = 0;
};

/// Heals himself and raises the best shield of his side, or takes a new one.
class qyLiuchanSP_1 final : public qyBaseSkill {
    static constexpr int kTopLevel = 3;

    void action(Cast& cast) override {
        const auto canRise = [](const qyHero& ally) {
            const int level = liuchanShieldLevel(ally);
            return level > 0 && level < kTopLevel;
        };
        cast.opening().rise(
            {.sequence = allies().where(canRise).empty() ? "skill1_1" : "skill1_2", .lasts = 80_f});
        cast.effect(skillRecord->targetEffectId).at(59_f).sound("audio/sound/vo_male.mp3").run([this] {
            hero->addHp(hero, hero->maxHp * 0.3 + getDamageAbsBase());
            raiseShield();
        });
        cast.rest().undark().retreat().weave<qyLiuchanSP_4>().finish();
    }

    void raiseShield() {
        qyHero* best = battle().getLiveHerosRandomSort(hero->forceType).most(liuchanShieldLevel);
        qyHero& holder = best && liuchanShieldLevel(*best) > 0 ? *best : *hero;
        const int level = liuchanShieldLevel(holder);
        if (level >= kTopLevel) return;
        buffs().removeHeroBuffById(holder, BUFF_TYPE_MISC_LIUCHAN);
        createShield(holder, BUFF_TYPE_MISC_LIUCHAN, level + 1);
    }
};

/// One blow shared among all enemies. It taunts, and stuns or silences the more surely the further back they
/// stand.
class qyLiuchanSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().move(ahead(enemySide(), getCombatHeroPos(enemySide(), 5), 525), FIGHT_CHARGE_TIME).rise();
        cast.at(81_f).sound("audio/sound/vo_male.mp3").at(117_f).sound("audio/sound/bomb_2.mp3").strike();
        cast.rest().retreat().weave<qyLiuchanSP_4>().finish();
    }
    void onHurt(const Hit& hit) override {
        constexpr std::array kChanceByColumn{0.2, 200.0, 400.0, 1000.0};
        const int column = getTargetFormationColumn(hit.target.getFormationIndex());
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (!isSucceedRate(kChanceByColumn[static_cast<std::size_t>(column)])) return;
        createControlBuff(hit.target,
                          isSucceedRate(500) ? BUFF_TYPE_CONTROL_HUNMI : BUFF_TYPE_CONTROL_CHENMO);
    }
    double getDamageRatio(const qyHero&) override {
        return 2 / std::max(static_cast<double>(targetList.size()), 1.0);
    }
};

const bool added =
    qySkillSystem::add<qyLiuchanSP_0, qyLiuchanSP_1, qyLiuchanSP_2, qyLiuchanSP_3, qyLiuchanSP_4>(
        2105, "LiuchanSP");

}  // namespace
