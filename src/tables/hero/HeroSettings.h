#pragma once
#include "base/data/Described.h"

/// What a hero's fragment brings the temple, and what it costs to give it away there.
struct TempleSettings {
    double heroFragExp = 0, templeCost = 0;
};
BOOST_DESCRIBE_STRUCT(TempleSettings, (), (heroFragExp, templeCost))

extern TempleSettings m_kTempleBasetable;
