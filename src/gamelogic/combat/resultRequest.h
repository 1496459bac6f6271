#pragma once
#include "base/data/Value.h"

class qyCombatSystem;

/// The fields with which a finished battle is reported to the server, by its `CombatKind`;
/// unsigned.
Value resultRequest(const qyCombatSystem& combat);
