/*
 * Names the messages that change and raise battle treasures.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_God_Change, GodId);
MESSAGE(WS_God_Upgrade, ItemTid, Count);
MESSAGE(WS_God_FastUpgrade);
MESSAGE(WS_God_UpgradeStar);
MESSAGE(WS_God_UpgradeSkill, Index);
