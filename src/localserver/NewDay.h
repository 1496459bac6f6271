#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"

/// What comes back every day. It runs once before a player's first request of a day, however long they were
/// away, and on their very first too.
using OnNewDay = Hook<struct NewDayMoment, Role&>;

/// Does nothing and answers false when the role has seen this day already.
bool startDay(Role& role);
