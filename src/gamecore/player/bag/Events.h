/*
 * Declares the bag's game events, one EVENT line for each change or answer that listeners can wait
 * for.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_BagItem);
EVENT(Event_Update_BagEquip);
EVENT(Event_Update_FragEquip);
EVENT(Event_HeroChuangongSuccess);
EVENT(Event_HeroDecomposeSuccess);
EVENT(Event_HeroResetSuccess);
EVENT(Event_EquipChuangongSuccess);
EVENT(Event_EquipDecomposeSuccess);
EVENT(Event_GemsDecomposeSuccess);
EVENT(Event_WS_Equip_Compose_Ack);
EVENT(Event_WS_HeroFrag_Compose_Ack);
