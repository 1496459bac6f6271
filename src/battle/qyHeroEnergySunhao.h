#pragma once
#include <algorithm>

/// The points of cruelty that SunhaoSP holds.
class qyHeroEnergySunhao {
public:
    static constexpr int maxCount = 5;
    /// The battle screen shows it.
    bool visible = false;

    int getCount() const { return baoli_; }
    void addBaoliCount() { baoli_ = std::min(baoli_ + 1, maxCount); }
    void decBaoliCount() { baoli_ = std::max(baoli_ - 1, 0); }

private:
    int baoli_ = 0;
};
