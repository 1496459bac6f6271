#include "tables/common/DesignData.h"
#include "tables/kingroad/KingRoadSettings.h"

SETTINGS(m_kKingRoadBaseTable, "kingroad/kingRoadBase");
