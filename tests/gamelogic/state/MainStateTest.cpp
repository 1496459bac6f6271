/*
 * Sends the client to the background and back and uses a moving node as a clock. Half a second
 * later the node must stand where it was and a tap must have been ignored; after another second
 * both work again.
 */
#include "engine/Stage.h"
#include "tests/gamelogic/InGame.h"

namespace {

TEST_F(InGame, AfterACallNothingMovesOrIsTouchedUntilTheWindowsGoOn) {
    Node* clock = addNew<Node>(*g_MainScene);
    clock->run(engine::moveTo(10, {1000, 0}));
    player.rest(1);
    const float before = clock->position().x;
    game.client().onLifecycle(engine::Lifecycle::EnteredBackground);
    game.client().onLifecycle(engine::Lifecycle::EnteredForeground);
    player.tapAt(player.middleOf(*player.find("menuBag")));
    player.rest(0.5);
    EXPECT_EQ(clock->position().x, before);

    player.rest(1);
    EXPECT_GT(clock->position().x, before);
    EXPECT_FALSE(player.seesWindow("qyBagWnd"));
    player.tap("menuBag");
    player.waitForWindow("qyBagWnd");
}

}  // namespace
