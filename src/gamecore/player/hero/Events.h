/*
 * Declares the game events that concern heroes, their fragments, partners, tags and comments.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_FragHero);
EVENT(Event_Update_Hero);
EVENT(Event_Update_HeroPartner);
EVENT(Event_Update_HeroTag);
EVENT(Event_Update_HeroComment);
EVENT(Event_HeroAtlas_Ack);
EVENT(Event_HeroSoulHall_Ack);
EVENT(Event_Temple_Upgrade);
