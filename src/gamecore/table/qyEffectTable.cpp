/*
 * Lists the members of an effect record that the table's columns fill.
 */
#include "gamecore/table/qyEffectTable.h"

// The list carries no column names, so its order ties each cell to its member.
Columns<qyEffectRecord> qyEffectTable::columns() const {
    using R = qyEffectRecord;
    return {&R::id,
            &R::name,
            &R::sound,
            &R::skeletonPath,
            &R::durationTime,
            &R::dummy,
            &R::attackEffectPosX,
            &R::attackEffectPosY,
            &R::rotateY,
            &R::heroBehide,
            &R::parentNode,
            &R::sequenceName,
            &R::scale,
            &R::timeScale};
}
