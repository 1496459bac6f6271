#pragma once
#include "engine/Progress.h"

class qyHero;

/// The bars over a unit's head: its hit points for two seconds after each change, its shields and gauges for
/// as long as anything is in them.
class qyHeroHud final : public engine::Node {
public:
    explicit qyHeroHud(const qyHero& hero);

    /// Once a frame.
    void refresh();
    /// The hit points have changed.
    void triggerVisible();

private:
    struct Bar {
        engine::Node* back = nullptr;
        engine::Progress* fill = nullptr;
        double shown = 0;
    };
    Bar addBar(const char* name, float y, const char* picture);
    /// Lets a fill run to a value.
    static void runTo(engine::Progress& fill, double& shown, double percent);
    static void jumpTo(engine::Progress& fill, double& shown, double percent);
    static void showWhileFilled(Bar& bar, double percent);
    void refreshHp();

    const qyHero& hero_;
    /// Bars empty towards the enemy.
    const engine::Progress::Grow grow_;
    Bar hp_;
    /// The lower half of a player's unit in fights between players.
    engine::Progress* lowerHp_ = nullptr;
    double shownLowerHp_ = 100;
    Bar shield_, accumulator_;
};
