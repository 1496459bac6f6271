#pragma once
#include <functional>
#include <map>

/// When a step of a hook has its turn. The steps of one turn mustn't depend on each other.
enum class Turn { First, Early, Usual, Last };

/// A moment at which any feature may have something to do. A constant of this type adds a step to it:
///
///     const OnNewDay freshFights{resetFightCounts};
template <class Moment, class... Args>
class Hook {
public:
    using Step = std::function<void(Args...)>;

    explicit Hook(Step step, Turn turn = Turn::Usual) { steps().emplace(turn, std::move(step)); }

    static void run(Args... args) {
        for (const auto& [turn, step] : steps()) step(args...);
    }

private:
    static std::multimap<Turn, Step>& steps() {
        static std::multimap<Turn, Step> all;
        return all;
    }
};
