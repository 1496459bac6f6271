#pragma once
#include <gmock/gmock.h>

#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "localserver/Role.h"
#include "localserver/TestSwitches.h"
#include "testbed/LocalGame.h"
#include "tests/Warnings.h"

/// A new player who stands in the city. For another player, set `game.switches().prepareRole` in the
/// constructor of a fixture derived from this.
///
///     showBagWnd();
///     player.tap("btnSell");
///     EXPECT_THAT(game.sent(MSG_ID::WS_Bag_Sell_Req), SizeIs(1));
class InGame : public testing::Test {
protected:
    void SetUp() override { game.enterGame(); }
    /// Before the player comes in. Many events begin with a level.
    void startAtLevel(int level) {
        game.switches().prepareRole = [level](Role& role) { role.game.BaseInfo.Level = level; };
    }

    LocalGame game;
    Traveller& player = game.player;
};

/// The same with a veteran, to whom every feature is open.
class AsVeteran : public InGame {
protected:
    void SetUp() override { game.enterGame(Start::Veteran); }
};
