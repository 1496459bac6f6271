#include "battle/buff/kind/LabelBuffs.h"

#include "battle/buff/Buffs.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"

// Labels are traits of heroes. A label marks its unit for good and takes effect once the whole side stands on
// the field; most grow with the number of units that bear the same. What they gave stays when they end.

namespace {

class qyLabel : public qyBaseBuff {
protected:
    struct Tier {
        int from;
        double value;
    };

    void initMy() override { hero->setLabel(buffId()); }

    int count() const { return battle().getHeroLabelCount(hero->forceType, buffId()); }
    /// The value of the first tier that the count reaches, the highest standing first.
    double tier(std::initializer_list<Tier> tiers) const {
        const int bearers = count();
        for (const auto& [from, value] : tiers) {
            if (bearers >= from) return value;
        }
        return 0;
    }
    void hitHarder(double ratio, ECombatBubble says) {
        if (ratio <= 0) return;
        hero->addExtraDamage(ratio);
        bubble(*hero, says);
    }
    /// Joins the damage formula for as long as its unit is on the field, even when the label ends.
    void changesHit(HitPlace place, EHitRole role, HitRule rule) {
        battle().formula.addRule(place, role, *hero, std::move(rule));
    }
    /// The same for what only tells.
    void hears(HitPlace place, EHitRole role, std::function<void(Hit&)> answer) {
        changesHit(place, role, [answer = std::move(answer)](double value, Hit& hit) {
            answer(hit);
            return value;
        });
    }
};

class qyLabelHaozhan final : public qyLabel {
    void active() override {
        hitHarder(tier({{4, 0.2}, {3, 0.12}, {2, 0.08}}), ECombatBubble::PhysicMagicDamageUp);
    }
};

class qyLabelCike final : public qyLabel {
    void active() override { hitHarder(tier({{3, 0.55}, {1, 0.35}}), ECombatBubble::PhysicMagicDamageUp); }
};

class qyLabelHuoda final : public qyLabel {
    void active() override {
        const double more = tier({{4, 0.2}, {3, 0.12}, {2, 0.08}});
        if (more <= 0) return;
        hero->addBuffMaxHp(hero, more);
        bubble(*hero, ECombatBubble::MaxHpUp);
    }
};

class qyLabelRenci final : public qyLabel {
    void active() override {
        const double share = tier({{4, 0.25}, {3, 0.15}, {2, 0.08}});
        if (share > 0)
            battle().buffs.createShield(hero, *hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, share * hero->maxHp);
    }
};

class qyLabelDushi final : public qyLabel {
    void active() override { hero->addMpAndTell(100); }
};

/// Counts those who entered before it.
class qyLabelYizhe final : public qyLabel {
    void initMy() override {
        qyLabel::initMy();
        hero->cureExtraPercent += tier({{4, 1}, {2, 0.35}, {1, 0.2}});
    }
};

/// Harder ultimates.
class qyLabelXiushi final : public qyLabel {
    void active() override {
        changesHit(EHitStep::SkillRatio, EHitRole::Attacker,
                   [more = tier({{2, 0.5}, {1, 0.35}})](double ratio, const Hit& hit) {
                       return hit.skill.isUltimate() ? ratio + more : ratio;
                   });
    }
};

/// Three are sure to hit critically whoever has lost half his life.
class qyLabelJianshi final : public qyLabel {
    void active() override {
        if (count() < 3) return;
        changesHit({EHitStep::ViolentRate, 1000}, EHitRole::Attacker, [](double chance, const Hit& hit) {
            return hit.target.getHpPercent() < 50 ? 1000 : chance;
        });
    }
};

class qyLabelQiangke final : public qyLabel {
    void active() override {
        changesHit(EHitStep::Sure, EHitRole::Attacker, [](double, const Hit&) { return 1; });
    }
};

/// Critical hits tear shields away first.
class qyLabelYoulin final : public qyLabel {
    void active() override {
        hears(EHitStep::Through, EHitRole::Attacker, [](const Hit& hit) {
            if (!hit.critical) return;
            hit.target.battle.buffs.clearHeroImmuneShield(hit.target);
            hit.target.battle.buffs.clearHeroShield(hit.target);
        });
    }
};

class qyLabelWusheng final : public qyLabel {
    void active() override { hero->set(EStatus::Wusheng); }
};

/// The ultimate of one brings MP to all of the side.
class qyLabelMoushi final : public qyLabel {
    void active() override {
        const double mp = tier({{4, 15}, {3, 8}, {2, 5}});
        if (mp <= 0) return;
        hears(EHitStep::UltimateOver, EHitRole::AttackerSide, [mp, &bearer = *hero](const Hit& hit) {
            if (hit.attacker.hasLabel(BUFF_TYPE_LABEL_MOUSHI)) bearer.addMpAndTell(mp);
        });
    }
};

/// The ultimate of one shields all of the side.
class qyLabelHuwei final : public qyLabel {
    void active() override {
        const double share = tier({{3, 0.1}, {2, 0.05}});
        if (share <= 0) return;
        hears({EHitStep::UltimateOver, 10}, EHitRole::AttackerSide, [share, &bearer = *hero](const Hit& hit) {
            if (hit.attacker.hasLabel(BUFF_TYPE_LABEL_HUWEI))
                bearer.battle.buffs.createShield(&hit.attacker, bearer, BUFF_TYPE_SHIELD_PHYSICMAGIC,
                                                 share * bearer.maxHp);
        });
    }
};

/// The kill of one makes all of the side stronger.
class qyLabelDaofushou final : public qyLabel {
    void active() override {
        const double more = tier({{4, 0.2}, {3, 0.1}, {2, 0.05}});
        if (more <= 0) return;
        hears(EHitStep::KillSettled, EHitRole::AttackerSide, [more, &bearer = *hero](const Hit& hit) {
            if (!hit.attacker.hasLabel(BUFF_TYPE_LABEL_DAOFUSHOU)) return;
            bearer.addExtraDamage(more);
            bearer.battle.view.bubble(bearer, ECombatBubble::PhysicMagicDamageUp);
        });
    }
};

/// Gains from every kill, whoever made it: more critical hits, and life from the damage that it does.
class qyLabelMoshen final : public qyLabel {
    void active() override {
        const auto kills = std::make_shared<int>(0);
        hears({EHitStep::KillSettled, 10}, EHitRole::Anybody, [kills, &bearer = *hero](const Hit&) {
            ++*kills;
            bearer.battle.view.bubble(bearer, ECombatBubble::PropertyUp);
        });
        changesHit({EHitStep::ViolentRate, -10}, EHitRole::Attacker,
                   [kills](double chance, const Hit&) { return chance + 80 * *kills; });
        hears({EHitStep::Landed, -30}, EHitRole::Attacker, [kills](const Hit& hit) {
            if (hit.lost > 1) hit.drain(std::ceil(hit.lost * 0.05 * *kills));
        });
    }
};

// ------------------------------------------------------------------------------- those that go by rounds

/// At each round start archers hit harder for a turn: one of them, or from four on all.
class qyLabelGongjianshou final : public qyLabel {
    void active() override { bearers_ = count(); }
    void newBigRound(int) override {
        const HeroList& side = battle().getHeros(hero->forceType);
        const auto isArcher = [this](const qyHero* each) { return each->hasLabel(buffId()); };
        // The first archer of the side serves them all.
        if (*std::find_if(side.begin(), side.end(), isArcher) != hero || bearers_ < 2) return;
        for (qyHero* archer : battle().getLiveHerosRandomSort(hero->forceType)) {
            if (!isArcher(archer)) continue;
            battle().buffs.createBuff(archer, *archer, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC,
                                      bearers_ >= 4 ? 0.45 : 0.2, 0, 1);
            if (bearers_ < 4) break;
        }
    }

    int bearers_ = 0;
};

/// Two riders stun with their first hit of the battle, four in every other round.
class qyLabelQibing final : public qyLabel {
public:
    static double stun(qyBaseBuff& label, double damage, Hit& hit) {
        if (!hit.isBurn && std::exchange(static_cast<qyLabelQibing&>(label).stuns_, false))
            hit.target.battle.buffs.createControlBuff(&hit.attacker, hit.target, BUFF_TYPE_CONTROL_HUNMI);
        return damage;
    }

private:
    void active() override { bearers_ = count(); }
    void newRound() override {
        const int round = battle().round.getCurRound();
        stuns_ = (bearers_ == 2 && round == 1) || (bearers_ == 4 && round % 2 == 1);
    }

    int bearers_ = 0;
    bool stuns_ = false;
};

/// Strong for three rounds.
class qyLabelJianzha final : public qyLabel {
    void active() override {
        more_ = tier({{3, 0.5}, {2, 0.3}});
        hitHarder(more_, ECombatBubble::PhysicMagicAttackUp);
    }
    void newBigRound(int round) override {
        if (round > 3 && !hero->isDie()) hero->addExtraDamage(-std::exchange(more_, 0));
    }

    double more_ = 0;
};

/// Harder with each of the first five rounds.
class qyLabelJieao final : public qyLabel {
    void active() override { less_ = tier({{4, 0.08}, {2, 0.05}, {1, 0.03}}); }
    void newBigRound(int round) override {
        if (less_ <= 0 || round > 5 || hero->isDie()) return;
        hero->addExtraDamageDefend(less_);
        bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
    }

    double less_ = 0;
};

/// Stronger and healthier with each of the first five rounds.
class qyLabelZhongyi final : public qyLabel {
    void active() override { more_ = tier({{4, 0.08}, {3, 0.05}, {2, 0.03}}); }
    void newBigRound(int round) override {
        if (more_ <= 0 || round > 5 || hero->isDie()) return;
        hitHarder(more_, ECombatBubble::PropertyUp);
        hero->addBuffMaxHp(hero, more_);
    }

    double more_ = 0;
};

/// A lord serves the units of his country: those of Wu with defence, of Qun with damage, of Wei with MP, of
/// Shu with hit points.
class qyLabelZhugong final : public qyLabel {
    void active() override {
        for (qyHero* subject : subjects()) {
            if (subject->isCountryWu()) {
                battle().buffs.createBuff(subject, *subject, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC,
                                          0.12, 0, 3);
            } else if (subject->isCountryQun()) {
                battle().buffs.createBuff(subject, *subject, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.15, 0,
                                          3);
            }
        }
    }
    void newBigRound(int round) override {
        if (round > 3) return;
        for (qyHero* subject : subjects()) {
            if (subject->isCountryWei()) {
                subject->addMpAndTell(20);
            } else if (subject->isCountryShu()) {
                subject->addHp(subject, subject->maxHp * 0.1);
            }
        }
    }
    HeroList subjects() const {
        return battle().getLivedHeros(hero->forceType).where([this](const qyHero& each) {
            return each.heroRecord.country == hero->heroRecord.country;
        });
    }
};

template <class Label>
BuffKind label(int type) {
    return BuffKind(type).label().by<Label>();
}

const BuffKinds kinds{
    label<qyLabelHaozhan>(BUFF_TYPE_LABEL_HAOZHAN),
    label<qyLabelZhongyi>(BUFF_TYPE_LABEL_ZHONGYI),
    label<qyLabelHuoda>(BUFF_TYPE_LABEL_HUODA),
    label<qyLabelRenci>(BUFF_TYPE_LABEL_RENCI),
    label<qyLabelJieao>(BUFF_TYPE_LABEL_JIEAO),
    label<qyLabelJianzha>(BUFF_TYPE_LABEL_JIANZHA),
    label<qyLabelMoushi>(BUFF_TYPE_LABEL_MOUSHI),
    label<qyLabelGongjianshou>(BUFF_TYPE_LABEL_GONGJIANSHOU),
    label<qyLabelQibing>(BUFF_TYPE_LABEL_QIBING)
        .changesHit({EHitStep::Landing, 110}, EHitRole::Attacker, qyLabelQibing::stun),
    label<qyLabelQiangke>(BUFF_TYPE_LABEL_QIANGKE),
    label<qyLabelJianshi>(BUFF_TYPE_LABEL_JIANSHI),
    label<qyLabelDaofushou>(BUFF_TYPE_LABEL_DAOFUSHOU),
    label<qyLabelHuwei>(BUFF_TYPE_LABEL_HUWEI),
    label<qyLabelDushi>(BUFF_TYPE_LABEL_DUSHI),
    label<qyLabelCike>(BUFF_TYPE_LABEL_CIKE),
    label<qyLabelYizhe>(BUFF_TYPE_LABEL_YIZHE),
    label<qyLabelMoshen>(BUFF_TYPE_LABEL_MOSHEN),
    label<qyLabelXiushi>(BUFF_TYPE_LABEL_XIUSHI),
    label<qyLabelZhugong>(BUFF_TYPE_LABEL_ZHUGONG),
    label<qyLabelYoulin>(BUFF_TYPE_LABEL_YOULIN),
    label<qyLabelWusheng>(BUFF_TYPE_LABEL_WUSHENG),
    /// Counts once for every other label of its side.
    label<qyLabel>(BUFF_TYPE_LABEL_BAIBIAN),
};

}  // namespace
