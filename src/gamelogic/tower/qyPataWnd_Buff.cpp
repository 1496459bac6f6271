/*
 * Fills a layer with three buffs on sale. The cells are placed by layer number, each offer goes to
 * the item of its place, and the cells are then made visible and revealed one after another.
 */
#include "gamelogic/tower/qyPataWnd_Buff.h"

#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/tower/placeItems.h"

qyPataWnd_Buff::qyPataWnd_Buff(Parts& wnd) : wnd_(wnd) {
    for (int place = 1; place <= 3; ++place) items_.emplace_back(wnd.part(fmt::format("buff.{}", place)));
}

void qyPataWnd_Buff::refresh(const PataInfo& tower) {
    std::vector<Node*> cells;
    for (const qyPataWnd_BuffItem& item : items_) cells.push_back(&item.root());
    placeItems(cells, tower.BaseInfo.Layer);
    showOffers(items_, tower.BuffLayerInfo.BuffBuyList);

    wnd_.setShown("nodeBuff", true);
    ResultReveal reveal(wnd_.part("nodeBuff"), 0);
    for (Node* cell : cells) {
        cell->setVisible(true);
        reveal.add(*cell, 0.25);
    }
}
