#include "tables/common/TableList.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyScoreAwardTable.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

// What lies beyond the campaign: tower, expedition, trials and legions.
TABLE(g_PataLayerBaseTable, "tower/pataLayerBase");
TABLE(g_PataScoreAwardTable, "tower/pataScoreAward");
TABLE(g_BgzScoreAwardTable, "tower/bgzScoreAward");
TABLE(g_HeroTrialBaseTable, "trial/heroTrialBase");
TABLE(g_LegionTechTable, "legion/legionTech");
