#pragma once
#include "programs/balance/Journey.h"

/// A way to play over all the days, its degrees together.
struct Way {
    std::string name;
    /// Its opponents stay the same: what counts is whether something new is won, not how often.
    bool isFixed = false;
    std::map<int, Span> spans;
    /// The most days without anything new that could be won, where there are such steps.
    int standstill = 0;

    Span total() const;
};

/// The most days within one chapter, without those on which the player's level keeps the next one shut.
int longestChapter(const Journey& journey);

/// The campaign first. Those of which `reach` tells nothing but a boss's life are left out: it falls by and
/// by.
std::vector<Way> waysToPlay(const Journey& journey);
/// What of it isn't as it should be, ten days after ten days; nothing for most.
std::vector<std::string> faultsOf(const Way& way, double mostWon = 0.95);

/// In short for the weeks that a test can't play: people of the cast, from the second to the third month,
/// fight for some days in the ways that are open to them. Names what isn't as it should be.
bool areLaterWeeksAsTheyShouldBe();
/// The same after a long journey.
bool areWaysAsTheyShouldBe(const Journey& journey, double mostWon = 0.95);

/// A row for each way, a column for ten days. `tunes` adds by how much its opponents may be stronger there.
void tellWays(const Journey& journey, bool tunes);
/// What came in and went out of each currency, by thirty days.
void tellIncome(const Journey& journey);
/// Whether a month brings no more of the currency that is otherwise paid for than a few month cards cost. The
/// first month has the gifts for newcomers.
bool isMoneyWorthSomething(const Journey& journey);
