#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "tables/common/Award.h"

/// Sells the other awards of an event's levels, and shows all that lies on them.
class TrackOfferWnd : public qyBaseWnd {
public:
    TrackOfferWnd() : qyBaseWnd("common/track_offer") {}
    void refresh();

protected:
    struct Offer {
        std::string title;
        int heroId = 0;
        int goodsId = -1;
        std::vector<Award> awards;
        bool isBought = false;
    };
    /// Nothing while the event isn't on.
    virtual std::optional<Offer> read() const = 0;
    /// Asks the server what the purchase has changed.
    virtual void askAgain() const = 0;

private:
    void build() override;
    void onSecond() override;
    void activate();
};
