#pragma once
#include <algorithm>
#include <optional>
#include <string_view>
#include <utility>

#include "platform/Log.h"

/// A count of another make, which the skill that counts keeps. The battle screen shows it under the portrait.
class HeroCounter {
public:
    static constexpr int maxCount = 5;
    virtual int getCount() const = 0;
    /// The pictures of a pip, from 0 on, and of the glow when it is full.
    virtual std::string_view pip(int place) const = 0;
    virtual std::string_view halo() const = 0;

protected:
    ~HeroCounter() = default;
};

/// A count that a hero builds up in battle; what it is good for is in his skills.
class qyHeroEnergy {
public:
    int maxCount = 5;
    /// The battle screen shows it.
    bool visible = false;
    /// A bonus that the screen shows in place of the count: 0.3 reads "+30%".
    std::optional<double> share;

    /// A kit's first word on its counter: the highest count that it ever asks for.
    void show(int most) {
        visible = true;
        maxCount = most;
    }
    /// Complains of a count that it can never reach.
    bool has(int count) const {
        if (count > maxCount) platform::logWarning("Energy of {} at most never reaches {}", maxCount, count);
        return count_ >= count;
    }
    int getCount() const { return count_; }
    int getMaxCount() const { return maxCount; }
    bool isFull() const { return count_ >= maxCount; }
    void addCount(int amount = 1) { count_ = std::min(count_ + amount, maxCount); }
    void decCount() { count_ = std::max(count_ - 1, 0); }
    void clearCount() { count_ = 0; }
    /// Whether it was full; then it is empty now.
    bool spendIfFull() { return isFull() && std::exchange(count_, 0); }

private:
    int count_ = 0;
};
