#pragma once
#include "localserver/ServerTime.h"
#include "programs/balance/ModelPlayer.h"

// All ways to play beside the campaign: each is a row of a table, with a function that plays it for a day.

/// So often a day the player comes: at noon, at half past six and at half past nine.
constexpr int kVisits = 3;

/// A fight as the server sent it, for trying it again with other dice.
struct Bout {
    BattleInfo record;
    BattleOptions options;
};

/// What is looked at together: so many days.
constexpr int kSpan = 10;
constexpr int spanOf(int day) { return (day - 1) / kSpan; }

struct Range {
    double least = 0, most = 1;
};
/// Where a share of victories really lies, nineteen times of twenty, when so many fights had this one. A few
/// fights leave much room.
Range likelyShare(double seen, std::size_t fights);

/// Ten days of a way to play.
struct Span {
    int fights = 0, won = 0, undecided = 0;
    /// The level at which others are as strong as the player, at each fight, added up.
    int levels = 0;
    /// Some of each day's fights.
    std::vector<Bout> bouts;

    /// Of few fights by trying them again with other dice.
    double share() const;
    double undecidedShare() const { return fights > 0 ? static_cast<double>(undecided) / fights : 0; }
};

/// What a way to play has been to a player.
struct ModeLog {
    std::string name;
    /// Its opponents stay the same while the player grows: a tower's layer, a trial's degree.
    bool isFixed = false;
    /// The player's level and the day at the first fight.
    int opened = 0, since = 0;
    /// The fights of the first day, and those of the day when the player was ten levels further on.
    std::vector<Bout> first, later;
    int fights = 0;
    std::map<int, Span> spans;
    /// What it brought, by kind.
    std::map<std::string_view, double> gains;
    /// How far the player had come, by day.
    std::map<int, double> reached;

    /// The longest time without anything new, in days, until the one that is meant.
    int longestStay(int until) const;
    void count(int day, int level, const Bout& bout, const BattleCourse& course);
};

/// The shares of fights that are won, and of their life that the enemies lose, over many dice.
struct Chances {
    double won = 0, hurt = 0;
};
Chances chancesOf(const std::vector<Bout>& bouts, double strength = 1, std::size_t fights = 72,
                  std::size_t mostBouts = 24);

/// A player's fights beside the campaign, with a log for each way to play.
class Outing {
public:
    Outing(ModelPlayer& player, ManualServerClock& clock) : player(player), clock(clock) {}

    /// Plays all that belongs to the visit.
    void playModes(int visit, int day);
    const std::vector<ModeLog>& logs() const { return logs_; }

    // For the table's functions.

    ModelPlayer& player;
    ManualServerClock& clock;
    /// What follows belongs to another log than the row's own: a trial's next degree.
    void note(const std::string& name);
    /// Asks for a battle, fights it and reports it. Nothing when the server refuses.
    std::optional<BattleCourse> fight(MessageId start, MessageId reportedBy, const Value& terms,
                                      BattleOptions options);
    /// How far the player has come in it by now, the more the better.
    void reach(double far);

private:
    void settle();
    ModeLog& log() { return logs_[current_]; }

    std::vector<ModeLog> logs_;
    std::size_t current_ = 0;
    int day_ = 1;
    bool isFixed_ = false;
    std::map<std::string_view, double> before_;
};

struct Mode {
    std::string_view name;
    /// The player's level from which it can be played.
    int opens = 1;
    void (*play)(Outing& outing) = nullptr;
    bool isFixed = false;
    /// The visit after which it is played: what has its hours can't wait for the evening.
    int visit = kVisits;
};
const std::vector<Mode>& modesAlone();
const std::vector<Mode>& bossesOfMany();
const std::vector<Mode>& modesAgainstOthers();

// What they are written with.

inline Value one(std::string_view member, const Value& value) {
    return Value::record({{std::string(member), value}});
}
