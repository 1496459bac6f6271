/*
 * Takes a model player through days on a local server and notes how they went. On each visit of
 * playDay() the player collects awards, grows, fights until fightOn() finds nothing more, and then
 * plays the other modes. Campaign fights go through fight(), which keeps one FirstTry for a level
 * and difficulty and can measure it by replaying the battle under fixed seeds. The steps share the
 * clock, the day's number and the server's role, so noteDay() has to run before the day is counted
 * up.
 */
#include "programs/balance/Journey.h"

#include "base/util/Durations.h"
#include "battle/ECombatType.h"
#include "localserver/Deeds.h"
#include "localserver/hero/Recount.h"
#include "programs/balance/Trade.h"
#include "tables/campaign/qyForceTable.h"

namespace {

// Shares come in steps of 0.05: a wish for 0.97 takes 20 victories out of 20, since 19 give 0.95,
// and one for 0.75 takes 15.
constexpr int kSeeds = 20;
/// With less a hero was nearly lost, in per cent.
constexpr double kNarrowEscape = 25;

// The seeds are the same in every call, so two line-ups are compared on the same dice.
Odds oddsOf(const BattleInfo& record, ELevelType difficulty) {
    Odds sum;
    for (int seed = 1; seed <= kSeeds; ++seed) {
        const BattleCourse course = fightLevel(record, seed, difficulty);
        sum.won += course.isWon();
        sum.heroesLost += course.heroesLost;
        sum.close += course.closest < kNarrowEscape;
        sum.rounds += course.rounds;
        sum.seconds += course.seconds;
        sum.firstRound += course.rounds <= 1;
    }
    // A field added to Odds has to join this list, or it stays a sum instead of a mean.
    for (double* each : {&sum.won, &sum.heroesLost, &sum.close, &sum.rounds, &sum.seconds, &sum.firstRound})
        *each /= kSeeds;
    return sum;
}

// The difficulty takes the last digit: level 12 at a difficulty of value 2 gives 122. Keys stay
// distinct while those values are below 10.
int keyOf(const LevelChoice& level) { return level.LevelId * 10 + static_cast<int>(level.LevelType); }

/// Ordinary levels are to be won, generals seven times in ten.
double roomOf(const BattleInfo& record, ELevelType difficulty, bool isBoss) {
    return roomFor(isBoss ? 0.75 : 0.97,
                   [&](double strength) { return oddsOf(withEnemies(record, strength), difficulty).won; });
}

// Runs while the members are initialised: start and seed must be in place before ModelPlayer
// registers and signs in, and its begin() counts up a seed that has to exist.
LocalServer& prepared(LocalServer& server, int seed, Start start) {
    server.game().start = start;
    server.game().test.seed = seed;
    return server;
}

}  // namespace

// Needs at least one hero in the first formation. Among equals the first is kept.
BattleInfo withStrongestOnly(BattleInfo record) {
    auto& heroes = record.SelfFormation[0].HeroList;
    const auto strongest =
        std::ranges::max_element(heroes, {}, [](const auto& hero) { return hero.HeroBaseInfo.FV; });
    // The hero is copied before the assignment replaces the list that `strongest` points into.
    heroes = {BattleInfo::Hero(*strongest)};
    return record;
}

Journey::Journey(Raises raises, Measures measures, int seed, Start start)
    : raises_(raises), measures_(measures), player_(prepared(server_, seed, start), "model") {}

void Journey::playDay() {
    // The meals' hours; the first day begins at the first of them.
    constexpr std::array<double, kVisits> kHours = {0.5, 6.5, 9.5};
    for (int number = 1; number <= kVisits; ++number) {
        // The product is cut to whole seconds, not the hour, or 0.5 would become 0.
        const auto sinceNoon =
            static_cast<std::int64_t>(kHours[static_cast<std::size_t>(number - 1)] * kHour);
        // Day 2 begins one day and half an hour after kOrdinaryNoon. The maximum keeps the clock
        // from running backwards if it already stands later.
        clock_.now = std::max(clock_.now, kOrdinaryNoon + (day_ - 1) * kSecondsADay + sinceNoon);
        if (number == 1) {
            player_.signIn();
            player_.doChores();
        }
        visit();
        outing_.playModes(number, day_);
    }
    // What the last modes brought is collected and spent before the day is noted.
    player_.takeAwards();
    grow();
    noteDay();
    ++day_;
}

// Takes over level, heroes, formation and techs, but neither wealth nor bag. No campaign level is
// fought and no awards are taken, and all visits start from the one time set here.
void Journey::playDayAs(const GameData& other) {
    clock_.now = kOrdinaryNoon + (day_ - 1) * kSecondsADay + kHour / 2;
    player_.signIn();
    GameData& own = player_.role().game;
    own.BaseInfo.Level = other.BaseInfo.Level;
    own.HeroList = other.HeroList;
    own.Formation = other.Formation;
    own.GodInfo = other.GodInfo;
    own.TechList = other.TechList;
    // Has to follow the copying, since the heroes and techs it works on have just been replaced.
    recountHeroes(player_.role());
    for (int number = 1; number <= kVisits; ++number) outing_.playModes(number, day_);
    noteDay();
    ++day_;
}

// The break relies on a table sorted by chapter. Levels before `firstChapter` are not fought, yet
// get their three stars like the others, so that the campaign counts as played up to there.
void Journey::meet(int firstChapter, int lastChapter) {
    constexpr double kEnoughStamina = 1000;
    for (const auto& record : g_ForceSetTable.records()) {
        if (record.forceId > lastChapter) break;
        for (const ELevelType difficulty : {ELevelType::Normal, ELevelType::Elite, ELevelType::Nightmare}) {
            if (record.levelType < difficulty) continue;
            const LevelChoice level{record.forceId, record.id, difficulty};
            // Filled up before each start, so that stamina spent on earlier levels doesn't stop a
            // later one.
            player_.role().game.Wealth.set(ECommonAwardType::Tili, kEnoughStamina);
            const auto battle = record.forceId < firstChapter ? std::nullopt : player_.begin(level);
            // The battle is measured but not finished, so its `tries` stays 0 here.
            if (battle) firstTry(level, *battle);
            noteStars(player_.role(), level, 3);
        }
    }
    noteDay();
}

void Journey::visit() {
    player_.takeAwards();
    growThoroughly();
    // Starts empty on each visit, so a level given up in one is tried again in the next.
    std::set<int> lost;
    while (fightOn(lost)) {
        // Between fights the heroes are raised again only when the player's level has changed
        // since the last grow().
        if (player_.role().level() == grownAt_) continue;
        player_.takeAwards();
        grow();
    }
    player_.takeAwards();
    growThoroughly();
}

void Journey::grow(bool afterDefeat) {
    chooseHeroes(player_);
    if (afterDefeat || raises_ != Raises::AfterDefeats) raiseHeroes(player_);
    grownAt_ = player_.role().level();
}

void Journey::growThoroughly() {
    grow();
    if (raises_ != Raises::ByEveryWay) return;
    trade(player_);
    raiseByEveryWay(player_);
}

// True means that something was done and the visit goes on. The next level gets up to three tries,
// with growth after each defeat; then it is set aside and harder levels or replays follow. If it
// can't be paid for, the visit ends at once, even where a cheaper fight is left.
bool Journey::fightOn(std::set<int>& lost) {
    constexpr int kEnough = 3;
    if (const auto next = nextLevel();
        next && isLevelOpen(player_.role(), *next) && !lost.contains(keyOf(*next))) {
        for (int tries = 0; tries < kEnough; ++tries) {
            if (timesFor(*next) <= 0) return false;
            if (fight(*next)) return true;
            player_.takeAwards();
            grow(true);
        }
        lost.insert(keyOf(*next));
    }
    return fightHarderLevels(lost) || replay();
}

/// What is new in its order, then the latest again, as often as the day allows.
bool Journey::fightHarderLevels(std::set<int>& lost) {
    // Both lists follow the table, so the front of `fresh` is the earliest new level and the back
    // of `won` the latest one won.
    std::vector<LevelChoice> fresh, won;
    for (const auto& record : g_ForceSetTable.records()) {
        for (const ELevelType difficulty : {ELevelType::Elite, ELevelType::Nightmare}) {
            const LevelChoice level{record.forceId, record.id, difficulty};
            if (record.levelType < difficulty || lost.contains(keyOf(level)) || timesFor(level) <= 0 ||
                !isLevelOpen(player_.role(), level))
                continue;
            (isLevelWon(player_.role(), level.LevelId, difficulty) ? won : fresh).push_back(level);
        }
    }
    if (fresh.empty() && won.empty()) return false;
    const LevelChoice& level = fresh.empty() ? won.back() : fresh.front();
    const bool isSwept = fresh.empty() && player_.sweep(level, timesFor(level));
    // A level that was lost or couldn't be started is left out from now on, or the visit would
    // pick it again and again.
    if (!isSwept && !fight(level)) lost.insert(keyOf(level));
    return true;
}

/// What is left goes into the latest generals by turns, for each gives other materials.
bool Journey::replay() {
    constexpr int kLatest = 5, kAtOnce = 5;
    std::vector<LevelChoice> generals;
    for (const auto& record : g_ForceSetTable.records())
        if (record.isGeneral() && isLevelWon(player_.role(), record.id, ELevelType::Normal))
            generals.push_back({record.forceId, record.id, ELevelType::Normal});
    const auto next = nextLevel();
    if (generals.empty()) return next && timesFor(*next) > 0 && fight(*next);
    // The count goes 1, 2, 3, 4, 0: of seven generals, the indices 5, 4, 3, 2 and 6 are taken.
    // With fewer than five the minimum stops at the oldest, as the unsigned index would wrap below
    // zero.
    const std::size_t back = static_cast<std::size_t>(++replays_ % kLatest);
    const LevelChoice& level = generals[generals.size() - 1 - std::min(back, generals.size() - 1)];
    const int times = std::min(timesFor(level), kAtOnce);
    if (times <= 0) return false;
    if (!player_.sweep(level, times)) fight(level);
    return true;
}

/// How often the day and the stamina allow it.
int Journey::timesFor(const LevelChoice& level) {
    // Counts the full price of a victory: with 1 to enter, 5 to win and 20 stamina, 20 / 6 gives 3
    // fights, or fewer if the day allows fewer. Relies on a price above zero.
    const auto [entry, win] = g_ForceSetTable.getLoginAndWinTili(level.LevelId, level.LevelType);
    return std::min(fightsLeft(player_.role(), level), static_cast<int>(player_.stamina() / (entry + win)));
}

bool Journey::fight(const LevelChoice& level) {
    const auto record = player_.begin(level);
    if (!record) return false;
    // Noted before the battle is finished, so that level and line-up are those the player came
    // with. The reference holds because nothing is added to `tries_` until the end of this method.
    FirstTry& first = firstTry(level, *record);
    ++first.tries;
    const BattleCourse course = player_.finish(level, *record);
    // Must come before `wonOn` is set: the victory itself still counts for the campaign, later
    // repeats don't.
    if (first.wonOn == 0)
        campaign_.count(day_, player_.role().level(), {*record, {.combatType = COMBAT_TYPE_LEVEL}}, course);
    if (course.isWon() && first.wonOn == 0) first.wonOn = day_;
    return course.isWon();
}

// The result points into a vector, so the next new level may invalidate it.
FirstTry& Journey::firstTry(const LevelChoice& level, const BattleInfo& record) {
    const auto known = std::ranges::find_if(tries_, [&](const FirstTry& each) {
        return each.level.LevelId == level.LevelId && each.level.LevelType == level.LevelType;
    });
    if (known != tries_.end()) return *known;
    FirstTry first{.level = level, .day = day_, .playerLevel = player_.role().level(), .record = record};
    if (measures_ != Measures::Nothing) {
        first.odds = oddsOf(record, level.LevelType);
        first.alone = oddsOf(withStrongestOnly(record), level.LevelType).won;
    }
    for (const auto& hero : record.SelfFormation[0].HeroList) first.fightValue += hero.HeroBaseInfo.FV;
    if (measures_ == Measures::Room) first.room = roomOf(record, level.LevelType, first.isBoss());
    return tries_.emplace_back(std::move(first));
}

std::optional<LevelChoice> Journey::nextLevel() {
    for (const auto& level : g_ForceSetTable.records())
        if (!isLevelWon(player_.role(), level.id, ELevelType::Normal))
            return LevelChoice{level.forceId, level.id, ELevelType::Normal};
    return std::nullopt;
}

// Sets the heroes of this fight against the enemies of the boss at the same place two chapters on:
// a general of chapter 3 meets that of chapter 5, at the same difficulty.
std::optional<double> Journey::ahead(const FirstTry& boss) const {
    const auto later = std::ranges::find_if(tries_, [&](const FirstTry& each) {
        return each.level.LevelType == boss.level.LevelType && each.isBoss() &&
               each.level.ForceId == boss.level.ForceId + 2 &&
               numberInChapter(each.level.LevelId) == numberInChapter(boss.level.LevelId);
    });
    if (later == tries_.end()) return std::nullopt;
    BattleInfo record = boss.record;
    record.EnemyFormation = later->record.EnemyFormation;
    return oddsOf(record, boss.level.LevelType).won;
}

void Journey::noteDay() {
    const GameData& game = player_.role().game;
    const auto next = nextLevel();
    DayEnd& end = days_.emplace_back();
    end.day = day_;
    end.level = game.BaseInfo.Level;
    // After the last victory there is no next level, so the highest chapter stands here and
    // `mayGoOn` is false.
    end.chapter = next ? next->ForceId : g_ForceTable.getMaxForceId();
    end.staminaSpent = static_cast<double>(deedsToday(player_.role(), Deed::SpendStamina));
    end.gold = game.Wealth[ECommonAwardType::Gold];
    end.food = game.Wealth[ECommonAwardType::Food];
    end.diamonds = game.Wealth[ECommonAwardType::Diamond];
    end.fightValue = game.Formation.FV;
    end.mayGoOn = next && isLevelOpen(player_.role(), *next);
    for (const Currency& currency : currencies()) {
        // `earned` adds up since the first day and doesn't fall with spending, while `owned` is
        // what is left now.
        end.earned[currency.wealth] = player_.earned[{currency.type, 0}];
        end.owned[currency.wealth] = game.Wealth[currency.type];
    }
    end.missedTasks = player_.missingNewcomerTasks(day_);
}
