#pragma once
#include "base/data/CsvTable.h"

/// A level of the temple's rooms. The arrays hold the rooms for force, intelligence and constitution.
struct qyTempleRecord {
    int lvl = 0;
    int exp = 0;
    /// The player level that goes beyond this one.
    int requireLvl = 0;
    /// Pairs of attribute and points: what the level gives in all.
    Columns<Value, 3> growth;
    Columns<int, 3> skillId;
    Columns<std::string, 3> backSprite;
};

class qyTempleTable final : public KeyedTable<&qyTempleRecord::lvl> {
public:
    /// So many stars a hero needs before its fragments can be offered, and so many heroes fit into one
    /// offering.
    static constexpr int kOfferStar = 15;
    static constexpr std::size_t kMostOffered = 5;

    int maxLevel() const { return highest(&Record::lvl); }
    /// The experience that so many fragments bring, and the soul jade that they cost.
    static double expOf(int fragments);
    static double costOf(int fragments);

    struct Progress {
        int level = 0;
        double exp = 0;
    };
    /// How far a room rises with the experience that it has gathered, for a player of that level.
    Progress rise(Progress room, int playerLevel) const;
    /// How many of the fragments that are offered it takes to bring a room to its last level.
    int taken(const Progress& room, int fragments) const;
};
extern qyTempleTable g_TempleTable;
