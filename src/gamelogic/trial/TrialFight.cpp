/*
 * Ties the trials to the common code for fights and line-ups. kTrial names the messages that start
 * and end a fight, the answers table says what is done with each reply, and the line-up entry
 * supplies the monsters, the scene and the request to begin. startTrial() starts a fight with the
 * same kTrial.
 */
#include "battle/ECombatType.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/Events.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "protocol/trial/Messages.h"
#include "tables/trial/qyHeroTrialBossTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"

// The heroes' trials.
namespace {

using namespace qyGameEvent;

const CombatKind kTrial{
    .type = COMBAT_TYPE_TRIAL,
    .startRequest = MSG_ID::WS_Trial_FightStart_Req,
    .resultRequest = MSG_ID::WS_Trial_FightResult_Req,
    .resultFields = {"ready.TrialType", "ready.Level"},
};
const CombatKinds known = {&kTrial};

void takeTrial(const Answer& answer) { g_Self->kHeroTrialHandler->updateTrialInfo(answer.data["TrialInfo"]); }

const Acks answers = {
    {MSG_ID::WS_Trial_FightStart_Ack,
     {verified({takeTrial, begins(kTrial), tell(Event_Trial_FightStart_Ack)})}},
    {MSG_ID::WS_Trial_FightResult_Ack,
     {graded(
         {takeTrial, changeShowingHeroes, takeGod, settle, takeBaseInfo, tell(Event_Trial_FightResultAck)})}},
};

LineUp monsters(const Challenge& c) {
    // In this trial the player meets their own line-up, so the monster tables are not read.
    if (c.trialType == ETrialType::ImageFight) return ownLineUp();
    const int formatId =
        g_HeroTrialDegreeTable.getOrEmpty(static_cast<int>(c.trialType), c.trialLevel).lastFormatId();
    LineUp lineUp;
    for (const auto& monster : g_HeroTrialBossTable.getOrEmpty(formatId).monsterList) {
        // Entries without a positive id are skipped, so the line-up can be shorter than the list;
        // each monster still keeps the position its entry gives.
        if (monster.monsterId > 0) lineUp.push_back({monster.position, monster.monsterId});
    }
    return lineUp;
}

int sceneOf(const Challenge& c) {
    constexpr std::array kScenes = {COMBAT_SCENE_TRAIL_BIDIU, COMBAT_SCENE_TRAIL_MIANMO,
                                    COMBAT_SCENE_TRAIL_MIRROR, COMBAT_SCENE_TRAIL_BRIDGE,
                                    COMBAT_SCENE_TRAIL_LAOJUN};
    // Types count from 1, the scenes from 0. Type 5 takes the last scene; type 6 is past the end,
    // and type 0 wraps round to the largest number, so both get kPlainScene.
    const auto kind = static_cast<std::size_t>(c.trialType) - 1;
    return kind < kScenes.size() ? static_cast<int>(kScenes[kind]) : kPlainScene;
}

const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_TRIAL, monsters, sceneOf,
     [](const Challenge& c) { ask::WS_Trial_FightStart_Req(c.trialType, c.trialLevel); }, nowhere},
};

}  // namespace

void qyCombatSystem::startTrial(const Value& ready) { start(kTrial, ready); }
