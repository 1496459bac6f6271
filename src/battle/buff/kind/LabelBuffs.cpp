#include "battle/buff/Buffs.h"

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
        hero->gifts.cureExtraPercent += tier({{4, 1}, {2, 0.35}, {1, 0.2}});
    }
};

class qyLabelXiushi final : public qyLabel {
    void active() override { hero->gifts.xiushiDamageAdd = tier({{2, 0.5}, {1, 0.35}}); }
};

class qyLabelJianshi final : public qyLabel {
    void active() override { hero->gifts.jianshiViolent = count() >= 3; }
};

class qyLabelQiangke final : public qyLabel {
    void active() override { hero->gifts.qiangkeMustHit = true; }
};

class qyLabelYoulin final : public qyLabel {
    void active() override { hero->gifts.youlinMustClearShield = true; }
};

class qyLabelWusheng final : public qyLabel {
    void active() override { hero->set(EStatus::Wusheng); }
};

class qyLabelMoushi final : public qyLabel {
    void active() override { hero->gifts.bigSkillMpBack = tier({{4, 15}, {3, 8}, {2, 5}}); }
};

class qyLabelHuwei final : public qyLabel {
    void active() override { hero->gifts.huweiShieldValue = tier({{3, 0.1}, {2, 0.05}}); }
};

class qyLabelDaofushou final : public qyLabel {
    void active() override { hero->gifts.daofushouDeathAttack = tier({{4, 0.2}, {3, 0.1}, {2, 0.05}}); }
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
    void active() override { bearers_ = count(); }
    void newRound() override {
        const int round = battle().round.getCurRound();
        hero->gifts.hitHunmi = (bearers_ == 2 && round == 1) || (bearers_ == 4 && round % 2 == 1);
    }

    int bearers_ = 0;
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
    label<qyLabelQibing>(BUFF_TYPE_LABEL_QIBING),
    label<qyLabelQiangke>(BUFF_TYPE_LABEL_QIANGKE),
    label<qyLabelJianshi>(BUFF_TYPE_LABEL_JIANSHI),
    label<qyLabelDaofushou>(BUFF_TYPE_LABEL_DAOFUSHOU),
    label<qyLabelHuwei>(BUFF_TYPE_LABEL_HUWEI),
    label<qyLabelDushi>(BUFF_TYPE_LABEL_DUSHI),
    label<qyLabelCike>(BUFF_TYPE_LABEL_CIKE),
    label<qyLabelYizhe>(BUFF_TYPE_LABEL_YIZHE),
    /// Gains from every death, and nothing before.
    label<qyLabel>(BUFF_TYPE_LABEL_MOSHEN),
    label<qyLabelXiushi>(BUFF_TYPE_LABEL_XIUSHI),
    label<qyLabelZhugong>(BUFF_TYPE_LABEL_ZHUGONG),
    label<qyLabelYoulin>(BUFF_TYPE_LABEL_YOULIN),
    label<qyLabelWusheng>(BUFF_TYPE_LABEL_WUSHENG),
    /// Counts once for every other label of its side.
    label<qyLabel>(BUFF_TYPE_LABEL_BAIBIAN),
};

}  // namespace
