/*
 * Builds both events from one class, each with its own record and tables, the second after eight
 * days.
 */
#include "gamecore/player/newcomer/qyActivityNewerHandler.h"

#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"

qyActivityNewerHandler::qyActivityNewerHandler()
    : first("ActivityNewer", g_NewerTaskTable, g_NewerTargetAwardTable, 0),
      next("ActivityNewerNext", g_NewerNextTaskTable, g_NewerNextTargetAwardTable, 8) {}
