/*
 * Plays the game on a slow line and checks that an answer does no harm when the player has moved
 * on before it comes. Most tests prepare a screen at normal speed, call makeLate(), ask for
 * something, wait with giveUp() until the screen is free, do something else, and then rest until
 * the answer is in. What must hold is either that the late result still reaches the player or that
 * it leaves the newer choice alone. Two tests at the top do without the late line and go through
 * the whole catalogue of messages instead.
 */
#include "base/data/Json.h"
#include "battle/ECombatType.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/GameConnection.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/training.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/trial/Openers.h"
#include "localserver/expedition/Expedition.h"
#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/campaign/Messages.h"
#include "protocol/expedition/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/rank/Messages.h"
#include "protocol/tavern/Messages.h"
#include "protocol/tower/Messages.h"
#include "protocol/trial/Messages.h"
#include "protocol/vip/Messages.h"
#include "tables/bag/BagEnums.h"
#include "tests/gamelogic/InGame.h"

// A phone's line answers late, and by then the player has gone on.
namespace {

using testing::AllOf;
using testing::Each;
using testing::Not;
using testing::SizeIs;

using namespace MSG_ID;

/// The fields that tell a question's subject, whoever adds them.
bool hasSubject(MessageId request) {
    const RequestInfo& info = requestInfo(request);
    // One argument for which staysHere() is false is enough, and so is any added field. A question
    // with neither is the same each time, so its answers can't be mixed up.
    return std::ranges::any_of(info.arguments, [](auto name) { return !staysHere(name); }) ||
           !info.added.empty();
}

std::vector<MessageId> questions() {
    std::vector<MessageId> all;
    for (const MessageId request : allMessages())
        if (onlyReads(request)) all.push_back(request);
    return all;
}

/// A server that answers when the test says so.
class PatientLine final : public GameConnection {
public:
    void connect(const std::string&) override {}
    bool isOpen() const override { return true; }
    // Keeps the parsed frame instead of answering it. The text has to be a valid frame, as the
    // result of readFrame() is used unasked.
    void send(std::string text) override { sent.push_back(*readFrame(text)); }
    void close() override {}
    void answerAll() {
        // The list is emptied before the first answer goes out. A handler that sends something new
        // in reply then fills a fresh list and doesn't disturb this loop. Each answer carries the
        // body of its own request as RetData, so a test can tell which question it belongs to.
        for (const Frame& request : std::exchange(sent, {}))
            events.received(writeFrame(answerOf(request.id), Value::record({{"RetData", request.body}})));
    }

    std::vector<Frame> sent;
};

/// What depends on a choice: the first, another, and the first again. Every question of that kind is tried,
/// new ones too.
TEST_F(AsVeteran, AnAnswerCountsOnlyForTheChoiceThatStands) {
    // Owned by ws from the next line on. The bare pointer is kept to reach what was sent, and is
    // good only as long as ws lives.
    auto* line = new PatientLine;
    qyWsMsgHandler ws{std::unique_ptr<GameConnection>(line)};
    plugAcks(ws.handlers());
    line->events.opened();
    for (const MessageId request : questions()) {
        if (!hasSubject(request)) continue;
        std::vector<Value> told;
        // Takes the place of the handler that plugAcks() has set, so the answers are noted here
        // and don't touch the game.
        ws.handlers().answers[answerOf(request)] = [&](const Value& msg) { told.push_back(msg["RetData"]); };
        const auto choose = [&](int choice) {
            ws.wsPackMsg(Value::record({{"Choice", choice}}), request);
            // Time passes without an answer. The next choice has to go out nevertheless, which the
            // count of three below confirms.
            ws.update(4);
            return line->sent.back().body;
        };
        const Value first = choose(1);
        choose(2);
        choose(1);
        EXPECT_THAT(line->sent, SizeIs(3))
            << messageName(request) << " waits for an answer to come too early";
        // The answers come in the order 1, 2, 1. The one for choice 2 has to be dropped because 1
        // was chosen again after it, so told may hold choice 1 once or twice but nothing else.
        line->answerAll();
        // Each() also holds for an empty list, so a handler that drops all answers would pass
        // without the first condition.
        EXPECT_THAT(told, AllOf(Not(testing::IsEmpty()), Each(first))) << messageName(request);
    }
}

/// What reads has a name that says so. Those that don't, or change something all the same, are told here.
TEST(Questions, AreKnownByTheirNames) {
    const std::set<MessageId> change = {WS_Vip_SuccessOrder_Req};
    constexpr std::string_view kReading[] = {"GetData", "GetInfo",  "GetList",       "GetDetail", "GetLog",
                                             "_Search", "RankList", "RankData",      "RankInfo",  "PointData",
                                             "LogData", "HurtRank", "Formation_Req", "PageList"};
    for (const MessageId request : allMessages()) {
        const std::string_view name = messageName(request);
        // The check goes one way. A request whose name contains one of these parts must count as
        // reading, but one that counts as reading under another name isn't reported.
        const bool reads =
            name.starts_with("WS_") && name.ends_with("_Req") &&
            std::ranges::any_of(kReading, [&](auto part) { return name.find(part) != name.npos; });
        if (reads && !change.contains(request))
            EXPECT_TRUE(onlyReads(request)) << name << " is missing in Questions.cpp";
    }
}

// A veteran's game whose line can be slowed down at will. The delay of 12 is meant to outlast the
// player's wait, so after giveUp() the answer is still on its way, and a rest of 13 from the
// request on is enough to see it arrive.
class LateAnswers : public AsVeteran {
protected:
    void makeLate() { game.lines().setQuality({.delay = 12}); }
    /// Until the screen is the player's again, though nothing has come.
    void giveUp() { player.rest(NET_TIMEOUT + 0.5); }
};

/// Of everything that can be asked for, answered with more than anybody could wish.
TEST_F(LateAnswers, ABattleIsLeftAloneAndGainsShowAfterIt) {
    allowWarnings();  // most answers tell of other things
    const Value gold = Value::list({static_cast<int>(ECommonAwardType::Gold), 0, 700});
    // The purse agrees with the award list: both tell of 700 more gold.
    Value wealth = toValue(g_GameData.Wealth);
    wealth.set("Gold", g_GameData.Wealth[ECommonAwardType::Gold] + 700);
    // One body for all answers, with new wealth, an award and a rise in level, so that whatever
    // may open a window has a reason to.
    const Value told =
        Value::record({{"Wealth", wealth}, {"AwardList", Value::list({gold})}, {"UpLevel", 1}});

    showEmbattleLevel(ELevelType::Normal, 1, 10001);
    player.rest(1);
    makeLate();
    player.tap("btnStart");
    giveUp();
    for (const MessageId request : allMessages()) {
        const std::string_view name = messageName(request);
        // Starting or reporting a fight would interfere with the battle that is on its way, and
        // signing in with the game itself. Names without WS_ don't belong to this connection.
        const bool isLeftOut = startsFight(request) || requestInfo(request).isSigned ||
                               name.starts_with("WS_Login") || !name.starts_with("WS_");
        if (isLeftOut || answerOf(request) == MessageId::None) continue;
        Value call = Value::record();
        // Every argument is given as 1, so that no call lacks a field.
        for (const auto argument : requestInfo(request).arguments) call.set(argument, 1);
        game.switches().replaceNext = writeFrame(answerOf(request), Value::record({{"RetData", told}}));
        g_WsMsgHandler->ask({request, call});
    }
    // Otherwise a replacement that was never used up could take the place of a later, real answer.
    game.switches().replaceNext.reset();
    EXPECT_TRUE(g_MessageBox.isAsking()) << "before what costs much";
    player.waitFor("the battle", [] { return g_CombatSystem->isFighting(); }, 20);
    // Taken as the battle begins. A window seen later that isn't in this list was opened by one of
    // the answers.
    const auto atFirst = visibleWindows();
    player.rest(13);
    // If the battle were over already, the windows below would be allowed and prove nothing.
    ASSERT_TRUE(g_CombatSystem->isFighting());
    for (const qyBaseWnd* wnd : visibleWindows())
        EXPECT_TRUE(std::ranges::count(atFirst, wnd)) << typeid(*wnd).name();
    EXPECT_FALSE(g_MessageBox.isAsking());
    g_CombatSystem->quit();
    // The gains were held back, not lost: they show once the battle has been left.
    player.waitForWindow("qyAwardWnd", 5);
}

TEST_F(LateAnswers, NoBattleBeginsWhileAnotherIsUnderWay) {
    makeLate();
    ask::WS_GameLevel_FightStart_Req(1, 10001, ELevelType::Normal, Value::list());
    giveUp();
    // Asked while the first start is unanswered. The player sees the circle, but the request stays
    // here, so the battle that begins is the one of the level.
    ask::WS_Trial_FightStart_Req(1, 1);
    EXPECT_TRUE(g_WsMsgHandler->circle.isShown());
    player.waitFor("the battle", [] { return g_CombatSystem->isFighting(); }, 20);
    EXPECT_EQ(g_CombatSystem->combatType, COMBAT_TYPE_LEVEL);
    EXPECT_THAT(game.sent(WS_Trial_FightStart_Req), testing::IsEmpty());
}

/// After them the server wouldn't know the battle any more.
TEST_F(LateAnswers, ASweepOrResetWaitsForTheBattleThatIsUnderWay) {
    const auto waitsFor = g_WsMsgHandler->handlers().waitsFor;
    // The first argument is what wants to go out, the second what is still unanswered. Only a
    // battle of the same kind holds a sweep back.
    EXPECT_TRUE(waitsFor(WS_Pata_StartSaoDang_Req, WS_Pata_FightStart_Req));
    EXPECT_FALSE(waitsFor(WS_Pata_StartSaoDang_Req, WS_Bgz_FightStart_Req));
    makeLate();
    ask::WS_Bgz_FightStart_Req(kExpedition.of(game.role()).CurLevel);
    giveUp();
    for (const MessageId other : {WS_Bgz_SaoDang_Req, WS_Bgz_Reset_Req}) {
        g_WsMsgHandler->ask({other});
        EXPECT_THAT(game.sent(other), testing::IsEmpty());
    }
    player.waitFor("the battle", [] { return g_CombatSystem->isFighting(); }, 20);
}

TEST_F(LateAnswers, ABattleKeepsItsSceneThoughThePlayerLooksAtAnother) {
    const auto lookAt = [&](int chapter, int level) {
        showEmbattleLevel(ELevelType::Normal, chapter, level);
        player.rest(1);
        return std::pair(g_CombatSystem->combatSceneId, g_CombatSystem->combatTalkId);
    };
    // The order counts: the second look leaves the window of level 10001 open, and that is the one
    // whose start is tapped below.
    const auto other = lookAt(3, 30001), wanted = lookAt(1, 10001);
    ASSERT_NE(other, wanted);
    makeLate();
    player.tap("btnStart");
    giveUp();
    // Looking sets the scene and talk of the combat system to those of the other level while the
    // start is still on its way. The battle has to bring back its own.
    lookAt(3, 30001);
    player.waitFor("the battle", [] { return g_CombatSystem->isFighting(); }, 20);
    EXPECT_EQ(std::pair(g_CombatSystem->combatSceneId, g_CombatSystem->combatTalkId), wanted);
}

TEST_F(LateAnswers, EachDrawIsShown) {
    game.switches().seed = 1;
    const qyPubHandler& tavern = *g_Self->kPubHandler;
    showBarWnd();
    player.rest(1);
    makeLate();
    player.tap("btnOne");
    giveUp();
    // The second draw is tapped on another tab while the first is unanswered. It has to wait its
    // turn, and the tab remembered with the first result is still the first one's.
    player.tapEach({"tab2", "btnOne"});
    player.waitFor("the first draw", [&] { return !tavern.AwardList.empty(); }, 20);
    EXPECT_THAT(game.sent(WS_Bar_Draw_Req), SizeIs(1)) << "one after the other";
    EXPECT_EQ(tavern.lastbarTab, EBarTab::Normal);
    player.waitFor("what it brought", [] { return visibleWindows().size() > 1; }, 10);
}

TEST_F(LateAnswers, AFindIsShownThoughThePlayerHasLeftTheHunt) {
    player.tapEach({"btnFight", "chapter.1", "treaSureTag"});
    makeLate();
    player.tap("btnGo");
    giveUp();
    player.pressBack();
    player.waitForWindow("qyAwardWnd", 15);
}

TEST_F(LateAnswers, ASweepLeavesTheTrialThatIsChosen) {
    showHeroTrialWnd(1);
    player.rest(1);
    player.tapRow(1);
    makeLate();
    player.tap("btnSweep");
    giveUp();
    player.tap("trial.4");
    // Read after the change of trial. The sweep's late result may open its own window, but must
    // not lead the choice back.
    const std::string chosen = player.read("lbTrial");
    player.waitForWindow("qyHeroTrialSweepWnd", 15);
    player.waitForControl("btnContinue");
    player.tap("btnClose");
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyHeroTrialSweepWnd"));
    EXPECT_EQ(player.read("lbTrial"), chosen);
}

TEST_F(LateAnswers, ACommentStandsUnderItsHeroOnly) {
    qyHeroHandler& heroes = *g_Self->kHeroHandler;
    const auto look = [&](int hero) {
        // The window takes no argument and finds its hero through this field, so it has to be set
        // first.
        heroes.commentHeroTemlatedId = hero;
        showHeroCommentWnd();
    };
    const int hero = g_Self->kFormation->at(2), other = g_Self->kFormation->at(5);
    look(hero);
    player.rest(1);
    makeLate();
    ask::WS_HeroComment_AddComment_Req(hero, "千里走单骑");
    giveUp();
    player.pressBack();
    look(other);
    player.rest(9);
    EXPECT_FALSE(player.seesText("千里走单骑"));
}

TEST_F(LateAnswers, ARedPacketTellsWhoTookOfItAndNotOfAnother) {
    showLegionRed();
    player.tap("tab2");
    player.rest(1);
    // Takes from each packet before looking, so that there are takers to be listed.
    for (const auto& packet : g_Self->kLegionHandler->detail().LegionHongbao)
        ask::WS_LegionGame_GainHongbao_Req(packet.UUID);
    player.rest(5);
    const auto look = [&](int row, double seconds) {
        player.tapRow(row, "btnDetails", "packets");
        player.rest(seconds);
        std::string takers;
        for (int place = 0; place < player.countRows(); ++place)
            takers += player.readRow(place, "lbName") + player.readRow(place, "dgGain") + ' ';
        player.pressBack();
        player.rest(0.5);
        return takers;
    };
    const std::string first = look(0, 1);
    // With equal lists a mix-up of the two packets would go unnoticed.
    ASSERT_NE(look(1, 1), first);
    makeLate();
    look(0, NET_TIMEOUT + 0.5);
    look(1, NET_TIMEOUT + 0.5);
    // The answer for row 1 arrives during this rest too, after that row was left. The list must
    // still be the one of row 0.
    EXPECT_EQ(look(0, 13), first);
}

TEST_F(LateAnswers, WhoIsOnTheWayToTheWarIsToldToWait) {
    game.lines().isDown = true;
    game.lines().cut();
    ask::WS_LegionWar_MapInfo_Req();
    EXPECT_FALSE(g_WsMsgHandler->circle.isShown()) << "the map looks for news by itself";
    // The same question, but this time as the player's own wish, so the circle has to show
    // although the line is down.
    ask::WS_LegionWar_MapInfo_Req(true);
    EXPECT_TRUE(g_WsMsgHandler->circle.isShown());
}

TEST_F(LateAnswers, TheLineUpKeepsItsLatestMove) {
    qyFormation& lineUp = *g_Self->kFormation;
    const auto move = [&](int from, int to) {
        lineUp.exchange(from, to, lineUp.at(from));
        lineUp.save();
        giveUp();
    };
    makeLate();
    const int hero = lineUp.at(2);
    move(2, 3);
    move(5, 6);
    // Noted before any answer is in. The answer to the first save knows nothing of the second move
    // and must not undo it.
    const std::vector<int> wanted = [&] {
        std::vector<int> heroes;
        for (int slot = 1; slot <= 9; ++slot) heroes.push_back(lineUp.at(slot));
        return heroes;
    }();
    player.rest(15);
    for (int slot = 1; slot <= 9; ++slot) EXPECT_EQ(lineUp.at(slot), wanted[slot - 1]) << slot;
    EXPECT_EQ(lineUp.at(3), hero);
    // Slots count from 1 and the server's layout from 0, so slot 3 is Layout[2].
    EXPECT_EQ(game.role().game.Formation.Layout[2], hero);
}

/// Each is open for one thing, whose answer is late, and then opened anew for another.
TEST_F(LateAnswers, AWindowStaysForWhatItWasOpenedAnew) {
    struct Case {
        const WndEntry& wnd;
        std::function<void()> open, ask;
    };
    // The player must own such a stack. Only one piece of it is sold, so enough is left to open
    // the window for it again.
    const ItemEntry stack =
        *std::ranges::find_if(g_GameData.BagItemList, [](const ItemEntry& item) { return item.Count > 5; });
    const int hero = g_Self->kFormation->at(2), other = g_Self->kFormation->at(5);
    const Case cases[] = {
        {showItemCountSelcetWnd,
         [=] {
             showBagWnd();
             showItemCountSelcetWnd(stack, EBagItemOption::E_SALE);
         },
         [=] { sellStacks({{{stack.TemplateId, 1}}}); }},
        {showHeroSelectWnd, [=] { selectHeroToSwapEquip(hero); },
         [=] { ask::WS_Hero_SwapEquip_Req(hero, other); }},
    };
    makeLate();
    for (const auto& [wnd, open, ask] : cases) {
        open();
        ask();
        giveUp();
        // Hidden by hand and opened anew, the window now belongs to a second purpose. The answer
        // to the first request would normally close it, but must leave it open.
        wnd.hide();
        open();
        player.rest(13);
        EXPECT_TRUE(wnd.isShown()) << wnd.name;
    }
}

TEST_F(LateAnswers, TheTrainingListKeepsWhoWasChosenSince) {
    const auto choose = [&](int card) {
        showLegionHeroTrainSelect(1);
        player.tap("tab3");
        player.tapRow(card);
    };
    choose(0);
    makeLate();
    player.tap("btnTrain");
    giveUp();
    showLegionHeroTrainSelect.hide();
    const auto places = [] {
        return std::ranges::count(trainingPlaces(), ELegionTrainState::Train, &LegionDetail::Training::State);
    };
    const auto before = places();
    choose(1);
    // More places in training than before is the sign that the late answer has been dealt with.
    // Only then is it worth checking that the second card is still chosen.
    player.waitFor("the first one's training", [&] { return places() > before; }, 15);
    player.rest(0.5);
    EXPECT_TRUE(showLegionHeroTrainSelect.isShown());
    EXPECT_TRUE(player.find("chosen"));
}

TEST_F(LateAnswers, AFriendsBossIsFoughtWithItsOwnLife) {
    ask::WS_FriendsBoss_GetInfo_Req();
    player.rest(1);
    qyFriendHandler& friends = *g_Self->kFriendHandler;
    const FriendBoss wanted = friends.bossList.at(0);
    FriendBoss other = wanted;
    // Another owner and half the life make the two bosses distinguishable. The second start is
    // tapped while the first is unanswered and must not change whose life the battle begins with.
    other.BossRoleId = 7;
    other.HpPercent = wanted.HpPercent / 2;
    makeLate();
    for (const FriendBoss& boss : {wanted, other}) {
        showEmbattleFriendBoss(boss);
        player.tap("btnStart");
        giveUp();
    }
    player.waitFor("the battle", [] { return g_CombatSystem->isFighting(); }, 20);
    EXPECT_EQ(friends.curBossInfo.HpPercent, wanted.HpPercent);
}

TEST_F(LateAnswers, ADrawOfTheLimitedTimeHeroLeavesAnotherTabFree) {
    showBarWnd(EBarTab::Time);
    makeLate();
    player.tap("btnBar");
    giveUp();
    player.tap("tab1");
    // Either window will do, as the draw decides which one shows the gain.
    player.waitFor(
        "the gain", [&] { return player.seesWindow("qyAwardWnd") || player.seesWindow("qyPubGetHeroWnd"); },
        15);
    EXPECT_TRUE(player.find("tab2")) << "nothing is played where nobody looks";
}

TEST_F(LateAnswers, OneMayOpenSeveralWindows) {
    // Replaces the game's own handler, so that a single late answer opens two windows. The second
    // must not be taken for one that comes uncalled.
    g_WsMsgHandler->handlers().answers[WS_Rank_Legion_Ack] = [](const Value&) {
        showBagWnd();
        showDecomposeList();
    };
    makeLate();
    ask::WS_Rank_Legion_Req();
    player.rest(13);
    EXPECT_TRUE(player.seesWindow("qyDecomposeListWnd"));
}

TEST_F(LateAnswers, AWindowThatWasClosedStaysClosed) {
    makeLate();
    ask::WS_LegionGame_GetDinner_Req(true);
    giveUp();
    // The answer would open the party window, but by now the player has turned to the bag.
    showBagWnd();
    player.rest(8);
    EXPECT_TRUE(player.seesWindow("qyBagWnd"));
    EXPECT_FALSE(player.seesWindow("qyLegionPartyWnd")) << "the player is elsewhere";
}

}  // namespace
