#pragma once
#include "tables/hero/HeroEnums.h"

/// Which attacks something touches.
enum class EDamageKind { Physic = 1, Magic = 2, Both = 3 };

inline bool touches(EDamageKind kind, EAttackType attack) {
    return (static_cast<int>(kind) & static_cast<int>(attack)) != 0;
}

/// Where the shields of one kind stand among others: a hit drains the lower places first.
struct ShieldPlace {
    int order = 0;
    EDamageKind absorbs = EDamageKind::Both;
};

/// What a unit's shields hold, one pool for each type of buff.
class HeroShields {
public:
    double get(int buffType) const {
        const auto pool = std::ranges::find(pools_, buffType, &Pool::buffType);
        return pool == pools_.end() ? 0 : pool->current;
    }
    void set(int buffType, ShieldPlace place, double amount) {
        std::erase_if(pools_, [&](const Pool& pool) { return pool.buffType == buffType; });
        if (amount == 0) return;
        const auto next = std::ranges::upper_bound(pools_, place.order, {},
                                                   [](const Pool& pool) { return pool.place.order; });
        pools_.insert(next, {buffType, place, amount, amount});
    }
    /// Adds to a pool that still stands; false when none does.
    bool checkAdd(int buffType, double amount) {
        const auto pool = std::ranges::find(pools_, buffType, &Pool::buffType);
        if (pool == pools_.end() || pool->current <= 0) return false;
        pool->current += amount;
        pool->total += amount;
        return true;
    }
    void clear() { pools_.clear(); }

    /// Drains the pools by one hit and answers what gets through.
    double useDamageShield(double damage, EAttackType attackType) {
        for (Pool& pool : pools_) {
            if (damage <= 0) break;
            if (!touches(pool.place.absorbs, attackType)) continue;
            const double taken = std::min(damage, pool.current);
            pool.current -= taken;
            damage -= taken;
        }
        return damage;
    }

    /// What is left of all pools, in per cent.
    double getMsPercent() const {
        double current = 0;
        double total = 0;
        for (const Pool& pool : pools_) {
            current += pool.current;
            total += pool.total;
        }
        return total > 1 ? std::min(std::ceil(current * 100 / total), 100.0) : 0;
    }

private:
    struct Pool {
        int buffType;
        ShieldPlace place;
        double current;
        /// What was put in since the pool was last set.
        double total;
    };
    std::vector<Pool> pools_;
};
