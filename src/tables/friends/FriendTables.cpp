/*
 * Registers the table of friend bosses, checks its heroes and awards, and gives access to the
 * friend settings, which are kept within the common settings.
 */
#include "tables/common/CommonSettings.h"
#include "tables/common/DesignData.h"
#include "tables/common/qyDataConfig.h"
#include "tables/friends/qyFriendBossTable.h"

TABLE(g_FriendBossTable, "friends/friendBoss");

namespace {

using Boss = qyFriendBossRecord::Boss;

// A further award list of a boss has to be named here to be checked.
constexpr auto kAwards = {&Boss::victoryAward, &Boss::discoveryAward, &Boss::participationAward,
                          &Boss::killAward};

std::vector<Award> allAwards(const qyFriendBossRecord& record) {
    std::vector<Award> all;
    for (const Boss& boss : record.bossInfo) {
        for (const auto awards : kAwards) all.insert(all.end(), (boss.*awards).begin(), (boss.*awards).end());
    }
    return all;
}

}  // namespace

// Holds only defaults until the design data is loaded.
const FriendSettings& friendSettings() { return qyDataConfig::m_kCommonCfg.friendsConfig; }

CHECKS() {
    Rows(g_FriendBossTable, &qyFriendBossRecord::level)
        .need("hero", isHero, [](const auto& record) { return idsOf(record.bossInfo, &Boss::templateId); })
        .needAwards(allAwards);
}
