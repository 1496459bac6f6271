#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/FriendBoss.h"

/// Shows a boss in "lbName", "lbLevel", "spStrong", "barHp" and "lbHp", the fights left in "lbFights", the
/// time left in "lbTime", and who found it in the card "player".
void showFriendBoss(Parts& card, const FriendBoss& boss);
bool canFight(const FriendBoss& boss);
/// Says why, when the boss can't be fought any more.
bool canFightOrTell(const FriendBoss& boss);
