/*
 * Declares the world map's game events. `qyWorldHandler` sends Event_UpdateWorldInfo and
 * Event_UnlockWorldAck itself, once it has dealt with the answer, so listeners can read the state
 * from it.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_UpdateSpecialInfo);
EVENT(Event_UpdateNodeInfo);
EVENT(Event_UpdateWorldInfo);
EVENT(Event_UpdateWorldTaskNode);
EVENT(Event_UpdateBgzInfo);
EVENT(Event_UpdateFaceInfo);
EVENT(Event_UnlockWorldAck);
EVENT(Event_WorldBoss_GetInfo_Ack);
EVENT(Event_WorldBoss_Inspire_Ack);
EVENT(Event_WorldBossFightResult_Ack);
EVENT(Event_WorldHorseBaseFormationAck);
EVENT(Event_WorldHorseFight_Ack);
EVENT(Event_WorldHorse_FightResult_Ack);
EVENT(Event_WorldLog_Ack);
EVENT(Event_WorldResFight_Ack);
EVENT(Event_WorldRes_FightResult_Ack);
