#pragma once
#include "localserver/Note.h"
#include "protocol/records/BgzInfo.h"

inline const Note<BgzInfo> kExpedition{"BgzInfo", Told::AtLogin};
