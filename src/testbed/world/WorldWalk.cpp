/*
 * Plays the world map the way a player does, by tapping through its windows, and checks the
 * client's own state in g_GameData and qyWorldHandler along the way. Walks that need something
 * special on the map name a function that writes it into the local server's world for their role.
 * Each walk begins with openMap, since visit needs the open qyWorld window and the checks need the
 * state that comes with it.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/world/qyWorld.h"
#include "localserver/Cast.h"
#include "localserver/ServerTime.h"
#include "localserver/world/WorldMap.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"

namespace {

// Node ids, which visit turns into the names of the controls to tap.
constexpr int kFarm = 20, kGoldMine = 22, kTask = 11;
// placeBox reuses kCaravan and kGame for a box and a special place, so there the names only stand
// for node ids.
constexpr int kCaravan = 2, kGame = 3, kClue = 48;
/// So often nobody loses in a row.
constexpr int kPatience = 100;

qyWorldHandler& world() { return *g_Self->kWorldHandler; }

// Waits for the window and for the state separately, because a visible window doesn't mean that
// worldInfo has been filled. Later checks dereference that optional without asking.
void openMap(Traveller& player) {
    visitBuilding(player, EBuildingType::World);
    player.waitForWindow("qyWorld");
    player.waitFor("the state of the world", [] { return world().worldInfo.has_value(); });
    player.rest(0.5);
}

/// Moves the map to a place and taps it.
void visit(Traveller& player, int nodeId, std::string_view control = "place") {
    g_MainScene->wnd<qyWorld>()->wordMap->centreOn(nodeId);
    // With the default control, node 20 becomes "place.20".
    player.tap(fmt::format("{}.{}", control, nodeId));
}

// Expects a battle to have been started by btnFight, and returns only when the map is back, so
// callers can check the world at once.
void winAndReturn(Traveller& player) {
    winBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyWorld");
}

/// The day has begun already: what lies there stays.
void placeFinds(Role& role) {
    role.notes.Day = serverDay();
    WorldInfo& world = kWorld.of(role);
    // The other finds are replaced as a whole below; this list is emptied so that no special place
    // from before is left beside them.
    world.SpecialList.clear();
    world.HorseCarList = {{kCaravan, cast().back().BaseInfo.PlayerId}};
    world.FaceList = {{kGame}};
    world.BgzInfo = {kClue};
}

/// Two heroes have just come back from their task.
void sendTeamLongAgo(Role& role) {
    role.notes.Day = serverDay();
    // The first two heroes are read without a check, so the role must own at least two. Their time
    // lies 60 seconds back, which lets world_task_done collect the award without waiting.
    const auto heroes = role.game.HeroList.begin();
    *entryAt(kWorld.of(role).TaskList, kTask) = {
        kTask, 1, {{serverTime() - 60, {heroes->id(), std::next(heroes)->id()}}}};
}

void placeMerchant(Role& role) {
    placeFinds(role);
    // placeFinds has just put the clue on node 48, where the merchant is to stand, so it must go
    // before ShopInfo takes the same id.
    kWorld.of(role).BgzInfo = {};
    // An hour ahead, far longer than the walk takes.
    kWorld.of(role).ShopInfo = {kClue, serverTime() + 3600};
}

void placeBox(Role& role) {
    role.notes.Day = serverDay();
    WorldInfo& world = kWorld.of(role);
    world.SpecialList = {kGame};
    world.AwardBoxList = {{kCaravan}};
}

}  // namespace

WALK(world_harvest, Veteran) {
    openMap(player);
    const double gold = g_GameData.Wealth[ECommonAwardType::Gold];
    visit(player, kGoldMine);
    CHECK(g_GameData.Wealth[ECommonAwardType::Gold] > gold);
    // With the gold gathered, the same tap must now show the mine's window.
    visit(player, kGoldMine);
    CHECK(player.seesWindow("qyWorldResWnd"));
    player.tap("btnClose");
    player.tap("btnGainAll");
    CHECK(player.countRows() >= 1);
    player.tap("btnSure");
    player.tap("btnGainAll");
    CHECK(player.toast().starts_with(std::to_string(world().fastgetResCoolTm)));
}

WALK(world_conquer, Veteran) {
    openMap(player);
    visit(player, kFarm);
    // Without this wait the loop below could look before the talk has opened, end at once and
    // leave the talk in the way. The loop itself doesn't depend on how many pages the talk has.
    player.waitForWindow("qyGuideTalkWnd");
    while (player.seesWindow("qyGuideTalkWnd")) player.tap("btnTalk");
    player.tap("btnRefresh");
    CHECK(player.find("lbCoolDown"));
    // The first refresh started a cool-down; a second one during it asks for btnSure and must
    // clear it.
    player.tapEach({"btnRefresh", "btnSure"});
    CHECK(!player.find("lbCoolDown"));
    player.tap("btnFight");
    winAndReturn(player);
    CHECK(world().getHoldNode(kFarm));
    visit(player, kFarm);
    CHECK(player.seesWindow("qyWorldResWnd"));
}

WALK(world_explore, Veteran) {
    openMap(player);
    const double food = g_GameData.Wealth[ECommonAwardType::Food];
    // visit would tap "open.27" itself, but the walk needs the button inside it, so the map is
    // centred by hand.
    g_MainScene->wnd<qyWorld>()->wordMap->centreOn(27);
    player.tap("open.27/btnTouch");
    CHECK(world().isNodeOpenById(27));
    CHECK(g_GameData.Wealth[ECommonAwardType::Food] < food);
    CHECK(player.find("place.27"));
    CHECK(!player.find("open.27/btnTouch"));
}

WALK(world_task, Veteran) {
    openMap(player);
    visit(player, kTask);
    player.tapEach({"btnSend", "slot.1"});
    player.tapRow(0);
    player.tapRow(1);
    player.tap("btnSure");
    player.tap("raises/btnPlus");
    player.tap("btnSend");
    CHECK_EQ(player.countRows(), 1);
    // Both heroes sent are now barred from other tasks; world_task_done checks that the list
    // empties again.
    CHECK_EQ(world().getWordTaskCanNotSelheroList().size(), 2u);
    picture("team-away");
}

WALK(world_task_done, Veteran, sendTeamLongAgo) {
    openMap(player);
    visit(player, kTask);
    player.tapRow(0, "btnGain");
    player.waitForWindow("qyAwardWnd");
    CHECK_EQ(player.countRows(), 0);
    CHECK(world().getWordTaskCanNotSelheroList().empty());
}

WALK(world_caravan, Veteran, placeFinds) {
    openMap(player);
    visit(player, kCaravan);
    CHECK(player.find("guard.1"));
    player.tap("btnFight");
    winAndReturn(player);
    CHECK(!world().getWorldHorseInfoById(kCaravan));
}

WALK(world_caravan_let_go, Veteran, placeFinds) {
    openMap(player);
    visit(player, kCaravan);
    player.tap("btnGiveUp");
    player.tap("btnYes");
    // The caravan must be gone just as after a victory, though no battle was fought.
    CHECK(!world().getWorldHorseInfoById(kCaravan));
    CHECK(!player.seesWindow("qyWorldRobInfoWnd"));
}

WALK(world_finger_game, Veteran, placeFinds) {
    openMap(player);
    visit(player, kGame);
    // A round may end undecided, so the hand is played until the entry says otherwise. The entry
    // is dereferenced unchecked: it has to stay until btnEnd, and only then does the last check
    // expect it to be gone.
    for (int games = 0; !world().getFaceDataById(kGame)->isDecided(); ++games) {
        CHECK(games < kPatience);
        player.tap("hand.1");
        player.rest(1);
    }
    picture("decided");
    player.tap("btnEnd");
    CHECK(!player.seesWindow("qyWorldGameWnd"));
    CHECK(!world().getFaceDataById(kGame));
}

WALK(world_tomb_clue, Veteran, placeFinds) {
    openMap(player);
    visit(player, kClue);
    // A bribe may bring nothing, so the walk repeats it, giving up after kPatience tries instead
    // of looping for ever.
    for (int bribes = 0; !world().worldInfo->BgzInfo.IsFound; ++bribes) {
        CHECK(bribes < kPatience);
        player.tap("btnBribe");
        player.rest(1);
    }
    CHECK(player.find("btnGo"));
    picture("found");
}

WALK(world_merchant, Veteran, placeMerchant) {
    openMap(player);
    visit(player, kClue);
    const double food = g_GameData.Wealth[ECommonAwardType::Food];
    player.tapRow(0);
    player.tap("btnBuy");
    CHECK(g_GameData.Wealth[ECommonAwardType::Food] < food);
    CHECK(player.find("sold"));
}

WALK(world_treasure_box, Veteran, placeBox) {
    openMap(player);
    visit(player, kCaravan);
    player.tap("btnOpen");
    CHECK(!player.seesWindow("qyWorldBoxWnd"));
    CHECK(world().worldInfo->AwardBoxList.empty());
    // The award window mustn't stay open either, as the walk goes straight on to tap the next
    // place.
    CHECK(!player.seesWindow("qyAwardWnd"));
    visit(player, kGame);
    CHECK(world().worldInfo->SpecialList.empty());
}
