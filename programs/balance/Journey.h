#pragma once
#include "programs/balance/Growth.h"
#include "programs/balance/Modes.h"

/// How a fight goes for a line-up, over many seeds: shares and means.
struct Odds {
    double won = 0;
    double heroesLost = 0;
    /// A hero fell, or nearly.
    double close = 0;
    double rounds = 0;
    double seconds = 0;
    /// Over in the first round.
    double firstRound = 0;
};

/// The same battle with the strongest of the player's heroes alone.
BattleInfo withStrongestOnly(BattleInfo record);

/// The first time that the player fought a level.
struct FirstTry {
    LevelChoice level;
    int day = 0;
    int playerLevel = 0;
    double fightValue = 0;
    BattleInfo record;
    Odds odds;
    /// What the strongest hero alone would have won.
    double alone = 0;
    /// How many times as strong the enemies may be for the odds that such a level should have.
    double room = 0;
    int tries = 0;
    /// The day of the victory, 0 without one.
    int wonOn = 0;

    /// Every third level has a general.
    bool isBoss() const { return numberInChapter(level.LevelId) % 3 == 0; }
};

/// How a day ended.
struct DayEnd {
    int day = 0;
    int level = 0;
    int chapter = 0;
    double staminaSpent = 0;
    double gold = 0;
    double food = 0;
    double diamonds = 0;
    double fightValue = 0;
    /// Whether the player's level lets them go on with the campaign.
    bool mayGoOn = true;
    /// What came in of each currency until then, and what was there.
    std::map<std::string_view, double> earned, owned;
    /// The day's tasks for newcomers that weren't done.
    std::vector<std::string> missedTasks;
};

/// A model player's days: three visits, each until the stamina is used up, and between and after them all
/// other ways to play.
class Journey {
public:
    /// What is measured of each level at its first try. Its `room` takes longest.
    enum class Measures { Nothing, Odds, Room };
    /// Another seed is another player, who draws other heroes.
    Journey(Raises raises, Measures measures, int seed, Start start = Start::Beginner);

    void playDay();
    /// Plays only the ways beside the campaign for a day, with the heroes and the level of somebody else.
    void playDayAs(const GameData& other);
    /// Tries each level of these chapters with the heroes as they stand, whether they win or not.
    void meet(int firstChapter, int lastChapter);

    const std::vector<FirstTry>& tries() const { return tries_; }
    const std::vector<DayEnd>& days() const { return days_; }
    const std::vector<ModeLog>& modes() const { return outing_.logs(); }
    /// The next levels of the campaign, without what is only repeated.
    const ModeLog& campaign() const { return campaign_; }
    ModelPlayer& player() { return player_; }
    const ModelPlayer& player() const { return player_; }
    /// What the players who met this boss would win two chapters further on; nothing where they haven't been.
    std::optional<double> ahead(const FirstTry& boss) const;

private:
    void visit();
    /// False where there is nothing to fight.
    bool fightOn(std::set<int>& lostToday);
    bool fightHarderLevels(std::set<int>& lostToday);
    bool replay();
    int timesFor(const LevelChoice& level);
    bool fight(const LevelChoice& level);
    FirstTry& firstTry(const LevelChoice& level, const BattleInfo& record);
    void grow(bool afterDefeat = false);
    /// Also by what takes its time: once a visit.
    void growThoroughly();
    void noteDay();
    /// The first that isn't won; nothing after the last.
    std::optional<LevelChoice> nextLevel();

    const Raises raises_;
    const Measures measures_;
    ManualServerClock clock_{kOrdinaryNoon};
    LocalServer server_;
    ModelPlayer player_;
    Outing outing_{player_, clock_};
    ModeLog campaign_{.name = "campaign", .isFixed = true};
    std::vector<FirstTry> tries_;
    std::vector<DayEnd> days_;
    int day_ = 1;
    int grownAt_ = 0;
    int replays_ = 0;
};
