/*
 * Plays the window behind btnGmActivity in two walks. The first claims a login reward, sends a
 * horn message and claims its gift, then opens page after page; the second claims row 0 on nine
 * pages. What can be claimed there depends on the role, which hasSpent or hasDoneAll changes
 * before the player enters.
 */
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "testbed/Walk.h"
#include "testbed/wealth.h"

namespace {

/// Has spent and recharged, but neither drawn nor spoken.
void hasSpent(Role& role) {
    reportDeed(role, Deed::SpendDiamonds, 1000);
    reportDeed(role, Deed::Recharge, 980);
}

/// Has reached the first step of all that the activities count.
void hasDoneAll(Role& role) {
    startDay(role);
    hasSpent(role);
    reportDeed(role, Deed::DrawInTavern);
    // Deeds don't cover this page here, so its entry is edited directly and stored again under the
    // same path. Changing the first entry is enough, as activity_steps claims in row 0.
    Value heroes = role.game["ActivityGm"]["CollectHeroGift"];
    heroes.changeItems()[0].set("TotalCount", 1).member("CollectList").changeItems()[0].set("State", 1);
    role.game.store("ActivityGm.CollectHeroGift", heroes);
}

}  // namespace

WALK(activity_operators, Veteran, hasSpent) {
    player.tap("btnGmActivity");
    player.tapText("开服庆典");
    player.tapText("累计登录");
    // Read before the tap, so the check sees the gain of 50 whatever the role owned at first.
    const double diamonds = wealth(ECommonAwardType::Diamond);
    player.tapRow(0, "btnGet");
    CHECK_EQ(player.readRow(0, "btnGet"), "已领取");
    CHECK_EQ(wealth(ECommonAwardType::Diamond), diamonds + 50);
    player.rest(3);

    player.tapText("喇叭红包");
    player.tap("btnGo");
    player.type("panel/inputBox", "桃园结义");
    player.tap("panel/btnSend");
    player.rest(1);
    player.pressBack();
    player.tap("btnChatHornGift");
    player.tap("btnGet");
    CHECK_EQ(player.read("dgCount"), "1/1");
    player.rest(3);

    for (const char* page :
         {"VIP豪礼卡", "武将试练双倍", "每日活跃", "每日充值", "每日累充", "每日单笔充值", "单笔充值",
          "累计充值", "累计消费", "每日消费", "限时武将", "酒馆招募", "收集武将"})
        player.tapText(page);
    player.tapText("密码宝箱");
    player.tap("btnPreview");
    player.waitForWindow("qyPreviewWnd");
    player.pressBack();
    // Opened once already in the loop; this time it is for its btnGo, which has to lead to the
    // window of the trial.
    player.tapText("武将试练双倍");
    player.tap("btnGo");
    CHECK(player.seesWindow("qyHeroTrialWnd"));
}

WALK(activity_steps, Veteran, hasDoneAll) {
    player.tap("btnGmActivity");
    for (const char* page : {"每日充值", "每日累充", "每日单笔充值", "单笔充值", "累计充值", "累计消费",
                             "每日消费", "酒馆招募", "收集武将"}) {
        player.tapText(page);
        player.tapRow(0, "btnGet");
        CHECK_EQ(player.readRow(0, "btnGet"), "已领取");
        player.rest(3);
    }
}
