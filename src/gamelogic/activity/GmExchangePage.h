#pragma once
#include "gamelogic/activity/GmPage.h"
#include "tables/common/Award.h"

/// An activity that gives things for others, each offer so many times. What the three kinds do differently is
/// in their own files.
class GmExchangePage : public GmPage {
protected:
    /// The member that lists the offers, and the words above them.
    GmExchangePage(qyBaseWnd& window, const GmTab& tab, std::string_view layoutTemplate,
                   std::string_view offers, int words)
        : GmPage(window, tab, layoutTemplate, "activity/gm_exchanges"), offers_(offers), words_(words) {}

    virtual std::vector<Award> priceOf(const Value& offer) const = 0;
    /// Shows what an offer takes and gives; the rest of its row is the same for all.
    virtual void showOffer(Row& row, const Value& offer) = 0;
    /// Lets the player choose how often, up to that many times.
    virtual void choose(const Value& offer, int times) const = 0;
    virtual void showAbove() {}

    /// How often an offer that takes nothing can be had.
    int timesForNothing = 0;

private:
    void show() override;
    void showRow(Row& row, const Value& offer);
    void exchange(const Value& offer) const;
    int timesPayable(const Value& offer) const;

    std::string_view offers_;
    int words_;
};

/// Greys the icons of what the player has too little of.
void greyWhatLacks(Node& icons, const std::vector<Award>& price);
