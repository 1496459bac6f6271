#pragma once
#include "gamelogic/activity/GmPage.h"
#include "protocol/records/GmExchange.h"

/// An activity that gives things for others, each offer so many times. What the three kinds do differently is
/// in their own files.
class GmExchangePage : public GmPageOf<GmExchange> {
protected:
    using Offer = GmExchange::Offer;

    /// The member lists the offers.
    GmExchangePage(qyBaseWnd& window, const GmTab& tab, EBatchType mode, std::string_view layoutTemplate,
                   std::vector<Offer> GmExchange::* offers)
        : GmPageOf(window, tab, layoutTemplate, "activity/gm_exchanges"), mode_(mode), offers_(offers) {}

    /// Shows what an offer takes and gives; the rest of its row is the same for all.
    virtual void showOffer(Row& row, const Offer& offer) = 0;
    /// Lets the player choose how often, up to that many times.
    virtual void choose(const Offer& offer, int times) const;
    virtual void showAbove() {}

    /// How often an offer that takes nothing can be had.
    int timesForNothing = 0;

private:
    void show() override;
    void showRow(Row& row, const Offer& offer);
    void exchange(const Offer& offer) const;
    int timesPayable(const Offer& offer) const;

    EBatchType mode_;
    std::vector<Offer> GmExchange::* offers_;
};

/// Greys the icons of what the player has too little of.
void greyWhatLacks(Node& icons, const std::vector<Award>& price);
