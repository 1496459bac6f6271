#pragma once
#include "base/data/CsvTable.h"

/// What a new buff does to one of the same id on the same unit; every other number stacks like Add. Those of
/// AddBySkill stack too, but a skill renews what it gave itself, unless that was for good.
enum class EBuffStacking { Replace = 1, Add = 2, AddBySkill = 3 };

struct qyBuffRecord {
    int id = 0;
    LocText name;
    LocText description;
    /// Chooses the rules; the buff types are the battle's.
    int buffType = 0;
    /// The fraction that the tower's lists show.
    double pataDesc = 0;
    double param1 = 0;
    double param2 = 0;
    /// How many of its carrier's turns it lasts.
    int round = 0;
    EBuffStacking replaceadd{};
    AnyNumber canClear;
    bool bossImmune = false;
};

extern KeyedTable<&qyBuffRecord::id> g_BuffTable;
