#pragma once
#include "gamecore/GameData.h"
#include "localserver/Role.h"
#include "testbed/LocalGame.h"

class Sightseer;

/// A feature's main path, played by taps against the local server. Each is a test of its own, a part of
/// `./run tour` and of the benchmark of openings. In `src/testbed/<feature>/…Walk.cpp`:
///
///     WALK(bag_sell, Veteran) {
///         player.tapEach({"menuBag", "tab2"});
///         player.tapRow(0, "icon");
///         player.tapEach({"btnSell", "count/btnPlus"});
///         CHECK_EQ(player.read("lbTotalPrice"), "4000");
///     }
///
/// A third argument is a function that changes the role before the player first sees it.
struct Walk {
    /// A beginner stands before the story, newcomer and veteran in the city; from the icon, the way leads
    /// over real sockets.
    enum class From { Icon, Beginner, Newcomer, Veteran };

    void (*steps)(LocalGame& game, Sightseer& sightseer);
    std::string_view name;
    From from;
    void (*prepareRole)(Role& role) = nullptr;

    /// In a game of its own. Throws `Lost` where it can't go on or a check fails. Sockets are as they are.
    /// `atEnd` looks at the game before it is gone.
    void take(Sightseer& sightseer, const LineQuality& line = {},
              const std::function<void(LocalGame& game)>& atEnd = {}) const;
};

/// Ordered by name.
const std::vector<Walk>& walks();
bool registerWalk(const Walk& walk);

/// What the body of a walk has at hand.
struct Walker {
    LocalGame& game;
    Sightseer& sightseer;
    Traveller& player = game.player;

    /// Windows and tabs get their pictures by themselves; this is for other moments worth a look.
    void picture(std::string_view name);
    /// Gives it a few seconds to come true.
    void check(const std::function<bool()>& holds, const std::function<std::string()>& failure);
};

#define WALK(name, from, ...)                                                                               \
    namespace {                                                                                             \
    struct name##_Walker : Walker {                                                                         \
        void steps();                                                                                       \
        static void go(LocalGame& in, Sightseer& by) { name##_Walker{{in, by}}.steps(); }                   \
    };                                                                                                      \
    const bool name##_registered = registerWalk({name##_Walker::go, #name, Walk::From::from, __VA_ARGS__}); \
    }                                                                                                       \
    void name##_Walker::steps()

/// Both wait for answers and animations, and end the walk when it doesn't come true.
#define CHECK(...)                                        \
    check([&] { return static_cast<bool>(__VA_ARGS__); }, \
          [] { return fmt::format("{}:{}: not true: {}", __FILE__, __LINE__, #__VA_ARGS__); })
#define CHECK_EQ(actual, wanted)              \
    check(                                    \
        [&] { return (actual) == (wanted); }, \
        [&] { return fmt::format("{}:{}: {} is {}, not {}", __FILE__, __LINE__, #actual, actual, wanted); })
