/*
 * Lists the columns of an enemy line-up and gathers its filled places.
 */
#include "gamecore/table/qyForceHeroTable.h"

Columns<qyForceHeroRecord> qyForceHeroTable::columns() const {
    using R = qyForceHeroRecord;
    using E = qyForceEnemy;
    return {&R::npcID, RecordParts{&R::places, Columns<E>{&E::templateId, &E::level, &E::formationIndex,
                                                          &E::difficult, &E::boss}}};
}

// Returns copies in place order without gaps: templateIds 11, 0, 12 give two enemies, so an index
// here is not a place.
std::vector<qyForceEnemy> qyForceHeroRecord::heroList() const {
    std::vector<qyForceEnemy> enemies;
    std::ranges::copy_if(places, std::back_inserter(enemies),
                         [](const auto& enemy) { return enemy.templateId > 0; });
    return enemies;
}
