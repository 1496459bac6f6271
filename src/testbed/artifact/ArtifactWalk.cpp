/*
 * Plays the artifacts: raising, starring and awakening them, and the wheel that gives copies. The
 * small functions at the top read the game's data anew at each call, so a check that repeats them
 * sees the server's answer arrive. The role functions build on each other: letAllSleep resets the
 * artifacts, lackFirstCopy also removes the copies of the first, and spinOften adds turns already
 * made. Values from before a tap are kept in plain numbers for comparison.
 */
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamelogic/artifact/Openers.h"
#include "localserver/NewDay.h"
#include "localserver/artifact/Artifacts.h"
#include "protocol/records/ArtifactWheel.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "testbed/Walk.h"

namespace {

const ArtifactSet& firstSet() { return g_GameData.ArtifactInfo.front(); }
const ArtifactEntry& firstArtifact() { return firstSet().ArtifactList.front(); }
double fightValue() { return g_GameData.Formation.FV; }
double coins() { return g_GameData.Wealth[ECommonAwardType::ArtifactWheelCoin]; }
// Decodes a new ArtifactWheel each time; one kept from before a turn would not show the turn.
ArtifactWheel wheel() { return readAs<ArtifactWheel>(g_GameData["ActivityAct"]["ArtifactWheel"]); }
int spins() { return wheel().RunCount; }

int copiesOf(const ArtifactEntry& artifact) {
    const ItemEntry* held = g_GameData.BagItemList.find(g_ArtiFactTable.getOrEmpty(artifact.Id).templateId);
    // An item that isn't in the bag has no entry, which counts as 0 copies.
    return held ? held->Count : 0;
}

void letAllSleep(Role& role) {
    role.game.ArtifactInfo.clear();
    // Has to follow the clearing: the walks take the front of this list, which must not be empty,
    // and artifact_awakening expects level 0 there.
    listArtifacts(role);
}

/// The first artifact sleeps, and nothing is there to wake it.
void lackFirstCopy(Role& role) {
    letAllSleep(role);
    role.game.BagItemList.remove(g_ArtiFactTable.records().front().templateId);
}

void spinOften(Role& role) {
    lackFirstCopy(role);
    startDay(role);
    auto wheel = readAs<ArtifactWheel>(role.game["ActivityAct"]["ArtifactWheel"]);
    // Set after startDay, so nothing done there can overwrite it. The 20 turns are what the first
    // box in artifact_wheel_box asks for, as hasOpened(20) shows.
    wheel.RunCount = 20;
    role.game.store("ActivityAct.ArtifactWheel", toValue(wheel));
}

}  // namespace

WALK(artifact_growth, Veteran) {
    player.tapEach({"menuArtiFact", "btnUp"});
    const int level = firstArtifact().Level, copies = copiesOf(firstArtifact());
    double before = fightValue();
    player.tap("btnPhases");
    picture("phases");
    player.tapEach({"btnAway", "btnUpgrade"});
    player.waitForWindow("qyArtifactUpAckWnd");
    picture("risen");
    CHECK_EQ(firstArtifact().Level, level + 1);
    CHECK(copiesOf(firstArtifact()) < copies);
    CHECK(fightValue() > before);
    player.tap("panel/btnClose");

    const int star = firstArtifact().Star;
    player.tap("btnStarUp");
    player.tap("btnView");
    player.waitForWindow("qyArtifactStarUpTipWnd");
    player.pressBack();
    player.waitForWindow("qyArtifactStarUpWnd");
    // The number of tempers that a star takes is not assumed, so this goes on until the star
    // changes, with a rest for each answer.
    while (firstArtifact().Star == star) {
        player.tap("temper2/btnTemper");
        player.rest(0.5);
    }
    player.rest(3);
    player.pressBack();

    player.tap("btnRight");
    player.tap("btnSkill");
    // Taken again, because the level and the star have raised the value since the first reading.
    before = fightValue();
    const int setLevel = firstSet().SetLevel;
    player.tap("btnUp");
    CHECK_EQ(firstSet().SetLevel, setLevel + 1);
    CHECK(fightValue() > before);
    player.rest(3);
    player.pressBack();
    player.tap("btnSet");
    player.waitForWindow("qyArtifactWnd");
}

WALK(artifact_awakening, Veteran, letAllSleep) {
    player.tap("menuArtiFact");
    // Level 0 is how an artifact that sleeps is told from one that is awake; waking it makes it
    // level 1.
    CHECK(firstArtifact().Level == 0 && player.find("card/spIcon")->isVisibleInTree());
    player.tap("btnActive");
    CHECK_EQ(firstArtifact().Level, 1);
    CHECK(player.seesWindow("qyEffectUIPlayWnd"));
    player.rest(3);
    picture("awake");
    CHECK(player.find("btnUp"));
}

WALK(artifact_wheel, Veteran, lackFirstCopy) {
    player.tapEach({"menuArtiFact", "btnGet"});
    const double before = coins();
    player.tap("btnOne");
    player.rest(2);
    picture("turning");
    CHECK_EQ(coins(), before - 1);
    CHECK_EQ(spins(), 1);
    player.rest(4);
    player.tap("btnEight");
    player.rest(3);
    picture("turning-all");
    player.waitForWindow("qyAwardMuchWnd");
    // Counted from before the first turn: that one cost 1, so btnEight costs 7 here and the sum is
    // 8, not 9.
    CHECK_EQ(coins(), before - 8);
    player.tap("panel/btnClose");
    player.tap("btnRate");
    // One chance in eight, as 100 / 8 is 12.5.
    CHECK(player.seesText("12.50%"));
    player.pressBack();
    player.tap("btnRank");
    player.waitForWindow("qyArtifactWheelRankWnd");
    CHECK_EQ(player.countRows(), 50);
    picture("ranks");
}

WALK(artifact_wheel_box, Veteran, spinOften) {
    player.tapEach({"menuArtiFact", "btnGet"});
    player.tap("box1/btnBox");
    CHECK(wheel().hasOpened(20));
    player.rest(3);
    // Read after the box is opened, so that only the refresh, which costs one coin, is measured.
    const double before = coins();
    player.tapEach({"btnRefresh", "btnYes"});
    CHECK_EQ(coins(), before - 1);
}
