/*
 * Moves one count in single steps between 0 and maxCount, and each pip takes its colour from it.
 */
#pragma once
#include <algorithm>

#include "battle/qyHeroEnergy.h"

/// The points of cruelty that SunhaoSP holds.
class qyHeroEnergySunhao final : public HeroCounter {
public:
    int getCount() const override { return baoli_; }
    void addBaoliCount() { baoli_ = std::min(baoli_ + 1, maxCount); }
    void decBaoliCount() { baoli_ = std::max(baoli_ - 1, 0); }

    std::string_view pip(int place) const override {
        // Places start at 0, so a count of 2 reddens places 0 and 1.
        return place < baoli_ ? "energy_sunhao_red" : "energy_sunhao_green";
    }
    std::string_view halo() const override { return "energy_sunhao_halo"; }

private:
    int baoli_ = 0;
};
