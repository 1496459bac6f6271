/*
 * Lists the columns for composing, decomposing and exchanging equipment by quality.
 */
#include "gamecore/table/qyEquipQualityTable.h"

Columns<qyEquipQualityRecord> qyEquipQualityTable::columns() const {
    using R = qyEquipQualityRecord;
    return {&R::quality,     &R::composeFragNum, &R::composeGold, &R::decomposeEquip, &R::decomposeEquipFrag,
            &R::exchangeExp, &R::exchangeFragExp};
}
