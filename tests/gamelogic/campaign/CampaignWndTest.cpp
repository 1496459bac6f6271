/*
 * Plays through the campaign windows as a player would, against a server whose role the tests can
 * reach directly, and checks what is shown, what is sent and what the client holds afterwards.
 * CampaignWnd sets the scene: winUpTo and setVip go through become, which changes the server's
 * role and then stores the result in the client's data. A test then opens a window or dialog
 * directly, taps its controls and rests while answers and animations arrive. Several tests compare
 * the number of sweep requests before and after a pause to tell a running sweep from a stopped
 * one.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/shop/Openers.h"
#include "localserver/campaign/CampaignProgress.h"
#include "protocol/Frame.h"
#include "protocol/campaign/Messages.h"
#include "tables/vip/qyVipTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

using enum ELevelType;
using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int kSweepTicket = 2021001;

// Expected texts are built by id from the same table the client uses, so a test needn't repeat the
// wording.
template <class... Values>
std::string text(int id, Values... values) {
    return formatText(id, values...);
}

class CampaignWnd : public InGame {
protected:
    /// Changes the role on the server and in the client alike.
    void become(const std::function<void(Role&)>& change) {
        // The server's role comes first, since the client's data is then overwritten with what
        // that role writes.
        change(game.role());
        const Value role = game.role().game.written();
        // Only these sections reach the client; a change to any other part of the role stays on
        // the server alone.
        for (const auto member : {"ForceSection", "BaseInfo", "Wealth", "BagItemList"})
            g_GameData.store(member, role[member]);
        // The handler answers questions such as the current level, so it has to catch up with the
        // progress just stored.
        g_Self->kWarPathHandler->refresh();
    }

    /// Every level up to this one.
    void winUpTo(int lastLevel, ELevelType difficulty = Normal, int stars = 3, int fights = 0) {
        // Goes through the whole level table and passes over levels whose levelType is below the
        // difficulty. An entry is overwritten, not merged: a second call for the same levels
        // replaces their stars and fights, while levels above lastLevel keep what they had.
        // Nothing is ever taken back.
        become([&](Role& role) {
            for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
                if (level.id <= lastLevel && level.levelType >= difficulty)
                    levelProgress(role, {level.forceId, level.id, difficulty}) = {level.id, stars, fights, 0};
            }
        });
    }

    void setVip(int level) {
        become([&](Role& role) { role.game.BaseInfo.VipLevel = level; });
    }

    /// The first sweep for a thing of which there is never enough.
    void sweepForMore() {
        winUpTo(20009);
        setVip(7);
        // The last number of the goal is the amount wanted. 999 is far beyond what a few sweeps
        // bring, so an automatic sweep started from here doesn't end by itself during a test.
        showLevelDialog(Normal, 1, 10003, Value::record({{"item", Value::list({21, 2020301, 999})}}));
        player.tap("btnSweep");
    }
    std::size_t sweeps() { return game.sent(WS_GameLevel_SaoDang_Req).size(); }

    /// The dialog's buttons that can be seen; dead ones in brackets.
    static std::string offers() {
        std::string offered;
        for (const std::string name : {"Sweep", "BatchSweep", "Reset", "Attack"}) {
            // A button that isn't there gives null, which the cast passes on, so it is simply left
            // out: "Sweep (BatchSweep) Attack" means no Reset and a grey BatchSweep.
            if (const auto* button = dynamic_cast<Button*>(Traveller::find("btn" + name)))
                offered += fmt::format("{}{}", offered.empty() ? "" : " ",
                                       !button->isGrey() ? name : "(" + name + ")");
        }
        return offered;
    }

    // The button is used unchecked, so the level dialog must be open.
    static std::string attackTitle() { return static_cast<Button*>(Traveller::find("btnAttack"))->title(); }
    static double tili() { return g_GameData.Wealth[ECommonAwardType::Tili]; }
};

TEST_F(CampaignWnd, TagsTheLevelOfTheLastStarBoxAsTheCommanders) {
    const int last = g_ForceSetTable.getLastLevelId(2);
    // The last level of chapter 2 has the special tag 11436 in Normal and Elite only. In Nightmare
    // it gets 11435, the same as 20003, which isn't the last.
    const std::tuple<ELevelType, int, int> cases[] = {
        {Normal, 20003, 11435}, {Normal, last, 11436}, {Elite, last, 11436}, {Nightmare, last, 11435}};
    for (const auto& [difficulty, level, tag] : cases) {
        showLevelDialog(difficulty, 2, level);
        player.rest(0.5);
        EXPECT_EQ(player.read("lbTag"), text(tag)) << level;
    }
}

TEST_F(CampaignWnd, LeadsFromTheMapToTheFirstFormationAndBack) {
    showWarPath();
    // Nothing has been won yet, so the second chapter answers with a toast and the second tab with
    // a tip window, which has to be closed before the map can be tapped again.
    player.tap("chapter.2");
    EXPECT_EQ(player.toast(), "通关普通第1章后开启");
    player.tap("tab2");
    EXPECT_FALSE(static_cast<Button*>(player.find("tab2"))->isSelected());
    EXPECT_TRUE(player.seesWindow("qyLockTipWnd"));
    player.pressBack();

    player.tap("chapter.1");
    // The second level stays shut until the first is won, so no dialog may open.
    player.tap("level.2");
    EXPECT_FALSE(player.seesWindow("qyLevelWnd"));
    player.tap("btnClose");
    player.tap("chapter.1");
    player.tap("level.1");
    player.tap("btnAttack");
    player.waitForWindow("qyEmbattleWnd");
    // The formation takes the place of the map, the chapter and the dialog; none of them may stay
    // visible beneath it.
    EXPECT_THAT(visibleWindows(), SizeIs(1));

    player.tap("btnClose");
    // The way back leads to the chapter and then to the map, one window for each close, though the
    // attack began in the level dialog.
    player.waitForWindow("qyWarForceWnd");
    player.tap("btnClose");
    EXPECT_TRUE(player.seesWindow("qyWarPathWnd")) << "where the player had chosen the chapter";
    player.rest(0.5);
    player.pressBack();
    player.rest(0.5);
    EXPECT_TRUE(g_MainScene->isOnlyMainVisible());
}

TEST_F(CampaignWnd, OpensOnTheOrdinaryCampaignHoweverItWasLeft) {
    winUpTo(40009);
    showWarPath(Elite);
    player.rest(0.5);
    EXPECT_TRUE(static_cast<Button*>(player.find("tab2"))->isSelected());
    player.pressBack();
    player.rest(0.5);
    // No difficulty is named this time, and the Elite tab of the first visit must not be
    // remembered.
    showWarPath();
    player.rest(0.5);
    EXPECT_TRUE(static_cast<Button*>(player.find("tab1"))->isSelected());
}

TEST_F(CampaignWnd, ShowsOnlyTheLevelsOfTheDifficultyAndTellsWhatOpensTheNextChapter) {
    winUpTo(40009);
    // Elite is won only as far as 10006, so its second chapter is open with level 3 next and level
    // 9 locked, and no arrow leads on to a third.
    winUpTo(10006, Elite);
    showWarForce(Elite, 1, EForceEnterWay::Normal);
    EXPECT_FALSE(player.find("level.1"));
    player.tap("btnNext");
    EXPECT_TRUE(player.find("level.3/next"));
    EXPECT_TRUE(player.find("level.9/spriteLock"));
    EXPECT_FALSE(player.find("btnNext"));

    winUpTo(60009);
    showWarForce(Normal, 6, EForceEnterWay::Normal);
    // Here the arrow is offered although the next chapter is shut, and tapping it tells the
    // condition.
    player.tap("btnNext");
    EXPECT_EQ(player.toast(), text(24004, 15, "890"));
}

TEST_F(CampaignWnd, TheMapMarksAChapterWhoseAwardWaitsThoughItsBoxesAreTaken) {
    // The bound lies between the ids of chapter 1 and those of chapter 2, which start with a 2, so
    // just the first chapter is won.
    winUpTo(19999);
    become([](Role& role) {
        // The boxes are looked up for chapter 1 in Normal, so the first entry of both lists has to
        // be that chapter.
        ForceDetail& chapter = role.game.ForceSection.front().ForceList.front();
        const auto boxes = g_ForceSetTable.getNeedStarCount(Normal, 1);
        // With every star count entered as claimed no box is left to open, and the mark on the map
        // can only come from the award for passing the chapter.
        chapter.StarAwardList.assign(boxes.begin(), boxes.end());
        chapter.Passed = true;
    });
    showWarPath();
    player.rest(0.5);
    EXPECT_TRUE(player.find("chapter.1/spBox"));
}

TEST_F(CampaignWnd, GivesEachStarBoxOnce) {
    winUpTo(10003);
    showWarForce(Normal, 1, EForceEnterWay::Normal);
    // Three levels don't bring enough stars for the second box: its window opens, but the claim is
    // turned down with a toast.
    player.tap("forceStarAward.2");
    player.tap("btnClaim");
    EXPECT_EQ(player.toast(), text(10282, 4));
    player.pressBack();

    player.tap("forceStarAward.1");
    // The server refuses one request only. The window has to stay open after it, so that the same
    // claim can be made again and succeed.
    game.switches().refuseNext = EErrorCode::Unknown;
    player.tap("btnClaim");
    player.rest(0.5);
    EXPECT_TRUE(player.seesWindow("qyForceAwardWnd"));
    player.tap("btnClaim");
    player.rest(4);
    EXPECT_TRUE(g_GameData.BagItemList.find(2041601));
    EXPECT_FALSE(player.find("forceStarAward.1/spriteEffect"));

    // A box already taken doesn't open its window any more.
    player.tap("forceStarAward.1");
    EXPECT_FALSE(player.seesWindow("qyForceAwardWnd"));
}

TEST_F(CampaignWnd, ChaptersWithAwardsCallWhoeverWasLedPastThem) {
    // Both chapters are won and none of their awards is claimed, so each has something waiting.
    winUpTo(g_ForceSetTable.getLastLevelId(2));
    const auto calls = [&](const char* arrow) {
        player.rest(1.5);
        return player.find(fmt::format("{}/redDot", arrow)) != nullptr;
    };
    showWarForce(Normal, 2, EForceEnterWay::Normal);
    EXPECT_TRUE(calls("btnPrev"));
    // From chapter 2 only the way back has awards. Once the player has turned to chapter 1, it is
    // the way forward that calls.
    EXPECT_FALSE(calls("btnNext"));
    player.tap("btnPrev");
    EXPECT_TRUE(calls("btnNext"));
}

TEST_F(CampaignWnd, AStarBoxThatWasOpenedWithoutAnAnswerIsntOfferedAgain) {
    winUpTo(10003);
    showForceAward(Normal, 1, 2);
    // The answer to the claim never comes. After ten seconds the client must still have found out
    // that the box was opened: the item is in the bag and the window is gone.
    game.switches().hangUpNext = true;
    player.tap("btnClaim");
    player.rest(10);
    EXPECT_TRUE(g_GameData.BagItemList.find(2041601));
    EXPECT_FALSE(player.seesWindow("qyForceAwardWnd"));
}

TEST_F(CampaignWnd, OffersWhatTheLevelAllows) {
    const int vip = g_VipTable.minlevelSweepOpenlv;
    // Two stars aren't enough to sweep, and 10002 offers no sweep even with three. With levels won
    // up to 10006 a single sweep needs the VIP level; up to 20009 it is open to all, and only the
    // batch still needs VIP. Elite allows three fights and Nightmare one, so one Elite fight used
    // leaves 2 of 3, and three used leave nothing but Reset.
    const struct {
        int normalUpTo, vip;
        ELevelType difficulty;
        int levelId, stars, fights;
        std::string offers, tip, fightsLeft;
    } cases[] = {
        {10006, vip, Normal, 10002, 3, 0, "Attack", "", ""},
        {10006, vip, Normal, 10003, 2, 0, "Attack", "", ""},
        {10006, 0, Normal, 10003, 3, 0, "(Sweep) (BatchSweep) Attack", text(10881, vip), ""},
        {10006, vip, Normal, 10003, 3, 0, "Sweep (BatchSweep) Attack", text(10880), ""},
        {20009, 0, Normal, 10003, 3, 0, "Sweep (BatchSweep) Attack", text(10879, vip), ""},
        {20009, vip, Normal, 10003, 3, 99, "Sweep BatchSweep Attack", "", ""},
        {20009, vip, Elite, 10003, 0, 0, "Attack", "", text(10878, 3, 3)},
        {20009, vip, Elite, 10003, 2, 3, "Reset", "", text(10878, 0, 3)},
        {20009, 0, Elite, 10003, 3, 1, "Sweep (BatchSweep) Attack", text(10882, vip), text(10878, 2, 3)},
        {20009, 0, Elite, 10003, 3, 3, "Reset", "", text(10878, 0, 3)},
        {20009, 0, Nightmare, 10006, 3, 0, "Attack", "", text(10878, 1, 1)},
    };
    // All rows share one role and progress is never taken back, so the rows that end at 10006 must
    // stand before those that end at 20009.
    for (const auto& level : cases) {
        // The difference of the pointers is the row's index, which names the case that failed.
        SCOPED_TRACE(&level - cases);
        winUpTo(level.normalUpTo);
        // Overwrites the three stars just given wherever the difficulty is the same, so this call
        // has to come second.
        winUpTo(level.levelId, level.difficulty, level.stars, level.fights);
        setVip(level.vip);
        showLevelDialog(level.difficulty, 1, level.levelId);
        player.rest(0.1);
        EXPECT_EQ(offers(), level.offers);
        EXPECT_EQ(player.read("lbTip"), level.tip);
        EXPECT_EQ(player.read("lbFights"), level.fightsLeft);
    }
}

TEST_F(CampaignWnd, SweepsTheFightsThatAreLeftAndSellsMore) {
    winUpTo(20009);
    // One of the three Elite fights is used, which leaves two.
    winUpTo(10003, Elite, 3, 1);
    setVip(g_VipTable.minlevelSweepOpenlv);
    const double before = tili();
    const auto leaveTickets = [](Role& role) {
        // Leaves exactly two tickets, one for each remaining fight. The role must own some
        // already, as the entry is used unchecked.
        Role::take(role.game.BagItemList, kSweepTicket, role.game.BagItemList.find(kSweepTicket)->Count - 2);
    };
    become(leaveTickets);
    showLevelDialog(Elite, 1, 10003);
    player.tap("btnBatchSweep");
    // More tickets, so that after the reset a lack of them can't keep the sweep from going on.
    become([](Role& role) { Role::add(role.game.BagItemList, kSweepTicket, 9); });
    player.tap("btnReset");
    EXPECT_EQ(game.sent(WS_GameLevel_SaoDang_Req).at(0)["Count"].integer(), 2);
    // Two sweeps at ten stamina each.
    EXPECT_EQ(tili(), before - 20);

    const double diamonds = g_GameData.Wealth[ECommonAwardType::Diamond];
    player.tap("btnYes");
    // The reset costs 20 diamonds and brings fights back, which is why the sweep can be continued.
    player.waitForControl("btnContinue");
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], diamonds - 20);

    player.pressBack();
    // Three fights used and 99 resets, more than are allowed: the reset is refused, and the label
    // shows 0 left, not a negative number.
    become([](Role& role) { levelProgress(role, {1, 10003, Elite}) = {10003, 3, 3, 99}; });
    showLevelDialog(Elite, 1, 10003);
    player.tap("btnReset");
    EXPECT_EQ(player.toast(), text(10149));
    EXPECT_EQ(player.read("lbResets"), text(10883, 0));
}

TEST_F(CampaignWnd, ANewDayBringsFightsToTheOpenDialog) {
    winUpTo(20009);
    winUpTo(10003, Elite, 3, 3);
    showLevelDialog(Elite, 1, 10003);
    player.waitForControl("btnReset");
    // From here on the test moves the server's time. The dialog is already open and isn't opened
    // again, so it has to notice the new day by itself.
    ManualServerClock clock;
    clock.now += kSecondsADay;
    player.rest(12);
    EXPECT_EQ(player.read("lbFights"), text(10878, 3, 3));
    EXPECT_FALSE(Traveller::find("btnReset"));
}

TEST_F(CampaignWnd, SendsNothingWithoutStaminaOrTickets) {
    winUpTo(20009);
    setVip(g_VipTable.minlevelSweepOpenlv);
    const auto tapInDialog = [this](std::string_view button) {
        showLevelDialog(Normal, 1, 10003);
        player.tap(button);
        // Missing stamina may bring up this window over the dialog, so it is put away before
        // looking for what lies beneath.
        showGoldenTouch.hide();
        EXPECT_TRUE(player.seesWindow("qyLevelWnd")) << button;
    };
    become([](Role& role) { Role::take(role.game.BagItemList, kSweepTicket, 11); });
    tapInDialog("btnBatchSweep");
    // Earning the difference sets an exact amount: whoever holds 100 earns -96 and is left with 4.
    become([](Role& role) { role.earn(ECommonAwardType::Tili, 4 - tili()); });
    tapInDialog("btnSweep");
    tapInDialog("btnAttack");
    EXPECT_THAT(game.sent(WS_GameLevel_SaoDang_Req), IsEmpty());
}

TEST_F(CampaignWnd, SweepsByItselfUntilThereIsEnough) {
    constexpr int kAlwaysDropped = 2020301;
    winUpTo(20009);
    setVip(7);
    // Four more than are held now, and each sweep brings one: the first is started by hand, three
    // follow by themselves, and the counter ends with both numbers equal.
    const int wanted = g_GameData.BagItemList.find(kAlwaysDropped)->Count + 4;
    showLevelDialog(Normal, 1, 10003, Value::record({{"item", Value::list({21, kAlwaysDropped, wanted})}}));
    player.tap("btnSweep");
    player.tap("auto/btnAuto");
    player.rest(0.2);
    player.waitForControl("btnContinue");
    // Time enough for a fifth sweep, had it not stopped.
    player.rest(2);
    EXPECT_THAT(game.sent(WS_GameLevel_SaoDang_Req), SizeIs(4));
    EXPECT_EQ(player.read("lbCounter"), fmt::format("{0}/{0}", wanted));
}

/// Of this sword levels drop no fragments.
TEST_F(CampaignWnd, ASweepForAPieceEndsWithOneMore) {
    constexpr int kSword = 1020101;
    const auto swords = [] {
        return g_Self->kWealthHandler->getOwnedCount({ECommonAwardType::Item, kSword, 1});
    };
    winUpTo(20009);
    setVip(7);
    become([](Role& role) {
        // Plenty of stamina and tickets, because luck decides how many sweeps it takes and neither
        // may run out first.
        role.earn(ECommonAwardType::Tili, 2000);
        Role::add(role.game.BagItemList, kSweepTicket, 500);
    });
    game.switches().seed.reset();  // each sweep with a luck of its own
    const double before = swords();
    showGetWayWnd(kSword, nullptr, Award{ECommonAwardType::EquipFrag, kSword, 30});
    const int forFragments = player.countRows();
    showGetWayWnd(kSword, nullptr, Award{ECommonAwardType::Item, kSword, 1});
    EXPECT_GT(player.countRows(), forFragments) << "whole pieces are no fragments";
    // The way to the level carries the wanted piece along, so the sweep knows what it is looking
    // for.
    player.tapRow(0, "btnGo");
    player.tap("btnSweep");
    player.tap("auto/btnAuto");
    player.waitFor("a sword", [&] { return swords() > before; }, 200);
    const double found = swords();  // one sweep may bring two
    player.rest(3);
    EXPECT_EQ(player.read("auto/btnAuto"), text(11197)) << "it has stopped";
    EXPECT_EQ(swords(), found);
    // The goal is one more than before, but the count may pass it: with 3 swords at first and two
    // in the last sweep it reads 5/4.
    EXPECT_EQ(player.read("lbCounter"), fmt::format("{}/{}", found, before + 1));
}

TEST_F(CampaignWnd, HidingEndsAnAutomaticSweep) {
    sweepForMore();
    player.tap("auto/btnAuto");
    // The first request came from the button, so a third shows that the sweep goes on by itself.
    player.waitFor("the next sweep", [&] { return sweeps() > 2; });
    player.rest(0.2);
    EXPECT_FALSE(player.find("btnClose")) << "not before the awards are seen";
    player.pressBack();
    // Counted only after the window was closed; from here on not one more request may follow.
    const std::size_t before = sweeps();
    player.rest(3);
    EXPECT_FALSE(player.seesWindow("qyLevelSweepWnd"));
    EXPECT_EQ(sweeps(), before);
}

/// Taps where the finger is, without waiting for the screen to be free.
TEST_F(CampaignWnd, AnAutomaticSweepCanBeStoppedOnASlowLine) {
    // The condition never comes true, so this merely lets the time run.
    const auto pass = [this](double seconds) { player.comesTrue([] { return false; }, seconds); };
    sweepForMore();
    game.lines().setQuality({.delay = 0.3});
    player.tap("auto/btnAuto");
    player.waitFor("the next sweep", [&] { return sweeps() > 2; });

    const std::size_t before = sweeps();
    // The spot is worked out once, when the lambda is made. Later taps go to the same place even
    // if the button has moved or another has taken it over.
    const auto tap = [&, stop = Traveller::middleOf(*player.find("auto/btnAuto"))] {
        engine::Stage::instance().touch(engine::TouchPhase::Began, stop);
        pass(0.1);
        engine::Stage::instance().touch(engine::TouchPhase::Ended, stop);
        return player.read("auto/btnAuto") == text(11197);
    };
    // At most ten taps, half a second apart: 0.1 with the finger down and 0.4 between. It ends
    // with the first tap after which the button shows the text of a stopped sweep.
    for (int taps = 0; taps < 10 && !tap(); ++taps) pass(0.4);
    const std::size_t stopped = sweeps();
    // On the slow line a few requests may still go out before a tap takes effect.
    EXPECT_LE(stopped, before + 3);
    tap();  // one too many, where another button stands by now
    player.rest(3);
    EXPECT_EQ(sweeps(), stopped);
}

TEST_F(CampaignWnd, AnAutomaticSweepWaitsWhileThePlayerChoosesTheNumber) {
    sweepForMore();
    player.tap("auto/btnAuto");
    player.waitFor("the next sweep", [&] { return sweeps() > 2; });
    player.tap("btnChange");
    // Lets a sweep that is already under way finish before the requests are counted.
    player.rest(1);
    const std::size_t before = sweeps();
    player.rest(3);
    EXPECT_EQ(sweeps(), before) << "the player is choosing";
    // Closing the choice is enough to set the sweep going again.
    player.pressBack();
    player.rest(3);
    EXPECT_GT(sweeps(), before);
}

TEST_F(CampaignWnd, AnAutomaticSweepWaitsWhileStaminaIsShort) {
    sweepForMore();
    player.waitForControl("btnContinue");
    become([](Role& role) {
        role.game.BaseInfo.Level = 60;  // the next level, and its stamina, are far
        // Ten stamina pay for two more sweeps, 10 to 6 to 2, and the third can't be paid. With the
        // first one, made by hand, that makes three requests.
        role.earn(ECommonAwardType::Tili, 10 - tili());
    });
    player.tap("auto/btnAuto");
    player.rest(2);
    showGoldenTouch.hide();
    EXPECT_THAT(game.sent(WS_GameLevel_SaoDang_Req), SizeIs(3)) << "each takes four";
    // Still switched on and only waiting, so the button for going on by hand stays hidden until
    // the player switches it off.
    EXPECT_EQ(player.read("auto/btnAuto"), text(11198));
    EXPECT_FALSE(player.find("btnContinue"));
    player.tap("auto/btnAuto");
    EXPECT_TRUE(player.find("btnContinue"));
}

TEST_F(CampaignWnd, ABossThatASweepHasFoundComesFirst) {
    winUpTo(20009);
    setVip(7);
    showLevelDialog(Normal, 1, 10003);
    player.tap("btnSweep");
    player.waitForControl("btnContinue");
    qyFriendHandler& friends = *g_Self->kFriendHandler;
    // Puts a boss straight into the client's handler, as though the sweep had found it. Continuing
    // must then give way to the boss: the window closes and no second sweep is sent.
    friends.haveNewFriendBoss = true;
    friends.newBossInfo = {.BossRoleId = g_Self->getPlayerId(), .RoleHeadIcon = 2002, .BossTid = 901};
    player.tap("btnContinue");
    player.rest(0.5);
    EXPECT_FALSE(player.seesWindow("qyLevelSweepWnd"));
    EXPECT_FALSE(friends.haveNewFriendBoss) << "it is shown once";
    EXPECT_THAT(game.sent(WS_GameLevel_SaoDang_Req), SizeIs(1));
}

TEST_F(CampaignWnd, AttacksByItselfInARunUnlessItIsClosed) {
    // With this set the dialog counts down from five and then attacks. Closing it after two
    // seconds ends the run, so the next dialog shows no number even after six.
    g_Self->kHeroHandler->bAutoNext = true;
    showLevelDialog(Normal, 1, 10001);
    EXPECT_EQ(attackTitle(), "挑战(5)");
    player.rest(2);
    player.pressBack();
    showLevelDialog(Normal, 1, 10001);
    player.rest(6);
    EXPECT_EQ(attackTitle(), "挑战");

    player.pressBack();
    // Closing has cleared it, so it must be set anew.
    g_Self->kHeroHandler->bAutoNext = true;
    showLevelDialog(Normal, 1, 10001);
    player.rest(3.9);
    EXPECT_THAT(game.sent(WS_GameLevel_FightStart_Req), IsEmpty());
    // 3.9 and 1.4 make 5.3 seconds: nothing may be sent before the five are over, and one request
    // just after.
    player.rest(1.4);
    EXPECT_THAT(game.sent(WS_GameLevel_FightStart_Req), SizeIs(1));
}

TEST_F(CampaignWnd, TakesTheServersProgressButNotAnAnswerWithoutAny) {
    expectWarning("without its chapter");
    // Changed on the server alone, without become, so the client can learn of it only by asking.
    // With 10001 won, its current level becomes 10002.
    levelProgress(game.role(), {1, 10001, Normal}).StarCount = 3;
    ask::WS_GameLevel_GetData_Req();
    player.rest(0.2);
    EXPECT_EQ(g_Self->kWarPathHandler->levelMode(Normal).curLevelId, 10002);

    // Both answers come without any progress in them. They may cause the expected warning, but
    // must neither wipe the chapter the client has nor open a window.
    for (const MessageId answer : {WS_GameLevel_GetData_Ack, WS_GameLevel_SaoDang_Ack})
        game.lines().tell(writeFrame(answer, Value::record({{"RetData", Value::record()}})));
    player.rest(0.2);
    EXPECT_THAT(g_GameData.ForceSection, SizeIs(1));
    EXPECT_THAT(visibleWindows(), IsEmpty());
}

TEST_F(CampaignWnd, MarksATreasureWhoseBoxWaits) {
    // Tells the client of a chapter whose first box is in the given state, without a real search,
    // and returns whether the chapter is marked.
    const auto hunt = [this](int firstBox) {
        const Value chapter = Value::record({{"ForceId", 1}, {"Box1State", firstBox}});
        const Value found =
            Value::record({{"TreasureInfo", Value::record({{"RecordList", Value::list({chapter})}})}});
        game.lines().tell(writeFrame(WS_Treasure_Start_Ack, Value::record({{"RetData", found}})));
        player.rest(0.1);
        return g_Self->kTreaSureHandler->hasRedPoint(1);
    };
    // A waiting box alone isn't enough: the mark appears only once the chapter's first levels are
    // won, and goes when the box no longer waits.
    EXPECT_FALSE(hunt(1));
    winUpTo(10003);
    EXPECT_TRUE(hunt(1));
    EXPECT_FALSE(hunt(0));
}

}  // namespace
