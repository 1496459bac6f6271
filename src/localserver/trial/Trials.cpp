/*
 * Runs the hero trials: who may fight, against whom, and what it brings. Requests name a
 * TrialChoice, which refusal checks before anything else uses it. start notes the player's
 * strength at their first attempt, builds the enemies from it and stores the choice in the
 * battle's terms; finish reads it from there, counts the fight, notes the stars and pays. sweep
 * pays without a battle where all stars are won. trialOf is the way to a trial's entry for
 * whatever changes it, and brings its daily limit up to date each time.
 */
#include "localserver/trial/Trials.h"

#include "battle/qyCombatDefine.h"
#include "localserver/Cast.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Served.h"
#include "localserver/activity/doubleDrops.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/HeldUp.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/entryOf.h"
#include "localserver/task/TargetTasks.h"
#include "protocol/common/Messages.h"
#include "protocol/trial/Messages.h"
#include "tables/trial/qyHeroTrialBaseTable.h"
#include "tables/trial/qyHeroTrialBossTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"
#include "tables/vip/qyVipTable.h"

const Note<TrialInfo> kTrials{"TrialInfo", Told::AtLogin};

namespace {

constexpr int kFullStars = 3;

/// A trial in one of its difficulties.
struct TrialChoice {
    ETrialType TrialType{};
    int Level = 0;

    int id() const { return static_cast<int>(TrialType); }
    // Also the key under which a begun difficulty is saved, as in "trial 2". With another wording
    // the saved notes would no longer be found.
    std::string name() const { return fmt::format("trial {}", id()); }
    const qyHeroTrialDegreeRecord* record() const { return g_HeroTrialDegreeTable.getRecord(id(), Level); }
};
// The described names are the keys under which a choice stands in requests and in a battle's
// terms, so renaming a member changes both.
BOOST_DESCRIBE_STRUCT(TrialChoice, (), (TrialType, Level))

// --- what the player may do -------------------------------------------------------------------------------

bool isOpen(const Role& role, const qyHeroTrialBaseRecord& trial) {
    return isLevelWon(role, g_ForceSetTable.getLastLevelId(trial.openForce), ELevelType::Normal);
}

/// Why the player can't fight there now.
std::optional<EErrorCode> refusal(Role& role, const TrialChoice& choice) {
    const qyHeroTrialDegreeRecord* degree = choice.record();
    // Checked first, and relied on afterwards: once refusal has passed, the callers use
    // choice.record() without looking for null.
    if (!degree) return EErrorCode::IllegalRequest;
    const TrialInfo::Trial& trial = trialOf(role, choice.id());
    // The first difficulty needs no forerunner. Any other needs full stars in the one before: 4
    // opens with three stars in 3.
    const bool isNext = choice.Level == 1 || trialStars(trial, choice.Level - 1) == kFullStars;
    // A limit of 0 is how trialOf marks a closed trial. It is asked here, before the count, so
    // that the player hears "locked" and not "no fights left".
    if (trial.LimitCount == 0 || role.level() < degree->openLevel || !isNext) return EErrorCode::LevelLocked;
    if (trial.FightCount >= trial.LimitCount) return EErrorCode::NoFightsLeft;
    return std::nullopt;
}

// --- the enemy --------------------------------------------------------------------------------------------

/// How strong somebody was who began a difficulty, beside others of the level that opens it.
struct Begun {
    std::string Name;
    int Level = 0;
    double Strength = 1;
};
BOOST_DESCRIBE_STRUCT(Begun, (), (Name, Level, Strength))
const Note<std::vector<Begun>> kBegun{"TrialsBegun"};

const Begun* findBegun(const Role& role, const TrialChoice& choice) {
    const std::vector<Begun>& all = kBegun.of(role);
    const auto found = std::ranges::find_if(
        all, [&](const Begun& begun) { return begun.Name == choice.name() && begun.Level == choice.Level; });
    return found == all.end() ? nullptr : &*found;
}

double usualStrengthAt(int level) {
    constexpr std::size_t kCompared = 5;
    double sum = 0;
    for (const GameData* other : castNear(level, kCompared)) sum += other->Formation.FV;
    return sum / kCompared;
}

/// The enemies are a match for whoever comes, be it early or late, trained or not. From then on they stay as
/// they are.
void noteBegun(Role& role, const TrialChoice& choice) {
    // Noted once and never again, so training between two attempts helps the player. A difficulty
    // with stars but no note gets none now, and enemiesOf takes a strength of 1 for it.
    if (findBegun(role, choice) || trialStars(trialOf(role, choice.id()), choice.Level) > 0) return;
    // A player of 1200 beside a usual 1000 gets 1.2, and the monsters' difficulty rises by the
    // same share.
    const double strength = role.game.Formation.FV / usualStrengthAt(choice.record()->openLevel);
    kBegun.of(role).push_back({choice.name(), choice.Level, strength});
}

/// What players of the level that opens a difficulty can stand of its coefficients, by trial. The mirror has
/// a share of the player's own strength instead.
double shareOf(const Role& role, const TrialChoice& choice) {
    return opponentsOf(choice.name(), choice.Level) * wornOut(role, choice.name(), choice.Level);
}

/// Where somebody must be beaten within a few rounds, they fight more fiercely and bear less.
double toughnessIn(ETrialType trial) {
    return trial == ETrialType::LimitRoundKill || trial == ETrialType::NarrowMeet ? 0.4 : 1;
}

BattleInfo::Wave waveOfMonsters(int formatId, double share, double toughness) {
    BattleInfo::Wave wave;
    for (const auto& monster : g_HeroTrialBossTable.getOrEmpty(formatId).monsterList) {
        // An id of 0 stands for an empty place in the formation.
        if (monster.monsterId == 0) continue;
        wave.HeroList.push_back(enemy({monster.monsterId, monster.level, monster.position, monster.isBoss,
                                       monster.difficulty * share, toughness}));
    }
    return wave;
}

std::vector<BattleInfo::Wave> enemiesOf(const Role& role, const TrialChoice& choice) {
    std::vector<BattleInfo::Wave> waves;
    if (choice.TrialType == ETrialType::ImageFight) {
        // The mirror hits harder and bears less: against itself a line-up would fight for ever.
        constexpr double kAttack = 1.6, kLife = 0.45;
        waves = {waveOf(role.game)};
        for (BattleInfo::Hero& hero : waves.front().HeroList) sharpen(hero.HeroAttr, kAttack, kLife);
        // The share goes in as its reciprocal, so a share of 0.8 makes the factor 1.25. The mirror
        // doesn't use the noted strength, as its line-up is the player's own as it is now.
        waves.front().Factor = 1 / shareOf(role, choice);
        return waves;
    }
    const Begun* begun = findBegun(role, choice);
    // Both parts multiply: a share of 0.9 for somebody who began at 1.2 gives 1.08.
    const double share = shareOf(role, choice) * (begun ? begun->Strength : 1);
    // Each formation becomes a wave of its own, in the record's order.
    for (const int formatId : choice.record()->formatId)
        waves.push_back(waveOfMonsters(formatId, share, toughnessIn(choice.TrialType)));
    return waves;
}

// --- fights and sweeps ------------------------------------------------------------------------------------

/// The convoy sheds its load as it is hurt. Whoever has emptied the last one gets no less from the next.
std::vector<Award> awardsFor(const TrialChoice& choice, double hurtPercent) {
    // A copy, since the counts are changed below and the table's record must stay as it is.
    std::vector<Award> awards = choice.record()->awardList;
    if (choice.TrialType != ETrialType::GoldCopy) return awards;
    // The percentage comes with the report. Values outside the range are drawn to its ends, so 130
    // counts as 100.
    const double share = std::clamp(hurtPercent, 0.0, 100.0) / 100;
    const qyHeroTrialDegreeRecord* last = g_HeroTrialDegreeTable.getRecord(choice.id(), choice.Level - 1);
    for (std::size_t i = 0; i < awards.size(); ++i) {
        // Awards are compared by their position in both lists, so the difficulties must list them
        // in the same order. Without a lower difficulty, or a counterpart in it, the least is 0.
        const int least = last && i < last->awardList.size() ? last->awardList[i].awardCount : 0;
        // With 1000 to win and 30 percent hurt the share is 300. If the difficulty below gives 500
        // in full, it becomes 500.
        awards[i].awardCount = std::max(static_cast<int>(awards[i].awardCount * share), least);
    }
    return awards;
}

/// A lost fight is gone, but counts for no task.
void countFight(Role& role, const TrialChoice& choice, bool isWon = true, int fightsToday = 1) {
    trialOf(role, choice.id()).FightCount += fightsToday;
    if (!isWon) return;
    reportDeed(role, Deed::FightTrial);
    // The deeds of the single trials must follow one another in the order of the trial ids, which
    // begin at 1: trial 3 reports the second deed after FightFirstTrial.
    reportDeed(role, static_cast<Deed>(static_cast<int>(Deed::FightFirstTrial) + choice.id() - 1));
}

Reply getInfo(const Request& request) {
    // Adds the trials the player has no entry for yet and renews each limit, so that the list told
    // below is complete.
    for (const auto& trial : g_HeroTrialBaseTable.records()) trialOf(request.role, trial.trialId);
    return Value::record({{"AllTrialInfo", toValue(kTrials.of(request.role))}});
}

Reply start(const Request& request) {
    Role& role = request.role;
    const auto choice = readAs<TrialChoice>(request.body);
    if (const auto refused = refusal(role, choice)) return *refused;
    // Must come before enemiesOf, which reads the note, and after refusal, as it uses the
    // difficulty's record.
    noteBegun(role, choice);
    BattleInfo battle = battleAgainst(role, BattleInfo::Wave());
    battle.EnemyFormation = enemiesOf(role, choice);
    battle.MaxRound = g_HeroTrialBaseTable.getOrEmpty(choice.id()).roundCount;
    // The choice travels in the terms, so finish pays for the difficulty that was begun and
    // needn't ask the report for it.
    Reply reply = startBattle(request, std::move(battle), MSG_ID::WS_Trial_FightResult_Req, toValue(choice));
    if (!reply.refusal) reply.data.set("TrialInfo", toValue(trialOf(role, choice.id())));
    return reply;
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    const auto choice = readAs<TrialChoice>(fight->Terms);
    const int stars = request.body["Result"].integer();
    // When the battle doesn't count for today it adds 0 to the day's fights, but a win is still
    // reported to the tasks.
    countFight(role, choice, stars > 0, countsToday(*fight));
    std::vector<Award> awards;
    // A win with too few stars counts as held up too. The earlier best is asked as well: one star
    // now after three before notes nothing, two after one does.
    if (std::max(stars, trialStars(trialOf(role, choice.id()), choice.Level)) < kFullStars)
        noteHeldUp(role, choice.name(), choice.Level);
    if (stars > 0) {
        noteTrialStars(role, choice.id(), choice.Level, stars);
        awards = withDoubleDrops(role, EActDoubleDropType::HeroTrial,
                                 awardsFor(choice, request.body["HpPercent"].number()));
        giveAwards(role, awards);
    }
    return Value::record({{"TrialInfo", toValue(trialOf(role, choice.id()))},
                          {"Result", stars},
                          {"AwardList", awardList(awards)},
                          {"GodInfo", toValue(role.game.GodInfo)},
                          {"BaseInfo", toValue(role.game.BaseInfo)}});
}

Reply sweep(const Request& request) {
    Role& role = request.role;
    const auto choice = readAs<TrialChoice>(request.body);
    if (const auto refused = refusal(role, choice)) return *refused;
    // Both are needed: full stars in this very difficulty, and a VIP level that allows sweeping.
    if (trialStars(trialOf(role, choice.id()), choice.Level) < kFullStars ||
        !g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).heroTrialSweepbOpen)
        return EErrorCode::LevelLocked;
    // Counts as a won fight of today, so a sweep uses up the limit and serves the tasks like a
    // battle.
    countFight(role, choice);
    // The record's awards are paid in full, even for the convoy, since no damage is reported here.
    const auto awards = withDoubleDrops(role, EActDoubleDropType::HeroTrial, choice.record()->awardList);
    giveAwards(role, awards);
    return toValue(TrialSweep{choice.id(), choice.Level, awards, trialOf(role, choice.id())});
}

/// All trials must have stars up to that difficulty.
bool isReached(const Role& role, const qyTargetTaskRecord& target) {
    const std::vector<TrialInfo::Trial>& trials = kTrials.of(role).TrialList;
    // Trials enter the list only when trialOf is first asked for them. Without comparing the
    // sizes, an untouched trial would be missed, and an empty list would pass all_of.
    return trials.size() == g_HeroTrialBaseTable.records().size() &&
           std::ranges::all_of(trials, [&](const TrialInfo::Trial& trial) {
               for (int difficulty = 1; difficulty <= target.param2; ++difficulty) {
                   // A single star is enough here, unlike for opening the next difficulty.
                   if (trialStars(trial, difficulty) == 0) return false;
               }
               return true;
           });
}

void beginDay(Role& role) {
    for (const auto& trial : g_HeroTrialBaseTable.records()) trialOf(role, trial.trialId).FightCount = 0;
}

/// A higher VIP level brings its fights at once.
void followVipLevel(const Role& before, Role& role, const Value&) {
    // Compares the role before and after a request, so it does nothing unless that request changed
    // the VIP level.
    if (role.game.BaseInfo.VipLevel == before.game.BaseInfo.VipLevel) return;
    // Called for its effect: trialOf recalculates the limit from the new VIP level.
    for (const auto& trial : g_HeroTrialBaseTable.records()) trialOf(role, trial.trialId);
    role.outdated.insert(MSG_ID::WS_SyncData_GameInfo_Req);
}

const OnNewDay fresh{beginDay};
const OnServed vipFights{followVipLevel};
const RegisterTargets targets{ETargetTaskType::HeroTrial, isReached};
const RegisterServices<EFuncType::Trial> services{
    {MSG_ID::WS_Trial_GetInfo_Req, getInfo},
    {MSG_ID::WS_Trial_FightStart_Req, start},
    {MSG_ID::WS_Trial_FightResult_Req, finish},
    {MSG_ID::WS_Trial_SaoDang_Req, sweep},
};

}  // namespace

TrialInfo::Trial& trialOf(Role& role, int trialId) {
    // The entry is created when missing. As it lies in a vector, a later call that adds another
    // trial may move it, so the reference shouldn't be kept across such calls.
    TrialInfo::Trial& trial = entryOf(kTrials.of(role).TrialList, &TrialInfo::Trial::TrialType, trialId);
    const qyHeroTrialBaseRecord& record = g_HeroTrialBaseTable.getOrEmpty(trialId);
    // A VIP level that lists no times still gets the plain number of fights.
    const int times = std::max(g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).maxheroTrialTimes, 1);
    // Worked out anew with each call: 2 fights a day times 3 make 6, and a trial not yet open gets
    // 0.
    trial.LimitCount = isOpen(role, record) ? record.openTimesEveryDay * times : 0;
    return trial;
}

int trialStars(const TrialInfo::Trial& trial, int difficulty) {
    const auto level = std::ranges::find(trial.LevelList, difficulty, &TrialInfo::Level::TrailLevel);
    // A difficulty without an entry was never won and has 0 stars.
    return level == trial.LevelList.end() ? 0 : level->MaxStar;
}

void noteTrialStars(Role& role, int trialId, int difficulty, int stars) {
    int& best = entryOf(trialOf(role, trialId).LevelList, &TrialInfo::Level::TrailLevel, difficulty).MaxStar;
    // The best only rises: after three stars, a win with one leaves three.
    best = std::max(best, stars);
}
