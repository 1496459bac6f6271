/*
 * Declares the messages that load techs and raise them.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Tech_Upgrade, TechId);
MESSAGE(WS_Tech_FastUpgrade, TechId);
MESSAGE(WS_Tech_GetData);
