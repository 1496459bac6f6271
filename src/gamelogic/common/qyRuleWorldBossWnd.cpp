/*
 * Lists the awards by bands of places in the world boss's ranking, then the award for the kill.
 */
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldBossRankAwardTable.h"

namespace {

/// What the best of the world boss's ranking get, and who kills it.
class qyRuleWorldBossWnd : public qyBaseWnd {
public:
    qyRuleWorldBossWnd() : qyBaseWnd("common/rule_world_boss") {}

    void refresh() {
        // A record holds only the last place of its band, so `first` is carried from row to row,
        // which is why the lambda is mutable. Ranks 1, 3 and 10 give "1", "2-3" and "4-10". This
        // needs the records in ascending order of rank.
        fillPlaces("band.", g_WorldBossRankAwardTable.records(),
                   [first = 1](Parts& row, const qyWorldBossRankAwardRecord& band) mutable {
                       const int last = band.rank;
                       row.setText("lbPlaces",
                                   first == last ? std::to_string(last) : fmt::format("{}-{}", first, last));
                       showAwards(row.part("awards"), band.award);
                       first = last + 1;
                   });
        showAwards(part("killAward"), m_kWorldBossCfg.awardList.killBossAward.award);
        part<ScrollView>("sv").scrollToTop();
    }
};

const RegisterWnd<qyRuleWorldBossWnd> registered(showRuleWorldBossWnd);

}  // namespace
