#pragma once
#include "gamebase/window/Parts.h"

class EmbattleGrid;
struct TechEntry;

/// The studied formations on the line-up screen. Holding one shows its tip, and its cells on the grid; a tap
/// chooses it.
class qyFormationListPanel : private Parts {
public:
    qyFormationListPanel(Node& panel, EmbattleGrid& grid, std::function<void(int techId)> choose);
    void refresh();

private:
    void showEntry(Control& entry, const TechEntry& studied);
    bool closeOnTapOutside(const engine::Touch& touch);

    EmbattleGrid& grid_;
    std::function<void(int techId)> choose_;
    double pressedAt_ = 0;
};
