/*
 * Lists the columns of hero groups on the atlas.
 */
#include "gamecore/table/qyHeroAtlasRelationTable.h"

Columns<qyHeroAtlasRelationRecord> qyHeroAtlasRelationTable::columns() const {
    using R = qyHeroAtlasRelationRecord;
    return {&R::id, &R::name, &R::tidList, &R::awardList, &R::position};
}
