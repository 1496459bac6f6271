#pragma once
#include "base/data/Value.h"

extern Value m_kGuideTalkTable;

/// A conversation of the tutorial; nothing for an unknown one.
inline const Value& getGuideTalk(int id) { return m_kGuideTalkTable.entryWith("id", id)["talk"]; }
