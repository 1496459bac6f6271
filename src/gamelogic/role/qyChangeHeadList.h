#pragma once
#include "gamebase/window/RowList.h"
#include "tables/role/RoleEnums.h"

/// The heads, or the borders around them, among which the player chooses by a tap.
class qyChangeHeadList {
public:
    explicit qyChangeHeadList(RowList& cells) : cells_(cells) {}
    void refresh(EHeadTab tab);

    /// Both lords, then the player's heroes, the best first.
    static std::vector<int> getHeadIconList();
    /// The plain one, then all others in their table's order.
    static std::vector<int> getHeadBorderList();

private:
    RowList& cells_;
    std::optional<EHeadTab> shown_;
};
