/*
 * Checks the window of technologies from a link to a raised level, and the two buttons that must
 * not bother the server when food is short. The role is prepared in the constructor, before the
 * game is set up. Requests sent and rows shown are compared, so both the question and its effect
 * are covered.
 */
#include "gamelogic/tech/Openers.h"
#include "protocol/tech/Messages.h"
#include "tables/tech/TechEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace testing;
using namespace MSG_ID;

constexpr int kBagua = 2008;

/// A veteran whose food is enough for nothing but the first levels.
class Academy : public AsVeteran {
protected:
    Academy() {
        game.switches().prepareRole = [](Role& role) {
            // One technology is far advanced and the others are at their start. So 500 food pays
            // for a first level of 八卦阵 but not for the technology that the window chooses by
            // itself.
            role.game.TechList = {{1001, 40}};
            role.game.Wealth.set(ECommonAwardType::Food, 500);
        };
    }
};

TEST_F(Academy, OpensOnTheTabOfALinkAndRaisesTheChosenTech) {
    showTechWnd(ETechTab::Formation);
    player.waitForWindow("qyTechWnd");
    player.tapRow("八卦阵");
    EXPECT_EQ(player.read("techItemDetail/lbName"), "八卦阵");
    raiseShownTech();
    player.rest(1);
    ASSERT_THAT(game.sent(WS_Tech_Upgrade_Req), SizeIs(1));
    EXPECT_EQ(game.sent(WS_Tech_Upgrade_Req)[0]["TechId"].integer(), kBagua);
    EXPECT_EQ(player.readRow("八卦阵", "lbLevel"), "1级");
}

TEST_F(Academy, AsksTheServerForNothingThatThePlayerCannotPay) {
    showTechWnd();
    player.waitForWindow("qyTechWnd");
    // The single and the fast upgrade have separate requests, so each needs its own check before
    // sending.
    for (const char* button : {"btnUp", "btnAuto"}) {
        player.tap(button);
        player.waitForWindow("qyGoldenTouchWnd");  // offers what is missing
        player.pressBack();
    }
    EXPECT_THAT(game.sent(WS_Tech_Upgrade_Req), IsEmpty());
    EXPECT_THAT(game.sent(WS_Tech_FastUpgrade_Req), IsEmpty());
}

}  // namespace
