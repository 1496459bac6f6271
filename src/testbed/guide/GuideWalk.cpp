#include "gamelogic/guide/qyGuide.h"
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"
#include "testbed/guide/Pupil.h"

/// From the story to the last feature that the tutorial shows, with nothing but the finger and the tasks.
WALK(guide_whole_way, Beginner) {
    constexpr double kLongest = 9000;
    ManualServerClock clock;
    clock.now = serverDay() * kSecondsADay + (12 - kServerTimeZone) * 3600;  // the tombs are closed at night

    Pupil pupil(player);
    pupil.playUntil("the first drag", [&] { return player.find("dragFinger"); }, kLongest);
    player.rest(0.3);
    picture("drag");
    pupil.playUntil("the tower", [&] { return player.seesWindow("qyPataWnd"); }, kLongest);
    pupil.playUntil("the end of the last guide", [] { return !g_Guide.isGuiding(); }, kLongest);
    for (const MSG_ID shown :
         {MSG_ID::WS_Bar_Draw_Req, MSG_ID::WS_GameLevel_StarAward_Req, MSG_ID::WS_Treasure_Start_Req,
          MSG_ID::WS_Hero_WearEquip_Req, MSG_ID::WS_HeroFrag_Compose_Req, MSG_ID::WS_God_Upgrade_Req,
          MSG_ID::WS_DailyTask_Complete_Req, MSG_ID::WS_Trial_GetInfo_Req, MSG_ID::WS_Tech_Upgrade_Req,
          MSG_ID::WS_Hero_Xilian_Req, MSG_ID::WS_WorldRes_FightStart_Req, MSG_ID::WS_Arena_FightStart_Req,
          MSG_ID::WS_WorldSpe_Open_Req})
        if (game.sent(shown).empty()) throw Lost(fmt::format("No guide has led to {}", messageName(shown)));
}
