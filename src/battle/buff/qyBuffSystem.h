#pragma once
#include "battle/HeroList.h"
#include "battle/buff/qyBaseBuff.h"

/// Every buff of a battle, in the order in which they were made.
class qyBuffSystem {
public:
    explicit qyBuffSystem(Battle& battle) : battle_(battle) {
        constexpr std::size_t kUsualBuffs = 100;
        buffList_.reserve(kUsualBuffs);
        watched_.reserve(kUsualBuffs / 4);
        ended_.reserve(kUsualBuffs / 2);
    }

    /// As its kind or else the buff table has it, or with another strength and length. Nothing when the buff
    /// was refused.
    qyBaseBuff* createBuff(qyHero* attacker, qyHero& hero, int buffId, BattleTime bubbleDelay = {});
    qyBaseBuff* createBuff(qyHero* attacker, qyHero& hero, int buffId, double param1, double param2,
                           int rounds, BattleTime bubbleDelay = {}, const qyBaseSkill* by = nullptr);
    /// Some units refuse to be controlled.
    qyBaseBuff* createControlBuff(qyHero* attacker, qyHero& hero, int buffId, BattleTime bubbleDelay = {});
    /// Adds to a pool of that kind that still stands, or makes a new shield.
    qyBaseBuff* createShield(qyHero* attacker, qyHero& hero, int buffId, double amount);
    /// Adds to the layers of such a buff that still stands, or makes a new one.
    void createLayers(qyHero* attacker, qyHero& hero, int buffId, int layers);
    /// Sets off layers of a buff that does something with them, if the unit has one.
    void spendLayers(qyHero& hero, int buffId, int layers);

    /// Each answers how many it took off.
    int removeHeroBuffById(qyHero& hero, int buffId);
    int removeHeroAllBuff(qyHero& hero);
    int removeHeroAllDebuff(qyHero& hero);
    bool removeHeroOneDebuff(qyHero& hero);
    bool removeHeroOneOKbuff(qyHero& hero);
    int clearHeroShield(qyHero& hero);
    void clearHeroImmuneShield(qyHero& hero);
    void removeAll();
    /// Who rises at once has them still: those that its death ends.
    void leaveWithTheDead(const qyHero& hero);
    /// Pools of the unit may be used up; a buff goes with its pool.
    void shieldsUsed(const qyHero& hero);
    /// They stay until they are next looked at.
    void setBuffIsEnd(const qyHero& hero, int buffId);

    qyBaseBuff* getHeroHasBuff(const qyHero& hero, int buffId) const;
    bool heroHasBuff(const qyHero& hero, int buffId) const { return getHeroHasBuff(hero, buffId); }
    /// 0 without such a buff.
    int getLayers(const qyHero& hero, int buffId) const;
    bool heroHasAttackerBuff(const qyHero& hero, int buffId, const qyHero& attacker) const;
    int heroHasDeBuffNum(const qyHero& hero) const;
    /// A debuff that can be cleared.
    bool heroHasDebuffThisRound(const qyHero& hero) const;
    bool hasDebuffThisRound(ForceType side) const;
    bool heroHasShield(const qyHero& hero) const;
    /// It comes off again at once, by what the unit is immune to.
    bool isDropped(const qyHero& hero, const qyBaseBuff& buff) const;

    /// Ends what has run out.
    void update();
    void castBegins(qyHero& hero) { tell(hero, &qyBaseBuff::castBegins); }
    void turnBegins(qyHero& hero) { tell(hero, &qyBaseBuff::turnBegins); }
    void newMyRound(qyHero& hero) { tell(hero, &qyBaseBuff::newMyRound); }
    void newHeroRound(qyHero& hero);
    void turnEnds(qyHero& hero) { tell(hero, &qyBaseBuff::turnEnds); }
    void newBigRound(int round);
    void activeLabelBuff(std::span<qyHero* const> heros);
    void carrierStruck(qyHero& hero) { tell(hero, &qyBaseBuff::carrierStruck); }

private:
    /// While somebody walks a list, ended buffs keep their places.
    class Walk;
    /// Newest first; buffs made meanwhile aren't visited.
    template <class Visit>
    void walk(const qyHero& hero, Visit visit);
    template <class Visit>
    void walkOldestFirst(const qyHero& hero, Visit visit);
    /// Those that listen, in the order of their types.
    void tell(const qyHero& hero, void (qyBaseBuff::*what)());
    void tellListening(const qyHero& hero, void (qyBaseBuff::*what)());
    template <class Test>
    int removeIf(const qyHero& hero, Test test, int atMost = 1000);
    template <class Test>
    static qyBaseBuff* find(const qyHero& hero, Test test);
    qyBaseBuff* make(const qyBuffRecord& record, const BuffKind& kind, qyHero* attacker, qyHero& hero,
                     double param1, double param2, int rounds, BattleTime bubbleDelay,
                     const qyBaseSkill* by = nullptr);
    bool isRefused(const qyHero* attacker, const qyHero& hero, const qyBuffRecord& record,
                   const BuffKind& kind) const;
    static bool isOver(const qyBaseBuff& buff);
    void drop(qyBaseBuff& buff);
    void watchClosely(const qyBaseBuff& buff);
    void forgetEnded();

    Battle& battle_;
    /// Those of all units, with what has ended since the round began.
    std::vector<std::unique_ptr<qyBaseBuff>> buffList_;
    /// One that may end in any tick. Most buffs are labels, which last the whole battle.
    struct Watched {
        qyBaseBuff* buff;
        const qyHero* hero;
        /// In this turn it may end by itself.
        int lastTurn;
        /// Its unit's death ends it.
        bool isMortal;
        /// States that it sets again when another buff has switched them off.
        StatusSet keeps;

        bool isDue() const;
    };
    std::vector<Watched> watched_;
    std::vector<qyBaseBuff*> hearingRounds_;
    int walks_ = 0;
    /// Still in the lists of their units.
    std::vector<qyBaseBuff*> ended_;
};
