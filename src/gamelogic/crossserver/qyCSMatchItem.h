#pragma once
#include "gamebase/window/Parts.h"

/// One of the opponents whom the hall offers: a card that lies face down until it is turned over.
class qyCSMatchItem : public Parts {
public:
    explicit qyCSMatchItem(Node& card);
    /// Nobody lays it face down.
    void refresh(const Value& contestant);

private:
    void showFace();
    void onFight() const;

    Value contestant_;
};
