#pragma once
#include "localserver/Note.h"
#include "protocol/records/OfficeInfo.h"

extern const Note<OfficeInfo> kOffice;

/// Raises or lowers the player to an office of the table.
void appoint(Role& role, int officeId);

/// The others have risen with their levels.
int officeOf(const GameData& other);
