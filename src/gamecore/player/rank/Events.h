/*
 * Declares the events around rank lists; qyRankHandler sends Event_AreanWorshipFormationAck after
 * storing a line-up.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_UpdateArenaRankAck);
EVENT(Event_UpdateCommonRankAck);
EVENT(Event_UpdateHeroRankAck);
EVENT(Event_UpdateLegionRankAck);
EVENT(Event_UpdateOsRankAck);
EVENT(Event_AreanWorshipFormationAck);
EVENT(Event_Office_Ack);
