/*
 * Plays donations to the legion's buildings through the simulated player and checks them on both
 * sides. legion() gives the local server's record, while g_Self->kLegionHandler holds the client's
 * copy that the windows read. A tap therefore has to travel to the server and back, which the
 * rests allow for, before the two agree. Tests that need an unusual legion change one of the two
 * sides before they open a window.
 */
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamelogic/legion/Openers.h"
#include "localserver/Deeds.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

/// The veteran before the donations.
class LegionDonationTest : public AsVeteran {
protected:
    void open() {
        showLegionDonateWnd();
        player.rest(1);
    }
    void openKinds() {
        showLegionDonateOpe(ELegionTechType::Member);
        player.rest(1);
    }
    Legion& legion() { return kLegion.of(game.role()); }
    // Counts the requests sent so far, so a tap that the client itself turns down leaves the
    // number as it was.
    std::size_t asked() { return game.sent(MSG_ID::WS_Legion_Donate_Req).size(); }
    void giveGold() {
        player.tap("gold/btnDonate");
        player.rest(1);
    }
};

TEST_F(LegionDonationTest, ADonationRaisesTheBuildingAndThreeADayAreTaken) {
    openKinds();
    const int before = g_Self->kLegionHandler->getTechExp(ELegionTechType::Member);
    giveGold();
    EXPECT_EQ(g_Self->kLegionHandler->getTechExp(ELegionTechType::Member), before + 20);
    EXPECT_EQ(legion().Log.front().Type, ELegionLogType::Donate);
    giveGold();
    EXPECT_FALSE(player.find("gold/btnDonate")->isGrey());
    giveGold();
    // The daily limit spans both currencies: three gifts of gold grey the diamond button too.
    for (const char* button : {"gold/btnDonate", "diamond/btnDonate"})
        EXPECT_TRUE(player.find(button)->isGrey()) << button;
    // A grey button still answers a tap with a toast, but the fourth tap sends nothing and asked()
    // stays at 3.
    giveGold();
    EXPECT_EQ(player.toast(), "今日捐献次数已用完");
    EXPECT_EQ(asked(), 3U);
    EXPECT_EQ(deedsToday(game.role(), Deed::DonateToLegion), 3);
    // Each gift counts for the 20 points it gave the building, so 3 × 20 = 60.
    EXPECT_EQ(deedsToday(game.role(), Deed::GrowLegion), 60);
}

TEST_F(LegionDonationTest, ALegionThatHasEnoughIsGivenToOnlyAfterAQuestion) {
    const ToldId own = game.role().game.BaseInfo.PlayerId;
    // With the player as sole member, two gifts are all the legion can use, and the third brings
    // up the question.
    std::erase_if(legion().Members, [&](const LegionMember& member) { return member.PlayerId != own; });
    openKinds();
    giveGold();
    giveGold();
    // Read after the second gift, so that the last check shows the confirmed third one adding
    // nothing.
    const int before = g_Self->kLegionHandler->getTechExp(ELegionTechType::Member);
    giveGold();
    EXPECT_EQ(asked(), 2U);
    player.tap("btnYes");
    player.rest(1);
    EXPECT_EQ(asked(), 3U);
    EXPECT_EQ(g_Self->kLegionHandler->getTechExp(ELegionTechType::Member), before);
}

TEST_F(LegionDonationTest, OnlyThoseWithAnOfficeRecommend) {
    open();
    player.tapRow(1, "btnRecommend");
    player.rest(0.5);
    EXPECT_EQ(legion().RecommendTech, ELegionTechType::Member);
    // The building is recommended already, so the second tap sends no further request.
    player.tapRow(1, "btnRecommend");
    EXPECT_THAT(game.sent(MSG_ID::WS_Legion_RecommendTech_Req), SizeIs(1));

    // An empty record takes the player's office away in the client's copy; the event makes the
    // open window look again.
    g_Self->kLegionHandler->updateLegionManagerInfo(Value::record());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionDetailAck);
    EXPECT_FALSE(player.row(0).find("btnRecommend")->isVisible());
}

TEST_F(LegionDonationTest, AYoungLegionNamesTheLevelThatABuildingNeeds) {
    g_Self->kLegionHandler->legionDetail->LegionBaseInfo.Level = 2;
    open();
    player.tapRow("武林秘籍");
    EXPECT_EQ(player.toast(), "军团6级开启");
    EXPECT_FALSE(showLegionDonateOpe.isShown());
}

TEST_F(LegionDonationTest, BarsWithoutAnEndAreFull) {
    // Both bars lose their end: the cleared figures read 0/0, and level 99 lies past the last
    // level with a maximum. Such a share must come out as 100 percent instead of a division by
    // zero.
    g_Self->kLegionHandler->legionDetail->DonateBaseInfo = {};
    g_Self->kLegionHandler->legionDetail->LegionBaseInfo.Level = 99;
    open();
    EXPECT_EQ(player.read("lbDonated"), "0/0");
    for (const char* bar : {"barDonated", "barLegion"})
        EXPECT_EQ(dynamic_cast<Progress&>(*player.find(bar)).percent(), 100) << bar;
}

}  // namespace
