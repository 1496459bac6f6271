/*
 * Tests artifacts in three parts: raising levels, tempering stars together with raising whole
 * sets, and the wheel with its ranks. The client's state lies in g_GameData and the local server's
 * in game.role().game; most tests change the client's side and look at what the windows make of
 * it, while lost, refused or replaced answers check that both sides meet again. The wheel's tests
 * add a typed copy of its state, which is read, changed and stored back as a whole.
 */
#include "base/data/Json.h"
#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "engine/Stage.h"
#include "gamebase/widget/StarRow.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/common/Openers.h"
#include "localserver/ServerTime.h"
#include "protocol/Frame.h"
#include "protocol/artifact/Messages.h"
#include "protocol/records/ArtifactWheel.h"
#include "tables/artifact/qyActArtifactWheelPoolTable.h"
#include "tables/artifact/qyActArtifactWheelRankTable.h"
#include "tests/gamelogic/InGame.h"
#include "tests/mailsOfKind.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

// kItsCopy is the item that raising the first artifact uses up; without it the upgrade button
// leads to the ways of getting it.
constexpr int kFirst = 101, kItsCopy = 2013701, kEffectSeconds = 3;

// set() and first() are references into the client's live data, so assigning through them changes
// what the windows read, but not what the server holds.
struct ArtifactTest : AsVeteran {
    static ArtifactSet& set() { return g_GameData.ArtifactInfo.front(); }
    static ArtifactEntry& first() { return set().ArtifactList.front(); }
    // The short rest lets a toast appear that comes with a later frame.
    std::string toastOfTap(std::string_view button) {
        player.tap(button);
        player.rest(0.3);
        return player.toast();
    }
};

// --- levels ------------------------------------------------------------------------------------------------

TEST_F(ArtifactTest, ARefusedLevelCheersNothingLater) {
    showArtifactUpWnd(first(), set().SetId);
    game.switches().refuseNext = EErrorCode::NotEnoughItems;
    player.tap("btnUpgrade");
    player.rest(0.5);
    const int level = first().Level;
    // A tempering asked for outside the window brings another artifact answer. If the refused
    // upgrade had left its cheer waiting, this answer would set it off.
    ask::WS_Artifact_Cuilian_Req(kFirst, 1);
    player.rest(0.5);
    EXPECT_FALSE(showArtifactUpAckWnd.isShown());
    EXPECT_EQ(first().Level, level);

    // The same button accepted shows the cheer with both levels, so the silence above is due to
    // the refusal.
    player.tap("btnUpgrade");
    player.waitForWindow("qyArtifactUpAckWnd");
    EXPECT_EQ(player.read("level/lbBefore"), std::to_string(level));
    EXPECT_EQ(player.read("level/lbNow"), std::to_string(level + 1));
}

TEST_F(ArtifactTest, WhatTheWheelDoesntHoldLeadsToTheShopOfItsBox) {
    constexpr int kSeal = 2053701;
    // Level 0 and an empty bag put the artifact among those still to be got; the sets are searched
    // by id, as their order isn't known here.
    const auto set = std::ranges::find(g_GameData.ArtifactInfo, 23, &ArtifactSet::SetId);
    set->ArtifactList.front().Level = 0;
    g_GameData.BagItemList.remove(kSeal);
    showArtifactWnd();
    // The distance from the beginning of the list is the row of the set.
    player.tapRow(static_cast<int>(set - g_GameData.ArtifactInfo.begin()), "slot1/btnTouch");
    player.tap("btnGet");
    player.waitForWindow("qyGetWayWnd");
    EXPECT_EQ(player.countRows(), 1);
    player.tapRow(0, "btnGo");
    player.waitForWindow("qyShopWnd");
    EXPECT_TRUE(player.seesText("红色宝物匣"));
}

TEST_F(ArtifactTest, AnAnswerWithoutArtifactsTakesNoneAway) {
    showArtifactUpWnd(first(), set().SetId);
    // A well-formed answer that names no artifacts; it must not be read as an empty collection, so
    // the 30 sets stay.
    game.switches().replaceNext =
        writeFrame(MSG_ID::WS_Artifact_Upgrade_Ack, *readJson(R"({"RetData": {}})"));
    player.tap("btnUpgrade");
    player.rest(1);
    EXPECT_THAT(g_GameData.ArtifactInfo, SizeIs(30));
}

TEST_F(ArtifactTest, WhatALostAnswerHasRaisedShows) {
    const int level = first().Level, setLevel = set().SetLevel;
    showArtifactUpWnd(first(), set().SetId);
    player.rest(1);
    // The server carries out the upgrade, but its answer is lost. Ten seconds leave time to
    // connect again and fetch the state, and the open window has to show the new level.
    game.switches().hangUpNext = true;
    player.tap("btnUpgrade");
    player.rest(10);
    EXPECT_EQ(first().Level, level + 1);
    EXPECT_EQ(player.read("stage/lbLevel"), levelText(level + 1));

    set().ArtifactList[2].Level = game.role().game.ArtifactInfo[0].ArtifactList[2].Level = level;
    // The third artifact was just put on the same level in the client's data and in the server's,
    // so that both agree that the set may rise.
    showArtifactSetUpWnd(set().SetId);
    player.rest(1);
    game.switches().hangUpNext = true;
    player.tap("btnUp");
    player.rest(10);
    EXPECT_EQ(set().SetLevel, setLevel + 1);
    EXPECT_EQ(player.read("lbSetLevel"), std::to_string(setLevel + 1));
}

TEST_F(ArtifactTest, WhatLacksLeadsToMoreOrIsTold) {
    showArtifactUpWnd(first(), set().SetId);
    g_GameData.Wealth.set(ECommonAwardType::ArtifactSoul, 0);
    EXPECT_EQ(toastOfTap("btnUpgrade"), "龙纹币不足");
    // The coins are still at zero, yet the missing copy now leads to another window instead of a
    // toast: the copy is checked before the coins.
    g_GameData.BagItemList.remove(kItsCopy);
    player.tap("btnUpgrade");
    player.waitForWindow("qyGetWayWnd");
    player.pressBack();

    // Coins and copy still lack here, so the toast proves that level 15 is looked at before either
    // of them. None of the three taps may send a request.
    first().Level = 15;
    showArtifactUpWnd(first(), set().SetId);
    player.rest(kEffectSeconds);
    EXPECT_EQ(toastOfTap("btnUpgrade"), getStringTable(10192));
    EXPECT_THAT(game.sent(MSG_ID::WS_Artifact_Upgrade_Req), IsEmpty());
}

TEST_F(ArtifactTest, TheArrowsPassOverWhatSleeps) {
    set().ArtifactList[1].Level = 0;
    // The second artifact is at level 0 and gets skipped: one step right shows the third, the next
    // wraps round to the first.
    showArtifactUpWnd(first(), set().SetId);
    const std::string name = player.read("stage/lbName");
    player.tap("btnRight");
    EXPECT_EQ(player.read("stage/lbLevel"), levelText(set().ArtifactList[2].Level));
    player.tap("btnRight");
    EXPECT_EQ(player.read("stage/lbName"), name);
}

// --- stars -------------------------------------------------------------------------------------------------

TEST_F(ArtifactTest, TemperingOffersWhatCanBePaidAndWhatIsLeft) {
    // A row holds the star, the temperings done and the money, then the expected texts and whether
    // one or several temperings can be paid.
    struct Case {
        int star, tempered;
        double money;
        const char *progress, *cost;
        bool once, several;
    };
    // 3 temperings at 60% mean 5 for the first star. A batch costs 10, but at star 24 with 1793
    // done just 7 remain up to 1800, so it costs 7. There 1793 of 1800 is rounded up to 100%
    // before the star is full.
    for (const Case& at : {Case{0, 3, 100, "60%", "100/10", true, true},
                           {0, 0, 1, "0%", "1/10", true, false},
                           {24, 1793, 7, "100%", "7/7", true, true},
                           {24, 1793, 0, "100%", "0/7", false, false}}) {
        first().Star = at.star;
        first().CExp = at.tempered;
        g_GameData.Wealth.set(ECommonAwardType::ArtifactMoney, at.money);
        // Opened anew in each round, so that it reads the changed star and money.
        qyBaseWnd& wnd = *showArtifactStarUpWnd(set().SetId, first());
        EXPECT_EQ(wnd.part<Label>("lbProgress").text(), at.progress);
        EXPECT_EQ(wnd.part<Label>("temper2.lbCost").text(), at.cost);
        EXPECT_EQ(wnd.part<Button>("temper1.btnTemper").isEnabled(), at.once);
        EXPECT_EQ(wnd.part<Button>("temper2.btnTemper").isEnabled(), at.several);
    }
    // Star 25 is the end: the tempering and the present stars disappear, and the row for the next
    // ones shows the 25 reached.
    first().Star = 25;
    qyBaseWnd& wnd = *showArtifactStarUpWnd(set().SetId, first());
    EXPECT_EQ(wnd.part<Label>("lbProgress").text(), getStringTable(10209));
    EXPECT_FALSE(wnd.part("temper1").isVisible() || wnd.part("starsNow").isVisible());
    EXPECT_EQ(wnd.part<StarRow>("starsNext").stars(), 25);
}

// --- sets --------------------------------------------------------------------------------------------------

TEST_F(ArtifactTest, ASetWaitsForItsLastArtifact) {
    set().SetLevel = 1;
    set().ArtifactList[0].Level = 3;
    set().ArtifactList[1].Level = 2;
    set().ArtifactList[2].Level = 1;
    showArtifactSetUpWnd(set().SetId);
    // The set is on level 1 and needs 2 from each artifact. With levels 3, 2 and 1 the last one
    // holds it back, however high the first is.
    EXPECT_EQ(player.read("lbNeed"), formatText(11803, 2));
    EXPECT_EQ(toastOfTap("btnUp"), getStringTable(11805));
    set().ArtifactList[2].Level = 2;
    showArtifactSetUpWnd(set().SetId);
    EXPECT_FALSE(player.find("lbNeed"));
}

// --- the wheel ---------------------------------------------------------------------------------------------

struct ArtifactWheelTest : ArtifactTest {
    // Returns a copy: changes to it have no effect until store() writes the whole wheel back.
    static ArtifactWheel wheel() { return readAs<ArtifactWheel>(g_GameData["ActivityAct"]["ArtifactWheel"]); }
    static void store(const ArtifactWheel& wheel) {
        g_GameData.store("ActivityAct.ArtifactWheel", toValue(wheel));
    }
    static double coins() { return g_GameData.Wealth[ECommonAwardType::ArtifactWheelCoin]; }
};

TEST_F(ArtifactWheelTest, ClosedInMidTurnItPaysOnceAndTurnsAgain) {
    showArtifactWheelWnd();
    const double before = coins();
    // Closes the wheel once right after the tap and once in full turn. Each spin costs one coin,
    // so two rounds take two, whichever moment was hit.
    for (const double turning : {0.1, 2.0}) {
        player.tap("btnOne");
        player.rest(turning);
        player.pressBack();
        player.rest(kEffectSeconds);
        showArtifactWheelWnd();
        player.rest(0.5);
    }
    EXPECT_EQ(coins(), before - 2);
    player.tap("btnOne");
    player.rest(1);
    EXPECT_EQ(coins(), before - 2) << "the answer waits for the pointer";
    // Six seconds after the tap the pointer has stopped and the third coin is taken.
    player.rest(5);
    EXPECT_EQ(coins(), before - 3);
    EXPECT_EQ(wheel().RunCount, 3);
}

TEST_F(ArtifactWheelTest, ALostAnswerShowsWhatWasWon) {
    showArtifactWheelWnd();
    game.switches().hangUpNext = true;
    player.tap("btnOne");
    player.rest(10);
    EXPECT_EQ(wheel().RunCount, 1);
    // One of the eight slots is won, which leaves seven.
    EXPECT_EQ(player.read("lbCount"), "X7");
}

TEST_F(ArtifactWheelTest, AClosedWheelAwardsItsRanksAndMakesWayForTheNext) {
    // Time on the server moves by hand from here, so that whole periods pass without waiting.
    ManualServerClock clock;
    const auto mails = [&] { return mailsOfKind(game.role(), 71); };
    // A single spin gives the player a rank in the first wheel and none in the one after it.
    ask::WS_ActivityAct_ArtifactWheel_Req(1);
    player.rest(1);
    for (int wheels = 0; wheels < 2; ++wheels) {
        clock.now += 15 * kSecondsADay;
        // The request for the ranks is the one thing sent after each leap, so the closing of the
        // old wheel has to happen by then. The first round brings the mail, the second must add
        // none.
        ask::WS_ActivityAct_ArtifactWheelRank_Req();
        player.rest(1);
        ASSERT_THAT(mails(), SizeIs(1)) << "who hasn't spun gets nothing";
    }
    EXPECT_FALSE(mails().back().AwardList.empty());
    EXPECT_EQ(readAs<ArtifactWheel>(game.role().game["ActivityAct"]["ArtifactWheel"]).RunCount, 0);
}

TEST_F(ArtifactWheelTest, ThePointerStopsInsideTheSlotThatWasWon) {
    qyBaseWnd& wnd = *showArtifactWheelWnd();
    for (int spin = 0; spin < 3; ++spin) {
        const ArtifactWheel before = wheel();
        player.tap("btnOne");
        player.rest(5.5);
        const ArtifactWheel after = wheel();
        // Whole turns are taken off first. A rest of 100 degrees, say, falls into sector 100 / 45
        // = 2, ten degrees past its border.
        const double angle = std::fmod(wnd.part("spPointer").rotation(), 360);
        const auto sector = static_cast<std::size_t>(angle / 45);
        // Compared with the state before the spin, so pointing at a slot won earlier doesn't
        // count.
        EXPECT_TRUE(!before.SlotList[sector].isWon() && after.SlotList[sector].isWon());
        // Keeps 2.9 degrees from both borders of the 45, so that the winning slot can't be
        // mistaken.
        EXPECT_TRUE(std::fmod(angle, 45) >= 2.9 && std::fmod(angle, 45) <= 42.1) << angle;
        player.rest(kEffectSeconds);
    }
}

TEST_F(ArtifactWheelTest, TellsWhatIsLeftAndHowFarTheBoxesAre) {
    ArtifactWheel shown = wheel();
    const auto open = [&]() -> qyBaseWnd& {
        store(shown);
        return *showArtifactWheelWnd();
    };
    // The bar doesn't grow evenly: 35 spins are 35 percent, but 150 are 90. From 200 on it stays
    // at 99.9.
    for (const auto& [spins, percent] :
         {std::pair{0, 0.0}, {35, 35.0}, {150, 90.0}, {200, 99.9}, {1000, 99.9}}) {
        shown.RunCount = spins;
        EXPECT_DOUBLE_EQ(open().part<Progress>("barScore").percent(), percent);
    }
    shown.SlotList[2].State = 1;
    EXPECT_TRUE(open().part("slot3.icon").isGrey());
    EXPECT_EQ(player.read("lbCount"), "X7");
    // With all slots won nothing is grey any more, although the count left is 0.
    for (ArtifactWheel::Slot& slot : shown.SlotList) slot.State = 1;
    EXPECT_FALSE(open().part("slot3.icon").isGrey());
    EXPECT_EQ(player.read("lbCount"), "X0");
}

TEST_F(ArtifactWheelTest, TooFewCoinsAreOfferedAndNothingIsSent) {
    showArtifactWheelWnd();
    g_GameData.Wealth.set(ECommonAwardType::ArtifactWheelCoin, 3);
    player.tap("btnEight");
    player.waitForWindow("qyItemBatchWnd");
    // Eight spins need eight coins and three are there, so the window suggests the missing five.
    EXPECT_EQ(player.read("edCount"), "5");
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityAct_ArtifactWheel_Req), IsEmpty());
}

TEST_F(ArtifactWheelTest, IsNotThereWithoutItsState) {
    g_GameData.store("ActivityAct.ArtifactWheel", {});
    showArtifactWheelWnd();
    EXPECT_FALSE(showArtifactWheelWnd.isShown());
}

TEST_F(ArtifactWheelTest, RanksShowEveryPlaceWhateverTheServerSends) {
    // The answer has gaps, is unsorted and names a rank beyond the table. Each entry goes to the
    // row of its rank less one, and the other rows are still drawn: 50 in total.
    showArtifactWheelRankWnd(*readJson(R"({"RankList": [{"Rank": 3, "RunCount": 7}, {"Rank": 51}, {"Rank": 2,
        "ServerId": 10023, "PlayerBaseInfo": {"RoleName": "鲁肃", "HeadId": 3001}}], "SelfRank": {"Rank": 150, "RunCount": 1}})"));
    player.rest(0.5);
    EXPECT_EQ(player.countRows(), 50);
    EXPECT_EQ(player.readRow(1, "player/lbName"), "S23-鲁肃");
    EXPECT_EQ(player.readRow(2, "player/lbCount"), getStringTable(11592) + "7");
    EXPECT_EQ(player.read("lbRank"), getStringTable(10779) + "150");
    showArtifactWheelRankWnd({});
    EXPECT_EQ(player.countRows(), 50);
    EXPECT_EQ(player.read("lbRank"), getStringTable(10779) + getStringTable(10774));
}

TEST_F(ArtifactWheelTest, TablesFindBracketsAndWeights) {
    // Probes both sides of the border between 100 and 101, and rank 0, which belongs to no
    // bracket.
    for (const auto& [rank, awards] : {std::pair{0, 0}, {1, 3}, {15, 3}, {100, 3}, {101, 2}, {5000, 2}})
        EXPECT_THAT(g_ActArtifactWheelRankTable.getRankAward(rank), SizeIs(awards)) << rank;
    EXPECT_EQ(g_ActArtifactWheelRankTable.getRankAward(15)[0].awardCount, 5);
    const Award copy{ECommonAwardType::Item, kItsCopy, 1};
    EXPECT_EQ(g_ActArtifactWheelPoolTable.getWeight(1, copy), 100);
    // The same award has no weight under 2: what isn't found counts as 0.
    EXPECT_EQ(g_ActArtifactWheelPoolTable.getWeight(2, copy), 0);
}

}  // namespace
