/*
 * Plays the rows of the mode tables for a model player and logs what each way to play brings. A
 * log is opened by note, filled by fight and reach, and closed by settle, which books the change
 * in possessions since it was opened. Some battles are kept as they were sent, so that chancesOf
 * can replay them with other seeds without asking the server. All of these steps work on the log
 * that current_ points to, so note has to come first.
 */
#include "programs/balance/Modes.h"

#include "localserver/Cast.h"
#include "localserver/combat/SignedBattle.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr int kLevelsLater = 10;

/// Gold with what all that can be sold would bring, and what else players count.
std::map<std::string_view, double> possessionsOf(const GameData& game) {
    using enum ECommonAwardType;
    // The names are literals, so the maps keyed by string_view may outlive this function.
    constexpr std::pair<std::string_view, ECommonAwardType> kCounted[] = {
        {"gold", Gold},       {"diamonds", Diamond}, {"food", Food},
        {"stamina", Tili},    {"honour", Arena},     {"coins", Legion},
        {"exploit", Exploit}, {"tokens", BarMoney},  {"red", PurpleDiamond}};
    std::map<std::string_view, double> owned;
    for (const auto& [name, currency] : kCounted) owned[name] = game.Wealth[currency];
    // Three things that sell for 200 each add 600 gold, which makes pay in goods comparable with
    // pay in gold.
    for (const ItemEntry& stack : game.BagItemList)
        owned["gold"] +=
            static_cast<double>(g_ItemTable.getOrEmpty(stack.TemplateId).sellPrice) * stack.Count;
    for (const FragEntry& fragments : game.HeroFragList) owned["fragments"] += fragments.Count;
    return owned;
}

}  // namespace

Range likelyShare(double seen, std::size_t fights) {
    // Two that are won and two that are lost are thought to them, or few would seem to be sure.
    const double count = static_cast<double>(fights) + 4, share = (seen * (count - 4) + 2) / count;
    // Ten victories in ten fights count as 12 of 14: a share of 0.86 with a room of 0.19. The
    // upper end then lies above one, as nothing is cut off. Without fights the range is 0 to 1.
    const double room = 2 * std::sqrt(share * (1 - share) / count);
    return {share - room, share + room};
}

int ModeLog::longestStay(int until) const {
    int longest = 0, latest = since;
    double best = std::numeric_limits<double>::lowest();
    for (const auto& [day, far] : reached) {
        if (far <= best) continue;
        // With since 1 and new bests on days 1 and 6 the longest stay is 5; the wait until day 12
        // then makes it 6.
        longest = std::max(longest, day - latest);
        best = far;
        latest = day;
    }
    return std::max(longest, until - latest);
}

double Span::share() const {
    constexpr int kTelling = 20;
    constexpr std::size_t kFights = 60, kBouts = 20;
    // Below 20 fights the kept bouts are replayed: 20 bouts get 3 seeds each, 7 bouts get 8.
    if (fights >= kTelling || bouts.empty()) return static_cast<double>(won) / std::max(fights, 1);
    return chancesOf(bouts, 1, kFights, kBouts).won;
}

void ModeLog::count(int day, int level, const Bout& bout, const BattleCourse& course) {
    static constexpr std::size_t kEnough = 40, kADay = kEnough / kSpan;
    ++fights;
    Span& span = spans[spanOf(day)];
    ++span.fights;
    span.won += course.isWon();
    span.undecided += !course.isDecided;
    span.levels += level;
    const auto dayOfSpan = static_cast<std::size_t>((day - 1) % kSpan);
    // Four for each day of the span so far: day 23 is the third of its span and may fill it up to
    // 12, using what quieter days left free.
    if (span.bouts.size() < (dayOfSpan + 1) * kADay) span.bouts.push_back(bout);
}

Chances chancesOf(const std::vector<Bout>& bouts, double strength, std::size_t fights,
                  std::size_t mostBouts) {
    Chances sum;
    if (bouts.empty()) return sum;
    const std::size_t chosen = std::min(bouts.size(), mostBouts), seeds = fights / chosen;
    const double share = 1 / static_cast<double>(chosen * seeds);
    for (std::size_t i = 0; i < chosen; ++i) {
        // Spreads the choice over the whole list: 24 out of 40 bouts are numbers 0, 1, 3, 5 and so
        // on.
        Bout bout = bouts[i * bouts.size() / chosen];
        bout.record = withEnemies(bout.record, strength);
        for (std::size_t seed = 1; seed <= seeds; ++seed) {
            // The seeds are the same in each call, so two strengths are compared on the same dice.
            bout.record.RandomSeed = static_cast<std::int64_t>(seed);
            const BattleCourse course = fightOut(bout.record, bout.options);
            sum.won += course.isWon() * share;
            sum.hurt += std::min(course.hurt, 100.0) / 100 * share;
        }
    }
    return sum;
}

void Outing::playModes(int visit, int day) {
    day_ = day;
    for (const auto* modes : {&modesAlone(), &bossesOfMany(), &modesAgainstOthers()}) {
        for (const Mode& mode : *modes) {
            if (mode.visit != visit || player.role().level() < mode.opens) continue;
            // Set before note, which copies it into a new log, also when the row's own function
            // opens another.
            isFixed_ = mode.isFixed;
            note(std::string(mode.name));
            mode.play(*this);
            settle();
        }
    }
}

void Outing::note(const std::string& name) {
    if (!before_.empty()) settle();
    const auto known = std::ranges::find(logs_, name, &ModeLog::name);
    // An index, since logs_ may move as it grows. For a new name it is the place that push_back
    // fills next.
    current_ = static_cast<std::size_t>(known - logs_.begin());
    if (known == logs_.end()) logs_.push_back({.name = name, .isFixed = isFixed_});
    before_ = possessionsOf(player.role().game);
}

/// Counts what has come since the log was opened.
void Outing::settle() {
    for (const auto& [kind, owned] : possessionsOf(player.role().game))
        log().gains[kind] += owned - before_[kind];
    before_.clear();
    ModeLog& log = this->log();
    const bool isLater = log.opened > 0 && player.role().level() >= log.opened + kLevelsLater;
    if (!log.isFixed || !isLater || !log.later.empty()) return;
    // Fixed opponents needn't be met again: the first day's battles are taken over, with the
    // player's present formation put in.
    log.later = log.first;
    const BattleInfo now = battleAgainst(player.role(), BattleInfo::Wave());
    for (Bout& bout : log.later) bout.record.SelfFormation = now.SelfFormation;
}

std::optional<BattleCourse> Outing::fight(MessageId start, MessageId reportedBy, const Value& terms,
                                          BattleOptions options) {
    const auto record = player.begin(start, terms);
    if (!record) return std::nullopt;
    ModeLog& log = this->log();
    const int level = player.role().level();
    if (log.opened == 0) log.opened = level, log.since = day_;
    if (log.since == day_) log.first.push_back({*record, options});
    static constexpr std::size_t kEnough = 24;
    if (!log.isFixed && level >= log.opened + kLevelsLater && log.later.size() < kEnough)
        log.later.push_back({*record, options});
    const BattleCourse course = player.finish(reportedBy, terms, *record, options);
    log.count(day_, levelLike(player.role().game), {*record, options}, course);
    return course;
}

void Outing::reach(double far) { log().reached[day_] = far; }
