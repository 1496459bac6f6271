#pragma once
#include "gamebase/window/qyTabWnd.h"

struct UnsentRequest;

/// A giver on the left, a taker on the right, and between them the price of passing on what has grown. What
/// becomes of both is seen before it is paid.
class InheritancePage : public Page {
public:
    enum Side { Left, Right };
    /// The text for two between whom an exchange would change nothing.
    static constexpr int kGrownAlike = 23138;
    struct Kind {
        std::string_view layoutTemplate;
        GameEvent success;
        /// The text that asks whether to pay.
        int question;
    };
    InheritancePage(qyBaseWnd& centre, const Kind& kind) : Page(centre, kind.layoutTemplate), kind_(kind) {}

    void build() override;
    void refresh() override;

protected:
    /// Shows both sides as the player's possessions have them now.
    void showSides();

    virtual void forgetSides() = 0;
    virtual void choose(Side side) = 0;
    /// Fills the side's "chosen"; false for a side that is empty.
    virtual bool show(Side side, Parts& parts) = 0;
    /// Whether the two that are chosen can exchange what they have grown, and haven't just done so.
    bool isOffered() const { return !succeeded_ && objection() == 0; }
    static Side otherSide(Side side) { return side == Left ? Right : Left; }
    /// Fills a "growth": what it is and, where that will be another, what it will be.
    static void showGrowth(Parts& parts, std::string_view name, double now, double after);
    /// The text that tells why these two can't; 0 where they can.
    virtual int objection() const = 0;
    /// For the two that are chosen now.
    virtual UnsentRequest request() const = 0;
    /// Whether a request with these arguments was for the two that are chosen now. One of which nothing is
    /// known, for its answer got lost, was.
    virtual bool isForChosen(const Value& asked) const = 0;

private:
    Parts partsOf(Side side);
    void showSuccess(bool succeeded);
    void onChuangong();

    Kind kind_;
    int needMoney_ = 0;
    bool succeeded_ = false;
};
