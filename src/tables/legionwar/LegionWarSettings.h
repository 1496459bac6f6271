#pragma once
#include "base/data/Value.h"

/// The rules of the legions' war.
extern Value m_kLegionWarBasetable;
