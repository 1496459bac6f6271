#pragma once
#include "battle/BattleOptions.h"
#include "localserver/LocalServer.h"
#include "localserver/campaign/CampaignProgress.h"
#include "protocol/records/BattleInfo.h"

/// How a battle went for the player.
struct BattleCourse {
    int stars = 0;
    int heroesLost = 0;
    /// Hit points of the weakest in the end, in per cent.
    double closest = 100;
    int rounds = 0;
    double seconds = 0;
    /// What the enemies lost of their life, in per cent; of a boss that many fight, of its whole life.
    double hurt = 0;
    /// What such a boss lost.
    double damage = 0;
    /// All that the player's heroes dealt and took, healed or not.
    double dealt = 0, taken = 0;
    /// Not ended by the clock or the rounds while both sides stood.
    bool isDecided = true;

    bool isWon() const { return stars > 0; }
    bool operator==(const BattleCourse&) const = default;
};

/// The player's side casts its ultimates by itself.
BattleCourse fightOut(const BattleInfo& record, BattleOptions options);
/// Fights by the campaign's rules.
BattleCourse fightLevel(BattleInfo record, std::int64_t seed, ELevelType difficulty);

/// The same battle against enemies so many times as strong.
BattleInfo withEnemies(BattleInfo record, double strength);
/// How many times as strong they may be for that share of victories. Each step halves the range.
double roomFor(double wanted, const std::function<double(double strength)>& won, int steps = 7);

/// Currencies, items and fragments, by kind and number.
using Possessions = std::map<std::pair<ECommonAwardType, int>, double>;
Possessions ownedIn(const GameData& game);

/// Somebody who plays by requests alone, as a client would send them: takes every award in reach, and fights
/// the battles that the server sends. How it grows and what it does with a day lies beside it.
class ModelPlayer {
public:
    ModelPlayer(LocalServer& server, const std::string& name);

    void signIn();
    /// Once a day; what tasks count but a model doesn't play. It goes without the gains.
    void doChores();
    void takeAwards();
    void takeMails();

    /// Those of a day's tasks for newcomers that aren't done.
    std::vector<std::string> missingNewcomerTasks(int day);

    Role& role() { return *server_.game().findRole(ticket_["AccountId"].text()); }
    double stamina() { return role().game.Wealth[ECommonAwardType::Tili]; }

    /// The battle that the server sends for a level; nothing when it refuses.
    std::optional<BattleInfo> begin(const LevelChoice& level);
    /// Fights it and tells the server.
    BattleCourse finish(const LevelChoice& level, const BattleInfo& record);
    /// The same for any other battle.
    std::optional<BattleInfo> begin(MessageId start, const Value& terms);
    BattleCourse finish(MessageId reportedBy, const Value& terms, const BattleInfo& record,
                        const BattleOptions& options);
    /// So many more victories at a level that was won with three stars; false when the server refuses.
    bool sweep(const LevelChoice& level, int times);

    /// The answer's data; nothing when it is refused. The services serve the player without the game server,
    /// who would tell the client of every change and write it down: that takes ten times as long.
    std::optional<Value> ask(MessageId request, const Value& body = Value::record());

    /// All that came in, whatever became of it.
    Possessions earned;
    /// The same of the currencies, by the request that brought it, or the mail's title.
    std::map<std::pair<ECommonAwardType, std::string>, double> sources;

private:
    void noteGains(const GameData& before, const std::string& source);
    void report(MessageId request, Value result, const BattleInfo& record, const BattleCourse& course);
    void takeTaskAwards();
    void takeDailyAwards();
    void takeNewcomerAwards();
    void takeLevelAwards();

    /// Nobody else plays on this server.
    struct Neighbours : Players {
        Role* own = nullptr;
        Role* find(const ToldId& id) override { return own->game.BaseInfo.PlayerId == id ? own : nullptr; }
        std::vector<Role*> online() override { return {own}; }
        std::vector<const Role*> everybody() override { return {own}; }
        std::vector<ToldId> named(std::string_view, int) override { return {}; }
        bool isOnline(const ToldId& id) const override { return own->game.BaseInfo.PlayerId == id; }
        std::vector<std::pair<ToldId, Value>> shown(std::string_view) override { return {}; }
        Value shownBy(const ToldId&, std::string_view) override { return {}; }
        Role& shared() override { return own->server->shared(); }
    };

    LocalServer& server_;
    Neighbours neighbours_;
    Value ticket_;
    std::shared_ptr<GameSession> session_ = std::make_shared<GameSession>();
    int nextLevelGift_ = 10;
    int nextChapterAward_ = 1;
};
