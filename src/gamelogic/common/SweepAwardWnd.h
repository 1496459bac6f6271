#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "tables/common/Award.h"

/// What sweeps brought, revealed row after row: first the title, then one award after the other. Until all is
/// seen the list keeps still. Layouts have a list of rows with "lbTitle", "awards" and "lbNothing".
class SweepAwardWnd : public qyBaseWnd {
protected:
    struct Pace {
        /// Between two things that appear.
        double step;
        /// For following the list to its next row.
        double scroll;
        /// Of titles and awards, once they have popped up.
        float restingScale;
    };
    static constexpr Pace kManySweeps{0.05, 0.05, 0.9F};
    static constexpr Pace kOneSweep{0.15, 0, 1};

    struct Sweep {
        std::string title;
        std::vector<Award> awards;
    };

    SweepAwardWnd(std::string_view layout, const Pace& pace) : qyBaseWnd(layout), pace_(pace) {}

    void reveal(std::vector<Sweep> sweeps);
    bool isRevealed() const { return isRevealed_; }
    virtual void afterReveal() = 0;
    void onHidden() override;

private:
    void revealRow(int number);
    void fillRow(Row& row, int index);
    /// Answers how many awards there are.
    int popUp(Row& row);
    /// Shows a thing after a while, a little too large at first.
    void pop(Node& thing, double after, float scale);

    const Pace pace_;
    std::vector<Sweep> sweeps_;
    bool isRevealed_ = false;
};
