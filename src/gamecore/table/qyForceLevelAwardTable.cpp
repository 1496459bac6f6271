/*
 * Lists the columns of a level's drops and gathers the filled ones.
 */
#include "gamecore/table/qyForceLevelAwardTable.h"

Columns<qyForceLevelAwardRecord> qyForceLevelAwardTable::columns() const {
    using R = qyForceLevelAwardRecord;
    using D = qyForceDrop;
    return {&R::awardID,
            RecordParts{&R::places, Columns<D>{&D::awardType, &D::awardId, &D::awardCount, &D::dropRate}}};
}

// A place whose award type is the zero value counts as empty and is skipped; the others are copied
// in order.
std::vector<qyForceDrop> qyForceLevelAwardRecord::awardList() const {
    std::vector<qyForceDrop> drops;
    std::ranges::copy_if(places, std::back_inserter(drops),
                         [](const auto& drop) { return drop.awardType != ECommonAwardType{}; });
    return drops;
}
