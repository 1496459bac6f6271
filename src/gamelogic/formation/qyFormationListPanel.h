#pragma once
#include "gamebase/window/Parts.h"

class EmbattleGrid;
struct TechEntry;

/// The studied formations on the line-up screen. Holding one shows its tip, and its cells on the grid.
class qyFormationListPanel : private Parts {
public:
    qyFormationListPanel(Node& panel, EmbattleGrid& grid);
    void refresh();

private:
    void showEntry(Control& entry, const TechEntry& studied);
    bool closeOnTapOutside(const engine::Touch& touch);

    EmbattleGrid& grid_;
};
