/*
 * Collects the contents of a random set by walking all rows.
 */
#include "gamecore/table/qyItemBoxTable.h"

Columns<qyItemBoxRecord> qyItemBoxTable::columns() const {
    using R = qyItemBoxRecord;
    return {&R::id, &R::awardType, &R::templateId, &R::count, &R::weight, &R::isNotify, &R::bPreview};
}

// Several rows share one set id, so the answer is a list in table order; an unknown set gives an
// empty one.
std::vector<const qyItemBoxRecord*> qyItemBoxTable::getRecord(int setId) const {
    std::vector<const qyItemBoxRecord*> contents;
    for (const auto& content : records()) {
        if (content.id == setId) contents.push_back(&content);
    }
    return contents;
}
