#pragma once
#include "localserver/Role.h"

/// Lets the days of an item that expires begin, for its whole stack.
void startTimeLimit(Role& role, int templateId);
bool hasExpired(const ItemEntry& stack);
