/*
 * Names the messages that sync a formation and save one.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_SyncData_Formation);
MESSAGE(WS_Formation_Save, TechId, GodId, Layout);
