/*
 * Lists the gem columns and collects the gems of one level.
 */
#include "gamecore/table/qyGemsComposeTable.h"

Columns<xkGemsComposeRecord> qyGemsComposeTable::columns() const {
    using R = xkGemsComposeRecord;
    return {&R::level, &R::templateId, &R::weight};
}

// The pointers lead into the table's own records and hold until those change.
std::vector<const xkGemsComposeRecord*> qyGemsComposeTable::getRecordBylevel(int level) const {
    std::vector<const xkGemsComposeRecord*> gems;
    for (const auto& gem : records()) {
        if (gem.level == level) gems.push_back(&gem);
    }
    return gems;
}
