/*
 * Walks the player through the expedition: a locked stage is refused, a won fight opens the next
 * one, a sweep can be reset, and a score reward is claimed. The fight and the sweep keep a `Noon`
 * alive to the end, because its clock lasts no longer than the object does.
 */
#include "localserver/ServerTime.h"
#include "localserver/expedition/Expedition.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/common/closeGains.h"

namespace {

/// The tombs are closed at night.
struct Noon {
    // With a server time zone of 8, (12 - 8) * 3600 adds 14400 seconds to the start of the day.
    Noon() { clock.now = serverDay() * kSecondsADay + (12 - kServerTimeZone) * 3600; }
    ManualServerClock clock;
};

void enterExpedition(Traveller& player) {
    visitBuilding(player, EBuildingType::Bgz);
    player.tap("btnExpedition");
}

void haveDoneAllLevels(Role& role) { kExpedition.of(role).BestLevel = BgzInfo::kLevels; }

}  // namespace

WALK(expedition_fight, Veteran) {
    const Noon noon;
    enterExpedition(player);
    player.tap("stage.2");
    CHECK_EQ(player.toast(), "请先通过前面的关卡");
    player.tap("stage.1");
    player.waitForWindow("qyYuanzhengPlayerWnd");
    player.tap("btnFight");
    winBattle(player);
    player.rest(2);
    player.tap("btnReturn");
    player.waitForControl("stage.1/spChest");
    picture("chest");
    player.tap("btnChest");
    closeGains(player);
    // One win moves on to level 2 and uses up one of the 15 daily challenges.
    CHECK_EQ(player.read("lbLevel"), "第2关");
    CHECK_EQ(player.read("lbLeft"), "今日剩余挑战：14/15");
}

WALK(expedition_sweep, Veteran, haveDoneAllLevels) {
    const Noon noon;
    enterExpedition(player);
    player.tap("btnSweep");
    closeGains(player);
    CHECK(player.find("lbDone"));
    picture("done");
    player.tapEach({"btnReset", "btnYes"});
    CHECK_EQ(player.read("lbLevel"), "第1关");
}

WALK(expedition_score, Veteran) {
    enterExpedition(player);
    player.tap("btnScore");
    player.tapRow(0, "btnClaim");
    closeGains(player);
    CHECK(player.seesText("已领取"));
    picture("claimed");
}
