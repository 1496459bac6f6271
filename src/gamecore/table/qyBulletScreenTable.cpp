/*
 * Reads the comments shown in battles and picks those for a dungeon type and subtype, with wider
 * choices when there are none.
 */
#include "gamecore/table/qyBulletScreenTable.h"

Columns<qyBulletScreenRecord> qyBulletScreenTable::columns() const {
    using R = qyBulletScreenRecord;
    return {&R::typeId, &R::subType, &R::orderid, &R::sMsg};
}

std::vector<const qyBulletScreenRecord*> qyBulletScreenTable::getRecord(EBarrageDungeonType type,
                                                                        int subType) const {
    std::vector<const qyBulletScreenRecord*> comments;
    const auto collect = [&](EBarrageDungeonType ofType, int ofSubType) {
        for (const auto& comment : records()) {
            if (comment.typeId == ofType && comment.subType == ofSubType) comments.push_back(&comment);
        }
        return !comments.empty();
    };
    // The || stops at the first pair that has rows. For subtype 7 the order is the type with 7,
    // the type with 1, Tuitu with 7, then Tuitu with 1; if all four fail, the list stays empty.
    collect(type, subType) || collect(type, 1) || collect(EBarrageDungeonType::Tuitu, subType) ||
        collect(EBarrageDungeonType::Tuitu, 1);
    return comments;
}
