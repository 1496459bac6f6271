/*
 * Plays the client's part against a local server without a network or a screen. Nearly all
 * requests go through ask(), which serves them directly and books what the player gained. A battle
 * takes two steps: begin() fetches its record from the server, finish() fights it out
 * automatically and reports the outcome. The award methods ask what is waiting and claim it, and
 * treat a refusal as nothing to take. The free functions need no server, so a record can be fought
 * again under other seeds or with stronger enemies.
 */
#include "programs/balance/ModelPlayer.h"

#include "base/data/Json.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "localserver/Deeds.h"
#include "localserver/hero/Recount.h"
#include "localserver/login/SignIn.h"
#include "localserver/mail/Mailbox.h"
#include "platform/Log.h"
#include "protocol/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/mail/Messages.h"
#include "protocol/newcomer/Messages.h"
#include "protocol/task/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/ClaimState.h"
#include "tables/newcomer/qyNewerTaskTable.h"
#include "tables/task/qyTargetTaskTable.h"

namespace {

Value entry(std::string_view member, const Value& value) {
    return Value::record({{std::string(member), value}});
}

/// The request, or what the mail that it empties is about.
std::string sourceOf(MessageId request, const Role& role, const Value& body) {
    // Gains from mails are booked under the `Data` of the title, so that they can be told apart. A
    // mail that isn't found gives an empty source.
    if (request != MSG_ID::WS_Mail_GetAward_Req) return std::string(messageName(request));
    const auto& mails = kMailbox.of(role).MailList;
    const auto mail = std::ranges::find(mails, ToldId(body["MailId"]), &MailEntry::MailId);
    return mail == mails.end() ? "" : mail->Title.written()["Data"].text();
}

bool waits(const Value& award) { return readAs<ClaimState>(award["State"]) == ClaimState::Waiting; }

}  // namespace

// Fights without a viewer and with automatic combat, whatever the caller's options say about it.
BattleCourse fightOut(const BattleInfo& record, BattleOptions options) {
    options.autoCombat = true;
    BattleView nobody;
    Battle battle(record, options, nobody);
    battle.run();
    BattleCourse course;
    // The result's number serves as the stars; a battle that wasn't won has 0.
    course.stars = battle.result.isWon() ? static_cast<int>(battle.result.result) : 0;
    for (const auto& row : battle.result.resultInfo[0]) course.heroesLost += row.dead;
    for (const qyHero* hero : battle.getHeros(ForceType::Left)) {
        // Ends as the lowest health that any hero on the left had at the end, in per cent.
        course.closest = std::min(course.closest, hero->getHpPercent());
        course.dealt += hero->damageStat;
        course.taken += hero->behitStat;
    }
    course.rounds = battle.round.getAccumRound();
    course.seconds = toSeconds(battle.clock.tick());
    // Counted in two ways: for a boss the percentage is taken as the battle gives it, otherwise it
    // is the part that is gone, so enemies with 30 per cent left give 70.
    course.hurt = isBossCombatType(options.combatType) ? battle.rightPlayer.getBigBossCurrHpPercent()
                                                       : 100 - battle.rightPlayer.getCurrHpPercent();
    course.damage = battle.leftPlayer.getBigBossHitHpStat();
    // Two of the trials are fought against the rounds: there they decide.
    const bool isRace =
        options.trialType == ETrialType::LimitRoundKill || options.trialType == ETrialType::NarrowMeet;
    // Not decided is a battle that ended without victory while heroes of the player still lived.
    course.isDecided = course.isWon() || isRace || battle.leftPlayer.getLivedHeroCount() == 0;
    return course;
}

// The record is a copy, so the caller can fight the same one under many seeds.
BattleCourse fightLevel(BattleInfo record, std::int64_t seed, ELevelType difficulty) {
    record.RandomSeed = seed;
    return fightOut(record,
                    {.combatType = COMBAT_TYPE_LEVEL, .gradedByWaves = difficulty == ELevelType::Nightmare});
}

// Multiplies health and both attacks and leaves the other attributes alone: at a strength of 1.5,
// 1000 health become 1500, and at 1 nothing changes.
BattleInfo withEnemies(BattleInfo record, double strength) {
    constexpr std::array kGrowing = {EAttrType::HP, EAttrType::PhysicAttack, EAttrType::MagicAttack};
    for (BattleInfo::Wave& wave : record.EnemyFormation)
        for (BattleInfo::Hero& hero : wave.HeroList)
            for (AttributeValue& attribute : hero.HeroAttr)
                if (std::ranges::count(kGrowing, attribute.type)) attribute.value *= strength;
    return record;
}

// Halves the range between 1/20 and 20 times as strong. This needs odds that fall as strength
// grows; otherwise the result is just one of several crossings.
double roomFor(double wanted, const std::function<double(double strength)>& won, int steps) {
    double low = 0.05, high = 20;
    for (int step = 0; step < steps; ++step) {
        // The geometric mean halves the range by ratio, so weaker and stronger get the same care:
        // the first try is sqrt(0.05 * 20) = 1. If that is won often enough the next is sqrt(1 *
        // 20), about 4.47, else sqrt(0.05 * 1), about 0.22.
        const double middle = std::sqrt(low * high);
        (won(middle) >= wanted ? low : high) = middle;
    }
    // The greatest strength tried that still met the wish. If none did, it is 0.05, which itself
    // was not tried.
    return low;
}

// Brings currencies, items and fragments under one kind of key, with 0 as the id of a currency. A
// count is set, not added, so this rests on one stack for each template.
Possessions ownedIn(const GameData& game) {
    Possessions owned;
    for (const Currency& currency : currencies()) owned[{currency.type, 0}] = game.Wealth[currency.type];
    for (const ItemEntry& stack : game.BagItemList)
        owned[{ECommonAwardType::Item, stack.TemplateId}] = stack.Count;
    for (const FragEntry& stack : game.HeroFragList)
        owned[{ECommonAwardType::HeroFrag, stack.TemplateId}] = stack.Count;
    for (const FragEntry& stack : game.EquipFragList)
        owned[{ECommonAwardType::EquipFrag, stack.TemplateId}] = stack.Count;
    return owned;
}

// --- the line to the server -------------------------------------------------------------------------------

ModelPlayer::ModelPlayer(LocalServer& server, const std::string& name) : server_(server) {
    // Answers come back from ask() directly, so whatever the server sends through the session is
    // dropped.
    session_->send = [](const std::string&) {};
    session_->close = [] {};
    // The ticket is kept, since signIn() uses it again on later days.
    ticket_ = ticketFor(server, registerAccount(server, name))["Msg"];
    signIn();
}

// Goes through the session and not through ask(), which needs a role to begin with. The
// neighbours' pointer is set anew each time, so that it follows the role of this login.
void ModelPlayer::signIn() {
    const Value body = Value::record({{"AccountId", ticket_["AccountId"]}, {"Ticket", ticket_["Ticket"]}});
    server_.game().handle(session_, messageName(MSG_ID::WS_Login_Game_Req), body);
    neighbours_.own = &role();
}

std::optional<Value> ModelPlayer::ask(MessageId request, const Value& body) {
    // A full copy, because the service changes the role in place and noteGains() needs both
    // states. The source is read before serving too, while the mailbox is still as it was.
    const GameData before = role().game;
    const std::string source = sourceOf(request, role(), body);
    const Reply reply =
        findService(request)->serve({request, role(), body, server_.game().test, neighbours_});
    // After a refusal no gains are booked, and the caller gets nothing.
    if (reply.refusal) return std::nullopt;
    noteGains(before, source);
    recountHeroes(role());
    // These are meant for a client to be told; with none here they would pile up from request to
    // request.
    role().outdated.clear();
    role().notices.clear();
    return reply.data;
}

// Books the net growth of one request: 5 pieces that become 8 add 3, while gold that falls from
// 500 to 300 adds 0. Spending is therefore not subtracted from `earned`.
void ModelPlayer::noteGains(const GameData& before, const std::string& source) {
    const GameData& now = role().game;
    // Most of the maps' work is spared when a request changed no possessions.
    if (now.Wealth == before.Wealth && now.BagItemList == before.BagItemList &&
        now.HeroFragList == before.HeroFragList && now.EquipFragList == before.EquipFragList)
        return;
    Possessions had = ownedIn(before);
    // A kind that wasn't there before is entered in `had` with 0, so its whole count is gained.
    for (const auto& [kind, count] : ownedIn(now)) earned[kind] += std::max(count - had[kind], 0.0);
    for (const Currency& currency : currencies()) {
        const double gained = now.Wealth[currency.type] - before.Wealth[currency.type];
        if (gained > 0) sources[{currency.type, source}] += gained;
    }
}

// --- battles ----------------------------------------------------------------------------------------------

std::optional<BattleInfo> ModelPlayer::begin(MessageId start, const Value& terms) {
    // Each fight has its own dice, the same ones every time.
    ++*server_.game().test.seed;
    // A refused start gives nothing, though the seed has already moved on.
    const auto started = ask(start, terms);
    if (!started) return std::nullopt;
    return readAs<BattleInfo>((*started)["BattleInfo"]);
}

std::optional<BattleInfo> ModelPlayer::begin(const LevelChoice& level) {
    return begin(MSG_ID::WS_GameLevel_FightStart_Req, toValue(level).set("TeamList", Value::list()));
}

BattleCourse ModelPlayer::finish(const LevelChoice& level, const BattleInfo& record) {
    // The record's own seed is used again, so the battle reported is the one that the server
    // started.
    const BattleCourse course = fightLevel(record, record.RandomSeed, level.LevelType);
    report(MSG_ID::WS_GameLevel_FightResult_Req, toValue(level).set("TeamList", Value::list()), record,
           course);
    return course;
}

BattleCourse ModelPlayer::finish(MessageId reportedBy, const Value& terms, const BattleInfo& record,
                                 const BattleOptions& options) {
    const BattleCourse course = fightOut(record, options);
    report(reportedBy, terms, record, course);
    return course;
}

// Sends the outcome for any kind of battle: `result` comes with what names the fight, and facts
// and terms are added to it.
void ModelPlayer::report(MessageId request, Value result, const BattleInfo& record,
                         const BattleCourse& course) {
    const Value facts = Value::record({{"Result", course.stars},
                                       {"ResultInfo", Value::list()},
                                       {"RandomSeed", record.RandomSeed},
                                       {"Energy", 0},
                                       {"HpPercent", course.hurt},
                                       {"HurtHp", course.damage}});
    // What the battle is about, as the server told with its start.
    const Value terms = role().notes.Fight.Terms;
    // The terms come second and so win where both hold the same name. Names that this request
    // doesn't send are left out, which lets one set of facts serve all kinds of reports.
    for (const Value* told : {&facts, &terms})
        for (const auto& [name, value] : told->members())
            if (requestInfo(request).sends(name)) result.set(name, value);
    // A refusal is only logged; finish() still returns the course as it was fought.
    if (!ask(request, result)) platform::logWarning("{} was refused", messageName(request));
}

bool ModelPlayer::sweep(const LevelChoice& level, int times) {
    // It stands for fights, which need no tickets.
    const auto& items = g_ItemTable.records();
    const auto ticket =
        std::ranges::find_if(items, [](const auto& item) { return item.isMaterial(EMaterialType::Sweep); });
    // Added before ask() takes its copy, so the tickets don't count as earned. The table must hold
    // such an item.
    Role::add(role().game.BagItemList, ticket->id, times);
    Value body = toValue(level);
    return ask(MSG_ID::WS_GameLevel_SaoDang_Req, body.set("Count", times)).has_value();
}

// --- awards -----------------------------------------------------------------------------------------------

void ModelPlayer::doChores() {
    // These deeds are credited five times each without being played, so that tasks which count
    // them can go on.
    for (const Deed chore : {Deed::MeetFriend, Deed::TrainHero, Deed::FightInArena, Deed::StartWorldTask,
                             Deed::DonateToLegion, Deed::BuyInShop}) {
        constexpr int kOftenEnough = 5;
        reportDeed(role(), chore, kOftenEnough);
    }
}

// May be called at any time, since refusals are passed over. Level awards come last, so that a
// level gained through the others counts at once.
void ModelPlayer::takeAwards() {
    ask(MSG_ID::WS_ActivityAct_Tili_Req);
    ask(MSG_ID::WS_ActivityAct_DailySign_Req);
    ask(MSG_ID::WS_ActivityAct_OnlineAward_Req);
    takeMails();
    if (role().level() >= 5) ask(MSG_ID::WS_ActivityAct_CreateRoleAward_Req);
    takeTaskAwards();
    takeDailyAwards();
    takeNewcomerAwards();
    takeLevelAwards();
}

void ModelPlayer::takeMails() {
    // Loops over a copy, because emptying a mail may change the list in the box.
    for (const MailEntry& mail : std::vector(kMailbox.of(role()).MailList))
        if (mail.holdsAwards()) ask(MSG_ID::WS_Mail_GetAward_Req, entry("MailId", mail.MailId));
}

// Claims one task at a time, as each answer brings a new list in which a following task may
// already wait.
void ModelPlayer::takeTaskAwards() {
    Value tasks = ask(MSG_ID::WS_MainTask_GetData_Req).value_or(Value())["MainTask"];
    for (;;) {
        const auto task = std::ranges::find_if(tasks.items(), waits);
        if (task == tasks.items().end()) return;
        const auto taken = ask(MSG_ID::WS_MainTask_Award_Req, entry("TaskId", (*task)["TaskId"]));
        // Without this a refused task would be found again without end.
        if (!taken) return;
        tasks = Value((*taken)["MainTask"]);
    }
}

void ModelPlayer::takeDailyAwards() {
    const auto today = [&] { return ask(MSG_ID::WS_DailyTask_GetData_Req).value_or(Value())["DailyTask"]; };
    const Value tasks = today();
    for (const Value& task : tasks["TaskList"].items())
        if (waits(task)) ask(MSG_ID::WS_DailyTask_Complete_Req, entry("TaskType", task["TaskType"]));
    // Asked anew after the tasks are completed, since the first answer can't show chests that they
    // have just opened. The chests of the week are read from this second answer as well.
    const Value chests = today();
    for (const Value& chest : chests["AwardList"].items())
        if (waits(chest)) ask(MSG_ID::WS_DailyTask_Award_Req, entry("Active", chest["Active"]));
    for (const Value& chest : chests["WeekTaskInfo"]["AwardList"].items())
        if (waits(chest)) ask(MSG_ID::WS_DailyTask_WeekAward_Req, entry("Active", chest["Active"]));
}

void ModelPlayer::takeNewcomerAwards() {
    const Value event = ask(MSG_ID::WS_ActivityNewer_GetData_Req).value_or(Value())["ActivityNewer"];
    for (const Value& task : event["TaskList"].items())
        if (waits(task)) ask(MSG_ID::WS_ActivityNewer_TaskAward_Req, entry("TaskId", task["TaskId"]));
    // With a score of 50 this asks for 20 and 40. The score is that of the answer above, from
    // before the claims, and the steps begin at 20 on every call.
    for (int score = 20; score <= event["ScoreCount"].integer(); score += 20)
        ask(MSG_ID::WS_ActivityNewer_Score_Req, entry("Score", score));
}

// Looks through both newcomer events for tasks of that day that aren't reached; one that waits for
// its claim counts as done. An entry such as "3/2 4/10" gives event and part, then the count and
// what was wanted.
std::vector<std::string> ModelPlayer::missingNewcomerTasks(int day) {
    std::vector<std::string> missing;
    for (const auto& [request, event, table] :
         {std::tuple(MSG_ID::WS_ActivityNewer_GetData_Req, "ActivityNewer", &g_NewerTaskTable),
          std::tuple(MSG_ID::WS_ActivityNewerNext_GetData_Req, "ActivityNewerNext", &g_NewerNextTaskTable)}) {
        const Value told = ask(request).value_or(Value())[event];
        for (const Value& state : told["TaskList"].items()) {
            const qyNewerTaskRecord& task = table->getOrEmpty(state["TaskId"].integer());
            if (task.day == day && readAs<ClaimState>(state["State"]) == ClaimState::NotReached)
                missing.push_back(fmt::format("{}/{} {}/{}", task.event, task.subEvent,
                                              state["Count"].integer(), task.param1));
        }
    }
    return missing;
}

void ModelPlayer::takeLevelAwards() {
    // The next gift is remembered between calls: standing at 10, a player of level 17 asks for 10
    // and 15 and then waits for 20.
    for (; nextLevelGift_ <= role().level(); nextLevelGift_ += 5)
        ask(MSG_ID::WS_ActivityAct_CrazyUpgrade_Req, entry("Level", nextLevelGift_));
    // Goes on from the first chapter not yet handled, for as long as the last level of a chapter
    // is won. Several chapters can be caught up in one call, and none is asked about twice.
    for (; isLevelWon(role(), g_ForceSetTable.getLastLevelId(nextChapterAward_), ELevelType::Normal);
         ++nextChapterAward_) {
        ask(MSG_ID::WS_ActivityAct_ForceAward_Req, entry("ForceId", nextChapterAward_));
        for (const int stars : g_ForceSetTable.getNeedStarCount(ELevelType::Normal, nextChapterAward_))
            ask(MSG_ID::WS_GameLevel_StarAward_Req, Value::record({{"ForceId", nextChapterAward_},
                                                                   {"LevelType", ELevelType::Normal},
                                                                   {"StarCount", stars}}));
        // Here `param2` is the chapter, so these are the targets for finishing this one.
        for (const auto& target : g_TargetTaskTable.records())
            if (target.type == ETargetTaskType::GameLevelNormal && target.param2 == nextChapterAward_)
                ask(MSG_ID::WS_TargetTask_Award_Req, entry("TaskId", target.id));
    }
}
