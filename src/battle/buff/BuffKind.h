#pragma once
#include "battle/ECombatBubble.h"
#include "battle/HeroShields.h"
#include "battle/HeroStatus.h"
#include "battle/Hit.h"

class qyBaseBuff;
class qyHero;
struct RoundReduce;

/// What buffs of one type do. Most are no more than such a row; what a buff applies it takes back by itself.
///
///     BuffKind(BUFF_TYPE_CONTROL_FENGYIN).debuff().endsWithHero().sets(EStatus::Fengyin).again(kEachTick),
struct BuffKind {
    enum class EDebuff { Never, Always, WhenNegative };
    enum class ESetAgain { Never, EachTurn, EachTick };
    struct DamageChange {
        EDamageKind kind;
        bool taken;
        /// Without one, parameter 1 is the ratio and parameter 2 the flat amount.
        std::optional<double> ratio;
    };
    /// 0.3 for 30%. A negative one doesn't compile: harm and help have names of their own.
    struct Share {
        consteval Share(double of) : value(of) {
            if (of <= 0) throw "takesMore harms, takesLess helps";
        }
        double value;
    };
    struct HitChange {
        HitPlace place;
        EHitRole role;
        double (*rule)(qyBaseBuff&, double value, Hit&);
    };
    struct Usual {
        int turns = 0;
        double param1 = 0;
    };
    using Make = std::unique_ptr<qyBaseBuff> (*)();

    explicit BuffKind(int buffType) : type(buffType) {}

    int type;
    std::optional<Usual> usual;
    EDebuff isDebuff = EDebuff::Never;
    ESetAgain setAgain = ESetAgain::Never;
    bool looksEachTick = false;
    bool removeWhenDied = false;
    bool endsWhenEmpty = false;
    bool isShield = false;
    bool isLabel = false;
    StatusSet statuses;
    std::vector<DamageChange> damage;
    std::vector<HitChange> hitChanges;
    bool changesRoundHp = false;
    std::optional<ShieldPlace> pool;
    bool risesAloud = false;
    RoundReduce qyHero::* reduce = nullptr;
    bool (*condition)(const qyHero&) = nullptr;
    bool (*accepts)(const qyHero&) = nullptr;
    Make make = nullptr;
    /// Its class does something with the turns and casts of its unit, or with rounds.
    bool listens = false;
    bool hearsTurns = false;
    bool hearsRounds = false;
    std::optional<ECombatBubble> words;
    bool isMade = true;

    /// How skills give it, whatever the buff table says.
    BuffKind& lasts(int turns, double param1 = 0) { return usual = Usual{turns, param1}, *this; }
    BuffKind& debuff(EDebuff when = EDebuff::Always) { return isDebuff = when, *this; }
    BuffKind& endsWithHero() { return removeWhenDied = true, *this; }
    BuffKind& sets(const StatusSet& which) { return statuses = which, *this; }
    BuffKind& sets(EStatus status) { return sets(StatusSet{}.set(static_cast<std::size_t>(status))); }
    /// A state that another buff switched off comes back then.
    BuffKind& again(ESetAgain when) { return setAgain = when, *this; }
    BuffKind& dealsMore(EDamageKind kind = EDamageKind::Both, std::optional<double> ratio = {}) {
        return damage.push_back({kind, false, ratio}), *this;
    }
    /// By parameter 1, and by 2 as a flat amount; negative ones harm.
    BuffKind& takesLess(EDamageKind kind = EDamageKind::Both) {
        return damage.push_back({kind, true, {}}), *this;
    }
    BuffKind& takesLess(EDamageKind kind, Share less) {
        return damage.push_back({kind, true, less.value}), *this;
    }
    BuffKind& takesMore(EDamageKind kind, Share more) {
        return damage.push_back({kind, true, -more.value}), *this;
    }
    /// Joins the damage formula at that place, for hits in which its unit has that role.
    BuffKind& changesHit(HitPlace place, EHitRole role, decltype(HitChange::rule) rule) {
        return hitChanges.push_back({place, role, rule}), *this;
    }
    /// Parameter 1 is added to the hit points at each turn.
    BuffKind& changesHpEachTurn() { return changesRoundHp = true, *this; }
    BuffKind& label() { return isLabel = true, *this; }
    /// A skill that gives it as it usually is, or as a shield, is heard to.
    BuffKind& rises(bool aloud = true) { return risesAloud = aloud, *this; }
    BuffKind& shield() { return isShield = true, *this; }
    /// Parameter 1 fills a pool that takes damage; the buff ends with it. Hits drain lower places first.
    BuffKind& absorbs(int place, EDamageKind attacks = EDamageKind::Both) {
        return pool = ShieldPlace{place, attacks}, endsWhenEmpty = true, shield().rises().endsWithHero();
    }
    /// Stays when its pool is empty.
    BuffKind& lastsEmpty() { return endsWhenEmpty = false, *this; }
    /// Parameter 1 and 2 come off every hit on the unit, whose member that is.
    BuffKind& reducesHits(RoundReduce qyHero::* which) { return reduce = which, shield().endsWithHero(); }
    /// Touches only units that pass when the buff is made.
    BuffKind& onlyFor(bool (*test)(const qyHero&)) { return condition = test, *this; }
    /// Other units don't even get it.
    BuffKind& givenOnlyTo(bool (*test)(const qyHero&)) { return accepts = test, *this; }
    /// Shows over its unit, even if the buff bounces off.
    BuffKind& says(ECombatBubble what) { return words = what, *this; }
    /// The buff table has such rows, but nobody ever gets a buff by them.
    BuffKind& neverMade() { return isMade = false, *this; }
    /// Its class has an `update`.
    BuffKind& eachTick() { return looksEachTick = true, *this; }
    /// For what a row can't say.
    template <class Buff>
    BuffKind& by();
};

/// Makes kinds known for the whole program. One that is known already keeps the program from starting.
struct BuffKinds {
    BuffKinds(std::initializer_list<BuffKind> kinds);
    static const BuffKind* find(int buffType);
};
