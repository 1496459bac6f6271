#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/messagePlace.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/shop/Openers.h"
#include "tests/gamelogic/InGame.h"

namespace {

/// On the screen.
engine::Rect boxOf(const Node& node) {
    const engine::Size size = node.contentSize();
    const engine::Vec2 low = node.toWorld({0, 0}), high = node.toWorld({size.width, size.height});
    return {low, {high.x - low.x, high.y - low.y}};
}

struct MessagePlaceTest : AsVeteran {
    /// The words of a toast, long ones too.
    engine::Rect told() {
        g_Bubble.bubbleInfo("你的等级还不够，无法使用这件物品，请先提升等级再来试试看吧");
        player.rest(0.5);
        return boxOf(*player.find("lbContent"));
    }
};

TEST_F(MessagePlaceTest, MessagesStandBesideTitlesAndMoneyAndBelowPanels) {
    showShopWnd();
    player.rest(2);
    player.pressBack();  // what the shop would sell by itself
    player.rest(0.5);
    const engine::Rect onScreen = told();
    EXPECT_GE(onScreen.left(), boxOf(*player.find("title")).right());
    EXPECT_LE(onScreen.right(), boxOf(*player.find("moneyLayer")).left());

    showRuleWnd("Arena");
    player.rest(1);
    EXPECT_LE(told().top(), boxOf(*player.find("panel")).bottom() + 32) << "on the panel's edge at most";
}

}  // namespace
