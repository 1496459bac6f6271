/*
 * Shares the expedition's record with other sources, such as its ranking.
 */
#pragma once
#include "localserver/Note.h"
#include "protocol/records/BgzInfo.h"

extern const Note<BgzInfo> kExpedition;
