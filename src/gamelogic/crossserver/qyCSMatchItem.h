#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/CrossServerDetail.h"

/// One of the opponents whom the hall offers: a card that lies face down until it is turned over.
class qyCSMatchItem : public Parts {
public:
    /// A tap on it while it lies face down asks for opponents.
    qyCSMatchItem(Node& card, std::function<void()> ask);
    /// Nobody lays it face down.
    void refresh(const std::optional<Contestant>& contestant);

private:
    void showFace();
    void onFight() const;

    std::optional<Contestant> contestant_;
};
