/*
 * Keeps the legion's weekly chain of bosses, what the player and the cast have done to them, and
 * the awards. followTheWeek renews the chain as a new week begins, after sendAwardsLeftBehind has
 * mailed what was not collected; entering another legion builds it afresh. The state of a boss is
 * not stored but read from its place in the chain, its life and the level of the building. The
 * damage of the cast is likewise worked out on demand, by huntersOf, which feeds rankings, mails
 * and answers alike.
 */
#include "localserver/legion/LegionBosses.h"

#include "battle/ECombatType.h"
#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/Terms.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/legion/Legion.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionBossAwardRankTable.h"

const Note<LegionBosses> kBosses{"LegionBosses"};

namespace {

using Boss = LegionBosses::Boss;

constexpr int kMailOfPlace = 7, kMailOfAwardLeftBehind = 8;
/// When the player first looks, the others have beaten those who are so far below the player's level, and
/// have begun with the next one.
constexpr int kLevelsBelow = 5;
constexpr double kBegunByOthers = 25;

// How many bosses, counted from the start of the chain, the building has opened.
int openBosses(const Role& role) { return kLegion.of(role).limitOf(ELegionTechType::LegionBoss); }

ClaimState awardOf(const Role& role, const Boss& boss) {
    return claimState(boss.isBeaten(), std::ranges::count(kBosses.of(role).AwardsTaken, boss.BossId) > 0);
}

LegionDetail::Hunter forClient(const BossHunter& hunter) {
    return {readAs<PlayerInfo>(toValue(playerCard(*hunter.player))), hunter.damage};
}

LegionDetail::Boss forClient(const Role& role, const Boss& boss) {
    LegionDetail::Boss told{.BossId = boss.BossId,
                            .State = stateOf(role, boss),
                            .LeftHp = boss.LeftHp,
                            .FirstKillTm = boss.FirstKillTm,
                            .AwardState = awardOf(role, boss)};
    const auto hunters = huntersOf(role, boss);
    // huntersOf sorts by damage, so the first is the best. Nobody is told where no one has hurt
    // the boss yet.
    if (!hunters.empty()) told.BestHurtInfo = forClient(hunters.front());
    return told;
}

// --- the week ----------------------------------------------------------------------------------------------

int beatenByOthers(const Role& role) {
    // For a player of level 40, bosses up to level 35 are easy. The caller takes this many from
    // the front of the chain, which fits a table that rises by level.
    const auto isEasy = [&](const qyLegionBossRecord& boss) {
        return boss.level <= role.level() - kLevelsBelow;
    };
    const auto easy = static_cast<int>(std::ranges::count_if(g_LegionBossTable.records(), isEasy));
    // Leaves at least one open boss for the player: with 5 easy ones and 3 open, 2 count as
    // beaten. The inner maximum keeps the upper bound from falling below 0 when none is open,
    // which clamp doesn't allow.
    return std::clamp(easy, 0, std::max(openBosses(role) - 1, 0));
}

/// What has been beaten once stays known.
std::vector<Boss> newChain(const Role& role, const std::vector<Boss>& before) {
    std::vector<Boss> chain;
    for (const qyLegionBossRecord& record : g_LegionBossTable.records()) {
        const auto known = std::ranges::find(before, record.id, &Boss::BossId);
        chain.push_back({.BossId = record.id, .FirstKillTm = known == before.end() ? 0 : known->FirstKillTm});
    }
    // A player alone in the legion has nobody who could have fought before them, so the whole
    // chain is untouched.
    if (kLegion.of(role).Members.size() < 2) return chain;
    const int beaten = beatenByOthers(role);
    for (Boss& boss : chain | std::views::take(beaten)) {
        boss.TakenByOthers = 100;
        boss.LeftHp = 0;
        if (boss.FirstKillTm == 0) boss.FirstKillTm = startOfWeek(serverWeek());
    }
    // Just the one after the beaten bosses, if there is one. With 2 beaten, the third has been
    // started on and those after it are at full strength.
    for (Boss& boss : chain | std::views::drop(beaten) | std::views::take(1))
        takeByOthers(boss, kBegunByOthers);
    return chain;
}

/// As the week ends, or the player's time in the legion.
void sendAwardsLeftBehind(Role& role) {
    LegionBosses& bosses = kBosses.of(role);
    for (Boss& boss : bosses.Chain) {
        if (awardOf(role, boss) == ClaimState::Waiting) {
            // Marked as taken along with the mail, so that a second call, or a later claim,
            // doesn't pay again.
            bosses.AwardsTaken.push_back(boss.BossId);
            sendMail(role, kMailOfAwardLeftBehind, boss.design().passAward);
        }
        // When the player's blow beats a boss, hurt pays the place at once. Here it is the turn of
        // those that the player has hurt and that still stand.
        if (boss.isBeaten() || boss.HurtHp <= 0) continue;
        payPlace(role, boss);
        // Only after payPlace, which needs the damage for the ranking; the 0 then prevents a
        // second mail.
        boss.HurtHp = 0;
    }
}

const Terms kWeeks{"LegionBosses", &LegionBosses::Week};

void followTheWeek(Role& role) {
    LegionBosses& bosses = kBosses.of(role);
    // Has to come before the new chain replaces the old one, which holds the damage and the
    // victories to be paid for.
    if (kWeeks.isOver(bosses, serverWeek())) sendAwardsLeftBehind(role);
    // A copy, because begin writes to bosses while the old values are still needed.
    const LegionBosses before = bosses;
    kWeeks.begin(role, bosses, {.Chain = newChain(role, before.Chain), .Week = serverWeek()});
    // The count goes by the day and the buffs by the fight, so neither may be lost when the week
    // changes.
    bosses.FightCount = before.FightCount;
    bosses.BuffList = before.BuffList;
}

void beginDay(Role& role) {
    kBosses.of(role).FightCount = 0;
    // Without a legion the week is not followed; meetChainOfLegion catches up when the player
    // enters one.
    if (kLegion.of(role).LegionId != 0) followTheWeek(role);
}

/// Another legion has its own past.
void meetChainOfLegion(Role& role) {
    followTheWeek(role);
    // Only the chain is new. AwardsTaken stays, so a boss whose award was taken this week doesn't
    // pay again in another legion. Who comes back finds the chain with its damage.
    if (!hasComeBack(role)) kBosses.of(role).Chain = newChain(role, {});
}

// --- serving -----------------------------------------------------------------------------------------------

/// The client asks for it whatever the legion's level.
Reply tell(const Request& request) {
    if (kLegion.of(request.role).LegionId == 0) return EErrorCode::NoLegion;
    return Value::record({{"BossInfoList", toValue(chainOf(request.role))}});
}

Reply tellRanking(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::LegionBoss)) return *refusal;
    const Boss* boss = findBoss(request.role, request.body["BossId"]);
    if (!boss) return EErrorCode::IllegalRequest;
    std::vector<LegionDetail::Hunter> ranks;
    for (const BossHunter& hunter : huntersOf(request.role, *boss)) ranks.push_back(forClient(hunter));
    return Value::record({{"RankList", toValue(ranks)}});
}

Reply payForVictory(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::LegionBoss)) return *refusal;
    Role& role = request.role;
    const Boss* boss = findBoss(role, request.body["BossId"]);
    if (!boss) return EErrorCode::IllegalRequest;
    if (const auto refusal = refusalOf(awardOf(role, *boss))) return *refusal;
    // Noted before the answer is put together, so that the boss in it already shows its award as
    // taken.
    kBosses.of(role).AwardsTaken.push_back(boss->BossId);
    giveAwards(role, boss->design().passAward);
    return Value::record(
        {{"BaseInfo", toValue(fightsOf(role))}, {"BossInfo", toValue(forClient(role, *boss))}});
}

const OnLegionInfo toldToPlayer{[](const Role& role, LegionInfo& info) { info.LegionBoss = fightsOf(role); }};
const OnLegionDetail toldOfLegion{
    [](const Role& role, LegionDetail& detail) { detail.BossInfoList = chainOf(role); }};
const OnNewDay freshFights{beginDay};
const OnSetBack sameWeek{[](Role& role) {
    if (kLegion.of(role).LegionId != 0) followTheWeek(role);
}};
const OnLegionEntered newLegion{meetChainOfLegion};
// Runs while the player is still a member, as the ranking for the mails needs the legion's
// Members.
const OnLegionLeft mailed{[](Role& role) { sendAwardsLeftBehind(role); }};
const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_LegionBoss_GetInfo_Req, tell},
    {MSG_ID::WS_LegionBoss_GetHurtRank_Req, tellRanking},
    {MSG_ID::WS_LegionBoss_GetAward_Req, payForVictory},
};

}  // namespace

// Adds what the boss has really lost, not the percentage asked for: if LeftHp falls from 30 to 24,
// TakenByOthers rises by 6.
void takeByOthers(Boss& boss, double percent) {
    const double before = boss.LeftHp;
    boss.LeftHp = lifeLeftByOthers(before, percent);
    boss.TakenByOthers += before - boss.LeftHp;
}

void payPlace(Role& role, const Boss& boss) {
    const auto hunters = huntersOf(role, boss);
    // Finds the player by address, which works because huntersOf enters them as &role.game.
    const auto own = std::ranges::find(hunters, &role.game, &BossHunter::player);
    // Without any damage the player isn't in the ranking and gets no mail; the same goes for a
    // place that the table has no award for.
    if (own == hunters.end()) return;
    // Places start at 1, so the third in the list has place 3.
    const int place = 1 + static_cast<int>(own - hunters.begin());
    if (const auto* award = g_LegionBossAwardRankTable.getRecord(place))
        sendMail(role, kMailOfPlace, award->rankAward);
}

// The pointer leads into the Chain itself and is valid only until that is replaced.
Boss* findBoss(Role& role, const Value& id) {
    auto& chain = kBosses.of(role).Chain;
    const auto found = std::ranges::find(chain, id.integer(), &Boss::BossId);
    return found == chain.end() ? nullptr : &*found;
}

ELegionBossState stateOf(const Role& role, const Boss& boss) {
    const auto& chain = kBosses.of(role).Chain;
    // The place comes from the address, so boss must be a reference into the role's own Chain and
    // not a copy.
    const auto place = &boss - chain.data();
    // With 3 bosses open and the first beaten, the states are Pass, Fighting, PreLevelNotPass and
    // then Locked for the rest. Locked comes first, so it also covers a beaten boss beyond the
    // open ones.
    if (place >= openBosses(role)) return ELegionBossState::Locked;
    if (boss.isBeaten()) return ELegionBossState::Pass;
    const bool isNext = place == 0 || std::prev(&boss)->isBeaten();
    return isNext ? ELegionBossState::Fighting : ELegionBossState::PreLevelNotPass;
}

BattleInfo::Wave waveOf(const LegionBosses::Boss& boss) {
    const qyLegionBossRecord& record = boss.design();
    BattleInfo::Wave wave;
    // The harder the boss, the smaller the factor: a difficulty of 2 and 4 opponents give 1/8.
    wave.Factor = 1 / (record.difficult * opponentsOf("legion bosses", record.level));
    wave.HeroList.push_back(enemy({.templateId = record.teampId,
                                   .level = record.level,
                                   .slot = record.formationIndex,
                                   .isBoss = record.isboss,
                                   .gainsRatings = false}));
    return wave;
}

std::vector<BossHunter> huntersOf(const Role& role, const Boss& boss) {
    // Long enough to tell who of them is how strong.
    constexpr int kRounds = 20;
    // The wave is only needed to share out the others' part; without one, the loop below skips
    // every member and no fight is reckoned.
    const BattleInfo::Wave wave = boss.TakenByOthers > 0 ? waveOf(boss) : BattleInfo::Wave();
    std::vector<BossHunter> hunters;
    double strength = 0;
    for (const LegionMember& member : kLegion.of(role).Members) {
        const GameData* other = findInCast(member.PlayerId);
        if (!other || boss.TakenByOthers <= 0) continue;
        hunters.push_back({other, damageInFight(*other, wave, COMBAT_TYPE_LEGIONBOSS, kRounds)});
        strength += hunters.back().damage;
    }
    // Together they have dealt what the boss has lost to them.
    const double taken =
        hunters.empty() ? 0 : lifeInFight(wave, COMBAT_TYPE_LEGIONBOSS) * boss.TakenByOthers / 100;
    // Shares by strength: if the boss has 10000 life and lost 20 percent to the others, 2000 are
    // shared, and strengths of 30 and 10 make 1500 and 500. The lower bound of 1 avoids dividing
    // by 0.
    for (BossHunter& hunter : hunters)
        hunter.damage = std::floor(taken * hunter.damage / std::max(strength, 1.0));
    // Added after the sharing, because the player's damage is known and must not be scaled.
    hunters.push_back({&role.game, boss.HurtHp});
    std::erase_if(hunters, [](const BossHunter& hunter) { return hunter.damage <= 0; });
    // Stable, so at equal damage a member of the cast stays ahead of the player, who was added
    // last.
    std::ranges::stable_sort(hunters, std::greater(), &BossHunter::damage);
    return hunters;
}

int bossFightsADay() { return m_kLegionBaseCfg.legionBoss.dailyFightNum; }

std::vector<LegionDetail::Boss> chainOf(const Role& role) {
    std::vector<LegionDetail::Boss> bosses;
    for (const Boss& boss : kBosses.of(role).Chain) bosses.push_back(forClient(role, boss));
    return bosses;
}

LegionInfo::BossFights fightsOf(const Role& role) {
    const LegionBosses& bosses = kBosses.of(role);
    // The last value is the moment when the next week begins and the chain is renewed.
    return {bosses.FightCount, bossFightsADay(), bosses.BuffList, startOfWeek(bosses.Week + 1)};
}
