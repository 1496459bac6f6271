/*
 * Binds the two tables of buff looks and buff effects to their design data.
 */
#include "tables/combat/qyBuffLookTable.h"
#include "tables/common/TableList.h"

// How battles look.
TABLE(g_BuffLookTable, "combat/buffLook");
TABLE(g_BuffEffectTable, "combat/buffEffect");
