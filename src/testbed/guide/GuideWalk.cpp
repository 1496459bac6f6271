#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/scene/qyMainScene.h"
#include "localserver/ServerTime.h"
#include "localserver/campaign/CampaignProgress.h"
#include "testbed/Walk.h"
#include "testbed/guide/Pupil.h"

namespace {

void giveName(Role& role) { role.game.BaseInfo.RoleName = "初学者"; }

}  // namespace

WALK(guide_first_levels, Beginner, giveName) {
    Pupil pupil(player);
    for (const int level : {10001, 10002, 10003, 10004, 10005, 10006, 20001}) {
        pupil.playUntil(
            fmt::format("level {}", level), [&] { return isLevelWon(game.role(), level, ELevelType::Normal); },
            300);
        fmt::print("level {} won: player level {} exp {} heroes {} tili {}\n", level, g_Self->getLevel(), g_GameData.BaseInfo.Exp, g_GameData.HeroList.size(), g_GameData.Wealth[ECommonAwardType::Tili]);
    }
}

WALK(guide_whole_way, Beginner, giveName) {
    ManualServerClock clock;
    Pupil pupil(player);
    for (int level = 2; level <= 26; ++level) {
        pupil.playUntil(
            fmt::format("level {}", level), [&] {
                if (g_GameData.Wealth[ECommonAwardType::Tili] < 6 && g_MainScene->isOnlyMainVisible() && !g_Guide.isGuiding()) {
                    clock.now += kSecondsADay;
                    fmt::print("--- next day\n");
                    game.restartClient();
                    game.enterGame(Start::Beginner);
                }
                return g_Self->getLevel() >= level; },
            6000);
        fmt::print("player level {} exp {} heroes {} tili {} campaign {}\n", g_Self->getLevel(), g_GameData.BaseInfo.Exp, g_GameData.HeroList.size(), g_GameData.Wealth[ECommonAwardType::Tili], g_Self->kWarPathHandler->levelMode(ELevelType::Normal).curLevelId);
    }
}
