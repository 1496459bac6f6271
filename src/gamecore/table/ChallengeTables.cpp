#include "gamecore/table/TableList.h"
#include "gamecore/table/qyHeroTrialBaseTable.h"
#include "gamecore/table/qyLegionTechTable.h"
#include "gamecore/table/qyPataLayerBaseTable.h"
#include "gamecore/table/qyScoreAwardTable.h"

// What lies beyond the campaign: tower, expedition, trials and legions.
TABLE(g_PataLayerBaseTable, "pata/pataLayerBase");
TABLE(g_PataScoreAwardTable, "pata/pataScoreAward");
TABLE(g_BgzScoreAwardTable, "bgzScoreAward");
TABLE(g_HeroTrialBaseTable, "trial/heroTrialBase");
TABLE(g_LegionTechTable, "legion/legionTech");
