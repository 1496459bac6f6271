#pragma once
#include "gamebase/window/qyTabWnd.h"

/// Purple diamonds for money, the cheapest first.
class qyPurpleDiamondItemList : public Page {
public:
    explicit qyPurpleDiamondItemList(qyBaseWnd& window) : Page(window, "purple") {}
    void refresh() override;
};
