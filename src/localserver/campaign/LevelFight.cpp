/*
 * Fights a campaign level in two requests. start checks that the level is open and has fights
 * left, takes the entry stamina and begins a battle with the level choice as its terms. finish
 * takes the level from those terms and not from its own request, so what is booked is the level
 * that was entered. A win is paid through payWin; a loss on a normal level not yet won is noted
 * under the same chapter key that start hands to wornOut.
 */
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/campaign/LevelGains.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/HeldUp.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/formation/LineUp.h"
#include "localserver/friends/FriendBosses.h"
#include "localserver/friends/Friendships.h"
#include "localserver/god/Gods.h"
#include "protocol/campaign/Messages.h"

namespace {

BattleInfo::Wave enemyWave(const LevelChoice& level) {
    // Generals have many hit points by themselves. Their levels, too, are decided within a few rounds.
    const double toughness = g_ForceSetTable.getOrEmpty(level.LevelId).isGeneral() ? 0.28 : 0.6;
    BattleInfo::Wave wave;
    for (const qyForceEnemy& place : g_ForceSetTable.getLevelHeroList(level.LevelId, level.LevelType))
        wave.HeroList.push_back(enemy({place.templateId, place.level, place.formationIndex, place.boss,
                                       place.difficult, toughness, false}));
    return wave;
}

/// A chapter lets on as a whole: its levels are too many for days before each.
constexpr std::string_view kCampaign = "campaign";
// The difficulty takes the last digit: chapter 12 in the difficulty numbered 2 gives 122. Keys
// stay distinct as long as difficulties are numbered below 10.
int chapterOf(const LevelChoice& level) { return level.ForceId * 10 + static_cast<int>(level.LevelType); }

Reply start(const Request& request) {
    Role& role = request.role;
    const auto level = readAs<LevelChoice>(request.body);
    if (!isLevelOpen(role, level)) return EErrorCode::LevelLocked;
    if (fightsLeft(role, level) <= 0) return EErrorCode::NoFightsLeft;
    if (const auto lack = payEntry(role, level)) return *lack;
    BattleInfo battle = battleAgainst(role, enemyWave(level));
    // The factor is the inverse: a wornOut of 1.25 gives 0.8.
    battle.EnemyFormation.front().Factor = 1 / wornOut(role, kCampaign, chapterOf(level));
    const auto mayHelp = [&](const ToldId& id) { return isFriend(role, id); };
    // The team list is read for nightmare levels only; in the other difficulties whatever it holds
    // is ignored.
    if (level.LevelType == ELevelType::Nightmare &&
        !addHelpers(battle, request.players, request.body["TeamList"], mayHelp))
        return EErrorCode::IllegalRequest;
    return startBattle(request, std::move(battle), MSG_ID::WS_GameLevel_FightResult_Req, toValue(level));
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    const auto level = readAs<LevelChoice>(fight->Terms);
    const int stars = request.body["Result"].integer();
    // The seed kept with the battle drives the drops, so the same fight rolls the same ones.
    Dice dice(static_cast<unsigned>(fight->RandomSeed));
    std::vector<Award> awards;
    if (stars > 0) {
        noteStars(role, level, stars);
        openGods(role);
        // countsToday decides how much the fight count rises; the stamina and awards of the win
        // don't depend on it.
        awards = payWin(role, level, dice, countsToday(*fight));
        lookForFriendBoss(request, 1);
    } else if (level.LevelType == ELevelType::Normal && !isLevelWon(role, level.LevelId, level.LevelType)) {
        noteHeldUp(role, kCampaign, chapterOf(level));
    }

    // Made after the booking, so chapter, base and god info show the state after the fight. A loss
    // tells 0 experience and no awards.
    Value answer = toValue(level);
    answer.set("Result", stars);
    answer.set("RoleExp", stars > 0 ? gainsOf(level).roleExp : 0);
    answer.set("AwardList", awardList(awards));
    answer.set("ForceDetail", toValue(chapterDetail(role, level.ForceId, level.LevelType)));
    answer.set("BaseInfo", toValue(role.game.BaseInfo));
    answer.set("GodInfo", toValue(role.game.GodInfo));
    return answer;
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_GameLevel_FightStart_Req, start},
    {MSG_ID::WS_GameLevel_FightResult_Req, finish},
};

}  // namespace
