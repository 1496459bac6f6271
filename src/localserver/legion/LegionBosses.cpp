#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Claims.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/hero/Heroes.h"
#include "localserver/legion/Legion.h"
#include "localserver/mail/Mailbox.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionBossAwardRankTable.h"
#include "tables/legion/qyLegionBossTable.h"

// The bosses that a legion beats together, one after the other. Every week they begin anew.
namespace {

struct LegionBosses {
    struct Boss {
        int BossId = 0;
        double LeftHp = 100;
        /// The percentage of its life that the other members have taken.
        double TakenByOthers = 0;
        /// The player's damage.
        double HurtHp = 0;
        /// 0 until the legion beats it for the first time.
        std::int64_t FirstKillTm = 0;

        bool isBeaten() const { return LeftHp <= 0; }
    };
    struct Buff {
        int BuffId = 0;
    };
    /// What the legion has come to.
    std::vector<Boss> Chain;
    std::int64_t Week = 0;

    // These are the player's own, in whichever legion.
    /// The bosses of this week whose award the player has taken.
    std::vector<int> AwardsTaken;
    /// Today's.
    int FightCount = 0;
    /// Bought for the next fight.
    std::vector<Buff> BuffList;
};
BOOST_DESCRIBE_STRUCT(LegionBosses::Boss, (), (BossId, LeftHp, TakenByOthers, HurtHp, FirstKillTm))
BOOST_DESCRIBE_STRUCT(LegionBosses::Buff, (), (BuffId))
BOOST_DESCRIBE_STRUCT(LegionBosses, (), (Chain, Week, AwardsTaken, FightCount, BuffList))

using Boss = LegionBosses::Boss;
const Note<LegionBosses> kBosses{"LegionBosses"};

enum Mail { RankAward = 7, AwardLeftBehind = 8 };
/// The others have beaten so many when the player first looks, and have begun with the next one.
constexpr int kBeatenByOthers = 4;
constexpr double kBegunByOthers = 25;
/// The others' damage for a whole life, by their fight value.
constexpr double kDamageByFightValue = 150;

const Value& settings() { return m_kLegionBaseCfg["legionBoss"]; }
int fightsADay() { return settings()["dailyFightNum"].integer(); }
const qyLegionBossRecord& design(const Boss& boss) { return g_LegionBossTable.getOrEmpty(boss.BossId); }

int openBosses(const Role& role) { return kLegion.of(role).limitOf(ELegionTechType::LegionBoss); }

// --- who has hurt a boss most ------------------------------------------------------------------------------

struct Hunter {
    const GameData* player;
    double damage;
};

/// The first has done the most.
std::vector<Hunter> ranking(const Role& role, const Boss& boss) {
    std::vector<Hunter> hunters;
    for (const LegionMember& member : kLegion.of(role).Members) {
        const GameData* other = findInCast(member.PlayerId);
        const double damage =
            other ? std::floor(other->Formation.FV * kDamageByFightValue * boss.TakenByOthers / 100)
                  : boss.HurtHp;
        if (damage > 0) hunters.push_back({other ? other : &role.game, damage});
    }
    std::ranges::stable_sort(hunters, std::greater(), &Hunter::damage);
    return hunters;
}

Value told(const Hunter& hunter) {
    return Value::record({{"PlayerInfo", toValue(playerCard(*hunter.player))}, {"HurtHp", hunter.damage}});
}

void payPlace(Role& role, const Boss& boss) {
    const auto hunters = ranking(role, boss);
    const auto own = std::ranges::find(hunters, &role.game, &Hunter::player);
    if (own == hunters.end()) return;
    const int place = 1 + static_cast<int>(own - hunters.begin());
    if (const auto* award = g_LegionBossAwardRankTable.getRecord(place))
        sendMail(role, RankAward, award->rankAward);
}

// --- telling -----------------------------------------------------------------------------------------------

ELegionBossState stateOf(const Role& role, const Boss& boss) {
    const auto& chain = kBosses.of(role).Chain;
    const auto place = &boss - chain.data();
    if (place >= openBosses(role)) return ELegionBossState::Locked;
    if (boss.isBeaten()) return ELegionBossState::Pass;
    const bool isNext = place == 0 || std::prev(&boss)->isBeaten();
    return isNext ? ELegionBossState::Fighting : ELegionBossState::PreLevelNotPass;
}

EAwardState awardOf(const Role& role, const Boss& boss) {
    return awardState(boss.isBeaten(), std::ranges::count(kBosses.of(role).AwardsTaken, boss.BossId) > 0);
}

Value told(const Role& role, const Boss& boss) {
    const auto hunters = ranking(role, boss);
    return Value::record({{"BossId", boss.BossId},
                          {"State", stateOf(role, boss)},
                          {"LeftHp", boss.LeftHp},
                          {"FirstKillTm", boss.FirstKillTm},
                          {"AwardState", awardOf(role, boss)},
                          {"BestHurtInfo", hunters.empty() ? Value() : told(hunters.front())}});
}

Value chainOf(const Role& role) {
    Value bosses = Value::list();
    for (const Boss& boss : kBosses.of(role).Chain) bosses.push(told(role, boss));
    return bosses;
}

Value fightsOf(const Role& role) {
    const LegionBosses& bosses = kBosses.of(role);
    return Value::record({{"FightCount", bosses.FightCount},
                          {"FightMax", fightsADay()},
                          {"BuffList", toValue(bosses.BuffList)},
                          {"ResetTm", startOfWeek(bosses.Week + 1)}});
}

const OnLegionInfo toldToPlayer{
    [](const Role& role, Value& info) { info.set("LegionBoss", fightsOf(role)); }};
const OnLegionDetail toldOfLegion{
    [](const Role& role, Value& detail) { detail.set("BossInfoList", chainOf(role)); }};

// --- the week ----------------------------------------------------------------------------------------------

void takeByOthers(Boss& boss, double percent) {
    boss.TakenByOthers = percent;
    boss.LeftHp = lifeLeft(boss.LeftHp, percent);
    if (boss.isBeaten() && boss.FirstKillTm == 0) boss.FirstKillTm = startOfWeek(serverWeek());
}

/// What has been beaten once stays known.
void beginChain(Role& role) {
    LegionBosses& bosses = kBosses.of(role);
    if (bosses.Week != serverWeek()) bosses.AwardsTaken.clear();
    bosses.Week = serverWeek();
    std::vector<Boss> begun;
    for (const qyLegionBossRecord& record : g_LegionBossTable.records()) {
        const auto before = std::ranges::find(bosses.Chain, record.id, &Boss::BossId);
        begun.push_back(
            {.BossId = record.id, .FirstKillTm = before == bosses.Chain.end() ? 0 : before->FirstKillTm});
    }
    bosses.Chain = std::move(begun);
    if (kLegion.of(role).Members.size() < 2) return;
    const int beaten = std::clamp(openBosses(role) - 1, 0, kBeatenByOthers);
    for (Boss& boss : bosses.Chain | std::views::take(beaten)) takeByOthers(boss, 100);
    for (Boss& boss : bosses.Chain | std::views::drop(beaten) | std::views::take(1))
        takeByOthers(boss, kBegunByOthers);
}

void sendAwardsLeftBehind(Role& role) {
    for (const Boss& boss : kBosses.of(role).Chain) {
        if (awardOf(role, boss) == EAwardState::Waiting)
            sendMail(role, AwardLeftBehind, design(boss).passAward);
    }
}

void beginDay(Role& role) {
    LegionBosses& bosses = kBosses.of(role);
    bosses.FightCount = 0;
    if (kLegion.of(role).LegionId == 0) return;
    if (bosses.Week != serverWeek()) {
        sendAwardsLeftBehind(role);
        beginChain(role);
    }
    role.outdated.insert({MSG_ID::WS_Legion_GetSelfInfo_Req, MSG_ID::WS_LegionBoss_GetInfo_Req});
}

/// Another legion has its own past.
void meetChainOfLegion(Role& role) {
    kBosses.of(role).Chain.clear();
    beginChain(role);
}

// --- serving -----------------------------------------------------------------------------------------------

/// Null for none of them.
Boss* findBoss(Role& role, const Value& id) {
    auto& chain = kBosses.of(role).Chain;
    const auto found = std::ranges::find(chain, id.integer(), &Boss::BossId);
    return found == chain.end() ? nullptr : &*found;
}

template <Reply (*serve)(const Request&)>
Reply inTheLair(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::LegionBoss)) return *refusal;
    return serve(request);
}

/// The client asks for it whatever the legion's level.
Reply tell(const Request& request) {
    if (kLegion.of(request.role).LegionId == 0) return EErrorCode::NoLegion;
    return Value::record({{"BossInfoList", chainOf(request.role)}});
}

Reply tellRanking(const Request& request) {
    const Boss* boss = findBoss(request.role, request.body["BossId"]);
    if (!boss) return EErrorCode::IllegalRequest;
    Value ranks = Value::list();
    for (const Hunter& hunter : ranking(request.role, *boss)) ranks.push(told(hunter));
    return Value::record({{"RankList", ranks}});
}

Reply sellBuffs(const Request& request) {
    auto& bought = kBosses.of(request.role).BuffList;
    int price = 0;
    for (const Value& id : request.body["BuffId"].items()) {
        const Value& offer = settings()["BuffBuy"].entryWith("buffId", id.number());
        if (offer.isNothing() || std::ranges::count(bought, id.integer(), &LegionBosses::Buff::BuffId))
            return EErrorCode::IllegalRequest;
        bought.push_back({id.integer()});
        price += offer["costDiamond"].integer();
    }
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    return Value::record({{"BaseInfo", fightsOf(request.role)}});
}

Reply payForVictory(const Request& request) {
    Role& role = request.role;
    const Boss* boss = findBoss(role, request.body["BossId"]);
    if (!boss) return EErrorCode::IllegalRequest;
    if (const auto refusal = refusalOf(awardOf(role, *boss))) return *refusal;
    kBosses.of(role).AwardsTaken.push_back(boss->BossId);
    giveAwards(role, design(*boss).passAward);
    return Value::record({{"BaseInfo", fightsOf(role)}, {"BossInfo", told(role, *boss)}});
}

BattleInfo::Wave waveOf(const Boss& boss) {
    const qyLegionBossRecord& record = design(boss);
    BattleInfo::Wave wave;
    wave.Factor = 1 / record.difficult;
    wave.HeroList.push_back(
        fighter(newHero(record.teampId, record.level), record.formationIndex, record.isboss));
    return wave;
}

Reply start(const Request& request) {
    const Role& role = request.role;
    const LegionBosses& bosses = kBosses.of(role);
    const Boss* boss = findBoss(request.role, request.body["BossId"]);
    if (!boss || stateOf(role, *boss) != ELegionBossState::Fighting) return EErrorCode::LegionBossNotAtHand;
    if (bosses.FightCount >= fightsADay()) return EErrorCode::NoFightsLeft;
    BattleInfo battle = battleAgainst(role, waveOf(*boss));
    if (!battle.SelfFormation.empty()) {
        for (const LegionBosses::Buff& buff : bosses.BuffList)
            battle.SelfFormation.front().BuffList.push_back(buff.BuffId);
    }
    return startBattle(request, std::move(battle), MSG_ID::WS_LegionBoss_FightResult_Req,
                       Value::record({{"BossId", boss->BossId}, {"Week", bosses.Week}}));
}

void hurt(Role& role, Boss& boss, double percent, double damage) {
    boss.HurtHp += std::max(damage, 0.0);
    boss.LeftHp = lifeLeft(boss.LeftHp, std::clamp(percent, 0.0, 100.0));
    if (!boss.isBeaten()) return;
    if (boss.FirstKillTm == 0) boss.FirstKillTm = serverTime();
    payPlace(role, boss);
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    Boss* boss = fight ? findBoss(role, fight->Terms["BossId"]) : nullptr;
    if (!boss) return EErrorCode::WrongBattleResult;
    LegionBosses& bosses = kBosses.of(role);
    ++bosses.FightCount;
    bosses.BuffList.clear();
    // Over the end of a week the boss has come back to its strength.
    if (fight->Terms["Week"].whole() == bosses.Week && !boss->isBeaten())
        hurt(role, *boss, request.body["HpPercent"].number(), request.body["HurtHp"].number());
    giveAwards(role, design(*boss).combatAward);
    reportDeed(role, Deed::FightLegionBoss);
    return Value::record({{"AwardList", awardList(design(*boss).combatAward)},
                          {"BossInfoList", chainOf(role)},
                          {"BaseInfo", fightsOf(role)}});
}

const OnNewDay freshFights{beginDay};
const OnLegionEntered newLegion{meetChainOfLegion};
const RegisterServices services{
    {MSG_ID::WS_LegionBoss_GetInfo_Req, tell},
    {MSG_ID::WS_LegionBoss_GetHurtRank_Req, inTheLair<tellRanking>},
    {MSG_ID::WS_LegionBoss_BuyBuff_Req, inTheLair<sellBuffs>},
    {MSG_ID::WS_LegionBoss_GetAward_Req, inTheLair<payForVictory>},
    {MSG_ID::WS_LegionBoss_StartFight_Req, inTheLair<start>},
    {MSG_ID::WS_LegionBoss_FightResult_Req, finish},
};

}  // namespace
