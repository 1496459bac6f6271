#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Manoeuvres.h"

// XiahouyuanSP breaks shields and grows with every success.

namespace {

void sharpen(qyHero& hero, double flat = 0) { strengthen(hero, EAttackType::Physic, 0.2, flat); }

/// What a chain of arrows that broke a shield earns him.
class qyXiahouyuanSP_4 final : public qyBaseSkill {
public:
    void reward() {
        popupSkillBubble();
        createBuff(*hero, BUFF_TYPE_MISC_QINGXING);
        hero->cure(hero, hero->magicAttack * 0.5 + getDamageAbsBase());
    }
};

/// Shoots again for as long as his arrows break shields. It is also the shot that follows his ultimate's
/// kill.
class qyXiahouyuanSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        brokeShield_ = false;
        shoot(cast);
    }
    /// Its arrow ends the cast; what the end of an ultimate brings isn't for the shot that follows one.
    void shoot(Cast& cast) {
        cast.aim().rise().at(22_f).volley().rest().undark().retreat().run([this] { enterIdleMissile(); });
    }
    void onStruck(const Hit& hit) override {
        if (isFollowUp()) return;
        if (hit.damage > 0 && buffs().clearHeroShield(hit.target) > 0) {
            brokeShield_ = true;
            // His ultimate may have cut the cast off while the arrow flew.
            if (isActioning()) actFor(*this, [this](Cast& again) { shoot(again); });
            return;
        }
        if (hit.damage > 0) buffs().removeHeroAllDebuff(*hero);
        if (auto* chain = sibling<qyXiahouyuanSP_4>(); chain && brokeShield_ && !isQteRedoing())
            chain->reward();
    }
    bool isFollowUp() const { return srcSkill != this; }
    double getDamageRatio(const qyHero&) override { return isFollowUp() ? 3 : 1; }
    double getDamageAbs(const qyHero&) override { return srcSkill->getDamageAbsBase(); }
    bool canClearImmuneShield(const qyHero&) override { return !isFollowUp(); }

    bool brokeShield_ = false;
};

/// Two arrows for the weakest enemy; a kill makes him stronger and frees a third.
class qyXiahouyuanSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
        damageSectionCount = 2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(29_f).volley().at(40_f).volley();
        cast.rest().undark().retreat().finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override {
        if (!hit.killed) return;
        sharpen(*hero);
        sibling<qyXiahouyuanSP_0>()->actFor(*this);
    }
};

/// Looks for a shield to break, which makes him stronger.
class qyXiahouyuanSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        const HeroList shielded = selectTarget(ESideType::Enemy, ETargetType::Random_1_ShieldOnly);
        shielded.empty() ? cast.aim() : cast.aim(shielded);
        cast.rise().at(22_f).volley().rest().retreat().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        if (buffs().clearHeroShield(hit.target) > 0) sharpen(*hero);
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
};

/// Heals and good buffs from Wei make him stronger, twice a round at most. His own count, but for his labels.
class qyXiahouyuanSP_3 final : public qyBaseSkill {
    void onBuffReceived(const qyBaseBuff& buff) override {
        if (!buff.isDebuff() && !buff.kind->isLabel) helpedBy(buff.attacker);
    }
    void onHpChanged(const qyHero* source, double change, double) override {
        if (change > 0) helpedBy(source);
    }
    void helpedBy(const qyHero* helper) {
        if (!helper || !helper->isCountryWei()) return;
        const int round = battle().round.getCurRound();
        if (std::exchange(lastRound_, round) != round) gains_ = 0;
        if (++gains_ > 2) return;
        popupSkillBubble();
        sharpen(*hero, getDamageAbsBase());
    }

    int lastRound_ = 0;
    int gains_ = 0;
};

const bool added = qySkillSystem::add<qyXiahouyuanSP_0, qyXiahouyuanSP_1, qyXiahouyuanSP_2, qyXiahouyuanSP_3,
                                      qyXiahouyuanSP_4>(1110, "XiahouyuanSP");

}  // namespace
