/*
 * Plays the city as a player meets it: scrolling, entering buildings, reading their marks, and
 * watching panels and strollers. Most tests change the game's shared data and then rest a little
 * over a second, since the screen takes up such changes only after a while. The stroll tests plan
 * walks without a running game, and the last ones measure the city's layout file itself. Checks on
 * requests compare with what the game has recorded as sent.
 */
#include "base/data/Json.h"
#include "base/text/qyLanguage.h"
#include "base/util/qyGameCore.h"
#include "engine/Stage.h"
#include "engine/TouchDispatcher.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "platform/Files.h"
#include "protocol/common/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "testbed/Road.h"
#include "testbed/city/visitBuilding.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/city/passOverNewFunctions.h"
#include "tests/gamelogic/guide/Guiding.h"

using engine::TouchPhase;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// The helpers go through the running scene on each call and keep no pointer, so they still hold
// after the client is restarted within a test.
struct CityTest : InGame {
    void SetUp() override {
        InGame::SetUp();
        player.rest(0.5);
    }
    static qyMainWnd& home() { return *g_MainScene->wnd<qyMainWnd>(); }
    static qyMainWnd_Scene& city() { return *home().mainScene; }
    static Node& building(EBuildingType type) { return *city().buildingHandler->getBuildNode(type); }
    static bool bears(EBuildingType type, const char* mark) { return building(type).find(mark)->isVisible(); }
    /// Where a finger meets nothing but the city itself.
    static Vec2 sky() {
        const auto isBare = [](Vec2 place) {
            return engine::TouchDispatcher::uppermostAt(*engine::Stage::instance().scene(), place).get() ==
                   &city();
        };
        // Looks from the upper left in steps of 20. The point 120 to the right must be bare too,
        // because a drag made from here ends there.
        for (float y = 680; y > 400; y -= 20) {
            for (float x = 300; x < 1100; x += 20)
                if (isBare({x, y}) && isBare({x + 120, y})) return {x, y};
        }
        throw Lost("no bare sky");
    }
    static void touch(TouchPhase phase, Vec2 place) { engine::Stage::instance().touch(phase, place); }

    void visit(EBuildingType type) { visitBuilding(player, type); }
    void becomeLevel(int level) {
        g_GameData.BaseInfo.Level = level;
        passOverNewFunctions();
        player.rest(1.1);
    }
    // Walkers who are away stay children of the layer and are merely hidden, so they have to be
    // sorted out here.
    static std::vector<qyMainScene_Hero*> outside() {
        std::vector<qyMainScene_Hero*> walkers;
        for (const NodePtr& child : city().find("frontLayer")->children()) {
            auto* walker = dynamic_cast<qyMainScene_Hero*>(child.get());
            if (walker && !walker->isHide()) walkers.push_back(walker);
        }
        return walkers;
    }
};

TEST_F(CityTest, LayersFollowTheFingerEachAtItsSpeed) {
    const Vec2 start = sky();
    const auto x = [](const char* layer) { return city().find(layer)->position().x; };
    touch(TouchPhase::Began, start);
    touch(TouchPhase::Moved, start + Vec2{120, 0});
    player.rest(0.1);
    touch(TouchPhase::Ended, start + Vec2{120, 0});
    player.rest(1);
    // The ground moves five sixths of the finger's way, so 120 points make 100. The fence keeps up
    // with it, the towers and mountains follow at 0.8 and 0.6, and the clouds stay. The first pair
    // is spelled out because it sets the type for the rest.
    for (const auto& [layer, way] : {std::pair{"earthLayer", 100.0F},
                                     {"fenceLayer", 100},
                                     {"towerLayer", 80},
                                     {"mountainLayer", 60},
                                     {"cloudLayer", 0}})
        EXPECT_NEAR(x(layer), way, 0.01) << layer << "; a finger that rested throws nothing";

    // Both ways ask for far more than there is: the offset stops at -2270 on one side and at 1250
    // on the other.
    player.drag(start, start + Vec2{-9000, 0});
    player.rest(1);
    EXPECT_EQ(city().offset(), -2270);
    city().rotateScene(5000, true);
    player.rest(1);
    EXPECT_EQ(city().offset(), 1250);
}

TEST_F(CityTest, AFlickGlidesOnUntilTheNextTouch) {
    const Vec2 start = sky();
    // Starts from offset 0 each time. One frame passes between the two moves and none before the
    // finger lifts, so the speed is still fresh on release.
    const auto flick = [&] {
        city().rotateScene(0);
        touch(TouchPhase::Began, start);
        touch(TouchPhase::Moved, start + Vec2{-24, 0});
        player.rest(Traveller::kFrame);
        touch(TouchPhase::Moved, start + Vec2{-48, 0});
        touch(TouchPhase::Ended, start + Vec2{-48, 0});
    };
    flick();
    player.rest(0.6);
    // The finger's 48 points move the ground by 40, and the glide adds 300, so it comes to rest
    // near -340.
    EXPECT_NEAR(city().offset(), -40 - 600 / 2, 0.5) << "half of 600 points a second";

    flick();
    player.rest(0.1);
    // Touching without moving must stop the glide at once. The bounds show that it was caught
    // under way, past the 40 of the drag and short of the full 340.
    touch(TouchPhase::Began, start);
    const float caught = city().offset();
    player.rest(0.6);
    touch(TouchPhase::Ended, start);
    EXPECT_LT(caught, -100);
    EXPECT_GT(caught, -330);
    EXPECT_EQ(city().offset(), caught);
}

TEST_F(CityTest, ADragScrollsFromABuildingButNotFromAPanel) {
    const Vec2 bare = sky();
    // These controls lie over the city, and a drag that begins on one of them must not reach it.
    for (const char* control : {"btnFight", "btnChat", "btnHead"}) {
        player.drag(Traveller::middleOf(player.waitForControl(control)), bare);
        EXPECT_EQ(city().offset(), 0) << control;
    }
    // A building has to let go of the touch once it becomes a drag: the city scrolls, and lifting
    // the finger isn't taken for a tap.
    const Vec2 door = Traveller::middleOf(*building(EBuildingType::Pub).find("spriteBanner"));
    player.drag(door, door + Vec2{-60, 0});
    EXPECT_LT(city().offset(), 0);
    EXPECT_EQ(Traveller::toast(), "") << "the tavern wasn't entered";
    EXPECT_THAT(visibleWindows(), IsEmpty());
}

TEST_F(CityTest, EveryBuildingIsInViewAtItsOffsetAndAnswersATap) {
    becomeLevel(100);
    // Runs over the game's own table, so a new building is covered as soon as it has a row there.
    for (const Building& row : buildings()) {
        SCOPED_TRACE(getStringTable(row.name));
        bool tapped = false;
        building(row.type).find<Control>("btnTouch")->onTap([&] { tapped = true; });
        visit(row.type);
        EXPECT_TRUE(tapped);
        EXPECT_EQ(building(row.type).find<Label>("lbBanner")->text(), getStringTable(row.name));
    }
    // Neither number belongs to a building. One call answers null and the other an empty result,
    // so a caller has to check before use.
    EXPECT_EQ(city().buildingHandler->getBuilding(EBuildingType{9}), nullptr);
    EXPECT_FALSE(city().buildingHandler->getBuildPos(EBuildingType{17}));
}

TEST_F(CityTest, ALockedBuildingOnlySaysWhatOpensItAndIsNewAfterwards) {
    becomeLevel(1);
    // The game may have asked for the ranks before this test does, so only the difference counts.
    const auto asked = game.sent(MSG_ID::WS_Rank_Arena_Req).size();
    EXPECT_TRUE(bears(EBuildingType::Rank, "spriteLock"));
    EXPECT_FALSE(bears(EBuildingType::Rank, "newOpen"));
    // While it is locked, a tap opens the tip and must not send the request that an open building
    // sends.
    visit(EBuildingType::Rank);
    player.waitForWindow("qyLockTipWnd");
    EXPECT_THAT(game.sent(MSG_ID::WS_Rank_Arena_Req), SizeIs(asked));
    showLockTipWnd.hide();

    becomeLevel(100);
    EXPECT_FALSE(bears(EBuildingType::Rank, "spriteLock"));
    EXPECT_TRUE(bears(EBuildingType::Rank, "newOpen"));
    // The first real visit sends exactly one request and takes the mark away, but only from this
    // building.
    visit(EBuildingType::Rank);
    player.rest(2);
    EXPECT_THAT(game.sent(MSG_ID::WS_Rank_Arena_Req), SizeIs(asked + 1));
    showRankListWnd.hide();
    EXPECT_FALSE(bears(EBuildingType::Rank, "newOpen"));
    EXPECT_TRUE(bears(EBuildingType::Smithy, "newOpen")) << "each has its own first visit";

    // Visits are remembered for each account, so under another one the mark comes back after the
    // next look.
    g_Login->accountId = Value("somebody else");
    player.rest(1.1);
    EXPECT_TRUE(bears(EBuildingType::Rank, "newOpen")) << "and so has each player";
}

TEST_F(CityTest, WhatWasVisitedBeforeAnUpdateIsntNewAgain) {
    becomeLevel(100);
    EXPECT_TRUE(bears(EBuildingType::Smithy, "newOpen"));
    constexpr int kSmithy = static_cast<int>(EBuildingType::Smithy);
    // Notes a visit to the smithy straight in the configuration, under the player's id and the
    // building's number, without going there. After the restart the city has to find this entry,
    // while the building without one still bears its mark.
    qyGameCore::Instance().setConfigValue(fmt::format("BuildIngGuide{}_{}", g_Self->getPlayerId(), kSmithy),
                                          1);
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading", "city"});
    becomeLevel(100);
    EXPECT_FALSE(bears(EBuildingType::Smithy, "newOpen"));
    EXPECT_TRUE(bears(EBuildingType::Rank, "newOpen"));
}

TEST_F(CityTest, ABuildingBearsTheSameNameOnItsLockTip) {
    // Buildings that need no function, or whose function has no row, have no tip to compare and
    // are passed over.
    for (const Building& building : buildings()) {
        if (const auto* tip =
                building.function ? g_FunctionUnlockTable.getRecord(*building.function) : nullptr)
            EXPECT_EQ(tip->name.text, getStringTable(building.name));
    }
}

TEST_F(CityTest, MarksShowWhileTheirActivityRuns) {
    const double now = serverNow();
    // Builds one activity with its start and end in seconds. An end of 0 stands for one without an
    // end, as the shop's second entry shows.
    const auto running = [](double start, double end, EActDoubleDropType type = {}) {
        const Value times = Value::record({{"ActStartTm", start}, {"ActEndTm", end}});
        return Value::record({{"GmBaseInfo", times}, {"Type", type}});
    };
    for (const EBuildingType building : {EBuildingType::Pub, EBuildingType::Shop})
        EXPECT_FALSE(bears(building, "spriteDiscount"));
    g_GameData.store("ActivityGm.DiscountBar", Value::list({running(now - 5, now + 5)}));
    // The first entry ended long ago and the second never does. One that runs is enough, wherever
    // it stands in the list.
    g_GameData.store("ActivityGm.DiscountShop", Value::list({running(1, 2), running(0, 0)}));
    // The type decides which building is marked: the trial's activity is over, and the other one
    // runs on without an end.
    g_GameData.store("ActivityGm.DoubleDrop", Value::list({running(1, 2, EActDoubleDropType::HeroTrial),
                                                           running(0, 0, EActDoubleDropType::Pata)}));
    player.rest(1.1);
    EXPECT_TRUE(bears(EBuildingType::Pub, "spriteDiscount"));
    EXPECT_TRUE(bears(EBuildingType::Shop, "spriteDiscount")) << "whichever runs counts";
    EXPECT_TRUE(bears(EBuildingType::Bgz, "spriteDouble"));
    EXPECT_FALSE(bears(EBuildingType::Trial, "spriteDouble"));
    // By now more than seven seconds have passed and the pub's activity ended after five. The mark
    // has to go by itself, without new data from the server.
    player.rest(6);
    EXPECT_FALSE(bears(EBuildingType::Pub, "spriteDiscount"));
}

TEST_F(CityTest, OnlyTheUppermostPopUpShowsItsMoneyBar) {
    const auto lower = createWnd<qyBaseWnd>("artifact/artifact_star"),
               upper = createWnd<qyBaseWnd>("artifact/artifact_wheel"),
               screen = createWnd<qyBaseWnd>("shop/shop");
    // Answers for the main window, the lower and the upper pop-up, in this order. A window that
    // isn't shown is never asked for its money panel.
    const auto seen = [&] {
        std::vector<bool> bars;
        for (const qyBaseWnd* wnd : {static_cast<qyBaseWnd*>(&home()), lower.get(), upper.get()})
            bars.push_back(wnd->isShow() && wnd->moneyPanel()->find("moneyLayer")->isVisibleInTree());
        return bars;
    };
    lower->show();
    EXPECT_THAT(seen(), ElementsAre(false, true, false));
    upper->show();
    EXPECT_THAT(seen(), ElementsAre(false, false, true));
    upper->hide();
    EXPECT_THAT(seen(), ElementsAre(false, true, false));
    lower->hide();
    EXPECT_THAT(seen(), ElementsAre(true, false, false));
    screen->show();
    EXPECT_THAT(seen(), ElementsAre(true, false, false)) << "it is there while the screen fades";
    screen->hide();
}

TEST_F(CityTest, PanelsGiveWayAndFlyBackToTheirPlaces) {
    // The order is head, money bar, shortcuts, main menu and map; the lists of true and false
    // below follow it.
    const auto shown = [] {
        std::vector<bool> layers;
        for (const char* name : {"headLayer", "moneyBar", "shortcutLayer", "mainMenuLayer", "mapLayer"})
            layers.push_back(home().part(name).isVisible());
        return layers;
    };
    home().onDark(false, true);
    EXPECT_THAT(shown(), ElementsAre(false, true, false, false, true));
    home().onOnlyDark();
    EXPECT_THAT(shown(), ElementsAre(true, true, false, false, true));
    home().onHideAll();
    EXPECT_THAT(shown(), ElementsAre(false, false, false, false, true));

    const Node& head = home().part("headLayer");
    const Vec2 place = head.position();
    // All panels are visible at once, but the head starts above its place and still has to fly
    // down.
    home().onEffectLight();
    EXPECT_THAT(shown(), testing::Each(true));
    EXPECT_GT(head.position().y, place.y);
    player.rest(0.2);
    // Called again in mid-flight. The panels must aim for their proper places and not for where
    // they happen to be, or each such call would shift them a little further.
    home().onEffectLight();
    player.rest(1);
    EXPECT_EQ(head.position(), place);
    // The fading lasts longer than the flight: after one second the head is in place, but only
    // after 1.7 is all of it over.
    EXPECT_TRUE(home().isFading());
    player.rest(0.7);
    EXPECT_FALSE(home().isFading());
}

TEST_F(CityTest, WhoStrollsPastTakesNoTapThatTheTutorialMeansForABuilding) {
    player.waitFor("somebody in the street", [] { return !outside().empty(); }, 10);
    const auto takesTaps = [] {
        const auto walkers = outside();
        return std::ranges::any_of(walkers,
                                   [](auto* walker) { return walker->part("btnATouch").isVisible(); });
    };
    EXPECT_TRUE(takesTaps());
    // Needs a name, so that the tutorial lasts until the end of the test and not just for this
    // statement.
    const Guiding guiding;
    player.rest(1.1);
    EXPECT_FALSE(takesTaps());
}

TEST_F(CityTest, PlayersStrollOneAfterTheOtherAndStandWhenTapped) {
    // Without recommended players no new strangers set out. Those already under way finish their
    // walk first, hence the long limit.
    g_Self->kFriendHandler->FriendsRecommendAckData.reset();
    player.waitFor("empty streets", [] { return outside().empty(); }, 300);
    g_Self->kFriendHandler->updateFriendinfo(*readJson(
        R"({"FriendsList": [{"PlayerBaseInfo": {"PlayerId": 77, "RoleName": "Ann", "HeadId": 1001}}]})"));
    // Filters the walkers anew on each call, since they come and go between two looks.
    const auto friends = [] {
        auto walkers = outside();
        std::erase_if(walkers, [](const auto* walker) { return !walker->playerDetail()->isFriend(); });
        return walkers;
    };
    player.waitFor("the friend", [&] { return !friends().empty(); }, 3.1);
    player.rest(4);
    // Ann is the only friend and already in the street, so four more seconds must not bring her a
    // second time.
    ASSERT_THAT(friends(), SizeIs(1)) << "nobody meets themselves";
    qyMainScene_Hero& ann = *friends().front();
    EXPECT_EQ(ann.find<Label>("lbName")->text(), "Ann");
    for (qyMainScene_Hero* other : outside())
        if (other != &ann) other->leave();  // a stranger's name would go before hers
    // Scrolls so that she stands at the given place across the screen: her place in the layer plus
    // the offset gives x. She walks on during the short rest, so x holds only roughly.
    const auto hasNameAt = [&](float x) {
        city().rotateScene(x - ann.position().x);
        player.rest(0.2);
        return ann.find("lbName")->isVisible();
    };
    EXPECT_TRUE(hasNameAt(740));
    EXPECT_FALSE(hasNameAt(60)) << "it would lie under the chat's button";

    ann.onAvatarTouch();
    const Vec2 place = ann.position();
    // She stands for about five seconds after a tap: still in place after 4.9 and on her way again
    // by 5.4. Meanwhile her formation has been asked for once, by her own id.
    player.rest(4.9);
    ASSERT_THAT(game.sent(MSG_ID::WS_Player_Formation_Req), SizeIs(1));
    EXPECT_EQ(game.sent(MSG_ID::WS_Player_Formation_Req)[0]["PlayerId"].integer(), 77);
    EXPECT_EQ(ann.position(), place);
    player.rest(0.5);
    EXPECT_NE(ann.position(), place);
    player.waitFor("her arrival", [&] { return ann.isHide(); }, 40);
}

TEST_F(CityTest, TheLocalServerSendsStrangersIntoTheStreets) {
    player.rest(4);
    EXPECT_THAT(outside(), testing::Not(IsEmpty()));
}

TEST(StrollTest, LeadsThroughOtherDoorsEachTimeAtAWalkingPace) {
    // All three doors lie at the same height, so a walk's end is the same for each, 80 above the
    // door.
    qyMainHeroAction action({{0, 100}, {400, 100}, {800, 100}});
    // Both begin at the origin, where no door lies, so the first turn has nothing to collide with.
    Vec2 lastStart, lastEnd;
    for (int turn = 0; turn < 200; ++turn) {
        const Walk walk = action.planStroll().value();
        const Vec2 end = walk.legs.back().end;
        // Keeps this turn's place for the next comparison, so neither the start nor the end may be
        // the same twice running.
        EXPECT_NE(walk.start, std::exchange(lastStart, walk.start));
        EXPECT_NE(end, std::exchange(lastEnd, end));
        EXPECT_NE(walk.start, end);
        EXPECT_EQ(end.y, 180);

        const Vec2 way = walk.legs[1].end - walk.legs[0].end;
        // The walk goes at 100 points a second and gets 0.1 to 1 second on top: 400 points take
        // between 4.1 and 5 seconds. The odd 0.001 in the tolerance is for rounding.
        EXPECT_NEAR(walk.legs[1].seconds - std::hypot(way.x, way.y) / 100, 0.55, 0.451);
        EXPECT_EQ(walk.legs[1].leadsRight, way.x > 0);
    }
    EXPECT_FALSE(qyMainHeroAction({{0, 0}, {400, 0}}).planStroll()) << "too few doors to draw from";
}

TEST(StrollTest, KeepsBehindTheBalustradeAndBelowTheSigns) {
    // Heights above a walker's position that have to stay below the lowest sign: the first along
    // the street, the second at the doors.
    constexpr float kName = 122, kTallest = 125;
    const NodePtr city = engine::Layout::load("city/city")->build();
    const auto heightOf = [](const Node& node) { return node.toWorld({0, 0}).y; };
    const Node& street = *city->find("frontLayer");
    const float fence = heightOf(*city->find("fenceLayer")->children().front());
    // Starts at the largest number, so the first sign replaces it and the lowest one remains.
    float sign = std::numeric_limits<float>::max();
    for (const Building& building : buildings())
        sign = std::min(
            sign,
            heightOf(
                *city->find("buildingLayer")->child(static_cast<int>(building.type))->find("spriteBanner")));
    std::vector<Vec2> doors;
    // The doors are the street's children with the tags 1 to 5, taken from the layout, so moving
    // one there is checked here too.
    for (int tag = 1; tag <= 5; ++tag) doors.push_back(street.child(tag)->position());
    qyMainHeroAction action(doors);
    // Each plan is drawn anew, so a single one would prove little.
    for (int turn = 0; turn < 200; ++turn) {
        const auto walk = action.planStroll();
        ASSERT_TRUE(walk);
        // Only the first two legs end on the street. The last one ends at a door, which is held to
        // the other height below.
        for (const Walk::Leg& leg : std::span(walk->legs).first(2)) {
            EXPECT_GE(leg.end.y, fence) << "in the river";
            EXPECT_LE(leg.end.y + kName, sign);
        }
        for (const Vec2 door : {walk->start, walk->legs.back().end}) EXPECT_LE(door.y + kTallest, sign);
    }
}

TEST(CityPictures, AreAllLoadedBeforeTheCityOpens) {
    // A list that can't be read counts as empty, so every picture is reported as missing and the
    // test doesn't break off.
    const std::string list = platform::readFile("config/login/loadingRes.json").value_or("");
    // Calls itself for the children, which a plain lambda can't do by its own name.
    const std::function<void(const Node&)> check = [&](const Node& node) {
        const auto* sprite = dynamic_cast<const Sprite*>(&node);
        if (sprite && sprite->path().starts_with("image/city/")) {
            // Searches the raw text for the path, so it doesn't matter where in the list it
            // stands. Pictures from other folders aren't looked at.
            EXPECT_NE(list.find(sprite->path()), list.npos) << sprite->path();
        }
        for (const NodePtr& child : node.children()) check(*child);
    };
    check(*engine::Layout::load("city/city")->build());
}

}  // namespace
