#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/fighter/qyCaopiSPQipan.h"

// Caopi plays black and white stones on the enemy's slots. His normal attack sets them, his ultimate lifts
// them, and each turns into the other where the board asks for it.

namespace {

class qyCaopiSPMove : public qyBaseSkill {
protected:
    qyCaopiSPQipan& board() const { return qyCaopiSPQipan::of(battle(), enemySide()); }
    qyHeroEnergyCaopi& energyCaopi() const { return static_cast<qyHeroEnergyCaopi&>(*hero->counter); }
    EQizi stoneUnderTarget() const { return board().getQizi(targetList.first()->getFormationIndex()); }
    void drawStones(int count) {
        for (int drawn = 0; drawn < count; ++drawn) energyCaopi().addRandomQizi(battle().dice);
    }
    /// The skill of that slot plays the rest of the cast, if it may.
    void turnInto(int slot) {
        qyBaseSkill* other = hero->skill(slot);
        if (!other || !other->actFor(*srcSkill)) endCast();
    }
    /// For the last stone of a cast, which ends it.
    std::function<void()> closing() const {
        return [hero = hero, source = srcSkill] {
            qyBaseSkill* tally = hero->skill(3);
            if (!tally || !tally->actFor(*source)) source->setActioning(false);
        };
    }
};

/// After the last stone he counts: a white board makes him grow, five times at most; any other heals him.
class qyCaopiSP_3 final : public qyCaopiSPMove {
    void initMy() override { damageRatio = 0.5; }
    void action(Cast& cast) override {
        const bool isBrokenOff = hero->isDie() || (hero->curSkill && hero->curSkill != srcSkill);
        if (isBrokenOff || board().isEmpty()) return;
        cast.rise()
            .at(23_f)
            .sound("audio/sound/rise_normal.mp3")
            .run([this] { tally(); })
            .effect(skillRecord->hitEffectId)
            .rest()
            .finish();
    }
    void tally() {
        if (board().getCount(EQizi::Black) >= board().getCount(EQizi::White)) {
            drawStones(1);
            hero->addHp(hero, cureValue());
        } else if (grown_++ < 5) {
            hero->addBuffMaxHp(hero, 0.2);
        }
    }

    int grown_ = 0;
};

/// A stone and more damage for every ally of Wei at his entrance; and a stone for each that lands on
/// somebody.
class qyCaopiSP_4 final : public qyCaopiSPMove {
public:
    void checkLuozi(int slot) {
        if (!battle().getLiveHeroByFormationIndex(enemySide(), slot)) return;
        popupSkillBubble();
        drawStones(1);
    }

private:
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast& cast) override {
        if (countrymen() < 1) return;
        cast.rise().at(18_f).sound("audio/sound/rise_normal.mp3").run([this] {
            if (countrymen() < 1) return;
            drawStones(countrymen());
            DamageModifier& damage = hero->damageOf(EAttackType::Magic);
            damage.ratio += 0.05 * countrymen();
            damage.abs += getDamageAbsBase();
            bubble(*hero, ECombatBubble::MagicDamageUp);
        });
        cast.rest().retreat().finish();
    }
    int countrymen() const { return battle().getLiveCountryCount(hero->forceType, ECountryType::Wei) - 1; }
};

/// Sets his stones, the last drawn first. Each strikes in a cross: black may stun, white gives him MP.
class qyCaopiSP_0 final : public qyCaopiSPMove {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 0.5;
        hero->counter = &energyCaopi_;
    }
    void action(Cast& cast) override {
        cast.aim();
        if (targetList.empty()) return;
        drawStones(1);
        if (board().isFull()) return turnInto(1);
        cast.rise().at(19_f).run([this] { setStones(); }).rest().settle(ECastEnd::NoMissile);
    }
    void setStones() {
        const auto lands = [this](int slot) { land(slot); };
        BattleTime delay{};
        for (auto left = static_cast<std::size_t>(energyCaopi().getCount()); left-- > 0; delay += 0.25_s) {
            if (board().isFull()) return turnInto(1);
            const EQizi stone = std::exchange(energyCaopi().slots[left], EQizi::None);
            board().setRandomPosQizi(stone, delay, lands, left == 0 ? closing() : nullptr);
        }
    }
    void land(int slot) {
        if (hero->isDie()) return;
        if (auto* more = sibling<qyCaopiSP_4>()) more->checkLuozi(slot);
        landing_ = board().getQizi(slot);
        strike(qyTargetHandler::tenHerosEx(battle(), enemySide(), slot));
    }
    void onHurt(const Hit& hit) override {
        if (landing_ == EQizi::Black && isSucceedRate(500))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (landing_ == EQizi::White) hero->addMpAndTell(5);
    }

    EQizi landing_ = EQizi::None;
    qyHeroEnergyCaopi energyCaopi_;
};

/// Lifts all stones of the colour under his target. Each strikes it, and may silence it.
class qyCaopiSP_1 final : public qyCaopiSPMove {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinMagicDefend);
        damageRatio = 1.2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().sound("audio/sound/rise_normal.mp3").rise({.effect = false});
        cast.bombEffect(skillRecord->riseEffectId, 5, {.raised = 170})
            .bombEffect(skillRecord->targetEffectId);
        cast.at(82_f)
            .sound("audio/sound/vo_male.mp3")
            .undark()
            .run([this] { liftStones(); })
            .rest()
            .settle(ECastEnd::NoMissile);
    }
    /// Somebody else may have killed his target.
    void aimAtTheStanding() {
        if (hasKilled || !targetList.first()->isDie()) return;
        if (const HeroList others = chooseTargets(); !others.empty()) targetList = others;
    }
    void liftStones() {
        aimAtTheStanding();
        const EQizi colour = stoneUnderTarget();
        if (colour == EQizi::None) return turnInto(0);
        const auto lifts = [this](int) {
            if (hero->isDie()) return;
            aimAtTheStanding();
            strike(targetList);
        };
        BattleTime delay{};
        for (int slot = 1; isFormationSlot(slot); ++slot) {
            if (board().getQizi(slot) != colour) continue;
            board().removeQizi(slot, delay, lifts, board().getCount(colour) == 1 ? closing() : nullptr);
            delay += 14_f;
        }
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// His ultimate when a stone lies under the target; otherwise two more stones and his normal attack.
class qyCaopiSP_2 final : public qyCaopiSPMove {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinMagicDefend); }
    void action(Cast& cast) override {
        cast.aim().rise().at(12_f).run([this] { decide(); }).rest().finish();
    }
    void decide() {
        if (stoneUnderTarget() != EQizi::None && !hero->isKeptFromUltimate()) return turnInto(1);
        drawStones(2);
        if (energyCaopi().getCount() == qyHeroEnergyCaopi::maxCount)
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.5, getDamageAbsBase(), 2);
        turnInto(0);
    }
};

const bool added =
    qySkillSystem::add<qyCaopiSP_0, qyCaopiSP_1, qyCaopiSP_2, qyCaopiSP_3, qyCaopiSP_4>(1106, "CaopiSP");

}  // namespace
