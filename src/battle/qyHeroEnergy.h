#pragma once
#include <algorithm>
#include <optional>

/// A count that a hero builds up in battle; what it is good for is in his skills.
class qyHeroEnergy {
public:
    int maxCount = 5;
    /// The battle screen shows it.
    bool visible = false;
    /// A bonus that the screen shows in place of the count: 0.3 reads "+30%".
    std::optional<double> share;

    int getCount() const { return count_; }
    int getMaxCount() const { return maxCount; }
    bool isFull() const { return count_ >= maxCount; }
    void addCount(int amount = 1) { count_ = std::min(count_ + amount, maxCount); }
    void decCount() { count_ = std::max(count_ - 1, 0); }
    void clearCount() { count_ = 0; }

private:
    int count_ = 0;
};
