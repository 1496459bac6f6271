#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/bag/recycle/Pick.h"

/// A grid of cards to choose from, on tabs where its layout has some.
class PickCardsWnd : public qyTabWnd {
public:
    using qyTabWnd::qyTabWnd;

protected:
    /// Those of the present tab, each with all that there is of it.
    virtual Picks offers() const = 0;
    /// Adds to the icon and the name, which the card shows already.
    virtual void decorate(Row& /*card*/, const Pick& /*offer*/) {}
    virtual void onTouch(const Pick& offer) = 0;

    /// Lists the offers from the top.
    void doSelectTab() override;
};
