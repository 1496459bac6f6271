/*
 * Plays the equipment window as a player would, against a server that runs within the test, and
 * checks the screen, the requests sent and the piece that results. A test first calls open, which
 * alters the role, enters the game and shows the piece on one tab; then come taps, a rest in which
 * answers arrive, and the expectations. Two copies of the data exist: g_GameData is what the
 * client draws from, game.role() is what the server judges by. A test that changes a piece after
 * the entry therefore has to choose whether one copy or both should change.
 */
#include <random>

#include "gamelogic/bag/equipment/showEquip.h"
#include "localserver/Deeds.h"
#include "localserver/bag/Equipment.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/letsGo.h"

namespace {

using namespace testing;
using namespace MSG_ID;
using enum EEquipForgeTab;
using enum EGemShape;

constexpr int kPurpleSword = 1040101, kGuanYu = 2002;
constexpr int kSmallStone = 2021101, kHoleMaterial = 2041501, kGoldGem = 1301001, kWaterGem = 1301002;

/// One on which the server's dice give every hole the same shape.
int luckySeed() {
    // A fresh generator for each seed makes the draws depend on that seed alone, and the set holds
    // one value only if all holes agree. With five holes about one seed in 625 does, so the search
    // is short. It serves only as long as the server seeds the same generator and draws once per
    // hole from 1 to 5.
    for (int seed = 1;; ++seed) {
        std::mt19937 dice(static_cast<unsigned>(seed));
        std::set<int> shapes;
        for (int hole = 0; hole < kGemHoles; ++hole) shapes.insert(std::uniform_int_distribution(1, 5)(dice));
        if (shapes.size() == 1) return seed;
    }
}

/// A purple sword of level 15 in a veteran's bag.
class AtTheForge : public InGame {
protected:
    // Left empty so that open can set prepareRole before the game is entered.
    void SetUp() override {}

    // The change runs inside the server's preparation of the role, after the default level is set,
    // and may alter both piece and role. The window comes last, because sword() needs the client's
    // data and the id that the preparation stored.
    void open(EEquipForgeTab tab, std::function<void(EquipEntry&, Role&)> change = {}) {
        game.switches().prepareRole = [this, change](Role& role) {
            EquipEntry piece = newEquip(role, *g_ItemTable.getRecord(kPurpleSword), EItemQuality::Purple);
            piece.Level = 15;
            if (change) change(piece, role);
            // Has to follow the change, so that the computed values fit the altered level, stars
            // and gems.
            recount(piece);
            id_ = piece.id();
            role.game.BagEquipList.put(piece);
        };
        game.enterGame(Start::Veteran);
        showEquipDetailWnd(sword(), 0, tab);
        player.waitForWindow("qyEquipDetailWnd");
    }

    // Looks the piece up anew at each call, so it shows the state after the latest answer. It must
    // still be in the client's bag; tests that lose it keep a copy first.
    const EquipEntry& sword() const { return *g_GameData.BagEquipList.find(id_); }
    // Removes the veteran's own stock first, so that count is the whole amount and not an addition
    // to it.
    static void hold(Role& role, int item, int count) {
        role.game.BagItemList.remove(item);
        Role::add(role.game.BagItemList, item, count);
    }
    // A used-up item may have no entry left, which counts as zero.
    static int held(int item) {
        const ItemEntry* entry = g_GameData.BagItemList.find(item);
        return entry ? entry->Count : 0;
    }
    void expectToast(int text) {
        player.rest(0.2);
        EXPECT_EQ(player.toast(), getStringTable(text));
    }

private:
    EquipEntry::Id id_;
};

TEST_F(AtTheForge, TenLevelsStopAtThePlayersOwn) {
    open(Upgrade, [](EquipEntry& piece, Role& role) {
        // Leaves room for two levels under a button that asks for ten, with so much gold that only
        // the player's level can be the limit.
        piece.Level = role.level() - 2;
        role.earn(ECommonAwardType::Gold, 1e7);
    });
    player.tap("btnUpgradeSuper");
    player.rest(1);
    EXPECT_EQ(sword().Level, g_Self->getLevel());
    EXPECT_FALSE(player.find("btnUpgrade"));
    EXPECT_EQ(player.read("lbMax"), "装备等级不能超过玩家等级");
}

TEST_F(AtTheForge, ATabBeyondThePiecesQualityGivesTheUpgradePage) {
    // A blue piece doesn't qualify for this tab: the window says so, falls back to the upgrade
    // page and leaves out the tabs, where a lock by level would only grey them.
    open(Cuilian, [](EquipEntry& piece, Role&) { piece.Quality = EItemQuality::Blue; });
    expectToast(10176);
    EXPECT_TRUE(player.find("btnUpgradeSuper"));
    EXPECT_FALSE(player.find("tab3") || player.find("tab4") || player.find("btnLeft"));
}

TEST_F(AtTheForge, ALockedTabIsGreyAndTellsWhyItStaysShut) {
    // Level 32 is enough for tab3 but not for tab4. The lock window has to come both when the
    // locked tab is asked for at opening and when it is tapped.
    open(StarUp, [](EquipEntry&, Role& role) { role.game.BaseInfo.Level = 32; });
    player.waitForWindow("qyLockTipWnd");
    player.pressBack();
    player.tap("tab4");
    player.waitForWindow("qyLockTipWnd");
    player.pressBack();
    EXPECT_TRUE(player.find("btnUpgradeSuper") && player.find("tab4")->isGrey());
    EXPECT_FALSE(player.find("tab4/new") || player.find("tab3")->isGrey());
}

TEST_F(AtTheForge, ATabIsNewUntilItsFirstVisit) {
    open(Upgrade);
    EXPECT_TRUE(player.find("tab3/new"));
    player.tapEach({"tab3", "tab1"});
    // Draws the marks again from what is remembered of the visits, so a mark that the tap had
    // merely hidden would come back here.
    redrawEquipDetail();
    EXPECT_TRUE(player.find("tab2/new") && !player.find("tab3/new"));
}

TEST_F(AtTheForge, ATapFeedsOneStoneAndAHeldFingerAllThatThereAre) {
    // A stone is worth 50, so 21 bring 1050: the first level takes 800 and 250 remain towards the
    // next.
    open(Cuilian, [](EquipEntry&, Role& role) { hold(role, kSmallStone, 21); });
    player.tap("stone.1/btnStone");
    player.rest(1);
    EXPECT_EQ(player.read("lbExp"), "50/800");
    EXPECT_TRUE(letsGoByItself(player, game, "stone.1/btnStone", WS_Equip_Cuilian_Req, 1.5));
    expectToast(10173);
    player.rest(1);
    EXPECT_EQ(held(kSmallStone), 0);
    EXPECT_EQ(sword().CLevel, 1);
    EXPECT_EQ(player.read("lbExp"), "250/800");
}

TEST_F(AtTheForge, FeedingStopsAtThePiecesLevel) {
    open(Cuilian, [](EquipEntry& piece, Role& role) {
        piece.CLevel = 14;
        // Two stones lift 660 to 760 and the third to 810, which completes level 15, the piece's
        // own. The finger stays down, yet 97 of the 100 stones must be left.
        piece.CExp = 660;
        hold(role, kSmallStone, 100);
    });
    player.hold("stone.1/btnStone", 1.5);
    expectToast(10172);
    player.rest(1);
    EXPECT_EQ(sword().CLevel, 15);
    EXPECT_EQ(held(kSmallStone), 97);
    EXPECT_FALSE(player.find("stone.1/btnStone"));
    EXPECT_EQ(player.read("lbMax"), getStringTable(10172));
}

TEST_F(AtTheForge, ClosingUnderAFeedingFingerSendsNothingLater) {
    open(Cuilian);
    int frames = 0;
    // The hold returns only when the finger is lifted, so the window has to be closed from a frame
    // hook, here in the fifteenth frame of the touch.
    player.afterEachFrame = [&] {
        if (player.isTouching() && ++frames == 15) showEquipDetailWnd.hide();
    };
    player.hold("stone.1/btnStone", 2);
    // The hook refers to a local counter and must not outlive this step.
    player.afterEachFrame = {};
    player.rest(1);
    // Taken after a rest, when the requests of the interrupted touch have gone out. From here the
    // number must stand still, even with the same piece shown again.
    const auto sent = game.sent(WS_Equip_Cuilian_Req).size();
    showEquipDetailWnd(sword(), 0, Cuilian);
    player.rest(2);
    EXPECT_THAT(game.sent(WS_Equip_Cuilian_Req), SizeIs(sent));
    EXPECT_EQ(player.read("stone.1/lbNum"), std::to_string(held(kSmallStone)));
}

TEST_F(AtTheForge, FullLuckMakesAStarSureAndTheLastStarEndsThePage) {
    open(StarUp, [](EquipEntry& piece, Role&) {
        // One star below the last, with the luck at which success is certain, so no seed is
        // needed. The success also uses the luck up.
        piece.Star = 29;
        piece.SLucky = 2000;
    });
    EXPECT_EQ(player.read("bonus/lbNext"), "+74%");
    player.tap("btnStarUp");
    expectToast(10052);
    EXPECT_EQ(sword().Star, 30);
    EXPECT_EQ(sword().SLucky, 0);
    EXPECT_TRUE(player.find("lbMax") && !player.find("btnStarUp"));
}

TEST_F(AtTheForge, AQualityStepThatLacksAFragmentIsNotAskedFor) {
    open(Compose, [](EquipEntry&, Role& role) {
        // Fragments are stored under the id of the piece they make. The old stock goes first, so
        // that exactly 79 remain, one too few.
        role.game.EquipFragList.remove(kPurpleSword);
        Role::add(role.game.EquipFragList, kPurpleSword, 79);
    });
    player.tap("btnCompose");
    player.rest(0.2);
    EXPECT_EQ(player.toast(), "紫电剑碎片不足");
    EXPECT_THAT(game.sent(WS_Equip_QualityUpgrade_Req), IsEmpty());
}

TEST_F(AtTheForge, AMaterialThatCanBeMadeLeadsToItsRecipe) {
    open(Compose);
    // Going back from the recipe must lead to the page it was opened from.
    player.tap("cost.2/icon");
    player.waitForWindow("qyComposeWnd");
    player.pressBack();
    EXPECT_TRUE(player.find("btnCompose"));
}

TEST_F(AtTheForge, HolesOpenInTurnAtTheirLevelForTheirCost) {
    // At level 15 hole 3 is refused for its level, and hole 2 because hole 1 is still shut. Hole 1
    // then takes 10 of the 34, and hole 2, now next in turn, costs more than the 24 left.
    open(Emchant, [](EquipEntry&, Role& role) { hold(role, kHoleMaterial, 34); });
    EXPECT_FALSE(player.find("btnXilian"));
    player.tap("hole3/btnHole");
    expectToast(10180);
    player.tap("hole2/btnHole");
    expectToast(10181);
    player.tapEach({"hole1/btnHole", "btnYes", "hole2/btnHole", "btnYes"});
    expectToast(10179);
    EXPECT_TRUE(player.seesWindow("qyEquipDetail_XilianYesWnd"));
    EXPECT_THAT(sword().GemList, SizeIs(1));
    EXPECT_EQ(held(kHoleMaterial), 24);
}

TEST_F(AtTheForge, OnlyNeighboursThatHoldGemsStrengthenThePiece) {
    open(Emchant, [](EquipEntry& piece, Role&) {
        piece.GemList = {{kGoldGem, Gold}, {kGoldGem, Gold}, {kWaterGem, Water}};
    });
    // Kept as a number, since sword() will tell the new value once the gem is out. With a gem less
    // beside the others the attribute has to fall by the factor 1.1, for instance from 1100 to
    // 1000.
    const double linked = sword().AttrInfo.MAttr.front().value;
    EXPECT_TRUE(player.find("highLight1") && player.find("highLight6") && !player.find("highLight2"));
    player.tapEach({"hole2/btnHole", "btnXieXia"});
    player.rest(1);
    EXPECT_FALSE(player.find("highLight6"));
    EXPECT_DOUBLE_EQ(sword().AttrInfo.MAttr.front().value * 1.1, linked);
    EXPECT_THAT(player.read("lbPairBonus"), HasSubstr("10%"));
}

TEST_F(AtTheForge, AGemSaysBeforehandWhatItBrings) {
    // A hole with the id 0 is open and has its shape, but holds no gem.
    open(Emchant, [](EquipEntry& piece, Role&) { piece.GemList = {{0, Gold}}; });
    const double before = sword().FV;
    player.tap("hole1/btnHole");
    player.waitForWindow("qyEquipDetail_GemsSelectWnd");
    // Has to be read before the row is tapped, because the tap sets the gem. The promise is a
    // signed whole number: a gain of 12.6 would read as +13.
    const std::string told = player.readRow(0, "lbGain");
    player.tapRow(0);
    player.rest(1);
    EXPECT_GT(sword().FV, before);
    EXPECT_EQ(told, fmt::format("战力{:+.0f}", sword().FV - before));
}

TEST_F(AtTheForge, AGemOfAnotherShapeCanOnlyBeLookedAt) {
    open(Emchant, [](EquipEntry& piece, Role&) { piece.GemList = {{0, Gold}}; });
    player.tap("hole1/btnHole");
    player.waitForWindow("qyEquipDetail_GemsSelectWnd");
    // The second tab lists gems of another shape. A tap on a row there neither closes the window
    // nor sends anything, unlike the same tap in the test above.
    player.tap("tab2");
    player.tapRow(0);
    EXPECT_TRUE(player.seesWindow("qyEquipDetail_GemsSelectWnd"));
    EXPECT_THAT(game.sent(WS_Equip_GemSet_Req), IsEmpty());
}

TEST_F(AtTheForge, FiveHolesOfOneShapeAreRolledOnlyAfterAWarningAndLoseNoGem) {
    open(Emchant, [](EquipEntry& piece, Role& role) {
        piece.Level = 40;
        piece.GemList.assign(kGemHoles, {kGoldGem, Gold});
        // Starts without loose gold gems, so that those found in the bag later can only have come
        // out of the piece.
        hold(role, kGoldGem, 0);
    });
    EXPECT_EQ(sword().AttrInfo.Addition, 1);
    player.tapEach({"btnXilian", "btnNo"});
    EXPECT_THAT(game.sent(WS_Equip_RefreshHole_Req), IsEmpty());
    player.tapEach({"btnXilian", "btnYes"});
    player.rest(1);
    EXPECT_THAT(game.sent(WS_Equip_RefreshHole_Req), SizeIs(1));
    // The dice are not fixed here, so only the sum is known. If two holes stay gold, two gems
    // remain set and three return to the bag, which makes five again.
    EXPECT_EQ(held(kGoldGem) + std::ssize(sword().AttrInfo.GemAttr), kGemHoles);
}

TEST_F(AtTheForge, RollingFiveOfAShapeLocksTheButtonUntilThePageIsDrawnAgain) {
    open(Emchant, [](EquipEntry& piece, Role&) {
        // The one water hole keeps the piece from being a full set already, which would bring the
        // other warning.
        piece.GemList = {{0, Gold}, {0, Water}, {0, Gold}, {0, Gold}, {0, Gold}};
    });
    // The reference is kept so that the same button is asked before and after the tabs change; the
    // cast throws if the control is no button.
    auto& reroll = dynamic_cast<Button&>(player.waitForControl("btnXilian"));
    game.switches().seed = luckySeed();
    player.tapEach({"btnXilian", "btnYes"});
    player.waitForWindow("qyEffectUIPlayWnd");
    // Long enough for the effect to end, so the button is seen to be locked by the result and not
    // by the animation.
    player.rest(5);
    EXPECT_FALSE(reroll.isEnabled());
    player.tapEach({"tab1", "tab2"});
    EXPECT_TRUE(reroll.isEnabled());
}

TEST_F(AtTheForge, ALateRollOfFiveLocksNoOtherPiece) {
    EquipEntry other;
    open(Emchant, [&](EquipEntry& piece, Role& role) {
        piece.GemList = {{0, Gold}, {0, Water}, {0, Gold}, {0, Gold}, {0, Gold}};
        other = newEquip(role, *g_ItemTable.getRecord(kPurpleSword), EItemQuality::Purple);
        other.GemList = piece.GemList;
        role.game.BagEquipList.put(other);
    });
    auto& reroll = dynamic_cast<Button&>(player.waitForControl("btnXilian"));
    game.switches().seed = luckySeed();
    // The client stops waiting at NET_TIMEOUT. Half a second later the other piece is shown, and
    // the answer for the first one arrives 1.5 seconds after that.
    game.lines().setQuality({.delay = NET_TIMEOUT + 2});
    player.tapEach({"btnXilian", "btnYes"});
    player.rest(NET_TIMEOUT + 0.5);
    showEquipDetailWnd(other, 0, Emchant);
    player.waitForWindow("qyEffectUIPlayWnd");
    EXPECT_TRUE(reroll.isEnabled());
}

TEST_F(AtTheForge, WhoWantsNoMoreQuestionsBeforeARerollIsStillAskedForABetterPiece) {
    open(Emchant, [](EquipEntry& piece, Role&) { piece.GemList = {{0, Gold}}; });
    // Gives the piece new holes, asks for a roll and returns how many rolls were sent since the
    // test began. An unchanged total means that the window asked first.
    const auto reroll = [&](std::vector<EquipEntry::Hole> holes) {
        EquipEntry piece = sword();
        piece.GemList = std::move(holes);
        // The screen draws from one copy and the server judges by the other, so both get the
        // holes.
        for (GameData* data : {&game.role().game, &g_GameData}) data->BagEquipList.put(piece);
        redrawEquipDetail();
        player.tap("btnXilian");
        player.rest(0.5);
        return game.sent(WS_Equip_RefreshHole_Req).size();
    };
    EXPECT_EQ(reroll({{0, Gold}}), 0U);
    player.tap("tkNotice");
    player.pressBack();
    EXPECT_EQ(reroll({{0, Gold}}), 0U) << "a tick without a yes";
    // The tick counts only together with a yes, which sends the first roll. The next call sends
    // the second unasked, while three holes of one shape bring the question back and leave the
    // total at two.
    player.tapEach({"tkNotice", "btnYes"});
    player.rest(4);
    EXPECT_EQ(reroll({{0, Gold}, {0, Water}}), 2U);
    player.rest(4);
    EXPECT_EQ(reroll({{0, Gold}, {0, Gold}, {0, Gold}, {0, Water}}), 2U);
    EXPECT_TRUE(player.find("tkNotice"));
}

TEST_F(AtTheForge, APieceThatIsGoneLeavesTheWindowAsItWasAndItsButtonsDead) {
    open(Upgrade);
    // Gone from the client alone, as if the window had missed the news. From here on sword() must
    // not be called.
    g_GameData.BagEquipList.remove(sword().id());
    redrawEquipDetail();
    player.tapEach({"btnUpgrade", "tab3"});
    EXPECT_EQ(player.read("level/lbNow"), "15");
    EXPECT_THAT(game.sent(WS_Equip_Upgrade_Req), IsEmpty());
}

TEST_F(AtTheForge, TheServerRefusesWhatNoScreenWouldAsk) {
    open(Upgrade, [](EquipEntry& piece, Role&) { piece.GemList = {{0, Gold}, {0, Gold}}; });
    // Value needs the leading colons, because gmock has a function of that name.
    const ::Value before = game.role().document(), slot = slotOf(sword(), 0);
    // Each request breaks one rule: a level already reached, one far too high, a hero who doesn't
    // wear the piece, a gem for a stone, a negative count, a hole above the piece's level, a gem
    // of the wrong shape, a hole not yet open, and a gem taken from an empty hole. Comparing the
    // whole role shows that none left a trace.
    ask::WS_Equip_Upgrade_Req(slot, 15);
    ask::WS_Equip_Upgrade_Req(slot, 2'000'000'000);
    ask::WS_Equip_Upgrade_Req(slotOf(sword(), kGuanYu), 16);
    ask::WS_Equip_Cuilian_Req(slot, kGoldGem, 1);
    ask::WS_Equip_Cuilian_Req(slot, kSmallStone, -1);
    ask::WS_Equip_OpenHole_Req(slot);
    ask::WS_Equip_GemSet_Req(slot, 1, kWaterGem);
    ask::WS_Equip_GemSet_Req(slot, 3, kGoldGem);
    ask::WS_Equip_GemRemove_Req(slot, 1);
    player.rest(2);
    EXPECT_EQ(game.role().document(), before);
}

TEST_F(AtTheForge, APieceIsResolvedOnlyOnAYesAndOnlyThatCountsForTheDailyTask) {
    open(Cuilian);
    player.tap("stone.1/btnStone");
    player.rest(3);
    // The piece must really have been fed, or the zero below wouldn't show that feeding leaves the
    // daily task alone.
    ASSERT_GT(sword().CExp, 0);
    EXPECT_EQ(deedsToday(game.role(), Deed::DecomposeEquip), 0);

    // A copy, because the piece leaves the bag before its id is needed for the last time.
    const EquipEntry piece = sword();
    const qyItemRecord* item = g_ItemTable.getRecord(kPurpleSword);
    showEquipResolveWnd(toValue(piece), item);
    player.waitForControl("lbDesc");
    EXPECT_THAT(player.read("lbQuestion"), HasSubstr(item->name.text));
    player.pressBack();
    EXPECT_THAT(game.sent(WS_Equip_ConfirmResolve_Req), IsEmpty());

    showEquipResolveWnd(toValue(piece), item);
    player.tap("btnUse");
    player.rest(1);
    EXPECT_FALSE(g_GameData.BagEquipList.find(piece.id()));
    EXPECT_EQ(deedsToday(game.role(), Deed::DecomposeEquip), 1);
}

TEST_F(AtTheForge, TheTipsCloseOnATapAnywhere) {
    open(Upgrade);
    showEquipTipsWnd(sword());
    player.waitForWindow("qyEquipTipsWnd");
    // The label belongs to the tips themselves, so even a tap on their content has to close them.
    player.tapAt(Traveller::middleOf(*player.find("lbFightValue")));
    EXPECT_FALSE(showEquipTipsWnd.isShown());
}

}  // namespace
