/*
 * After entering, the client must know the server's name for the player and have reported
 * completion exactly once.
 */
#include "tests/gamelogic/InGame.h"

namespace {

using Session = InGame;

TEST_F(Session, BeginsWithThePlayerAsTheServerKnowsThem) {
    EXPECT_EQ(g_Self->getName(), game.role().game.BaseInfo.RoleName);
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_GameComplete_Req), testing::SizeIs(1));
}

}  // namespace
