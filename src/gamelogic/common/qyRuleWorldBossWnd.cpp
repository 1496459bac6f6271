#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldBossRankAwardTable.h"

namespace {

constexpr std::size_t kBandsShown = 5;

/// What the best of the world boss's ranking get, and who kills it.
class qyRuleWorldBossWnd : public qyBaseWnd {
public:
    qyRuleWorldBossWnd() : qyBaseWnd("common/rule_world_boss") {}

    void refresh() {
        const auto& bands = g_WorldBossRankAwardTable.records();
        for (std::size_t i = 0; i < kBandsShown; ++i) {
            Parts row(part(fmt::format("band.{}", i + 1)).shared_from_this(), "common/rule_world_boss");
            row.root().setVisible(i < bands.size());
            if (i >= bands.size()) continue;
            const int first = i == 0 ? 1 : bands[i - 1].rank + 1, last = bands[i].rank;
            row.setText("lbPlaces", first == last ? std::to_string(last) : fmt::format("{}-{}", first, last));
            showAwards(row.part("awards"), bands[i].award);
        }
        const Value& kill = m_kWorldBossCfg["awardList"]["killBossAward"]["award"];
        showAwards(part("killAward"), readAwards(kill));
        part<ScrollView>("sv").scrollToTop();
    }
};

const RegisterWnd<qyRuleWorldBossWnd> registered(showRuleWorldBossWnd);

}  // namespace
