#include "gamecore/table/TableList.h"
#include "gamecore/table/qyBuffLookTable.h"
#include "gamecore/table/qyCombatBubbleTable.h"
#include "gamecore/table/qyStrikeDistanceTable.h"

// How battles look.
TABLE(g_BuffLookTable, "buffLook");
TABLE(g_BuffEffectTable, "buffEffect");
TABLE(g_CombatBubbleTable, "combatBubble");
TABLE(g_StrikeDistanceTable, "strikeDistance");
