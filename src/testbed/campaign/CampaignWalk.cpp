/*
 * Plays through the campaign map: sweeping levels, claiming star boxes and first awards, hunting
 * treasure, and resetting an elite level. Where a walk needs progress that its role lacks, a
 * function writes it through levelProgress beforehand. The checks compare stamina, gold and items
 * in the live data around a tap.
 */
#include "localserver/NewDay.h"
#include "localserver/campaign/CampaignProgress.h"
#include "testbed/Walk.h"

namespace {

constexpr int kLastOfSecondChapter = 20009;
constexpr int kInFirstStarBox = 2041601;

void winTwoChapters(Role& role) {
    // Goes by level id, so all records up to 20009 are marked as won with three stars, but only as
    // Normal levels.
    for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
        if (level.id <= kLastOfSecondChapter)
            levelProgress(role, {level.forceId, level.id, ELevelType::Normal}) = {level.id, 3, 0, 0};
    }
}

void fightThreeTimesToday(Role& role) {
    // The day is begun first, so that the fights are written into a day already under way.
    startDay(role);
    role.game.BaseInfo.VipLevel = 12;
    constexpr int kThird = 10003;
    levelProgress(role, {1, kThird, ELevelType::Elite}) = {kThird, 3, 3, 0};
}

double stamina() { return g_GameData.Wealth[ECommonAwardType::Tili]; }

}  // namespace

WALK(campaign_sweep, Veteran) {
    player.tapEach({"btnFight", "chapter.1", "level.3"});
    const double before = stamina();
    player.tap("btnSweep");
    CHECK(stamina() < before);
    // The cost is measured on the first sweep and expected again from the second: 100, 94, 88
    // would fit.
    const double cost = before - stamina();
    player.tap("btnContinue");
    CHECK_EQ(stamina(), before - 2 * cost);
}

WALK(campaign_star_box, Newcomer, winTwoChapters) {
    player.tapEach({"btnFight", "chapter.1", "forceStarAward.1"});
    // Absent beforehand, so that finding the item later proves that the box gave it.
    CHECK(!g_GameData.BagItemList.find(kInFirstStarBox));
    player.tap("btnClaim");
    CHECK(g_GameData.BagItemList.find(kInFirstStarBox));
    CHECK(!player.find("forceStarAward.1/spriteEffect"));
}

WALK(campaign_treasure, Veteran) {
    const auto magnifiers = [] {
        const ItemEntry* held = g_GameData.BagItemList.find(kInFirstStarBox);
        // find gives null when none is held, which counts as 0.
        return held ? held->Count : 0;
    };
    player.tapEach({"btnFight", "chapter.1", "treaSureTag"});
    const int before = magnifiers();
    player.tap("btnGo");
    CHECK_EQ(magnifiers(), before - 1);
    player.rest(0.4);
    picture("searching");
    player.waitForWindow("qyAwardWnd");
    player.tap("btnFast");
    // One hunt by btnGo and ten by btnFast.
    CHECK_EQ(magnifiers(), before - 11);
    player.waitForWindow("qyAwardWnd");
    player.tap("btnMany");
    player.tap("count/btnPlus");
    player.tap("btnSure");
    // The 11 hunts so far and two by btnMany, whose count of one was raised once.
    CHECK_EQ(player.read("lbHunts"), "13");
    player.rest(1);
    player.tap("box.1");
    CHECK(!player.find("box.1/spriteEffect"));
}

WALK(campaign_first_award, Veteran) {
    player.tapEach({"btnFight", "chapter.1", "btnFirstAward"});
    const double gold = g_GameData.Wealth[ECommonAwardType::Gold];
    player.tap("btnClaim");
    CHECK(g_GameData.Wealth[ECommonAwardType::Gold] > gold);
    CHECK(player.seesText("已领取"));
}

WALK(campaign_elite_again, Veteran, fightThreeTimesToday) {
    player.tapEach({"btnFight", "tab2", "chapter.1", "level.3"});
    player.tapEach({"btnReset", "btnYes"});
    // The reset can be taken once here: its button is gone, and the level can be swept again.
    CHECK(!player.find("btnReset"));
    player.tap("btnSweep");
    CHECK(player.seesWindow("qyLevelSweepWnd"));
}
