#pragma once
#include "localserver/Role.h"

/// Gives the player every set that there is, with its artifacts; those that are new still sleep.
void listArtifacts(Role& role);
