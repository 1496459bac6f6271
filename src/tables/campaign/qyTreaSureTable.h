#pragma once
#include "base/data/CsvTable.h"
#include "tables/bag/qyItemTable.h"

/// A chapter's treasure hunt.
struct qyTreaSureRecord {
    int chapterId = 0;
    /// The level whose normal pass opens the hunt.
    int levelId = 0;
    std::string scenePath;
    /// The hunts after which each box can be opened.
    Columns<int, 3> boxTimes;
    /// Pairs of item-box set and count: of one hunt, and of the one-tap hunt.
    std::vector<qyItemContent> randAward;
    std::vector<qyItemContent> randAward2;
    Columns<std::vector<Award>, 3> boxAward;
};

/// What a hunt costs.
constexpr int kMagnifier = 2041601;
/// The one-tap hunt counts as so many, and costs as much, but draws its award once.
constexpr int kHuntsAtOneTap = 10;

extern KeyedTable<&qyTreaSureRecord::chapterId> g_TreaSureTable;
