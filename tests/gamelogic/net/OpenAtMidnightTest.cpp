#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "localserver/ServerTime.h"
#include "localserver/legionwar/Dispute.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legion/Messages.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/legion/LegionEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

/// What stands open, or is marked in the city, as a new day begins knows of it.
class OpenAtMidnight : public AsVeteran {
protected:
    void passMidnight() {
        clock.now += kSecondsADay;
        player.rest(15);
    }
    ManualServerClock clock;
};

TEST_F(OpenAtMidnight, TheDisputesNewAttacksAreMarked) {
    kDispute.of(game.role()).AttackNum = 0;
    passMidnight();
    EXPECT_TRUE(g_Self->kLegionHandler->hasNotifyDispute());
}

TEST_F(OpenAtMidnight, TheNextOfSevenDaysUnlocks) {
    showGmSevenDaysWnd();
    player.rest(1);
    ASSERT_TRUE(player.find("day.2/spLock"));
    passMidnight();
    EXPECT_FALSE(player.find("day.2/spLock"));
}

TEST_F(OpenAtMidnight, TheFriendsBossesAreAskedForAnew) {
    showFriendBossListWnd();
    const auto before = game.sent(MSG_ID::WS_FriendsBoss_GetInfo_Req).size();
    passMidnight();
    EXPECT_GT(game.sent(MSG_ID::WS_FriendsBoss_GetInfo_Req).size(), before);
    EXPECT_TRUE(showFriendBossListWnd.isShown());
}

TEST_F(OpenAtMidnight, TheLegionCountsDonationsAnew) {
    showLegionDonateWnd();
    const std::string fresh = player.read("lbLeft");
    ask::WS_Legion_Donate_Req(ELegionTechType::Legion, ECommonAwardType::Gold);
    player.rest(1);
    if (player.find("btnYes")) player.tap("btnYes");
    player.rest(1);
    ASSERT_NE(player.read("lbLeft"), fresh);
    passMidnight();
    EXPECT_EQ(player.read("lbLeft"), fresh);
}

/// Nobody has tapped for it.
TEST_F(OpenAtMidnight, WhatAMailHandsOverAtItsEndIsThere) {
    int hero = 0;
    for (const auto& [id, type] : g_HeroTable.getNeedShowList())
        if (!g_GameData.HeroList.find(id)) hero = id;
    sendMail(game.role(), 2, {{ECommonAwardType::Hero, hero, 1}, {ECommonAwardType::RoleExp, 0, 1}});
    kMailbox.of(game.role()).MailList.back().ExpireTm = clock.now + kSecondsADay;
    passMidnight();
    EXPECT_TRUE(g_GameData.HeroList.find(hero));
    EXPECT_EQ(g_GameData.BaseInfo.Exp, game.role().game.BaseInfo.Exp);
    const auto asked = game.sent(MSG_ID::WS_SyncData_HeroList_Req).size();
    passMidnight();
    EXPECT_EQ(game.sent(MSG_ID::WS_SyncData_HeroList_Req).size(), asked) << "on other days";
}

}  // namespace
