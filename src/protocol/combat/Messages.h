/*
 * Names the barrage messages, both with DungeonType, LevelId and LevelWave.
 */
#pragma once
#include "protocol/Messages.h"

COMPLETED(WS_Barrage_Send, (record), (DungeonType, SMsg, LevelId, LevelWave, FontColor, FontPos));
QUIET(WS_Barrage_Pull, DungeonType, LevelId, LevelWave);
