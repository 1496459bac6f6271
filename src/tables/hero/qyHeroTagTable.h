#pragma once
#include "base/data/CsvTable.h"

/// A label of heroes: what it does, and what it adds with one to four fielded heroes that carry it.
struct qyHeroTagRecord {
    int id = 0;
    std::string icon;
    Columns<LocText, 5> worker;
};

class qyHeroTagTable final : public KeyedTable<&qyHeroTagRecord::id> {
public:
    /// An effect and the number of heroes that brings it; 0 for the label's own description.
    struct Step {
        int count = 0;
        std::string desc;
    };
    std::vector<Step> getTagListById(int id) const;
    std::vector<int> getTagList() const;
    /// The label's own icon, or the one for a step.
    const std::string& getHeroTagIconPath(int id) const { return getOrEmpty(id).icon; }
    std::string getHeroTagIconPath(int id, int count) const;
    /// The highest step that so many fielded heroes reach, or their number when they reach none.
    static int getTagCount(int fielded, const std::vector<Step>& steps);
};
extern qyHeroTagTable g_HeroTagTable;
