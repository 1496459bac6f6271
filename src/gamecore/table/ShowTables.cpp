/*
 * Ties the looks and effects of buffs to their data paths.
 */
#include "gamecore/table/TableList.h"
#include "gamecore/table/qyBuffLookTable.h"

// How battles look.
TABLE(g_BuffLookTable, "buffLook");
TABLE(g_BuffEffectTable, "buffEffect");
