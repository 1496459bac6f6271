/*
 * Fills a layer that holds three chests: each chest takes its state from the layer's cards, the
 * cells are placed by layer number, and all is then revealed in turn. The chests are built once
 * with places 1 to 3, the indexes by which their cards are found.
 */
#include "gamelogic/tower/qyPataWnd_Award.h"

#include "gamelogic/common/qyItem.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/tower/placeItems.h"
#include "tables/tower/qyPataLayerBaseTable.h"

qyPataWnd_Award::qyPataWnd_Award(Parts& wnd) : wnd_(wnd) {
    for (int place = 1; place <= 3; ++place)
        items_.emplace_back(wnd.part(fmt::format("card.{}", place)), place);
}

void qyPataWnd_Award::refresh(const PataInfo& tower) {
    const PataInfo::Cards& cards = tower.AwardLayerInfo.AwardLayerInfo;
    std::vector<Node*> cells;
    for (qyPataWnd_AwardItem& item : items_) {
        item.refresh(cards, tower.BaseInfo.Layer);
        cells.push_back(&item.root());
    }
    placeItems(cells, tower.BaseInfo.Layer);
    showAwards(wnd_.part("preview"), cards.AwardList);

    wnd_.setShown("nodeAward", true);
    wnd_.setShown("btnNext", tower.BaseInfo.Layer < g_PataLayerBaseTable.number());
    cells.push_back(&wnd_.part("nodePreview"));
    for (Node* cell : cells) cell->setVisible(true);
    // Joins the cells only after the loop above, which would otherwise show it on the top layer
    // too.
    cells.push_back(&wnd_.part("btnNext"));
    ResultReveal reveal(wnd_.part("nodeAward"), 0);
    for (Node* cell : cells) reveal.add(*cell, 0.25);
}
