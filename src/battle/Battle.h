#pragma once
#include "battle/BattleClock.h"
#include "battle/BattleDice.h"
#include "battle/BattleOptions.h"
#include "battle/EnergyBalls.h"
#include "battle/buff/qyBuffSystem.h"
#include "battle/qyCombatFocus.h"
#include "battle/qyCombatFormula.h"
#include "battle/qyCombatPlayer.h"
#include "battle/qyCombatQte.h"
#include "battle/qyCombatResult.h"
#include "battle/qyCombatRound.h"
#include "battle/qyCombatStateMachine.h"
#include "battle/qyFirstCombatScript.h"
#include "battle/qyHero.h"

/// What a player does in a battle, and in which tick.
struct BattleOrder {
    enum class Kind {
        /// The unit in that slot casts its ultimate.
        Ultimate,
        /// The enemy in that slot is struck first.
        Focus,
        /// 1 or 0.
        AutoCombat,
        /// The treasure strikes.
        Legend,
        /// The ring of a combo.
        Tap,
        /// The energy ball with that id.
        Gather,
        Skip,
        /// Whether blows may begin combos: 1 or 0.
        Combos,
    };
    Kind kind{};
    int which = 0;
    std::int64_t tick = 0;
};
BOOST_DESCRIBE_STRUCT(BattleOrder, (), (kind, which, tick))

/// One battle by its rules alone: no screen, no device clock, no files.
///
/// `advance` is its only motor, one tick a call. The same record, options and orders give the same battle, at
/// every speed and whoever watches.
class Battle {
public:
    Battle(const BattleInfo& info, const BattleOptions& how, BattleView& watcher);
    ~Battle();
    Battle(const Battle&) = delete;

    void advance();
    /// To the end. The rules look around only when something has happened that concerns them.
    void run();
    bool isFinished() const { return state.getCurrStateId() == CombatState_Finish; }

    /// How it ends when nobody watches.
    static qyCombatResult fight(const BattleInfo& record, const BattleOptions& options,
                                std::vector<BattleOrder> orders = {});

    /// Obeyed in the next tick, unless it makes no sense then.
    void order(BattleOrder::Kind kind, int which = 0);
    /// Every order so far; a battle of the same record that gets them as `replay` is the same battle.
    const std::vector<BattleOrder>& getOrders() const { return orders_; }
    void replay(std::vector<BattleOrder> orders) { orders_ = std::move(orders); }

    const BattleInfo record;
    BattleOptions options;
    BattleView& view;
    BattleClock clock;
    BattleDice dice;
    qyCombatFormula formula;
    qyBuffSystem buffs;
    qyCombatFocus focus;
    qyCombatQte qte;
    EnergyBalls balls;
    qyFirstCombatScript firstCombat;
    qyCombatRound round;
    qyCombatStateMachine state;
    qyCombatPlayer leftPlayer;
    qyCombatPlayer rightPlayer;
    qyCombatResult result;
    bool isSkiped = false;
    /// Room for the steps of the next cast.
    std::vector<Timeline::Step> spareSteps;
    /// Casts and turns that never came to their end and were cut off.
    int lostCasts = 0;
    /// Decides the chances of skills in place of the dice, for whoever tries a skill out.
    std::function<bool(double perMille)> loadedDice;

    qyCombatPlayer& getCombatPlayer(ForceType side) {
        return side == ForceType::Left ? leftPlayer : rightPlayer;
    }
    const qyCombatPlayer& getCombatPlayer(ForceType side) const {
        return side == ForceType::Left ? leftPlayer : rightPlayer;
    }
    /// The side's current wave in slot order, the dead included.
    const HeroList& getHeros(ForceType side) const { return getCombatPlayer(side).getHeros(); }
    HeroList getLivedHeros(ForceType side) const;
    /// Both sides, the left one first.
    const HeroList& getAllHeros() const { return allHeros_; }
    HeroList getLiveHerosRandomSort(ForceType side);
    qyHero* getHeroOnSlot(ForceType side, int slot) const;
    qyHero* getLiveHeroByFormationIndex(ForceType side, int slot) const;
    qyHero* getHeroByTemplateId(ForceType side, int templateId) const;
    /// The living ally with the fewest hit points; the unit itself when it is alone.
    qyHero& getFriendMinHpHero(qyHero& hero) const;
    /// The first living enemy with a boss's halo.
    qyHero* getBossHero() const;
    int getLivedHeroCount(ForceType side) const { return getCombatPlayer(side).getLivedHeroCount(); }
    int getLiveCountryCount(ForceType side, ECountryType country) const;
    bool isMorePhysicHero(ForceType side) const;
    /// Units with the label, the dead included; a shapeshifter on the side counts once for every label.
    int getHeroLabelCount(ForceType side, int label) const;

    /// A side has brought in a wave.
    void listHeros();

    /// The player casts the ultimates, lets the treasure strike and says who is struck first. Against other
    /// players all of that comes by itself, for both sides.
    bool takesTaps() const { return !options.isPvP(); }
    /// Waves stand and rounds go on: the only time for ultimates and reactions.
    bool isInRounds() const { return state.isInRounds(); }
    /// A treasure strikes, and all else waits.
    bool isLegendActing() const {
        return leftPlayer.legend.isExecBigSkilling() || rightPlayer.legend.isExecBigSkilling();
    }

    // Casts that run.
    void setActing(qyBaseSkill& skill, bool acting);
    template <class Test>
    bool isAnyActing(Test test) const {
        return std::ranges::any_of(acting_, [&](const qyBaseSkill* skill) { return test(*skill); });
    }
    /// One of them, or the turn, has hit the unit, and will ask it for its answer.
    bool isStruck(const qyHero& hero) const;

    /// Runs something after some time; for what isn't a unit's own doing, like a missile's hit.
    void later(BattleTime after, Task run);
    void cancelLater();
    BattleTime missileFlight(const qyBaseSkill& skill, CombatPos from, CombatPos to);

    // An ultimate darkens the field and freezes everybody but its caster.
    void darken(qyHero& caster, bool splash);
    void lighten(const qyHero& caster);
    void endDarkness();
    bool isDarkFor(const qyHero& caster) const { return darkCaster_ == &caster; }

private:
    void obeyOrders();
    void obey(BattleOrder order);
    void castUltimate(int slot);
    void skip();
    bool leap();
    void lookAround();

    void play(DueBoard::Due step);
    void noteLater();
    void updateCasts();

    struct LaterStep {
        BattleTime due;
        Task run;
    };
    HeroList allHeros_;
    /// In the order of the units, each with its cast and its body, and last what is nobody's own. Of several
    /// steps at one moment the first here plays first.
    DueBoard dues_;
    static constexpr std::size_t kLaterPlace = DueBoard::kPlaces - 1;
    /// The next one stands last.
    std::vector<LaterStep> later_;
    std::vector<qyBaseSkill*> acting_;
    std::vector<BattleOrder> orders_;
    std::size_t obeyed_ = 0;
    /// Ultimates that were asked for while a treasure struck.
    std::vector<int> awaitingLegend_;
    qyHero* darkCaster_ = nullptr;
    BattleTime darkSince_{};
};

// What is asked at every step and look stands here, where all types are known.

inline HeroList Battle::getLivedHeros(ForceType side) const {
    return getHeros(side).where([](const qyHero& hero) { return !hero.isDie(); });
}

inline double Hit::sections() const { return skill.damageSectionCount; }

inline Battle& qyBaseSkill::battle() const { return hero->battle; }
inline BattleView& qyBaseSkill::view() const { return hero->battle.view; }

inline bool qyHero::isBigBoss() const {
    return forceType == ForceType::Right && isBossCombatType(battle.options.combatType);
}

inline void qyBuffSystem::tell(const qyHero& hero, void (qyBaseBuff::*what)()) {
    if (!hero.listeningBuffs.empty()) tellListening(hero, what);
}

inline void qyCombatRound::restartTurnTime() { turnSince_ = battle_.clock.now(); }

inline int qyCombatPlayer::getLivedHeroCount() const {
    return static_cast<int>(std::ranges::count_if(heros_, [](auto* hero) { return !hero->isDie(); }));
}
inline bool qyCombatPlayer::isAllDied() const {
    return std::ranges::all_of(heros_, [](const qyHero* hero) { return hero->isDie(); });
}
inline bool qyCombatPlayer::isAllRealDied() const {
    return std::ranges::all_of(heros_, [](const qyHero* hero) { return hero->isRealDied; });
}
inline bool qyCombatPlayer::isBeaten() const {
    return isAllRealDied() && std::ranges::none_of(heros_, std::mem_fn(&qyHero::mayRise));
}
inline bool qyCombatPlayer::isLastSection() const {
    // Waves of nobody would follow each other without a round going by.
    const bool comesForever = forceType_ == ForceType::Right && !owned_.empty() &&
                              battle_.options.trialType == ETrialType::LimitRoundSurvival;
    return !comesForever && curSection_ >= waveCount_;
}
inline bool qyCombatPlayer::curSectionIsOver() const {
    return isBeaten() && !battle_.isAnyActing([](const qyBaseSkill&) { return true; });
}
