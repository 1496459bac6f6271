#include "gamelogic/guide/qyGuide.h"
#include "localserver/ServerTime.h"
#include "localserver/hero/Heroes.h"
#include "protocol/arena/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/god/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/task/Messages.h"
#include "protocol/tavern/Messages.h"
#include "protocol/tech/Messages.h"
#include "protocol/trial/Messages.h"
#include "protocol/world/Messages.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "testbed/Walk.h"
#include "testbed/guide/Pupil.h"

namespace {

// The whole way takes days and defeats, as `./run balance --finger` tells. Here the lessons are what counts:
// the pupil is never tired, all heroes are strong, and every fight brings a good part of a level.

void refresh(Role& role) {
    role.earn(ECommonAwardType::Tili, 5000 - role.game.Wealth[ECommonAwardType::Tili]);
}

void strengthen(Role& role) {
    constexpr int kStrong = 40;
    for (const HeroEntry& hero : role.game.HeroList)
        ownedHero(role, hero.id())->HeroBaseInfo.Quality = kStrong;
}

void hurry(LocalGame& game, std::size_t& fights) {
    const std::size_t fought = game.sent(MSG_ID::WS_GameLevel_FightResult_Req).size();
    if (std::exchange(fights, fought) == fought) return;
    refresh(game.role());
    // The client doesn't hear of it by itself.
    game.role().outdated.insert(MSG_ID::WS_SyncData_GameInfo_Req);
    // One lesson raises a hero's quality.
    if (!game.sent(MSG_ID::WS_Hero_UpgradeQuality_Req).empty()) strengthen(game.role());
    // The first levels have a lesson each.
    constexpr int kLastLesson = 10;
    BaseInfo& player = game.role().game.BaseInfo;
    if (player.Level > kLastLesson) player.Exp += g_PlayerUpgradeTable.getExpNeed(player.Level) / 3;
}

}  // namespace

/// From the story to the last feature that the tutorial shows, with nothing but the finger and the tasks.
WALK(guide_whole_way, Beginner, refresh) {
    constexpr double kLongest = 9000;
    ManualServerClock clock;
    clock.now = serverDay() * kSecondsADay + (12 - kServerTimeZone) * 3600;  // the tombs are closed at night

    std::size_t fights = 0;
    Pupil pupil(player);
    pupil.playUntil(
        "the first drag", [&] { return hurry(game, fights), player.find("dragFinger"); }, kLongest);
    player.rest(0.3);
    picture("drag");
    pupil.playUntil(
        "the tower", [&] { return hurry(game, fights), player.seesWindow("qyPataWnd"); }, kLongest);
    pupil.playUntil("the end of the last guide", [] { return !g_Guide.isGuiding(); }, kLongest);
    player.waitFor("the last refreshment", [&] { return game.role().outdated.empty(); });
    player.rest(0.3);
    for (const MessageId shown :
         {MSG_ID::WS_Bar_Draw_Req, MSG_ID::WS_GameLevel_StarAward_Req, MSG_ID::WS_Treasure_Start_Req,
          MSG_ID::WS_Hero_WearEquip_Req, MSG_ID::WS_HeroFrag_Compose_Req, MSG_ID::WS_God_Upgrade_Req,
          MSG_ID::WS_DailyTask_Complete_Req, MSG_ID::WS_Trial_GetInfo_Req, MSG_ID::WS_Tech_Upgrade_Req,
          MSG_ID::WS_Hero_Xilian_Req, MSG_ID::WS_WorldRes_FightStart_Req, MSG_ID::WS_Arena_FightStart_Req,
          MSG_ID::WS_WorldSpe_Open_Req})
        if (game.sent(shown).empty()) throw Lost(fmt::format("No guide has led to {}", messageName(shown)));
}
