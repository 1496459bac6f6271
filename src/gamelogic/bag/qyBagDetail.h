#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/bag/BagEntry.h"

struct qyItemRecord;

/// The panel beside the bag's cards: what the chosen entry is, and what can be done with it.
class qyBagDetail : Parts {
public:
    explicit qyBagDetail(qyBaseWnd& bag);
    /// Null for an empty bag.
    void refreshDetail(const BagEntry* entry);

private:
    void showEquip(const EquipEntry& equip);
    void showItem(const ItemEntry& stack, const qyItemRecord& record);
    void showFragment(const BagEntry& entry);
    void showTimeLimit(double end);
    void showLine(std::string_view label, std::string_view text);
    void offer(int caption, std::function<void()> action);

    qyBaseWnd& bag_;
};
