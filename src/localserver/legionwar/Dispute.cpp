#include "localserver/legionwar/Dispute.h"

#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/SetBack.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/Form.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/common/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/records/LegionDispute.h"
#include "tables/legionwar/qyFightResultAwardTable.h"

// Legions are matched, and up to three members of each fight for its prestige.

const Note<Dispute> kDispute{"LegionDispute"};

namespace {

constexpr std::string_view kWayToPlay = "legion dispute";
constexpr std::size_t kFighters = 3;
/// Seconds.
constexpr std::int64_t kBetweenAttacks = 60;
/// 17 July 2020: every day since then has been a day of fights.
constexpr std::int64_t kFirstDay = 1'594'915'200;
/// The members' levels that make a point of what their legion has won without the player.
constexpr int kLevelsAPoint = 5;

// --- standings --------------------------------------------------------------------------------------------

int prestigeOf(const CastLegion& legion) {
    int levels = 0;
    for (const GameData* member : membersOf(legion)) levels += member->BaseInfo.Level;
    return levels / kLevelsAPoint;
}

/// The highest first. A legion without prestige has no place.
std::vector<DisputeLegion> standings(const Role& role) {
    const Legion& own = kLegion.of(role);
    int ownPrestige = kDispute.of(role).Prestige;
    std::vector<DisputeLegion> legions;
    for (const CastLegion& legion : castLegions()) {
        if (legion.id == own.LegionId)
            ownPrestige += prestigeOf(legion);
        else
            legions.push_back({{legion.id, std::string(legion.name)},
                               legion.iconId,
                               Legion{.Techs = techsOf(role, legion)}.level(),
                               prestigeOf(legion)});
    }
    legions.push_back({{own.LegionId, own.LegionName}, own.IconId, own.level(), ownPrestige});
    std::ranges::stable_sort(legions, std::greater(), &DisputeLegion::Prestige);
    int rank = 0;
    for (DisputeLegion& legion : legions) legion.Rank = legion.Prestige > 0 ? ++rank : 0;
    return legions;
}

LegionDisputeBaseInfo baseInfo(const Role& role) {
    const Dispute& own = kDispute.of(role);
    const std::int64_t start = std::max(startOfToday(), kFirstDay);
    return {own.AttackNum, own.AttackNextTm, start, start + kSecondsADay};
}

Value detail(const Role& role) {
    const auto all = standings(role);
    return toValue(LegionDisputeDetail{
        baseInfo(role), *std::ranges::find(all, kLegion.of(role).LegionId, &DisputeLegion::LegionId)});
}

Reply tellDetail(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::LegionDispute)) return *refusal;
    return detail(request.role);
}

Reply listRanks(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::LegionDispute)) return *refusal;
    auto ranked = standings(request.role);
    std::erase_if(ranked, [](const DisputeLegion& legion) { return legion.Rank == 0; });
    return Value::record({{"RankList", toValue(ranked)}});
}

// --- fights -----------------------------------------------------------------------------------------------

/// Of those who belong to a legion, those nearest to the player's strength.
std::vector<const GameData*> mostLike(const Role& role, std::size_t count, const auto& belongs) {
    std::vector<const GameData*> chosen;
    for (const GameData* other : castLike(role.game, cast().size()))
        if (chosen.size() < count && belongs(*other)) chosen.push_back(other);
    return chosen;
}

std::vector<const GameData*> comradesOf(const Role& role) {
    return mostLike(role, kFighters - 1, [&](const GameData& other) {
        return std::ranges::count(kLegion.of(role).Members, other.BaseInfo.PlayerId,
                                  &LegionMember::PlayerId) > 0;
    });
}

const CastLegion& drawEnemy(const Request& request) {
    std::vector<const CastLegion*> enemies;
    for (const CastLegion& legion : castLegions()) {
        if (legion.id != kLegion.of(request.role).LegionId) enemies.push_back(&legion);
    }
    return *enemies[static_cast<std::size_t>(request.test.newSeed()) % enemies.size()];
}

BattleInfo::Player withOffice(const auto& player) { return readAs<BattleInfo::Player>(listedPlayer(player)); }

/// Three teams a side have the time of one: they come with a part of their life.
BattleInfo::Wave weary(BattleInfo::Wave wave) {
    constexpr double kLife = 0.5;
    for (BattleInfo::Hero& hero : wave.HeroList) sharpen(hero.HeroAttr, 1, kLife);
    return wave;
}

/// The player goes first, and each side fields as many. Legions are small: so that none of them decides the
/// fight, all others fight as if they were as strong as the player.
BattleInfo battleOfLegions(const Role& role, const CastLegion& enemy) {
    BattleInfo battle = battleAgainst(role, BattleInfo::Wave());
    battle.SelfBaseInfo = {withOffice(role)};
    battle.EnemyFormation.clear();
    const auto join = [&](auto& players, auto& waves, const GameData& member, double share) {
        const Rival asThere(member, about(member, share * role.game.Formation.FV));
        players.push_back(withOffice(member));
        players.back().FV = asThere.fightValue;
        waves.push_back(weary(asThere.wave()));
    };
    const std::vector<const GameData*> comrades = comradesOf(role);
    for (const GameData* comrade : comrades) join(battle.SelfBaseInfo, battle.SelfFormation, *comrade, 1);
    const double shareOfRivals = opponentsOf(kWayToPlay, levelLike(role.game)) * formIn(role, kWayToPlay);
    const auto isEnemy = [&](const GameData& other) { return legionOf(other) == &enemy; };
    for (const GameData* rival : mostLike(role, comrades.size() + 1, isEnemy))
        join(battle.EnemyBaseInfo, battle.EnemyFormation, *rival, shareOfRivals);
    return battle;
}

const OnSetBack rested{[](Role& role) { endPause(kDispute.of(role).AttackNextTm, kBetweenAttacks); }};

std::optional<EErrorCode> refusalToFight(const Role& role) {
    if (const auto refusal = refusalAt(role, ELegionTechType::LegionDispute)) return refusal;
    const LegionDisputeBaseInfo own = baseInfo(role);
    if (own.AttackNum <= 0) return EErrorCode::NoFightsLeft;
    const bool isNew = serverTime() < firstDispute(legionInfo(role).JoinTm);
    if (isNew || !own.mayAttack(serverTime())) return EErrorCode::IllegalRequest;
    return {};
}

Reply startFight(const Request& request) {
    if (const auto refusal = refusalToFight(request.role)) return *refusal;
    const CastLegion& enemy = drawEnemy(request);
    Reply started = startBattle(request, battleOfLegions(request.role, enemy),
                                MSG_ID::WS_LegionDispute_FightResult_Req, Value::record());
    if (started.refusal) return started;
    // An attack is used up as it begins: who leaves it has lost it, and it counts for this day.
    --kDispute.of(request.role).AttackNum;
    started.data.set("LegionDisputeDetail", detail(request.role));
    started.data.set("EnemyLegionInfo", toValue(DisputeOpponent{enemy.id, std::string(enemy.name)}));
    return started;
}

Reply finishFight(const Request& request) {
    if (!endBattle(request)) return EErrorCode::WrongBattleResult;
    const auto& gained = g_FightResultAwardTable.getOrEmpty(request.body["Result"].integer());
    noteForm(request.role, kWayToPlay, request.body["Result"].integer() > 0);
    Dispute& own = kDispute.of(request.role);
    own.AttackNextTm = serverTime() + kBetweenAttacks;
    own.Prestige += gained.prestige;
    giveAwards(request.role, gained.awards());
    return Value::record({{"Result", request.body["Result"]},
                          {"Prestige", gained.prestige},
                          {"AwardList", awardList(gained.awards())},
                          {"LegionDisputeDetail", detail(request.role)}});
}

const OnNewDay freshAttacks{[](Role& role) { kDispute.of(role).AttackNum = Dispute().AttackNum; }};
/// The city marks a dispute that is on.
const OnLegionEntered unproven{[](Role& role) {
    kDispute.of(role).Prestige = 0;
    role.outdated.insert(MSG_ID::WS_SyncData_GameInfo_Req);
}};
const OnLoginAnswer told{[](const Role& role, Value& answer) {
    if (kLegion.of(role).LegionId != 0) answer.set("LegionDisputeBaseInfo", toValue(baseInfo(role)));
}};

const RegisterServices<EFuncType::LegionDispute> services{
    {MSG_ID::WS_LegionDispute_GetDetail_Req, tellDetail},
    {MSG_ID::WS_LegionDispute_RankList_Req, listRanks},
    {MSG_ID::WS_LegionDispute_FightStart_Req, startFight},
    {MSG_ID::WS_LegionDispute_FightResult_Req, finishFight},
};

}  // namespace
