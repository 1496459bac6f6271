/*
 * Keeps the life of the war's bosses and the time each comes, and turns the player's fights with
 * them into merit, awards and buffs. A fight begins in `startBossFight`, which puts the point into
 * the battle's terms; `finishBossFight` reads it back, and `settle` counts the outcome. Bosses are
 * handed about as copies, so a change lasts only once `keep` has stored it.
 */
#include "localserver/legionwar/WarBoss.h"

#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/WarMap.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/qyWarBuffTable.h"
#include "tables/legionwar/qyWarMapPointTable.h"

// Bosses come to two points between the halves of the map. Whoever kills one helps their whole force.
namespace {

constexpr int kBossId = 901, kRounds = 10;
/// Nobody loses against a boss: the damage counts.
constexpr int kAlwaysWon = 1;
// In seconds. With the fighting open from 20:00 to 21:20, a boss comes at 20:10; killed at once
// each time, it would be back at 20:30, 20:50 and 21:10, and the next would be too late.
constexpr std::int64_t kFirstComesAfter = 600, kNextComesAfter = 1200;

// `BuffWon` goes to the war's `BuffLog`, the other two to the player's `SelfLog`.
enum LogText { BuffWon = 2, HurtBoss = 10, KilledBoss = 11 };

struct WarBoss {
    int PointId = 0;
    std::int64_t ComesTm = 0;
    double HpPercent = 100;
    /// The merit that the player has won with it.
    int TotalDKP = 0;
    int TimesKilled = 0;

    // There is no flag for a killed boss: it is away because its time lies ahead again.
    bool isHere() const { return ComesTm <= serverTime(); }
};
BOOST_DESCRIBE_STRUCT(WarBoss, (), (PointId, ComesTm, HpPercent, TotalDKP, TimesKilled))

/// Those of the war that began its applications then.
struct WarBosses {
    std::int64_t ApplyStartTm = 0;
    std::vector<WarBoss> Bosses;
};
BOOST_DESCRIBE_STRUCT(WarBosses, (), (ApplyStartTm, Bosses))

const Note<WarBosses> kBosses{"LegionWarBosses"};

/// The savages' camp and the secret valley.
constexpr std::array kBossPoints = {1206, 1305};

// Until a fight has been kept in this war, the list is made up from the calendar at each call, and
// bosses stored for an earlier war are passed over. Applications that began at T give a fight from
// T + 4500 and bosses at T + 5100.
std::vector<WarBoss> bossesOf(const Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    if (kBosses.of(role).ApplyStartTm == war.ApplyStartTm) return kBosses.of(role).Bosses;
    const std::int64_t comes = warCalendar(war.ApplyStartTm).FightStartTm + kFirstComesAfter;
    std::vector<WarBoss> bosses;
    for (const int point : kBossPoints) bosses.push_back({.PointId = point, .ComesTm = comes});
    return bosses;
}

std::optional<WarBoss> bossAt(const Role& role, int pointId) {
    const auto bosses = bossesOf(role);
    const auto boss = std::ranges::find(bosses, pointId, &WarBoss::PointId);
    return boss == bosses.end() ? std::nullopt : std::optional(*boss);
}

// The first call in a war stores both bosses, the untouched one too, under the war's start time.
// From then on `bossesOf` reads them from there.
void keep(Role& role, const WarBoss& changed) {
    std::vector<WarBoss> bosses = bossesOf(role);
    std::ranges::replace_if(
        bosses, [&](const WarBoss& boss) { return boss.PointId == changed.PointId; }, changed);
    kBosses.of(role) = {kLegionWar.of(role).ApplyStartTm, std::move(bosses)};
}

/// The buffs take turns, and two bosses that come together guard different ones.
int buffOf(const WarBoss& boss) {
    const auto& buffs = g_WarBuffTable.records();
    // Points 1206 and 1305 give 12 and 13, neighbours in the table. With four buffs these are
    // places 0 and 1; once the boss at 1206 has been killed, its successor has 13 and so place 1.
    const auto turn = static_cast<std::size_t>(boss.PointId / 100 + boss.TimesKilled);
    return buffs.empty() ? 0 : buffs[turn % buffs.size()].buffid;
}

// --- as the client is told -------------------------------------------------------------------------------

WarBossInfo forClient(const WarBoss& boss) {
    return {.PointId = boss.PointId,
            .BossId = kBossId,
            .BossState = boss.isHere() ? ELegionWarBossState::Coming : ELegionWarBossState::Waiting,
            .HpPercent = boss.HpPercent,
            .BuffId = buffOf(boss),
            .TotalDKP = boss.TotalDKP};
}

const OnWarMap onMap{[](const Role& role, LegionWarMapInfo& map) {
    // Bosses that are still to come are listed too, as waiting.
    for (const WarBoss& boss : bossesOf(role)) map.BossList.push_back(forClient(boss));
}};

const OnWarPointDetail atPoint{[](const Role& role, LegionWarPointDetail& detail) {
    if (const auto boss = bossAt(role, kLegionWar.of(role).Self.ToPoint)) detail.BossInfo = forClient(*boss);
}};

// --- fights ----------------------------------------------------------------------------------------------

/// Its death brings a buff for a while, and another boss later.
void kill(Role& role, WarBoss& boss) {
    LegionWar& war = kLegionWar.of(role);
    // Has to be looked up before `TimesKilled` rises, which would already pick the successor's
    // buff.
    const qyWarBuffRecord& buff = g_WarBuffTable.getOrEmpty(buffOf(boss));
    // The same buff doesn't add up: the old entry goes, and its time starts afresh.
    std::erase_if(war.BuffList, [&](const WarBuff& old) { return old.BuffId == buff.buffid; });
    // The table gives the time in minutes, the war keeps the second at which it ends.
    war.BuffList.push_back({buff.buffid, serverTime() + buff.expire * 60});
    logWar(war.BuffLog, BuffWon,
           {kLegion.of(role).LegionName, role.game.BaseInfo.RoleName, buff.desc.text, buff.expire});
    ++boss.TimesKilled;
    boss.HpPercent = 100;
    boss.ComesTm = serverTime() + kNextComesAfter;
}

/// Counts a fight, and answers what it brings.
std::vector<Award> settle(Role& role, WarBoss boss, double percentTaken, double damage) {
    // Works on its own copy of the boss, so everything that changes it, `kill` included, must come
    // before `keep`.
    LegionWar& war = kLegionWar.of(role);
    const LegionWarSettings::Merits& merits = m_kLegionWarBasetable.dkp;
    --war.Self.AttackNum;
    ++war.Attacks;
    war.ProtectTm = serverTime() + m_kLegionWarBasetable.protectCD;
    boss.HpPercent = lifeLeft(boss.HpPercent, percentTaken);
    const bool isKilled = boss.HpPercent <= 0;
    // Each fight earns the merit of a lost attack, and the one that kills earns the boss's on top.
    // If the table said 10 and 50, a killing fight would bring 60.
    const int merit = merits.attackFail + (isKilled ? merits.killBoss : 0);
    war.Self.DKP += merit;
    boss.TotalDKP += merit;
    logWar(war.SelfLog, isKilled ? KilledBoss : HurtBoss,
           {g_WarMapPointTable.getOrEmpty(boss.PointId).pointName.text, damage, merit});
    if (isKilled) kill(role, boss);
    keep(role, boss);
    return m_kLegionWarBasetable.bossFight.fightAward;
}

Reply finishBossFight(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    const LegionWar& war = enterWar(role);
    // From the terms set at the start, not from where the player is by now.
    const auto boss = bossAt(role, fight->Terms["PointId"].integer());
    const double damage = std::max(request.body["HurtHp"].number(), 0.0);
    // Stays empty when the war can't be acted in or the boss is gone. The client still gets a
    // result then, with its damage but without awards, and no attack is used up.
    std::vector<Award> awards;
    // The war may have ended meanwhile.
    if (!whyNotAct(war) && boss && boss->isHere())
        awards = settle(role, *boss, std::clamp(request.body["HpPercent"].number(), 0.0, 100.0), damage);
    giveAwards(role, awards);
    return withWarDetails(
        role, Value::record({{"Result", kAlwaysWon}, {"HurtHp", damage}, {"AwardList", awardList(awards)}}));
}

const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_LegionWar_BossFightResult_Req, finishBossFight}};

}  // namespace

bool isBossHere(const Role& role) {
    const auto boss = bossAt(role, kLegionWar.of(role).Self.ToPoint);
    return boss && boss->isHere();
}

Reply startBossFight(const Request& request) {
    const Role& role = request.role;
    BattleInfo battle = battleAgainst(role, bossWave(kBossId, role.level()));
    battle.MaxRound = kRounds;
    Reply begun =
        startBattle(request, std::move(battle), MSG_ID::WS_LegionWar_BossFightResult_Req,
                    Value::record({{"BossId", kBossId}, {"PointId", kLegionWar.of(role).Self.ToPoint}}));
    // A refusal is passed on as it is; only a battle that has begun gets the war's details around
    // its data.
    if (!begun.refusal) begun.data = withWarDetails(role, begun.data);
    return begun;
}
