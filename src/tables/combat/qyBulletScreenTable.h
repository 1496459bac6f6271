#pragma once
#include "base/data/CsvTable.h"
#include "tables/combat/CombatEnums.h"

/// A canned comment that drifts over a battle.
struct qyBulletScreenRecord {
    EBarrageDungeonType typeId{};
    int subType = 0;
    int orderid = 0;
    LocText sMsg;
};

class qyBulletScreenTable final : public ListTable<qyBulletScreenRecord> {
public:
    struct Line {
        int orderId = 0;
        std::string SMsg;
        /// Drawn by chance as the table loads.
        EBarrageFontPos FontPos{};
    };

    // The campaign's comments stand in for a type without any, those of sub-type 1 for a missing sub-type.

    /// The first of its group where that number has none; none where that is missing too.
    std::optional<Line> getRecord(EBarrageDungeonType type, int subType, int orderId) const;
    /// How many are numbered from 1 on without a gap.
    int getMaxNumByType(EBarrageDungeonType type, int subType) const;

private:
    struct Entry {
        std::size_t row = 0;
        EBarrageFontPos position{};
    };
    using Group = std::map<int, Entry>;
    void afterLoad() override;
    const Group& groupOf(EBarrageDungeonType type, int subType) const;

    std::map<EBarrageDungeonType, std::map<int, Group>> lines_;
};
extern qyBulletScreenTable g_BulletScreenTable;
