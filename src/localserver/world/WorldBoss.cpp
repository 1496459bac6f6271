#include "protocol/records/WorldBoss.h"

#include "base/text/TimeText.h"
#include "battle/ECombatType.h"
#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/HeartBeat.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/SetBack.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/rank/DayResults.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/OnceMore.h"
#include "protocol/world/Messages.h"
#include "tables/common/addAward.h"
#include "tables/vip/qyVipTable.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldBossRankAwardTable.h"

// The world boss, whom all players of the server fight together during its hours.
namespace {

const Note<WorldBoss> kWorldBoss{"WorldBoss"};

constexpr int kRounds = 10, kPlacesTold = 50;
/// So long before the boss leaves the others have taken all of its life but the last blow: until then whoever
/// comes home in the evening finds it alive.
constexpr std::int64_t kForTheLastBlow = 900;
/// What they leave for it, in per cent: less than the weakest player's fight takes.
constexpr double kLastBlow = 0.02;

std::vector<Award> diamonds(int price) { return {{ECommonAwardType::Diamond, 0, price}}; }

std::int64_t today(const WorldBossSettings::Moment& moment) {
    return startOfToday() + std::llround(moment.seconds());
}

bool isItsDay() { return m_kWorldBossCfg.comesOn(kCalendar.weekdayOf(serverTime())); }

bool isItsHour() {
    return isItsDay() && serverTime() >= today(m_kWorldBossCfg.startTime) &&
           serverTime() < today(m_kWorldBossCfg.endTime);
}

/// What the others have done of all that they do on a day. Everybody sees them at the same point.
double shareOfTheOthers(std::int64_t day) {
    if (day < serverDay()) return 1;
    if (!isItsDay()) return 0;
    const std::int64_t start = today(m_kWorldBossCfg.startTime);
    const auto whole = static_cast<double>(today(m_kWorldBossCfg.endTime) - kForTheLastBlow - start);
    return std::clamp(static_cast<double>(serverTime() - start) / whole, 0.0, 1.0);
}

/// The record holds what the player's own blows have left.
double lifeNow(const WorldBoss& boss) {
    return lifeLeftByOthers(boss.BossInfo.HpPercent, 100 * shareOfTheOthers(serverDay()), kLastBlow);
}

/// What one of the others deals to it on a day. Who pays most buys every fight and takes the first places,
/// with their red diamonds. The rest leave some, so that a player's are a part of it that can be seen.
double damageADay(const GameData& other, int bossId) {
    constexpr int kUsualFights = 2, kBuysAll = 9;
    const int vip = other.BaseInfo.VipLevel;
    const int fights =
        vip < kBuysAll ? kUsualFights : m_kWorldBossCfg.fightCount + g_VipTable.getOrEmpty(vip).worldBoss;
    return damageInFight(other, bossWave(bossId, other.BaseInfo.Level), COMBAT_TYPE_WORLDBOSS, kRounds) *
           fights;
}

/// As strong as the player's level asks for. Its life is the same for all: what the others deal to it on a
/// day, so that the ranking and what is left of it agree.
BattleInfo::Wave waveFor(const Role& role) {
    const int bossId = kWorldBoss.of(role).BossInfo.BossId;
    BattleInfo::Wave wave = bossWave(bossId, role.level());
    double life = 0;
    for (const GameData& other : cast()) life += damageADay(other, bossId);
    const double times = life / lifeInFight(wave, COMBAT_TYPE_WORLDBOSS);
    for (AttributeValue& attribute : wave.HeroList.front().HeroAttr)
        if (attribute.type == EAttrType::HP) attribute.value *= times;
    return wave;
}

/// The whole state is small enough for every answer.
Value state(const Role& role) {
    WorldBoss told = kWorldBoss.of(role);
    told.BossInfo.HpPercent = lifeNow(told);
    return toValue(told);
}

/// Nobody pays for what a beaten boss, or one that is away, has made useless.
template <Reply (*serve)(const Request&)>
Reply whileItFights(const Request& request) {
    if (kWorldBoss.of(request.role).BossInfo.DeadTm != 0) return EErrorCode::WorldBossBeaten;
    if (!isItsHour()) return EErrorCode::ActivityOver;
    return serve(request);
}

// --- the ranking -------------------------------------------------------------------------------------------

const DayResults kDamage{"WorldBoss",
                         [](const Role& role) { return Reached{kWorldBoss.of(role).SelfInfo.HurtHp}; }};

/// Who has hurt the player's boss, on its day, the most first.
std::vector<Place> hunters(const Role& role) {
    const int bossId = kWorldBoss.of(role).BossInfo.BossId;
    return rankedWith(kDamage.of(role, role.notes.Day, role.notes.Day), cast(), [&](const GameData& other) {
        return Reached{std::floor(damageADay(other, bossId) * shareOfTheOthers(role.notes.Day))};
    });
}

Reply rank(const Request& request) {
    const std::vector<Place> all = hunters(request.role);
    WorldBossRanking told{.SelfRank = rankOf(request.role, all),
                          .SelfHurtHp = kWorldBoss.of(request.role).SelfInfo.HurtHp};
    for (const Place& place : all | std::views::take(kPlacesTold))
        told.RankList.push_back(
            {readAs<PlayerInfo>(listedPlayer(request.role, place.playerId)), place.reached.Value});
    return toValue(told);
}

/// The award for the player's place waits until it is taken.
void settle(Role& role, EWorldBossAwardState how) {
    WorldBoss::Self& self = kWorldBoss.of(role).SelfInfo;
    if (self.HurtHp <= 0 || std::exchange(self.IsRanked, true)) return;
    self.AwardState = how;
    for (const Award& award : g_WorldBossRankAwardTable.getRankAward(rankOf(role, hunters(role))))
        addAward(self.AwardList, award);
}

/// One that nobody has beaten by the evening leaves.
void leave(Role& role) {
    const WorldBoss& boss = kWorldBoss.of(role);
    if (boss.SelfInfo.HurtHp <= 0 || boss.SelfInfo.IsRanked || serverTime() < today(m_kWorldBossCfg.endTime))
        return;
    settle(role, EWorldBossAwardState::OnlyPartInAward);
}

Reply takeAward(const Request& request) {
    WorldBoss::Self& self = kWorldBoss.of(request.role).SelfInfo;
    if (self.AwardState == EWorldBossAwardState::None) return EErrorCode::IllegalRequest;
    self.AwardState = EWorldBossAwardState::None;
    giveAwards(request.role, std::exchange(self.AwardList, {}));
    return state(request.role);
}

const OnSetBack rested{
    [](Role& role) { endPause(kWorldBoss.of(role).SelfInfo.FightTm, m_kWorldBossCfg.fightCountCD); }};

// --- fights ------------------------------------------------------------------------------------------------

Reply start(const Request& request) {
    const Role& role = request.role;
    const WorldBoss& boss = kWorldBoss.of(role);
    if (boss.SelfInfo.FightCount <= 0) return EErrorCode::NoFightsLeft;
    if (boss.SelfInfo.FightTm > serverTime()) return EErrorCode::CoolingDown;
    BattleInfo battle = battleAgainst(role, waveFor(role));
    battle.MaxRound = kRounds;
    for (const WorldBoss::Buff& buff : boss.BuffList)
        battle.SelfFormation.front().BuffList.push_back(buff.BuffId);
    Reply begun =
        startBattle(request, std::move(battle), MSG_ID::WS_WorldBoss_FightResult_Req,
                    Value::record({{"FightCount", boss.SelfInfo.FightCount}, {"Day", serverDay()}}));
    if (!begun.refusal) begun.data.set("SelfInfo", toValue(boss.SelfInfo));
    return begun;
}

/// Answers whether the player struck the last blow.
bool hurt(Role& role, double percent) {
    WorldBoss& boss = kWorldBoss.of(role);
    const bool isLastBlow = lifeLeft(lifeNow(boss), percent) <= 0;
    boss.BossInfo.HpPercent = isLastBlow ? 0 : lifeLeft(boss.BossInfo.HpPercent, percent);
    if (!isLastBlow) return false;
    boss.BossInfo.DeadTm = serverTime();
    settle(role, EWorldBossAwardState::DeadAndPartInAward);
    return true;
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    reportDeed(role, Deed::FightWorldBoss);
    WorldBoss& boss = kWorldBoss.of(role);
    std::vector<Award> awards = m_kWorldBossCfg.awardList.partakeAward.award;
    // Over midnight another boss has come, whom it didn't hurt.
    if (fight->Terms["Day"].whole() == serverDay()) {
        --boss.SelfInfo.FightCount;
        boss.SelfInfo.FightTm = serverTime() + m_kWorldBossCfg.fightCountCD;
        boss.SelfInfo.HurtHp += damageReported(request, waveFor(role), COMBAT_TYPE_WORLDBOSS);
        if (hurt(role, std::clamp(request.body["HpPercent"].number(), 0.0, 100.0))) {
            for (const Award& award : m_kWorldBossCfg.awardList.killBossAward.award) addAward(awards, award);
        }
    }
    for (WorldBoss::Buff& buff : boss.BuffList) buff.Count = 0;
    giveAwards(role, awards);
    Value answer = state(role);
    answer.set("AwardList", awardList(awards));
    return answer;
}

// --- for diamonds ------------------------------------------------------------------------------------------

Reply clearCoolDown(const Request& request) {
    WorldBoss::Self& self = kWorldBoss.of(request.role).SelfInfo;
    if (self.FightTm <= serverTime()) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, diamonds(m_kWorldBossCfg.clearCDCostDiamond))) return *lack;
    self.FightTm = 0;
    return state(request.role);
}

Reply inspire(const Request& request) {
    WorldBoss& boss = kWorldBoss.of(request.role);
    if (!boss.BuffList.empty()) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, diamonds(m_kWorldBossCfg.InspireCostDiamond))) return *lack;
    for (const auto& buff : m_kWorldBossCfg.buffList) boss.BuffList.push_back({buff.id, buff.count});
    return state(request.role);
}

Reply buyFight(const Request& request) {
    Role& role = request.role;
    WorldBoss::Self& self = kWorldBoss.of(role).SelfInfo;
    const OnceMore more = moreWorldBossFights(self, role.game.BaseInfo.VipLevel);
    if (!more.isLeft()) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(role, more.price())) return *lack;
    ++self.BuyCount;
    ++self.FightCount;
    return state(role);
}

Reply tell(const Request& request) { return state(request.role); }

// --- the day -----------------------------------------------------------------------------------------------

/// Fights that were bought stay, and an inspiration with which nobody has fought yet.
void beginDay(Role& role) {
    WorldBoss& boss = kWorldBoss.of(role);
    std::erase_if(boss.BuffList, [](const WorldBoss::Buff& buff) { return buff.Count == 0; });
    const std::vector<int>& bosses = m_kWorldBossCfg.bossList.boss;
    const int fights = m_kWorldBossCfg.fightCount;
    boss = {.BossInfo = {.BossId = bosses[static_cast<std::size_t>(serverDay()) % bosses.size()]},
            .SelfInfo = {.FightCount = fights + boughtFightsLeft(boss.SelfInfo.FightCount, fights,
                                                                 boss.SelfInfo.BuyCount),
                         .AwardState = boss.SelfInfo.AwardState,
                         .AwardList = boss.SelfInfo.AwardList},
            .BuffList = boss.BuffList};
}

const OnDayOver night{[](Role& role) { settle(role, EWorldBossAwardState::OnlyPartInAward); }};
const OnNewDay freshBoss{beginDay};
const OnHeartBeat evening{leave};
const RegisterServices<EFuncType::WorldBoss> services{
    {MSG_ID::WS_WorldBoss_GetInfo_Req, tell, EFuncType::World},
    {MSG_ID::WS_WorldBoss_StartFight_Req, whileItFights<start>},
    {MSG_ID::WS_WorldBoss_FightResult_Req, finish},
    {MSG_ID::WS_WorldBoss_ClearCD_Req, whileItFights<clearCoolDown>},
    {MSG_ID::WS_WorldBoss_Inspire_Req, whileItFights<inspire>},
    {MSG_ID::WS_WorldBoss_BuyFightTimes_Req, whileItFights<buyFight>},
    {MSG_ID::WS_WorldBoss_DamageRank_Req, rank},
    {MSG_ID::WS_WorldBoss_GetAward_Req, takeAward},
};

}  // namespace
