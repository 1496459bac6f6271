#include "base/util/BattleSign.h"
#include "localserver/Gains.h"
#include "localserver/Requests.h"
#include "localserver/campaign/LevelGains.h"
#include "localserver/hero/Heroes.h"
#include "protocol/records/BattleInfo.h"

// Campaign battles: the server sends both sides and a seed, the client fights and reports.
namespace {

constexpr int kMostStars = 3;

BattleInfo::Hero fighter(const HeroEntry& hero, int slot, bool isBoss = false) {
    return {{hero.HeroBaseInfo, slot, isBoss}, hero.HeroAttr, hero.SkillList};
}

BattleInfo::Wave enemyWave(const LevelChoice& level) {
    BattleInfo::Wave wave;
    for (const qyForceEnemy& place : g_ForceSetTable.getLevelHeroList(level.LevelId, level.LevelType)) {
        HeroEntry hero = newHero(place.templateId, place.level);
        for (AttributeValue& attribute : hero.HeroAttr) attribute.value *= place.difficult;
        wave.HeroList.push_back(fighter(hero, place.formationIndex, place.boss));
    }
    return wave;
}

BattleInfo::Wave playerWave(const Role& role) {
    BattleInfo::Wave wave;
    for (const auto& [slot, hero] : fighters(role.game)) wave.HeroList.push_back(fighter(*hero, slot));
    wave.BattleGod = readAs<BattleInfo::God>(toValue(role.game.GodInfo));
    wave.BattleGod.Energy = role.notes.GodEnergy;
    return wave;
}

Value battleInfo(const Role& role, const LevelChoice& level) {
    BattleInfo info;
    info.SelfBaseInfo = {readAs<BattleInfo::Player>(toValue(role.game.BaseInfo))};
    info.SelfBaseInfo[0].FV = role.game.Formation.FV;
    info.SelfFormation = {playerWave(role)};
    info.EnemyFormation = {enemyWave(level)};
    info.RandomSeed = role.notes.Fight.RandomSeed;
    info.Sign = qyUtil::fightReqAckSign(toValue(info));
    return toValue(info);
}

Reply start(const Request& request) {
    Role& role = request.role;
    const auto level = readAs<LevelChoice>(request.body);
    if (!isLevelOpen(role, level)) return EErrorCode::LevelLocked;
    if (fightsLeft(role, level) <= 0) return EErrorCode::NoFightsLeft;
    if (fighters(role.game).empty()) return EErrorCode::NotOwned;
    const auto [entry, win] = g_ForceSetTable.getLoginAndWinTili(level.LevelId, level.LevelType);
    if (role.game.Wealth[ECommonAwardType::Tili] < entry + win) return EErrorCode::NotEnoughTili;

    role.pay(ECommonAwardType::Tili, entry);
    role.notes.LastResult = {};
    role.notes.Fight = {level.ForceId, level.LevelId, level.LevelType, request.test.newSeed()};
    Value answer = toValue(level);
    answer.set("BattleInfo", battleInfo(role, level));
    return answer;
}

void noteStars(Role& role, const LevelChoice& level, int stars) {
    ForceLevel& progress = levelProgress(role, level);
    progress.StarCount = std::max(progress.StarCount, stars);
    const bool isLast = level.LevelId == g_ForceSetTable.getLastLevelId(level.ForceId);
    if (isLast) chapterDetail(role, level.ForceId, level.LevelType).Passed = true;
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto reported = readAs<Fight>(request.body);
    const Fight fight = std::exchange(role.notes.Fight, {});
    const int stars = request.body["Result"].integer(-1);
    if (fight.LevelId == 0 || toValue(fight) != toValue(reported) || stars < 0 || stars > kMostStars) {
        return EErrorCode::WrongBattleResult;
    }
    const LevelChoice level{fight.ForceId, fight.LevelId, fight.LevelType};
    std::mt19937 dice(static_cast<unsigned>(fight.RandomSeed));
    std::vector<Award> awards;
    if (stars > 0) {
        noteStars(role, level, stars);
        awards = payWin(role, level, dice);
    }
    role.notes.GodEnergy = std::clamp(request.body["Energy"].number(), 0.0, 100.0);

    Value answer = toValue(level);
    answer.set("Result", stars);
    answer.set("RoleExp", stars > 0 ? gainsOf(level).roleExp : 0);
    answer.set("AwardList", awardList(awards));
    answer.set("ForceDetail", toValue(chapterDetail(role, level.ForceId, level.LevelType)));
    answer.set("BaseInfo", toValue(role.game.BaseInfo));
    answer.set("GodInfo", toValue(role.game.GodInfo));
    return answer;
}

/// Nobody else comments here.
Reply comments(const Request&) { return Value::record({{"BarrageList", Value::list()}}); }
Reply comment(const Request&) { return Value::record(); }

}  // namespace

Services levelFightServices() {
    return {
        {MSG_ID::WS_GameLevel_FightStart_Req, start},
        {MSG_ID::WS_GameLevel_FightResult_Req, finish},
        {MSG_ID::WS_Barrage_Pull_Req, comments},
        {MSG_ID::WS_Barrage_Send_Req, comment},
    };
}
