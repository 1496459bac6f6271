#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"

/// Every ten seconds while a player is connected: for what the client must hear of without having asked.
using OnHeartBeat = Hook<struct HeartBeatMoment, Role&>;
