#pragma once
#include "localserver/Role.h"

/// Growth may raise the VIP level, and each level offers a gift.
void growVip(Role& role, int exp);
