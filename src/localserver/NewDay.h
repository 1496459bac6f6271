#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"
#include "tables/common/Award.h"

/// What comes back every day. It runs once before a player's first request of a day, however long they were
/// away, and on their very first too.
using OnNewDay = Hook<struct NewDayMoment, Role&>;

/// Comes before a new day, with all as the last one left it: what the player had reached then and not taken,
/// and can't take any more, is added to the list and comes by mail.
using OnDayOver = Hook<struct DayOverMoment, Role&, std::vector<Award>&>;

/// Of the fights that are left as a day ends, those that the player has bought and keeps, whether today or
/// before.
int boughtFightsLeft(int left, int freeADay, int boughtToday);

/// Does nothing and answers false when the role has seen this day already.
bool startDay(Role& role);
