/*
 * Sends toasts while windows, fights and success effects are on the screen and measures where
 * their words stand. The helper tell() gives a long message, waits half a second and returns the
 * middle of its label, which the tests compare with later positions.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "tables/common/EChengGongFX.h"
#include "tests/gamelogic/combat/InBattle.h"

namespace {

/// Where a toast stands, with words longer than any.
Vec2 tell(Traveller& player) {
    g_Bubble.bubbleInfo("你的等级还不够，无法使用这件物品，请先提升等级再来试试看吧");
    player.rest(0.5);
    return player.middleOf(*player.find("lbContent"));
}

/// The Critic sees on all walks that they cover nothing.
TEST_F(AsVeteran, MessagesStandAtTheUpperEdgeAndMakeWayForAWindow) {
    // Heights grow upwards, so a greater y is nearer the upper edge.
    constexpr float kUpperEdge = 690;
    showRuleWnd("Arena");
    player.rest(1);
    const Vec2 place = tell(player);
    EXPECT_NEAR(place.x, engine::kDesignSize.width / 2, 1);
    EXPECT_GT(place.y, kUpperEdge);
    g_Bubble.bubbleInfo("你的等级还不够，无法使用这件物品");
    // The window changes while a toast is due, and the toast must move left in the new one but
    // keep its height.
    showRuleWnd.hide();
    showHeroListWnd();
    player.rest(1.2);
    const Vec2 beside = player.middleOf(*player.find("lbContent"));
    EXPECT_GT(beside.y, kUpperEdge);
    EXPECT_LT(beside.x, place.x) << "where the money is told";
}

class MessagesInBattle : public InBattle {};

TEST_F(MessagesInBattle, StandStillWhileNumbersFlyPast) {
    start(&qyCombatSystem::startLevelBattle, longFight());
    waitForRound(1);
    for (int message = 0; message < 8; ++message) {
        const Vec2 place = tell(player);
        // Ten looks over one second, each within one unit of the height that tell() measured.
        for (int look = 0; look < 10; ++look) {
            player.rest(0.1);
            EXPECT_NEAR(player.middleOf(*player.find("lbContent")).y, place.y, 1);
        }
    }
}

TEST_F(AsVeteran, MessagesComeOneAtATime) {
    showEffectUIPlayWnd(EChengGongFX::Shengji);
    player.rest(0.5);
    EXPECT_TRUE(player.find("effectRoot"));
    // The new message takes the effect off the screen before its own time is over.
    tell(player);
    EXPECT_FALSE(player.find("effectRoot"));
}

}  // namespace
