#pragma once
#include <algorithm>
#include <array>
#include <cstddef>
#include <functional>

class qyHero;

/// Some units of a battle, each once. Small enough to be handed around by value.
class HeroList {
public:
    HeroList() = default;
    HeroList(std::initializer_list<qyHero*> heros) {
        for (qyHero* hero : heros) add(hero);
    }

    void add(qyHero* hero) {
        if (hero && !contains(hero) && size_ < heros_.size()) heros_[size_++] = hero;
    }
    void add(const HeroList& others) {
        for (qyHero* hero : others) add(hero);
    }
    void clear() { size_ = 0; }

    bool contains(const qyHero* hero) const { return std::find(begin(), end(), hero) != end(); }
    /// Those that pass, in their order.
    template <class Test>
    HeroList where(Test test) const {
        HeroList passed;
        // Who passes can't be foreseen, so nothing branches on it.
        for (qyHero* hero : *this) {
            passed.heros_[passed.size_] = hero;
            passed.size_ += test(*hero) ? 1 : 0;
        }
        return passed;
    }
    /// The first with the least, or the most, of something: `least(&qyHero::curMp)`. Nothing when empty.
    template <class Measure>
    qyHero* least(Measure measure) const {
        return first(measure, std::less{});
    }
    template <class Measure>
    qyHero* most(Measure measure) const {
        return first(measure, std::greater{});
    }
    bool empty() const { return size_ == 0; }
    std::size_t size() const { return size_; }
    qyHero* operator[](std::size_t place) const { return heros_[place]; }
    /// Nothing when empty.
    qyHero* first() const { return size_ ? heros_[0] : nullptr; }

    qyHero** begin() { return heros_.data(); }
    qyHero** end() { return heros_.data() + size_; }
    qyHero* const* begin() const { return heros_.data(); }
    qyHero* const* end() const { return heros_.data() + size_; }

private:
    template <class Measure, class Order>
    qyHero* first(Measure measure, Order order) const {
        const auto of = [&](const qyHero* hero) { return std::invoke(measure, *hero); };
        return empty() ? nullptr : *std::ranges::min_element(begin(), end(), order, of);
    }

    std::array<qyHero*, 10> heros_;
    std::size_t size_ = 0;
};
