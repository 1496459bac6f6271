/*
 * Reveals sweeps as a chain of timed steps. `reveal` stores them, empties and locks the list and
 * starts `revealRow`; each call adds a row, pops up its contents and schedules the next call as an
 * action on the list. After the last row the list scrolls again and `afterReveal` runs. With no
 * sweeps that happens at once, inside `reveal`.
 */
#include "gamelogic/common/SweepAwardWnd.h"

#include "gamelogic/common/qyItem.h"

namespace {

std::vector<NodePtr> iconsOf(Row& row) { return row.part("awards").children(); }

}  // namespace

void SweepAwardWnd::reveal(std::vector<Sweep> sweeps) {
    sweeps_ = std::move(sweeps);
    isRevealed_ = false;
    // A chain left from an earlier reveal would go on adding rows to the new one.
    list().stopActions();
    list().setScrollable(false);
    list().set(0, {});
    revealRow(1);
}

// This breaks the chain: if hidden midway, `isRevealed_` stays false and `afterReveal` isn't
// called.
void SweepAwardWnd::onHidden() { list().stopActions(); }

/// The list grows row by row and follows its end.
void SweepAwardWnd::revealRow(int number) {
    const int rows = static_cast<int>(sweeps_.size());
    if (number > rows) {
        isRevealed_ = true;
        list().setScrollable(true);
        return afterReveal();
    }
    list().set(number, [this](Row& row, int index) { fillRow(row, index); });
    list().scrollTo(number - 1);
    Row* latest = list().rowOf(number - 1);
    const int awards = latest ? popUp(*latest) : 0;
    const double pause = number < rows ? pace_.step : 0;
    // For many sweeps, a row with 3 awards waits 0.05 * 4 + 0.05 + 0.05 = 0.3 seconds, or 0.25 if
    // it is the last.
    list().run(sequence(engine::wait(pace_.step * (1 + awards) + pace_.scroll + pause),
                        engine::call([this, number] { revealRow(number + 1); })));
}

void SweepAwardWnd::fillRow(Row& row, int index) {
    const Sweep& sweep = sweeps_[static_cast<std::size_t>(index)];
    const auto rest = [this](Node& thing) {
        // A row filled again may still be popping, so its motion ends and its scale is set back.
        thing.stopActions();
        thing.setScale(pace_.restingScale);
    };
    row.setText("lbTitle", sweep.title);
    row.setShown("lbTitle", true);
    rest(row.part("lbTitle"));
    for (const NodePtr& icon : iconsOf(row)) rest(*icon);
    showAwards(row.part("awards"), sweep.awards);
    row.setShown("lbNothing", sweep.awards.empty());
}

int SweepAwardWnd::popUp(Row& row) {
    pop(row.part("lbTitle"), 0, 1.2F);
    int awards = 0;
    for (const NodePtr& icon : iconsOf(row)) {
        // Visibility is read before `pop` hides the icon. The first award waits one step, since
        // the title starts at 0.
        if (icon->isVisible()) pop(*icon, pace_.step * ++awards, 1.1F);
    }
    return awards;
}

void SweepAwardWnd::pop(Node& thing, double after, float scale) {
    thing.setVisible(false);
    thing.run(sequence(engine::wait(after), engine::showNode(), engine::scaleTo(pace_.step / 2, scale),
                       engine::scaleTo(pace_.step / 2, pace_.restingScale)));
}
