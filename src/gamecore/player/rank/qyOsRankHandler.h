#pragma once
#include "base/data/Value.h"
#include "tables/rank/RankEnums.h"

/// The rankings of a newly opened server, as they were last told.
class qyOsRankHandler {
public:
    /// Nothing for one that never came.
    const Value& getOsRankData(ERankType type) const;
    /// The server's time; -1 for one that never came.
    double lastOsRefreshTm(ERankType type) const;
    /// Anything but a table is logged and changes nothing.
    void updateOsRankData(const Value& data, ERankType type);

private:
    struct Told {
        Value data;
        double at = -1;
    };
    std::map<ERankType, Told> told_;
};
