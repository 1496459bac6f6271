#pragma once
#include "tables/hero/HeroEnums.h"

/// A unit's shield pools, in the order in which a hit drains them.
enum class EShield {
    Physic,
    Magic,
    PhysicMagic,
    Dongbai,
    Sunquan,
    Xuhuang,
    Daqiao,
    CangHaiDun,
    Qidun,
    ZhaoyunSP,
    Bingjia,
    Xuedun,
    Huoyandun,
    Count,
};

class HeroShields {
public:
    double get(EShield shield) const { return of(shield).current; }
    void set(EShield shield, double amount) { of(shield) = {amount, amount}; }
    /// Adds to a pool that still stands; false when none does.
    bool checkAdd(EShield shield, double amount) {
        Pool& pool = of(shield);
        if (pool.current <= 0) return false;
        pool.current += amount;
        pool.total += amount;
        return true;
    }
    void clear() { pools_ = {}; }

    /// Drains the pools by one hit and answers what gets through.
    double useDamageShield(double damage, EAttackType attackType) {
        for (std::size_t i = 0; i < pools_.size() && damage > 0; ++i) {
            if (i == static_cast<std::size_t>(EShield::Physic) && attackType != EAttackType::Physic) continue;
            if (i == static_cast<std::size_t>(EShield::Magic) && attackType != EAttackType::Magic) continue;
            const double taken = std::min(damage, pools_[i].current);
            pools_[i].current -= taken;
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
        double current = 0;
        /// What was put in since the pool was last set.
        double total = 0;
    };
    Pool& of(EShield shield) { return pools_[static_cast<std::size_t>(shield)]; }
    const Pool& of(EShield shield) const { return pools_[static_cast<std::size_t>(shield)]; }
    std::array<Pool, static_cast<std::size_t>(EShield::Count)> pools_{};
};
