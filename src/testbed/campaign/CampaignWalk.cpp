#include "localserver/campaign/CampaignProgress.h"
#include "testbed/Walk.h"

namespace {

constexpr int kLastOfSecondChapter = 20009;
constexpr int kInFirstStarBox = 2041601;

void winTwoChapters(Role& role) {
    for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
        if (level.id <= kLastOfSecondChapter)
            levelProgress(role, {level.forceId, level.id, ELevelType::Normal}) = {level.id, 3, 0, 0};
    }
}

double stamina() { return g_GameData.Wealth[ECommonAwardType::Tili]; }

}  // namespace

WALK(campaign_sweep, Veteran) {
    player.tapEach({"btnFight", "chapter.1", "level.3"});
    const double before = stamina();
    player.tap("btnSweep");
    CHECK(stamina() < before);
    const double cost = before - stamina();
    player.tap("btnContinue");
    CHECK_EQ(stamina(), before - 2 * cost);
}

WALK(campaign_star_box, Newcomer, winTwoChapters) {
    player.tapEach({"btnFight", "chapter.1", "forceStarAward.1"});
    CHECK(!g_GameData.BagItemList.find(kInFirstStarBox));
    player.tap("btnClaim");
    CHECK(g_GameData.BagItemList.find(kInFirstStarBox));
    CHECK(!player.find("forceStarAward.1/spriteEffect"));
}
