/*
 * Follows the ways by which names and numbers in tables and server messages lead to windows:
 * links, the sources of an item, and requests that the server wants sent again. The tests set off
 * such a way, wait until a window is visible, and press back until the city is in sight, so that
 * the next one starts from the same place. Window classes are compared through their type names,
 * because the tests hold nothing but base pointers. Lower bounds on the counts keep a loop over an
 * empty collection from passing unnoticed.
 */
#include "gamecore/player/bag/qyGetWayHandler.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/world/Openers.h"
#include "protocol/Frame.h"
#include "protocol/common/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/DataCheck.h"
#include "tables/common/LinkKeys.h"
#include "tests/gamelogic/InGame.h"

// Tables name places by a word or a number, and servers name requests: no compiler sees where these lead.
namespace {

using enum EItemGetWayType;
using namespace MSG_ID;

/// A veteran in the city, who looks at what comes and goes back.
class WaysIn : public AsVeteran {
protected:
    static bool isInTheCity() { return visibleWindows().empty() && Traveller::find("menuBag"); }

    static std::string nameOf(const qyBaseWnd* wnd) { return typeid(*wnd).name(); }

    /// The screen, or the pop-up over the city. A first visit may bring others.
    static std::string placeInSight() {
        const auto isScreen = [](const qyBaseWnd* wnd) { return wnd->layout()->setting("is") == "screen"; };
        const auto& shown = visibleWindows();
        // Searches from the back, so the screen opened last wins over those beneath it. Without a
        // screen the last window counts, so the list must not be empty here.
        const auto screen = std::find_if(shown.rbegin(), shown.rend(), isScreen);
        return nameOf(screen == shown.rend() ? shown.back() : *screen);
    }
    /// Above that window, or instead of it.
    static bool isSeenOver(const qyBaseWnd* below, const std::string& place) {
        const auto& shown = visibleWindows();
        // If the window is no longer listed, the search starts at the end and finds nothing, and
        // the result rests on isShow() alone.
        return std::ranges::any_of(std::ranges::find(shown, below), shown.end(),
                                   [&](const qyBaseWnd* wnd) { return nameOf(wnd) == place; }) ||
               !below->isShow();
    }

    /// Whether anything comes before the player.
    bool leadsSomewhere(double seconds = 3) {
        const bool led = player.comesTrue([] { return !visibleWindows().empty(); }, seconds);
        // Ten steps back are the limit, so a window that refuses to close fails the check below
        // instead of hanging the test.
        for (int step = 0; led && !isInTheCity() && step < 10; ++step) {
            player.pressBack();
            player.rest(0.7);
        }
        EXPECT_TRUE(isInTheCity());
        return led;
    }
};

TEST_F(WaysIn, EveryLinkOfTheTablesLeadsToAPlace) {
    std::set<std::string, std::less<>> links;
    // The set drops links that occur more than once, and the callback answers true for whatever it
    // is given.
    checkLinks([&](std::string_view link) { return links.emplace(link), true; });
    links.erase("WarPath");  // the task window knows the level
    ASSERT_GT(links.size(), 20U);
    for (const std::string& link : links) {
        qyLinkHelper::execLink(link);
        EXPECT_TRUE(leadsSomewhere()) << link;
    }
}

/// What lies open beneath a screen comes up, too.
TEST_F(WaysIn, EveryLinkLeadsBackToAPlaceThatIsStillOpen) {
    for (const std::string_view link : kLinkKeys) {
        qyLinkHelper::execLink(link);
        player.rest(1);
        // A link that shows nothing after a second has no place to come back to and is passed
        // over.
        if (visibleWindows().empty()) continue;
        const std::string place = placeInSight();
        // The handbook now covers the place, so following the link again must either raise that
        // place above it or take the handbook away.
        showHeroHandbookWnd();
        player.rest(1);
        qyLinkHelper::execLink(link);
        player.rest(1);
        EXPECT_TRUE(isSeenOver(showHeroHandbookWnd.wnd(), place)) << link << ": " << place;
        for (int step = 0; !isInTheCity() && step < 10; ++step) {
            player.pressBack();
            player.rest(0.7);
        }
    }
}

TEST_F(WaysIn, FromTheWorldToWhichTheTombsHaveLedALinkLeadsBackToThem) {
    qyLinkHelper::execLink("bgz");
    player.tap("btnTask");
    player.waitForWindow("qyWorld");
    // The same link is followed from the world, which the tombs opened. It must show the tombs
    // again and still keep the world as the next step back.
    qyLinkHelper::execLink("bgz");
    player.rest(1);
    EXPECT_EQ(placeInSight(), nameOf(showYuanZhengWnd.wnd()));
    player.pressBack();
    player.rest(1);
    EXPECT_EQ(placeInSight(), nameOf(showWorld.wnd())) << "where the player came from";
}

TEST_F(WaysIn, EveryKindOfSourceLeadsWhereAnItemIsGiven) {
    std::map<EItemGetWayType, int> given;
    for (const auto& item : g_ItemTable.records()) {
        // emplace keeps the first item found for a kind, so one item stands for each kind of
        // source.
        for (const auto& way : g_Self->kGetWayHandler->getWays(item.id)) given.emplace(way.wayType, item.id);
    }
    for (const EItemGetWayType leadsNowhere : {GetWay_ShopWorld, GetWay_Legionwar}) given.erase(leadsNowhere);
    ASSERT_GT(given.size(), 10U);
    for (const auto& [kind, item] : given) {
        SCOPED_TRACE(static_cast<int>(kind));
        const auto ways = g_Self->kGetWayHandler->getWays(item);
        const auto way = std::ranges::find(ways, kind, &qyItemWay::wayType);
        showGetWayWnd(item);
        // The position in getWays() serves as the row number: a way found third is tapped in row
        // 2. The window must therefore list the ways in the same order.
        player.tapRow(static_cast<int>(way - ways.begin()), "btnGo");
        EXPECT_FALSE(showGetWayWnd.isShown());
        EXPECT_TRUE(leadsSomewhere());
    }
}

/// The client names the request only; some are refused for now, and two open their window.
TEST_F(WaysIn, WhatTheServerWantsAskedAnewNeedsNoMoreThanItsName) {
    const std::set opensItsWindow{WS_LegionWar_ApplyList_Req, WS_LegionWar_ResultInfo_Req};
    const std::string senseless = fmt::format("[{}]", static_cast<int>(EErrorCode::IllegalRequest));
    int followed = 0;
    for (const MessageId request : allMessages()) {
        // Requests of this kind may have been sent before, so only a growing count shows that the
        // message was followed.
        const std::size_t before = game.sent(request).size();
        game.lines().tell(writeFrame(WS_SyncData_Ntf, Value::record({{"SyncId", messageName(request)}})));
        player.rest(0.1);
        if (game.sent(request).size() == before) continue;
        ++followed;
        // leadsSomewhere() comes first in the condition because it also closes what has opened.
        // With the operands swapped, the windows of the two exceptions would stay open for the
        // next round.
        EXPECT_FALSE(leadsSomewhere(0.2) && !opensItsWindow.contains(request)) << messageName(request);
        EXPECT_FALSE(player.toast().ends_with(senseless)) << messageName(request);
    }
    EXPECT_GE(followed, 40);
}

}  // namespace
