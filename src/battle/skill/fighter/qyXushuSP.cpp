/*
 * Links five skills through two shared states: the ember layers on the enemies and the energy of
 * the hero. A spell aims, weaves in qyXushuSP_4, strikes, and lays embers through kindle(), which
 * feeds the energy too. It ends in close(), where full energy hands over to qyXushuSP_3. That one
 * empties the energy and runs blaze() of the ultimate, which ends in close() again, so one
 * follow-up can bring another.
 */
#include "battle/buff/kind/LayerBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"

// XushuSP spreads embers among his enemies. Every fourth that he lays brings his ultimate on top.

namespace {

bool smoulders(const qyHero& hero) { return hero.battle.buffs.getLayers(hero, BUFF_TYPE_MISC_ZHUOTONG) > 0; }

/// Each smouldering enemy softens the blows at him. When all smoulder, his skills begin by fanning them.
class qyXushuSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.05;
        changesHit({EHitStep::RoundShield, 240}, EHitRole::Target, [this](double damage, Hit& hit) {
            // Counted anew at every hit, so embers laid or spent since the last one tell at once.
            // With none, the damage goes back unchanged.
            const auto count = static_cast<double>(enemies().where(smoulders).size());
            return count > 0 ? hit.softened(lessened(damage, hit, count)) : damage;
        });
    }
    void actionEx(Cast& cast) override {
        // One target without embers is enough to leave: with four of five smouldering, 4 < 5
        // returns and nothing is fanned.
        if (cast.aim(); targetList.where(smoulders).size() < targetList.size()) return;
        cast.rise()
            .at(0.2_s)
            .each([this](qyHero& enemy) { buffs().spendLayers(enemy, BUFF_TYPE_MISC_ZHUOTONG, 2); })
            .rest();
    }
};

/// With full energy he grows stronger for good, and his ultimate follows.
class qyXushuSP_3 final : public qyBaseSkill {
    void initMy() override { hero->energy.show(4); }
    void action(Cast&) override;
};

class qyXushuSPSpell : public qyBaseSkill {
protected:
    // Energy counts layings, not enemies: embers on one who smoulders already add to it as well.
    void kindle(qyHero& enemy) {
        createBuff(enemy, BUFF_TYPE_MISC_ZHUOTONG, 0, hero->magicAttack, 1000);
        if (sibling<qyXushuSP_3>()) hero->energy.addCount();
    }
    void close(Cast& cast) {
        // Asked inside run(), behind the strikes, so that embers from this very cast count. If he
        // is kept from his ultimate, the energy stays and the next close() asks again.
        cast.run([this] {
            if (auto* third = sibling<qyXushuSP_3>();
                third && hero->energy.isFull() && !hero->isKeptFromUltimate())
                third->actFor(*srcSkill);
        });
        cast.finish();
    }
};

/// Strikes a cross of enemies: it kindles them, or fans those who smoulder.
class qyXushuSP_1 final : public qyXushuSPSpell {
public:
    void blaze(Cast& cast, bool isFollowUp) {
        qyHero* middle = selectTarget(sideType, targetType).first();
        cast.aim(middle ? qyTargetHandler::tenHeros(*middle) : HeroList{});
        cast.run([this, middle] {
            bombEffect(enemySide(), middle->getFixPosition(), skillRecord->targetEffectId);
        });
        cast.opening();
        // A follow-up comes on top of a skill that has woven this in already.
        if (!isFollowUp) cast.weave<qyXushuSP_4>();
        close(cast.rise().at(32_f).strike().rest().undark().retreat());
    }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        skillDurationTime = 85_f;
    }
    void action(Cast& cast) override { blaze(cast, false); }
    void onHurt(const Hit& hit) override {
        // Fanning brings no energy: of five struck with two smouldering, three add one each and
        // two lose a layer.
        smoulders(hit.target) ? buffs().spendLayers(hit.target, BUFF_TYPE_MISC_ZHUOTONG, 1)
                              : kindle(hit.target);
    }
};

void qyXushuSP_3::action(Cast&) {
    popupSkillBubble();
    createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.1, getDamageAbsBase(), 1000);
    sound("audio/sound/skill_buff1.mp3");
    // Emptied before the ultimate starts, as its own embers count towards the next one.
    hero->energy.clearCount();
    auto* ultimate = sibling<qyXushuSP_1>();
    ultimate->actFor(*srcSkill, [ultimate](Cast& cast) { ultimate->blaze(cast, true); });
}

/// Kindles the first of a row; if that one smoulders already, the first of each other row too.
class qyXushuSP_2 final : public qyXushuSPSpell {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::RandomRow);
        damageRatio = 1.5;
        skillDurationTime = 50_f;
    }
    void action(Cast& cast) override {
        qyHero* target = chooseTargets().first();
        // Settled before the cast goes on: qyXushuSP_4 may spend the target's layers, and the
        // strike kindles it anyway.
        const HeroList others = target && smoulders(*target) ? firstOfOtherRows(*target) : HeroList{};
        cast.aim({target}).weave<qyXushuSP_4>().rise().targetEffect().run([this, others] {
            for (qyHero* other : others) {
                effect(*other, skillRecord->targetEffectId);
                kindle(*other);
            }
        });
        close(cast.at(0.5_s).strike().rest());
    }
    HeroList firstOfOtherRows(const qyHero& target) const {
        const auto rowOf = [](const qyHero& unit) {
            return static_cast<std::size_t>(getTargetFormationRow(unit.getFormationIndex()));
        };
        // Indexed by row, which must lie within 0 to 3. The exchange marks a row and yields its
        // old mark, so only the first enemy of an unmarked row passes: with the target in row 1,
        // enemies in rows 1, 2, 2, 3 give no, yes, no, yes.
        std::array<bool, 4> isServed{};
        isServed[rowOf(target)] = true;
        return enemies().where(
            [&](const qyHero& enemy) { return !std::exchange(isServed[rowOf(enemy)], true); });
    }
    void onHurt(const Hit& hit) override { kindle(hit.target); }
};

/// Sweeps a row from the front; embers leap to the neighbours. The first of a battle is his second skill
/// instead.
class qyXushuSP_0 final : public qyXushuSPSpell {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::RandomRow);
        damageRatio = 0.5;
        skillDurationTime = 70_f;
    }
    void action(Cast& cast) override {
        if (auto* second = sibling<qyXushuSP_2>(); second && !triggered) {
            // If the second skill refuses, the flag stays false: he sweeps now and tries again
            // next time.
            triggered = second->actFor(*this);
            if (triggered) return;
        }
        cast.aim().weave<qyXushuSP_4>().rise().run([this] {
            bombEffect(enemySide(), frontOfRow(*targetList.first()), skillRecord->targetEffectId);
        });
        close(sweepColumns(cast.at(0.6_s), *this).rest().retreat());
    }
    void onHurt(const Hit& hit) override {
        // Tested hit by hit, so an enemy kindled by an earlier hit of the same sweep can pass
        // embers on.
        if (!smoulders(hit.target)) return;
        for (qyHero* near :
             qyTargetHandler::tenHerosEx(battle(), enemySide(), hit.target.getFormationIndex())) {
            if (near != &hit.target) kindle(*near);
        }
    }
};

const bool added =
    qySkillSystem::add<qyXushuSP_0, qyXushuSP_1, qyXushuSP_2, qyXushuSP_3, qyXushuSP_4>(2108, "XushuSP");

}  // namespace
