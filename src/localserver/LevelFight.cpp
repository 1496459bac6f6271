/*
 * Starting a fight checks the level and stamina, pays the entry and keeps the level and seed in
 * the role's notes; the answer describes both sides for the client to play out. The report that
 * comes back must match that note, which is used up by it. A win then adds stars and gains before
 * the answer is built, so the client sees the role as the fight left it. God energy passes from
 * one reported fight to the next through the notes.
 */
#include "gamebase/util/BattleSign.h"
#include "localserver/Gains.h"
#include "localserver/Heroes.h"
#include "localserver/LevelGains.h"
#include "localserver/Requests.h"

// Campaign battles: the server sends both sides and a seed, the client fights and reports.
namespace {

constexpr int kMostRounds = 20;
constexpr int kMostStars = 3;

Value fighter(const HeroEntry& hero, int slot) {
    Value base = toValue(hero.HeroBaseInfo);
    base.set("Index", slot);
    return Value::record({{"HeroBaseInfo", base},
                          {"HeroAttr", toValue(hero.HeroAttr)},
                          {"SkillList", toValue(hero.SkillList)}});
}

// The enemy is a fresh hero from its template and level, with each attribute scaled: 200 at a
// difficulty of 1.5 becomes 300. The scaling comes before the hero is turned into a value, since
// later changes wouldn't reach it.
Value enemy(const qyForceEnemy& place) {
    HeroEntry hero = newHero(place.templateId, place.level);
    for (AttributeValue& attribute : hero.HeroAttr) attribute.value *= place.difficult;
    Value fighting = fighter(hero, place.formationIndex);
    fighting.member("HeroBaseInfo").set("Boss", place.boss ? 1 : 0);
    return fighting;
}

Value enemyWave(const LevelChoice& level) {
    Value heroes = Value::list();
    for (const qyForceEnemy& place : g_ForceSetTable.getLevelHeroList(level.LevelId, level.LevelType)) {
        heroes.push(enemy(place));
    }
    return Value::record({{"HeroList", heroes}});
}

Value playerWave(const Role& role) {
    Value heroes = Value::list();
    for (const auto& [slot, hero] : fighters(role.game)) heroes.push(fighter(*hero, slot));
    Value wave = Value::record({{"HeroList", heroes}});
    if (role.game.GodInfo.GodId > 0) {
        Value god = toValue(role.game.GodInfo);
        // Energy comes from the notes, where the last reported fight left it, and not from the
        // god's own record.
        god.set("Energy", role.notes.GodEnergy);
        wave.set("BattleGod", god);
    }
    return wave;
}

// Reads the seed from the role's notes, so the fight must be noted there first.
Value battleInfo(const Role& role, const LevelChoice& level) {
    Value self = toValue(role.game.BaseInfo);
    self.set("FV", role.game.Formation.FV);
    Value info = Value::record({{"SelfBaseInfo", Value::list({self})},
                                {"EnemyBaseInfo", Value::list()},
                                {"SelfFormation", Value::list({playerWave(role)})},
                                {"EnemyFormation", Value::list({enemyWave(level)})},
                                {"MaxRound", kMostRounds},
                                {"RandomSeed", role.notes.Fight.RandomSeed}});
    // The sign is worked out over all members set so far. Whatever is added or changed after it
    // wouldn't be covered.
    info.set("Sign", qyUtil::fightReqAckSign(info));
    return info;
}

// All refusals come before the first change to the role. Starting again before a report replaces
// the noted fight, and the entry is paid anew.
Reply start(const Request& request) {
    Role& role = request.role;
    const auto level = readAs<LevelChoice>(request.body);
    if (!isLevelOpen(role, level)) return EErrorCode::LevelLocked;
    if (fightsLeft(role, level) <= 0) return EErrorCode::NoFightsLeft;
    if (fighters(role.game).empty()) return EErrorCode::NotOwned;
    const auto [entry, win] = g_ForceSetTable.getLoginAndWinTili(level.LevelId, level.LevelType);
    // Only the entry is taken here, but the win's price must be there too: with an entry of 1 and
    // a win of 5, a player with 5 is refused and one with 6 may fight.
    if (role.game.Wealth[ECommonAwardType::Tili] < entry + win) return EErrorCode::NotEnoughTili;

    role.pay(ECommonAwardType::Tili, entry);
    role.notes.LastResult = {};
    role.notes.Fight = {level.ForceId, level.LevelId, level.LevelType, request.test.newSeed()};
    Value answer = toValue(level);
    answer.set("BattleInfo", battleInfo(role, level));
    return answer;
}

// Keeps the best result: after 3 stars, a win with 1 leaves 3. Winning the chapter's last level
// marks the chapter as passed in that difficulty.
void noteStars(Role& role, const LevelChoice& level, int stars) {
    ForceLevel& progress = levelProgress(role, level);
    progress.StarCount = std::max(progress.StarCount, stars);
    const bool isLast = level.LevelId == g_ForceSetTable.getLastLevelId(level.ForceId);
    if (isLast) chapterDetail(role, level.ForceId, level.LevelType).Passed = true;
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto reported = readAs<Fight>(request.body);
    // Takes the fight out of the notes before anything is checked, so a second report of it finds
    // LevelId 0 and brings nothing.
    const Fight fight = std::exchange(role.notes.Fight, {});
    // A report without a result counts as -1 and is refused; 0 is a lost fight and is accepted.
    const int stars = request.body["Result"].integer(-1);
    if (fight.LevelId == 0 || toValue(fight) != toValue(reported) || stars < 0 || stars > kMostStars) {
        return EErrorCode::WrongBattleResult;
    }
    const LevelChoice level{fight.ForceId, fight.LevelId, fight.LevelType};
    // Seeded with the fight's own seed, so the same fight gives the same sequence of draws.
    std::mt19937 dice(static_cast<unsigned>(fight.RandomSeed));
    std::vector<Award> awards;
    if (stars > 0) {
        noteStars(role, level, stars);
        awards = payWin(role, level, dice);
    }
    // Kept for the next fight, won or lost, within 0 to 100: a reported 130 becomes 100.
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
