/*
 * Plays a signed-in player who changes name, head icon, border and sex and collects the reward for
 * binding an account. The tests tap controls as a user would, then compare the toast or window on
 * screen with the requests that the game sent. Where a rule depends on money or time, they write
 * straight into g_GameData before tapping.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/role/qyChangeHeadList.h"
#include "protocol/role/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/role/RoleEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class Profile : public InGame {
protected:
    // Opens the rename window afresh and fills the box without confirming, so a caller still has
    // to tap nameLayer/btnSure.
    void typeName(std::string_view name) {
        showChangeName(EChangeBaseInfoType::E_NAME);
        static_cast<EditBox&>(player.waitForControl("edName")).setText(name);
    }
    std::size_t renamings() { return game.sent(MSG_ID::WS_Common_SetRoleName_Req).size(); }
    // LastChangeTm takes the end of the wait, as a server time that lies secondsToWait ahead.
    void setTerms(int changes, double secondsToWait) {
        g_GameData.store("CDInfo.ChangeName", changes);
        g_GameData.store("CDInfo.LastChangeTm", g_GameData.GameEnvInfo.ServTime + secondsToWait);
    }
};

TEST_F(Profile, RefusesNamesThatNobodyMayHave) {
    const std::string own = g_GameData.BaseInfo.RoleName;
    // Each name is paired with the text id of its refusal. The last pair is the player's present
    // name, so an unchanged name is refused as well.
    const std::pair<std::string, int> refused[] = {
        {"  ", 10312}, {"关羽!", 10311}, {"关-羽", 10311}, {"变态杀手", texts::ForbiddenWords}, {own, 21410}};
    for (const auto& [name, text] : refused) {
        typeName(name);
        player.tap("nameLayer/btnSure");
        EXPECT_EQ(player.toast(), getStringTable(text)) << name;
        EXPECT_TRUE(player.seesWindow("qyChangeNameWnd"));
    }
    EXPECT_EQ(renamings(), 0u);
}

TEST_F(Profile, TheFirstNewNameIsFreeAndTheNextHasToWaitAndBePaid) {
    // With no diamonds at hand, success shows that the first change costs nothing. The blanks
    // typed around the name are trimmed before it is stored.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 0);
    typeName(" 关云长 ");
    player.tap("nameLayer/btnSure");
    player.rest(0.5);
    EXPECT_EQ(g_GameData.BaseInfo.RoleName, "关云长");
    EXPECT_FALSE(player.seesWindow("qyChangeNameWnd"));

    typeName("关羽");
    EXPECT_FALSE(player.find("nameLayer/btnSure")) << "it must cool down";
    // The wait is cut to 2 seconds while the window is open, so a rest of 5 brings the button
    // back.
    setTerms(1, 2);
    player.rest(5);
    // One diamond short of the price: the tap gives a toast, and the count of requests stays at 1
    // from the free change.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, CHANGE_NAME_COST_DIAMOND - 1);
    player.tap("nameLayer/btnSure");
    EXPECT_EQ(player.toast(), getStringTable(10078));
    EXPECT_EQ(renamings(), 1u);
}

TEST_F(Profile, WhatIsWornAlreadyIsNotAskedFor) {
    EXPECT_THAT(qyChangeHeadList::getHeadIconList(), SizeIs(2 + g_GameData.HeroList.size()));
    showSettingWnd();
    // The first tap sends the request and the rest lets the answer arrive. The second tap finds
    // the icon in use, hence one request in total.
    player.tapRow(1);
    player.rest(0.5);
    player.tapRow(1);
    player.rest(0.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_Common_SetHeadId_Req), SizeIs(1));

    player.tap("tab2");
    player.tapRow(0);
    player.rest(0.5);
    player.tapRow(1);
    EXPECT_EQ(player.toast(), "VIP等级达到15级") << "it isn't owned, and can't be had yet";
    EXPECT_THAT(game.sent(MSG_ID::WS_Common_SetHeadBorderId_Req), IsEmpty());
    EXPECT_THAT(game.sent(MSG_ID::WS_Common_ActHeadBorderId_Req), IsEmpty());

    showChangeName(EChangeBaseInfoType::E_SEX);
    player.tap("sexLayer/btnSure");
    EXPECT_FALSE(player.seesWindow("qyChangeNameWnd"));
    EXPECT_THAT(game.sent(MSG_ID::WS_Common_SetSex_Req), IsEmpty());
}

TEST_F(Profile, AGuestLeavesTheGameToBindTheAccount) {
    // Stands in for the device: it reports Android, which leaves out btnApple, and notes each
    // sign-in instead of performing it.
    struct Phone : qyGlobalUtil {
        std::string getTargetPlatform() const override { return "android"; }
        void loginGame(ESdkLogin kind) override { signIns.push_back(kind); }
        std::vector<ESdkLogin> signIns;
    };
    g_GlobalUtil = std::make_unique<Phone>();
    g_GlobalUtil->setLoginState(true);
    g_Login->channel = EChannelType::visitor_android;

    showAccountAwardWnd();
    EXPECT_FALSE(player.find("btnApple"));
    player.tap("btnGetAward");
    EXPECT_EQ(player.toast(), getStringTable(11483));
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityAct_AccountBindAward_Req), IsEmpty());

    player.tap("btnGoogle");
    player.waitForWindow("qyLoginWnd");
    player.rest(1);
    EXPECT_THAT(static_cast<Phone&>(*g_GlobalUtil).signIns, ElementsAre(ESdkLogin::Store));
    // Puts a plain qyGlobalUtil back for later tests. The cast to Phone above is valid only until
    // here.
    g_GlobalUtil = std::make_unique<qyGlobalUtil>();
}

TEST_F(Profile, ABoundAccountIsRewardedOnce) {
    showAccountAwardWnd();
    const double before = g_GameData.Wealth[ECommonAwardType::Diamond];
    player.tap("btnGetAward");
    player.rest(0.5);
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], before + 100);
    EXPECT_EQ(player.read("btnGetAward"), getStringTable(10089));
    EXPECT_FALSE(static_cast<Control*>(player.find("btnGetAward"))->isEnabled());
}

}  // namespace
