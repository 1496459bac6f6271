/*
 * Collects the welfare rewards: daily sign-in, quiz, level and login gifts, recharge bonuses, the
 * first gift of a new role and the meals. Many rewards open windows of their own, which must be
 * closed in order before the next tap. Balances are read just before a claim, so that earlier
 * gains don't mix in.
 */
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"
#include "testbed/vip/payInStore.h"
#include "testbed/wealth.h"

namespace {

using enum ECommonAwardType;

int quiz(std::string_view member) { return g_GameData["ActivityAct"]["CrazyAnswer"][member].integer(); }

// Marks the first gift as not yet taken, so its window opens by itself at the start of
// welfare_new_role.
void offerFirstAward(Role& role) {
    role.game.store("ActivityAct.AccountAward.CreateRole", Value::record({{"IsAward", 0}}));
}

}  // namespace

WALK(welfare_every_day, Newcomer) {
    player.tap("btnWelfare");
    const double gold = wealth(Gold);
    player.tapRow(0, "icon");
    CHECK_EQ(wealth(Gold), gold + 20000);
    player.rest(3);

    player.tapText("天天美食");
    player.tapText("疯狂答题");
    // The first option is chosen each time, right or wrong; what is checked is that the index
    // moves on, up to 11 after the tenth question.
    for (int question = 1; question <= 10; ++question) {
        player.tapEach({"option.1", "btnSure"});
        CHECK_EQ(quiz("SubjectIndex"), question + 1);
    }
    player.tap("btnGet");
    CHECK_EQ(player.read("btnGet"), "已领取");
    picture("quiz-result");
    player.rest(3);
}

WALK(welfare_milestones, Newcomer) {
    player.tap("btnWelfare");
    player.tapText("疯狂升级");
    player.tapRow("10级", "btnGet");
    player.waitForWindow("qyPubGetHeroWnd");
    player.pressBack();
    player.waitForWindow("qyPubGetNewHeroWnd");
    player.pressBack();
    player.rest(3);

    player.tapText("登录有礼");
    player.tapRow(0, "icon");
    CHECK_EQ(player.read("dgTaken"), "10");
    player.rest(3);
    player.tapText("送代金券");
    player.tap("day.1");
    // This role hasn't the day's activity, so the voucher is refused. In task_full_day the same
    // day is taken once the chores are claimed.
    CHECK(player.toast().starts_with("今日活跃度"));
    player.tap("btnVip");
    CHECK(player.seesWindow("qyVipWnd"));
}

WALK(welfare_recharge, Newcomer) {
    player.tapEach({"btnVip", "tab1"});
    player.tapRow("980钻石");
    player.tap("btnMoney");
    payInStore(player);
    // Leaves time for a level window to appear; the loop below closes it and the VIP window,
    // whichever is in front.
    player.rest(4);
    while (player.seesWindow("qyShowVipLevelUpWnd") || player.seesWindow("qyVipWnd")) player.pressBack();

    player.tap("btnRechargeTotal");
    // Read after the purchase, so the diamonds bought don't count towards the bonuses.
    const double diamonds = wealth(Diamond), gold = wealth(Gold);
    player.tap("btnDaily");
    CHECK_EQ(wealth(Diamond), diamonds + 10);
    player.rest(3);
    player.tapRow("累计充值188", "btnGet");
    CHECK_EQ(wealth(Gold), gold + 300000);
}

WALK(welfare_new_role, Newcomer, offerFirstAward) {
    player.waitForWindow("qyCreateRoleAwardWnd");
    const double purple = wealth(PurpleDiamond);
    player.tap("btnFunc");
    player.waitForWindow("qyPubGetHeroWnd");
    player.pressBack();
    player.waitForWindow("qyPubGetNewHeroWnd");
    player.pressBack();
    CHECK_EQ(wealth(PurpleDiamond), purple + 1000);
}

WALK(welfare_meals, Newcomer) {
    ManualServerClock clock;
    player.tap("btnWelfare");
    player.tapText("天天美食");
    const double stamina = wealth(Tili), diamonds = wealth(Diamond);
    player.tap("meal.1/btnEat");
    CHECK_EQ(wealth(Tili), stamina + 60);
    player.rest(3);
    // Moves on by 8 hours and 10 minutes, past the second meal's time, so that it can be had only
    // late, for 50 diamonds.
    clock.now += 8 * 3600 + 600;
    player.rest(12);
    player.tap("meal.2/btnLate");
    player.tap("btnYes");
    CHECK_EQ(wealth(Diamond), diamonds - 50);
    CHECK(!player.find("meal.2/btnLate"));
}
