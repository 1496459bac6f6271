#include "gamebase/widget/qyBubble.h"
#include "gamelogic/common/Openers.h"
#include "tables/common/EChengGongFX.h"
#include "tests/gamelogic/combat/InBattle.h"

namespace {

/// Where a toast stands, with words longer than any.
Vec2 tell(Traveller& player) {
    g_Bubble.bubbleInfo("你的等级还不够，无法使用这件物品，请先提升等级再来试试看吧");
    player.rest(0.5);
    return player.middleOf(*player.find("lbContent"));
}

TEST_F(AsVeteran, MessagesStandInOnePlaceWhateverLiesBeneath) {
    const Vec2 place = tell(player);
    EXPECT_NEAR(place.x, engine::kDesignSize.width / 2, 1);
    EXPECT_GT(place.y, engine::kDesignSize.height * 2 / 3);
    showRuleWnd("Arena");
    player.rest(1);
    EXPECT_EQ(tell(player), place);
}

class MessagesInBattle : public InBattle {};

TEST_F(MessagesInBattle, StandStillWhileNumbersFlyPast) {
    start(&qyCombatSystem::startLevelBattle, longFight());
    waitForRound(1);
    for (int message = 0; message < 8; ++message) {
        const Vec2 place = tell(player);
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
    tell(player);
    EXPECT_FALSE(player.find("effectRoot"));
}

}  // namespace
