#pragma once
#include "localserver/Ending.h"
#include "localserver/Note.h"

/// What comes back every day. It runs once before a player's first request of a day, however long they were
/// away, and on their very first too. Who isn't there has no days: they begin when the player comes back.
using OnNewDay = Hook<struct NewDayMoment, Role&>;

/// Comes before a new day, with all as the last one left it.
using OnDayOver = Ending<struct DayOverMoment>;

/// Of the fights that are left as a day ends, those that the player has bought and keeps, whether today or
/// before.
int boughtFightsLeft(int left, int freeADay, int boughtToday);

/// Does nothing and answers false when the role has seen this day already.
bool startDay(Role& role);

/// When the player was here last.
extern const Note<std::int64_t> kLastSeen;
void noteSeen(Role& role);
