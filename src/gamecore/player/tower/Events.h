#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_PataFight_Ack);
EVENT(Event_PataRefreshAck);
EVENT(Event_Pata_FightResult_Ack);
EVENT(Event_Pata_NextLayerAck);
