#pragma once
#include "gamebase/window/RowList.h"

class EmbattleGrid;
struct HeroEntry;

/// The band of the player's heroes on the line-up screen, out of which they are dragged onto the grid.
class qyFormationHeroListPanel : private Parts {
public:
    using Place = std::function<void(int heroId, int slot)>;
    qyFormationHeroListPanel(Node& band, EmbattleGrid& grid, Place place);
    void refresh();

private:
    void showCard(Row& card, const HeroEntry& hero);
    void follow(const engine::Touch& touch);
    void letGo(const engine::Touch& touch);

    EmbattleGrid& grid_;
    Place place_;
    /// The hero under the finger, 0 where none can be taken.
    int pressed_ = 0;
    bool isInHand_ = false;
};

/// Tells about one of the player's own heroes.
void showOwnHeroTip(int heroId);
