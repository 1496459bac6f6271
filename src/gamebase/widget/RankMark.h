#pragma once
#include "gamebase/Ui.h"

/// A place in a ranking: a medal for the first three, a number, or words for none. In layouts: <rank
/// name="rank"/>.
class RankMark : public Node {
public:
    /// Below 1: none.
    void show(int rank);
};
