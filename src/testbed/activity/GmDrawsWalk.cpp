/*
 * Plays the activities that trade, draw or sell: exchanges, the scratch card, the box with a
 * password, the fund and the chain of gifts. The prepared roles get the items and diamonds these
 * use up, and hasWonOnTheCard adds a won card on top. Each walk reads what the player owns, acts
 * through the window and compares the difference, so the amounts held at the start don't matter as
 * long as they suffice.
 */
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "localserver/Gains.h"
#include "testbed/Walk.h"
#include "testbed/home/tapEvent.h"
#include "testbed/vip/payInStore.h"
#include "testbed/wealth.h"

namespace {

using enum ECommonAwardType;

// The characters have consecutive ids from kFirstCharacter on: hasCollected gives 2043001 to
// 2043005, three of each.
constexpr int kLantern = 2040002, kTicket = 2042001, kFirstCharacter = 2043001;

/// Has collected what the activities take.
void hasCollected(Role& role) {
    std::vector<Award> collected = {{Item, kLantern, 60}, {Item, kTicket, 5}, {Diamond, 0, 20000}};
    for (int character = 0; character < 5; ++character)
        collected.push_back({Item, kFirstCharacter + character, 3});
    giveAwards(role, collected);
    // Raises the level to 2 where it is lower and leaves a higher one as it is.
    role.game.BaseInfo.VipLevel = std::max(role.game.BaseInfo.VipLevel, 2);
}

/// With three of the plainest symbols on the card.
void hasWonOnTheCard(Role& role) {
    hasCollected(role);
    Value cards = role.game["ActivityGm"]["ScratchCard"];
    Value& card = cards.changeItems()[0];
    // Puts symbol 4 at indexes 1 to 3 and sets the state of the prize at index 3, the row in which
    // activity_draws claims its gold.
    for (const std::size_t field : {1, 2, 3}) card.member("ScratchCard").changeItems()[field] = 4;
    card.member("ScratchPrize").changeItems()[3].set("State", 1);
    role.game.store("ActivityGm.ScratchCard", cards);
}

// Asks the game's own bag, not the server's role, so a check on it holds only after the answer has
// reached the player.
int inBag(int item) { return g_Self->kBagItemHandler->getItemCountByTemplateId(item); }

}  // namespace

WALK(activity_exchanges, Veteran, hasCollected) {
    player.tap("btnGmActivity");
    player.tapText("花灯兑换");
    const int lanterns = inBag(kLantern);
    player.tapRow(0, "btnExchange");
    player.tapEach({"btnMax", "btnSure"});
    CHECK_EQ(player.readRow(0, "lbLeft"), "剩余 0/10");
    // btnMax takes all ten exchanges at once: 10 times 5 lanterns are 50, which the 60 from
    // hasCollected cover.
    CHECK_EQ(inBag(kLantern), lanterns - 50);
    player.rest(3);
    picture("boxes");
    player.tap("box1/btnBox");
    player.rest(3);
    player.tap("box3/btnBox");
    CHECK(player.seesWindow("qyTreaSureBoxPreviewWnd"));
    player.pressBack();

    player.tapText("集字有礼");
    player.tapRow(0, "btnExchange");
    player.tap("btnSure");
    CHECK_EQ(player.readRow(0, "lbLeft"), "剩余 2/3");
    player.rest(3);

    player.tapText("互换有礼");
    // Counted only now, so that whatever the exchange on the page before took is not mixed into
    // the 3.
    const int characters = inBag(kFirstCharacter);
    player.tapRow(3, "btnExchange");
    player.tap("btnSure");
    CHECK_EQ(inBag(kFirstCharacter), characters - 3);
    player.rest(3);

    player.tapText("限时商店");
    const double diamonds = wealth(Diamond);
    player.tapRow("关羽");
    player.tap("btnBuy");
    CHECK_EQ(wealth(Diamond), diamonds - 980);
    CHECK_EQ(player.readRow("关羽", "lbLeft"), "剩余 0/1");
    player.rest(3);
    picture("sold-out");
}

WALK(activity_draws, Veteran, hasWonOnTheCard) {
    player.tap("btnGmActivity");
    player.tapText("刮刮乐");
    const int tickets = inBag(kTicket);
    player.tapEach({"card.1", "card.5", "card.9"});
    // Three fields cost one ticket each, so the five given by hasCollected are enough.
    CHECK_EQ(inBag(kTicket), tickets - 3);
    picture("scratched");
    const double gold = wealth(Gold);
    player.tapRow(3, "btnGet");
    CHECK_EQ(wealth(Gold), gold + 50000);
    CHECK_EQ(player.readRow(3, "btnGet"), "已领取");
    player.rest(3);
    player.tapEach({"btnReset", "btnYes"});
    CHECK_EQ(player.read("lbReset"), "剩余重置次数：2/3");

    player.tapText("密码宝箱");
    player.tap("btnOpen");
    CHECK_EQ(player.read("lbTries"), "剩余次数：2/3");
    player.rest(3);
    // The first opening used up one of three tries. Now wheel 2 goes down once, wheel 3 down twice
    // and wheel 4 up once, while wheel 1 stays; the next opening must then pay 100 diamonds.
    for (const char* button : {"wheel2/btnDown", "wheel3/btnDown", "wheel3/btnDown", "wheel4/btnUp"})
        player.tap(button);
    const double diamonds = wealth(Diamond);
    player.tap("btnOpen");
    CHECK_EQ(wealth(Diamond), diamonds + 100);
}

WALK(activity_fund, Veteran, hasCollected) {
    player.tap("btnGmActivity");
    player.tapText("成长基金");
    const double diamonds = wealth(Diamond);
    player.tapEach({"btnBuy", "btnYes"});
    player.tapRow(0, "btnGet");
    CHECK_EQ(player.readRow(0, "btnGet"), "已领取");
    // The purchase costs 1000 and the first row pays 500 back, so a player with 20000 ends at
    // 19500.
    CHECK_EQ(wealth(Diamond), diamonds - 1000 + 500);
    player.rest(3);
    player.tapText("全民福利");
    CHECK_EQ(player.readRow(2, "dgCount"), "200/200");
    player.tapRow(2, "btnGet");
    CHECK_EQ(player.readRow(2, "btnGet"), "已领取");
}

WALK(activity_infinite_gift, Veteran) {
    tapEvent(player, "btnInfiniteGift");
    const double diamonds = wealth(Diamond);
    player.tap("goods1/lbState");
    player.rest(0.8);
    picture("tokens");
    player.rest(3);
    CHECK_EQ(wealth(Diamond), diamonds + 10);
    player.tap("goods2/lbState");
    player.rest(4);
    CHECK_EQ(player.read("lbProgress"), "20/20");
    player.tap("target");
    // Counted from the start of the walk: 10 came with the first goods, and the second goods and
    // the target together bring the other 20.
    CHECK_EQ(wealth(Diamond), diamonds + 30);
    player.rest(3);
    player.tapEach({"goods3/lbPrice", "btnMoney"});
    payInStore(player);
    // Asks for more than 60 on top of the 30 so far, without fixing the exact sum that the payment
    // brings.
    CHECK(wealth(Diamond) > diamonds + 30 + 60);
    player.rest(4);
    player.tap("goods4/lbState");
    player.rest(4);
    picture("further");
}
