/*
 * Joins the campaign's levels to the general combat: the messages of a fight, the line-up before
 * it, and what its answers change. The line-up mode sends the start request; the verified answer
 * begins the battle as kLevel, and the graded answer to the result brings the gains. The steps of
 * each answer are listed in the order in which they depend on each other.
 */
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/qyWarForceWnd.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/campaign/Messages.h"
#include "tables/campaign/qyForceSetTable.h"

// The levels of the campaign.
namespace {

using namespace qyGameEvent;

// The result request names the level and the team again. The first part of each path, ready or
// asked, says where its value is taken from.
const CombatKind kLevel{
    .type = COMBAT_TYPE_LEVEL,
    .startRequest = MSG_ID::WS_GameLevel_FightStart_Req,
    .resultRequest = MSG_ID::WS_GameLevel_FightResult_Req,
    .resultFields = {"ready.ForceId", "ready.LevelId", "ready.LevelType", "asked.TeamList"},
    .setOptions =
        [](BattleOptions& options, const qyCombatData& data) {
            // Assigned for every difficulty, not just switched on for Nightmare, so the option
            // never depends on what it held before.
            options.gradedByWaves = data.getLevelType() == ELevelType::Nightmare;
        },
};
const CombatKinds known = {&kLevel};

// Smaller than its namesake in LevelAnswers.cpp, which also takes the changes and the base info;
// here those are steps of their own. Both can exist because each is local to its file.
void takeChapter(const Answer& answer) {
    g_Self->kWarPathHandler->updateForceDetail(answer.data["ForceId"].integer(), answer.data["ForceDetail"]);
}
void takeNewGod(const Answer& answer) { g_Self->kGodHandler->updateGodInfo(answer.data["GodInfo"], true); }
void refreshCampaignMark(const Answer&) { g_Self->kRedPointHandler->refresh(ERedPointType::GameLevel); }

// The battle begins before the event calls it ready. After a fight the red point is refreshed
// last, when the chapter with its new stars is already in place.
const Acks answers = {
    {MSG_ID::WS_GameLevel_FightStart_Ack,
     {verified({hide(showGuideWnd), change, begins(kLevel), tell(Event_LevelBattleReady_Ack)})}},
    {MSG_ID::WS_GameLevel_FightResult_Ack,
     {graded({changeShowingHeroes, takeChapter, takeNewGod, settle, takeBaseInfo, storeEach({"TeamHire"}),
              tell(Event_LevelBattleResultSyn_Ack), refreshCampaignMark})}},
};

// Leads back to the chapter of the challenge. If its window exists, the way it was entered is
// passed on, as opening it anew would otherwise forget it; without one the way is Normal.
void toChapter(const Challenge& c) {
    const auto* chapter = g_MainScene->wnd<qyWarForceWnd>();
    showWarForce(c.levelType, c.forceId, chapter ? chapter->enterWay : EForceEnterWay::Normal);
}

// For the level's line-up, in this order: the enemy's heroes, the scene, the request that starts
// the fight, and the way back.
const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_LEVEL,
     [](const Challenge& c) { return lineUpOf(g_ForceSetTable.getLevelHeroList(c.levelId, c.levelType)); },
     [](const Challenge& c) { return g_ForceSetTable.getSceneId(c.levelId); },
     [](const Challenge& c) {
         ask::WS_GameLevel_FightStart_Req(c.forceId, c.levelId, c.levelType, c.teamList);
     },
     toChapter},
};

}  // namespace

// Stands here because kLevel can't be seen outside this file.
void qyCombatSystem::startLevelBattle(const Value& ready) { start(kLevel, ready); }
