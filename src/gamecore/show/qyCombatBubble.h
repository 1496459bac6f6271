#pragma once
#include "engine/Label.h"
#include "engine/Sprite.h"

class qyHeroView;
struct BubbleWords;

/// Numbers and words that float up over the units. A finished one waits for the next that looks like it.
///
/// Buffs bring several at once, so over each unit they take turns: the gains of hit points one by one, then
/// the words, a line at a time, and not on the damage that they come with. Damage never waits.
class qyCombatBubble {
public:
    qyCombatBubble();

    /// Lies above everything on the battlefield.
    const engine::NodePtr bubbleLayer;

    /// A change of hit points. `spread` scatters several at once.
    void showNumber(const qyHeroView& unit, double value, bool critical, int spread = 0, double delay = 0);
    void showText(const qyHeroView& unit, const BubbleWords& words, double delay = 0);
    /// What a ball has given the treasure.
    void showEnergyBubble(engine::Vec2 place, double energy);
    void showDiedBubble(const qyHeroView& unit, double delay);
    void showReviveBubble(const qyHeroView& unit, double delay);

    /// Once a frame: those whose turn has come appear, and words follow their unit.
    void update();

private:
    enum class Look { Number, Critical, Text, Mark };
    class Bubble;
    Bubble& take(Look look);
    void lineUp(Bubble& bubble, const qyHeroView& unit);
    /// False while it has to wait on.
    bool takesItsTurn(Bubble& bubble);
    void showMark(const qyHeroView& unit, const char* picture, double delay);

    std::vector<std::shared_ptr<Bubble>> bubbles_;
    /// In the order in which they came.
    std::vector<Bubble*> waiting_;
};
