/*
 * Declares the messages for tavern draws, their awards and the country.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Common_BarCardExchange, Count);
MESSAGE(WS_Bar_Draw, BarType, Count);
MESSAGE(WS_Bar_TargetAward, BarType);
MESSAGE(WS_Bar_SetCountry, Country);
