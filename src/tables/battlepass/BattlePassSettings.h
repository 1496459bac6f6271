#pragma once
#include "base/data/Value.h"

/// The battle pass's tracks: what each is called, and the goods that open its high awards.
extern Value kZhanLingBase;

/// The player level that opens it.
constexpr int kBattlePassLevel = 18;
