/*
 * Defines the table of fight result awards and checks the award list of each star.
 */
#include "tables/common/DesignData.h"
#include "tables/legionwar/qyFightResultAwardTable.h"

TABLE(g_FightResultAwardTable, "legionwar/fightResultAward");

CHECKS() {
    Rows(g_FightResultAwardTable, &qyFightResultAwardRecord::star)
        .needAwards(&qyFightResultAwardRecord::awardList);
}
