#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_Shop);
EVENT(Event_GoldTouch_Ack);
EVENT(Event_ShopItemBuySuccess);
