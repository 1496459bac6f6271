/*
 * Plays the recycling window, whose tabs melt things down, compose gems, reset heroes and exchange
 * levels between two pieces. A test prepares the role through open, fills slots from lists or by
 * the automatic button, confirms, rests, and then compares the bag, the requests and what is
 * drawn. Several tests delay the answers beyond NET_TIMEOUT: the client has stopped waiting and
 * the player has chosen anew when the server's answer arrives, and it must not touch the new
 * choice. The requests of a whole test add up in game.sent, so the expected numbers are totals.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "localserver/bag/Equipment.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"
#include "tests/gamelogic/InGame.h"

using namespace testing;
using namespace MSG_ID;

namespace {

constexpr int kGemA = 1301001, kGemB = 1301002, kSecondLevelGem = 1302001, kHighestGem = 1308001;
constexpr int kGreenSword = 1020101;

class Recycling : public InGame {
protected:
    void SetUp() override {}

    // Without a preparation the veteran's own possessions are used. The preparation has to be in
    // place before the entry, and the rest lets the window draw its lists.
    void open(EDecomposeTab tab, std::function<void(Role&)> prepare = {}) {
        game.switches().prepareRole = std::move(prepare);
        game.enterGame(Start::Veteran);
        showDecomposeList(tab);
        player.rest(0.5);
    }
    // Empties the bag of items first, so that row numbers and the automatic choice depend on the
    // given gems alone.
    void openGems(std::map<int, int> gems) {
        open(EDecomposeTab::Gems, [gems](Role& role) {
            role.game.BagItemList.clear();
            for (const auto& [gem, count] : gems) Role::add(role.game.BagItemList, gem, count);
        });
    }
    // Accepts the offered count for each kind. The list stays open and the picked rows keep their
    // places, so a caller can go on with the next row and has to confirm the picks itself.
    void pickHeroFragments(int kinds) {
        player.tapEach({"slot.1/btnAdd", "tab3"});
        for (int card = 0; card < kinds; ++card) {
            player.tapRow(card);
            player.tap("btnSure");
        }
    }
    /// Raised pieces of one kind, alone in the player's possession.
    static void ownOnly(Role& role, bool ofFate, std::initializer_list<int> levels) {
        role.game.BagEquipList.clear();
        // Worn pieces are offered too, so the heroes have to be stripped as well as the bag. The
        // list hands out const heroes; the cast changes only their gear, not the id they are found
        // by.
        for (const HeroEntry& hero : role.game.HeroList) const_cast<HeroEntry&>(hero).EquipList.clear();
        const auto& items = g_ItemTable.records();
        // Takes the first piece in the table that belongs to no suit and is of fate or not, as
        // asked. The table must have one, since the result is used unchecked.
        const auto kind = std::ranges::find_if(items, [=](const qyItemRecord& item) {
            return item.type == EItemType::Equip && !g_ItemTable.isSuitEquip(item.id) &&
                   g_FateTable.isFateEquip(item.id) == ofFate;
        });
        for (const int level : levels) {
            EquipEntry piece = newEquip(role, *kind, EItemQuality::Purple);
            piece.Level = level;
            // Five holes of one shape make a set worth a warning, and the single gem is something
            // to give back.
            piece.GemList.assign(5, {0, EGemShape::Fire});
            piece.GemList[0].TemplateId = kGemA;
            role.game.BagEquipList.put(piece);
        }
    }
    void expectToast(int text) {
        player.rest(0.2);
        EXPECT_TRUE(player.seesText(getStringTable(text))) << text;
    }
    // Counts in the client's data, so it changes only once the answer has arrived.
    static int owned(int item) { return g_Self->kBagItemHandler->getItemCountByTemplateId(item); }
};

TEST_F(Recycling, KeepsInheritanceFromPlayersBelowItsLevel) {
    // One level short of the limit. The refused tab must leave the reset page standing, which its
    // buttons show.
    open(EDecomposeTab::Reset, [](Role& role) { role.game.BaseInfo.Level = inheritanceLevel() - 1; });
    player.tap("tab6");
    player.rest(0.2);
    EXPECT_TRUE(player.seesText("玩家40级开启装备传承"));
    EXPECT_TRUE(player.find("btnReset") && player.find("btnRule") && !player.find("btnShop"));
}

TEST_F(Recycling, SendsNothingWhileNothingIsChosen) {
    open(EDecomposeTab::Hero);
    // Each tab has its own action button and its own words for an empty choice.
    const std::tuple<const char*, const char*, int> cases[] = {{"tab1", "btnDecompose", 10164},
                                                               {"tab2", "btnDecompose", 10159},
                                                               {"tab3", "btnDecompose", 10162},
                                                               {"tab5", "btnChuangong", 10167},
                                                               {"tab6", "btnChuangong", 11577}};
    for (const auto& [tab, button, text] : cases) {
        player.tapEach({tab, button});
        expectToast(text);
    }
}

TEST_F(Recycling, TheBackKeyOfTheCountWindowChoosesNothing) {
    open(EDecomposeTab::Equip);
    player.tap("slot.1/btnAdd");
    player.tapRow(0);
    // Raises the count from 1 to 2, so that a choice wrongly kept by the back key would show in
    // the list.
    player.tap("count/btnPlus");
    EXPECT_EQ(player.read("edCount") + player.read("lbMost"), "2/120");
    player.pressBack();
    player.waitForControl("lbCount");
    EXPECT_EQ(player.read("lbCount"), "(0/5)");
    EXPECT_FALSE(player.find("checked"));
}

TEST_F(Recycling, TakesFiveKindsAndSendsThoseThatStayInTheirSlots) {
    open(EDecomposeTab::Hero);
    pickHeroFragments(5);
    // All five slots are taken, so a sixth kind is turned down.
    player.tapRow(5);
    expectToast(10156);
    // A tap on a pick takes it out, while a longer touch on the next one leaves it in. Four of the
    // five kinds therefore remain to be sent.
    player.tapEach({"btnConfirm", "slot.2/btnPick"});
    player.hold("slot.3/btnPick");
    EXPECT_TRUE(player.find("slot.2/btnAdd") && player.find("slot.3/btnPick"));

    player.tap("btnDecompose");
    EXPECT_THAT(game.sent(WS_HeroFrag_Decompose_Req), IsEmpty());
    EXPECT_TRUE(player.seesText("将返还魂玉×")) << "what goes and what comes back";
    // Set after the question has come up, so that the refusal meets the request that the yes
    // sends.
    game.switches().refuseNext = EErrorCode::NotEnoughItems;
    player.tap("btnYes");
    player.rest(2);
    EXPECT_EQ(game.sent(WS_HeroFrag_Decompose_Req).at(0)["FragList"].size(), 4U);
    EXPECT_TRUE(player.find("slot.1/btnPick")) << "a refusal leaves the picks";
}

TEST_F(Recycling, ClosingInMidFlightLeavesNothingBehind) {
    open(EDecomposeTab::Gems);
    player.tapEach({"btnAutoAdd", "btnDecompose"});
    player.rest(0.3);
    // The first request isn't finished with yet, so this tap must not send a second.
    player.tap("btnDecompose");
    EXPECT_THAT(game.sent(WS_Bag_GemCompose_Req), SizeIs(1));
    showDecomposeList.hide();
    showDecomposeList(EDecomposeTab::Gems);
    player.tap("btnAutoAdd");
    player.rest(3);
    const Node* pick = player.find("slot.1/btnPick");
    ASSERT_TRUE(pick);
    // The flight into the furnace shrinks a pick. One left over from the closed window would have
    // changed the scale of the new pick in the same slot.
    EXPECT_EQ(pick->parent()->scaleX(), 1);
}

TEST_F(Recycling, OnlyWhatWasSentFliesIntoTheFurnace) {
    openGems({{kGemA, 20}, {kSecondLevelGem, 5}});
    // The five gems sent are answered long after the client has given up. By then the slots have
    // been emptied and a gem of the other row chosen.
    game.lines().setQuality({.delay = 12});
    player.tapEach({"btnAutoAdd", "btnDecompose"});
    player.rest(NET_TIMEOUT + 0.5);
    player.tap("btnClean");
    player.tap("slot.1/btnAdd");
    player.tapRow(1);
    // Five of the twenty are gone once the answer is in. The rest that follows gives a flight time
    // to carry off the new pick, if there were one.
    player.waitFor("the answer", [] { return owned(kGemA) == 15; }, 15);
    player.rest(3);
    EXPECT_TRUE(player.find("slot.1/btnPick")) << "it was chosen since";
}

TEST_F(Recycling, FillsWithTheLowestLevelThatHasFiveGems) {
    openGems({{kGemA, 3}, {kSecondLevelGem, 6}});
    // With a first-level gem chosen by hand the automatic button is bound to that level, which has
    // only three. After cleaning it is free to take five of the six second-level gems, leaving
    // one.
    player.tap("slot.1/btnAdd");
    player.tapRow(0);
    player.tap("btnAutoAdd");
    expectToast(10161);
    player.tapEach({"btnClean", "btnAutoAdd", "btnDecompose"});
    player.rest(0.5);
    EXPECT_EQ(owned(kGemA), 3);
    EXPECT_EQ(owned(kSecondLevelGem), 1);
}

TEST_F(Recycling, NeverOffersGemsThatCantRise) {
    openGems({{kHighestGem, 9}});
    player.tap("btnAutoAdd");
    expectToast(10160);
    // The list has to leave these gems out as well, not just the automatic choice.
    player.tap("slot.1/btnAdd");
    EXPECT_EQ(player.countRows(), 0);
}

TEST_F(Recycling, AddsNothingThatWasRaisedAboveTheTickedQuality) {
    open(EDecomposeTab::Equip, [](Role& role) {
        role.game.BagEquipList.clear();
        const qyItemRecord& sword = g_ItemTable.getOrEmpty(kGreenSword);
        // Both pieces come from the same green record, so only the quality they were raised to
        // tells them apart. The black one must stay out until its quality is ticked.
        for (const EItemQuality quality : {EItemQuality::Green, EItemQuality::Black})
            role.game.BagEquipList.put(newEquip(role, sword, quality));
    });
    player.tap("btnAutoAdd");
    player.rest(1.5);
    EXPECT_TRUE(player.find("slot.1/btnPick") && player.find("slot.2/btnAdd"));
    EXPECT_TRUE(player.find("outcomes")) << "what will come back";
    showEquipDecomposeSet();
    player.tap("tick7");
    // The settings have to be closed before the window beneath can be tapped again.
    showEquipDecomposeSet.hide();
    player.tap("btnAutoAdd");
    player.rest(1.5);
    EXPECT_TRUE(player.find("slot.2/btnPick"));
}

TEST_F(Recycling, ComposesOneOfTheGemsThatItShowed) {
    openGems({{kGemA, 3}, {kGemB, 2}});
    player.tapEach({"btnAutoAdd", "btnDecompose"});
    player.rest(0.5);
    // Three and two gems make one batch of five, so nothing but the new gem is left in the bag.
    // Which of the two kinds it follows is open, hence the two allowed ids.
    ASSERT_EQ(g_GameData.BagItemList.size(), 1U);
    EXPECT_THAT(g_GameData.BagItemList.begin()->TemplateId, AnyOf(1302001, 1302002));
}

TEST_F(Recycling, GemsKeepTheirKindAsTheyRise) {
    constexpr int kEdge = 1301006, kNextEdge = 1302006;  // of the same shape as kGemA
    openGems({{kEdge, 5}});
    player.tapEach({"btnAutoAdd", "btnDecompose"});
    player.rest(0.5);
    // A level more adds 1000 to the id, while the last digits, 006, remain.
    EXPECT_EQ(owned(kNextEdge), 1);
}

TEST_F(Recycling, TheServerTakesNothingForWhatItRefuses) {
    openGems({{kGemA, 4}, {kSecondLevelGem, 1}});
    // The first request names five gems where four are owned, the second mixes two levels. Neither
    // may cost a gem, not even the four that do exist.
    for (const int fifth : {kGemA, kSecondLevelGem}) {
        ask::WS_Bag_GemCompose_Req(Value::list({kGemA, kGemA, kGemA, kGemA, fifth}));
        player.rest(0.5);
    }
    EXPECT_EQ(game.role().game.BagItemList.find(kGemA)->Count, 4);
}

TEST_F(Recycling, WarnsOfASetOfHolesAndGivesTheGemsBack) {
    open(EDecomposeTab::Equip, [](Role& role) { ownOnly(role, false, {1}); });
    const int gems = owned(kGemA);
    // The tick against questions is set on purpose: a full set of holes has to be asked about all
    // the same.
    player.tapEach({"tkUnasked", "slot.1/btnAdd", "tab1"});
    player.tapRow(0);
    player.tapEach({"btnConfirm", "btnDecompose", "btnRightYellow"});
    EXPECT_THAT(game.sent(WS_Equip_Decompose_Req), IsEmpty());
    // Two confirmations follow each other here, one for the set and one for the melting itself.
    player.tapEach({"btnDecompose", "btnLeftRed", "btnUse"});
    player.rest(0.5);
    EXPECT_EQ(owned(kGemA), gems + 1);
    // The only piece is melted, so the automatic button finds nothing to add.
    player.tap("btnAutoAdd");
    expectToast(10157);
}

/// By what a piece was raised.
class MeltingUnasked : public Recycling, public WithParamInterface<int EquipEntry::*> {};
// The parameter is a pointer to a member, so the same test runs once with raised stars and once
// with a raised CLevel.
INSTANTIATE_TEST_SUITE_P(Recycling, MeltingUnasked, Values(&EquipEntry::Star, &EquipEntry::CLevel));

TEST_P(MeltingUnasked, WhoWantsNoMoreQuestionsIsStillAskedBeforeSomethingBetterIsMelted) {
    open(EDecomposeTab::Equip, [](Role& role) {
        ownOnly(role, false, {1, 1, 1});
        // Changes copies and puts them back by their ids, so the list isn't altered while it is
        // being walked.
        std::vector<EquipEntry> pieces(role.game.BagEquipList.begin(), role.game.BagEquipList.end());
        pieces.front().*GetParam() = 5;
        for (EquipEntry& piece : pieces) {
            // Takes away the set of holes, which would bring a question of its own.
            piece.GemList.clear();
            role.game.BagEquipList.put(piece);
        }
    });
    // Stops before any confirmation and returns the total sent so far. The raised piece stands in
    // the first row and a plain one in the last.
    const auto melt = [&](bool best) {
        player.tapEach({"slot.1/btnAdd", "tab1"});
        player.tapRow(best ? 0 : player.countRows() - 1);
        player.tapEach({"btnConfirm", "btnDecompose"});
        player.rest(0.5);
        return game.sent(WS_Equip_Decompose_Req).size();
    };
    player.tap("tkUnasked");
    EXPECT_EQ(melt(false), 0U) << "nobody has said yes yet";
    // This yes sends the first request and makes the tick count. The next plain piece goes unasked
    // as the second; the raised one brings the question back and leaves the total at two.
    player.tap("btnUse");
    player.rest(5);
    EXPECT_EQ(melt(false), 2U);
    player.rest(5);
    EXPECT_EQ(melt(true), 2U);
    EXPECT_TRUE(player.find("btnUse"));
}

TEST_F(Recycling, AResetBringsWhatItsPreviewShowed) {
    open(EDecomposeTab::Reset);
    player.tap("btnHero");
    player.tapRow(0);
    player.rest(0.5);
    // Read before the reset, because afterwards the hero has nothing left to return and the
    // preview changes.
    const int shown = player.countRows("returns");
    const std::string pills = player.readRow(0, "lbNum", "returns");
    player.tapEach({"btnReset", "btnYes"});
    player.rest(0.5);
    const auto& gained = g_Self->kDataChange->awardList;
    // The preview and the awards must agree in the number of kinds, and the count shown in the
    // first row must be among those gained.
    EXPECT_THAT(gained, SizeIs(shown));
    EXPECT_THAT(gained, Contains(Field(&Award::awardCount, std::stoi(pills))));
}

TEST_F(Recycling, ARefusedPreviewLeavesNoOtherHerosReturns) {
    open(EDecomposeTab::Reset);
    player.tap("btnHero");
    player.tapRow(0);
    player.rest(0.5);
    EXPECT_GT(player.countRows("returns"), 0);
    player.tap("btnHero");
    // Meets the request for the second hero's preview. The rows of the first must vanish rather
    // than stand under another name.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tapRow(1);
    player.rest(0.5);
    EXPECT_EQ(player.countRows("returns"), 0);
}

TEST_F(Recycling, LateReturnsAreThoseOfTheHeroWhoStands) {
    open(EDecomposeTab::Reset, [](Role& role) {
        for (const HeroEntry& hero : role.game.HeroList)
            if (hero.id() == role.game.Formation.Layout[1]) const_cast<HeroEntry&>(hero).EquipList.clear();
    });
    // Waits past the timeout, so the count is that of an answered preview on a quick line and zero
    // on a slow one.
    const auto choose = [&](int hero) {
        player.tap("btnHero");
        player.tapRow(hero);
        player.rest(NET_TIMEOUT + 0.5);
        return player.countRows("returns");
    };
    const int ofTheFirst = choose(0);
    // Looks for a hero whose returns fill a different number of rows, since a mix-up couldn't be
    // seen otherwise. Stripping one hero above makes sure that there is a difference to find.
    int other = 1;
    while (choose(other) == ofTheFirst) ++other;
    game.lines().setQuality({.delay = 12});
    // Three requests are under way at once, and the first hero is chosen last. When all answers
    // are in, the rows must be that hero's, not those of the one between.
    for (const int hero : {0, other, 0}) EXPECT_EQ(choose(hero), 0);
    player.rest(13);
    EXPECT_EQ(player.countRows("returns"), ofTheFirst);
}

TEST_F(Recycling, ALateInheritanceSucceedsOnlyForItsPair) {
    open(EDecomposeTab::EquipChuan, [](Role& role) { ownOnly(role, true, {60, 50, 40}); });
    const auto choose = [&](const char* side, int row) {
        player.tapEach({side, "tab3"});
        player.tapRow(row);
    };
    choose("left/btnChoose", 0);
    choose("right/btnChoose", 0);
    game.lines().setQuality({.delay = 5});
    player.tap("btnChuangong");
    player.tapText("确定");
    player.rest(NET_TIMEOUT + 0.5);
    // Chooses the left side again while the first exchange is still under way. Its answer then
    // belongs to a pair that no longer stands, so no success may be shown.
    choose("left/btnChoose", 0);
    player.rest(5);
    EXPECT_THAT(game.sent(WS_Equip_Chuangong_Req), SizeIs(1));
    EXPECT_FALSE(player.find("success"));
}

TEST_F(Recycling, AWornPieceThatIsNoLongerOfferedCanPassOnWhatItGot) {
    open(EDecomposeTab::EquipChuan, [](Role& role) {
        ownOnly(role, true, {50, 45});
        EquipEntry worn = *role.game.BagEquipList.begin();
        // The worn piece is copied from one in the bag and needs an id of its own, or the two
        // would be taken for one.
        worn.EquipId = ++role.notes.LastEquipId;
        worn.Level = 60;
        role.game.HeroList.change(role.game.HeroList.begin()->id())->EquipList = {{EEquipType::Weapon, worn}};
    });
    player.tapEach({"left/btnChoose", "tab3"});
    // Picks by the level shown, since the row of a worn piece among the others isn't fixed here.
    player.tapRow("60");
    player.tapEach({"right/btnChoose", "tab3"});
    player.tapRow(0);
    // As after an inheritance from a cheaper piece.
    for (GameData* data : {&game.role().game, &g_GameData})
        data->HeroList.change(data->HeroList.begin()->id())->EquipList.front().Equip.Level = 12;
    // At level 12 a newly drawn list would no longer offer the worn piece, but the choice already
    // made still has to work.
    player.tap("btnChuangong");
    player.tapText("确定");
    player.waitForControl("success");
}

TEST_F(Recycling, AnInheritanceThatChangesNothingCostsNothing) {
    open(EDecomposeTab::EquipChuan, [](Role& role) { ownOnly(role, true, {60, 60}); });
    player.tapEach({"left/btnChoose", "tab3"});
    player.tapRow(0);
    player.tapEach({"right/btnChoose", "tab3"});
    player.tapRow(0);
    player.tap("btnChuangong");
    // Two pieces of equal level have nothing to exchange, so the client says so before it asks the
    // server.
    expectToast(23138);
    EXPECT_TRUE(game.sent(WS_Equip_Chuangong_Req).empty());
}

TEST_F(Recycling, TellsTwoPiecesOfOneKindApartAfterTheirInheritance) {
    open(EDecomposeTab::EquipChuan, [](Role& role) { ownOnly(role, true, {60, 40, 39}); });
    player.tapEach({"left/btnChoose", "tab3"});
    // The pieces of 60 and 40 are offered as the giving side, the one of 39 is not.
    EXPECT_EQ(player.countRows(), 2);
    player.tapRow(0);
    player.tapEach({"right/btnChoose", "tab1"});
    // With a piece from tab3 on the left, the right side turns tab1 down and keeps a list from
    // which the next row can be taken.
    expectToast(11579);
    player.tapRow(0);
    player.tap("btnChuangong");
    player.tapText("确定");
    player.waitForControl("success");
    // The levels have changed places. Both pieces are of one kind, so only their own ids can tell
    // which side shows which.
    EXPECT_EQ(player.read("left/lbLv"), "40");
    EXPECT_EQ(player.read("right/lbLv"), "60");
    // Leaving the tab and coming back has to empty the sides again.
    player.tapEach({"tab5", "tab6"});
    EXPECT_TRUE(player.find("btnChuangong") && player.find("left/spAdd"));
}

}  // namespace
