#include "programs/balance/Journey.h"

#include "base/util/Durations.h"
#include "localserver/Deeds.h"
#include "tables/campaign/qyForceTable.h"

namespace {

constexpr int kSeeds = 20;
/// With less a hero was nearly lost, in per cent.
constexpr double kNarrowEscape = 25;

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
    for (double* each : {&sum.won, &sum.heroesLost, &sum.close, &sum.rounds, &sum.seconds, &sum.firstRound})
        *each /= kSeeds;
    return sum;
}

BattleInfo withStrongestOnly(BattleInfo record) {
    auto& heroes = record.SelfFormation[0].HeroList;
    const auto strongest =
        std::ranges::max_element(heroes, {}, [](const auto& hero) { return hero.HeroBaseInfo.FV; });
    heroes = {BattleInfo::Hero(*strongest)};
    return record;
}

LocalServer& forBeginners(LocalServer& server) {
    server.game().start = Start::Beginner;
    server.game().test.seed = 1;
    return server;
}

}  // namespace

Journey::Journey(Habits habits) : player_(forBeginners(server_), "model", habits) {}

void Journey::playDay() {
    // The meals' hours; the first day begins at the first of them.
    for (const double hour : {0.5, 6.5, 9.5}) {
        clock_.now = kOrdinaryNoon + (day_ - 1) * kSecondsADay + static_cast<std::int64_t>(hour * kHour);
        if (hour < 1) {
            player_.signIn();
            player_.doChores();
        }
        visit();
    }
    noteDay();
    ++day_;
}

void Journey::visit() {
    player_.takeAwards();
    grow();
    std::set<int> lost;
    while (fightOn(lost)) {
        if (player_.role().level() == grownAt_) continue;
        player_.takeAwards();
        grow();
    }
    player_.takeAwards();
    grow();
}

void Journey::grow() {
    player_.growHeroes();
    grownAt_ = player_.role().level();
}

bool Journey::fightOn(std::set<int>& lost) {
    constexpr int kEnough = 3;
    if (const auto next = nextLevel();
        next && isLevelOpen(player_.role(), *next) && !lost.contains(next->LevelId)) {
        if (player_.stamina() < 5) return false;
        for (int tries = 0; tries < kEnough; ++tries) {
            if (fight(*next)) return true;
            if (player_.stamina() < 5) return false;
            player_.takeAwards();
            grow();
        }
        lost.insert(next->LevelId);
    }
    return fightHarderLevels(lost) || replay();
}

/// The latest first, as often as the day allows.
bool Journey::fightHarderLevels(std::set<int>& lost) {
    const auto next = nextLevel();
    for (int chapter = next ? next->ForceId : g_ForceTable.getMaxForceId(); chapter > 0; --chapter) {
        for (const auto* record : g_ForceSetTable.getForceLevelRecordList(chapter)) {
            for (const ELevelType difficulty : {ELevelType::Nightmare, ELevelType::Elite}) {
                const LevelChoice level{chapter, record->id, difficulty};
                const int key = record->id * 10 + static_cast<int>(difficulty);
                const auto [entry, win] = g_ForceSetTable.getLoginAndWinTili(record->id, difficulty);
                const int times = std::min(fightsLeft(player_.role(), level),
                                           static_cast<int>(player_.stamina() / (entry + win)));
                if (record->levelType < difficulty || lost.contains(key) || times <= 0 ||
                    !isLevelOpen(player_.role(), level))
                    continue;
                if (levelProgress(player_.role(), level).StarCount == 3 && player_.sweep(level, times))
                    return true;
                if (!fight(level)) lost.insert(key);
                return true;
            }
        }
    }
    return false;
}

/// What is left goes into the latest general level.
bool Journey::replay() {
    const int times = std::min(static_cast<int>(player_.stamina() / 5), 10);
    if (times <= 0) return false;
    const auto next = nextLevel();
    for (int chapter = next ? next->ForceId : g_ForceTable.getMaxForceId(); chapter > 0; --chapter) {
        const auto& levels = g_ForceSetTable.getForceLevelRecordList(chapter);
        for (auto record = levels.rbegin(); record != levels.rend(); ++record) {
            const LevelChoice level{chapter, (*record)->id, ELevelType::Normal};
            if ((*record)->isGeneral() && isLevelWon(player_.role(), level.LevelId, ELevelType::Normal))
                return player_.sweep(level, times) || fight(level) || player_.stamina() >= 5;
        }
    }
    return next && fight(*next);
}

bool Journey::fight(const LevelChoice& level) {
    // Each fight has its own dice, the same ones every time.
    ++*server_.game().test.seed;
    const auto record = player_.begin(level);
    if (!record) return false;
    FirstTry& first = firstTry(level, *record);
    ++first.tries;
    const bool isWon = player_.finish(level, *record).isWon();
    if (isWon && first.wonOn == 0) first.wonOn = day_;
    return isWon;
}

FirstTry& Journey::firstTry(const LevelChoice& level, const BattleInfo& record) {
    const auto known = std::ranges::find_if(tries_, [&](const FirstTry& each) {
        return each.level.LevelId == level.LevelId && each.level.LevelType == level.LevelType;
    });
    if (known != tries_.end()) return *known;
    FirstTry first{.level = level, .day = day_, .playerLevel = player_.role().level(), .record = record};
    first.odds = oddsOf(record, level.LevelType);
    first.alone = oddsOf(withStrongestOnly(record), level.LevelType).won;
    return tries_.emplace_back(std::move(first));
}

std::optional<LevelChoice> Journey::nextLevel() {
    for (const auto& level : g_ForceSetTable.records())
        if (!isLevelWon(player_.role(), level.id, ELevelType::Normal))
            return LevelChoice{level.forceId, level.id, ELevelType::Normal};
    return std::nullopt;
}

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
    end.chapter = next ? next->ForceId : g_ForceTable.getMaxForceId();
    end.staminaSpent = static_cast<double>(deedsToday(player_.role(), Deed::SpendStamina));
    end.gold = game.Wealth[ECommonAwardType::Gold];
    end.food = game.Wealth[ECommonAwardType::Food];
    end.diamonds = game.Wealth[ECommonAwardType::Diamond];
    end.fightValue = game.Formation.FV;
    std::tie(end.newcomerDone, end.newcomerTasks) = player_.newcomerTasks(day_);
}
