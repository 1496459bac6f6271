#pragma once
#include "localserver/campaign/CampaignProgress.h"
#include "testbed/Road.h"
#include "testbed/guide/Pupil.h"
#include "tests/gamelogic/InGame.h"

/// A player on level 1 who has a name, but has seen nothing of the game.
class Beginner : public InGame {
protected:
    Beginner() {
        game.switches().prepareRole = [](Role& role) { role.game.BaseInfo.RoleName = "玄德"; };
    }
    void SetUp() override { game.enterGame(Start::Beginner); }

    void startAgain() {
        game.restartClient();
        player.waitForWindow("qyServerNoticeWnd");
        travel(player, {"loading"});
    }
    bool hasWon(int level) { return isLevelWon(game.role(), level, ELevelType::Normal); }

    Pupil pupil{player};
};
