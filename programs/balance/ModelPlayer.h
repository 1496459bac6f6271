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
    /// What the enemies lost of their hit points, in per cent.
    int hurt = 0;

    bool isWon() const { return stars > 0; }
};

/// The player's side casts its ultimates by itself.
BattleCourse fightOut(const BattleInfo& record, BattleOptions options);
/// Fights by the campaign's rules.
BattleCourse fightLevel(BattleInfo record, std::int64_t seed, ELevelType difficulty);

/// When somebody raises heroes: levels, qualities, stars, skills, equipment and techs. Without that they only
/// grow by their victories.
enum class Raises {
    Always,
    /// Who only follows the finger does it when a defeat advises it.
    AfterDefeats,
};

/// Somebody who plays by requests alone, as a client would send them: takes every award in reach, raises five
/// heroes with all that there is, and fights the battles that the server sends. Buys nothing.
class ModelPlayer {
public:
    ModelPlayer(LocalServer& server, const std::string& name);

    void signIn();
    /// Once a day; what tasks count but a model doesn't play. It goes without the gains.
    void doChores();
    void takeAwards();
    /// With `raises` unset they only line up.
    void growHeroes(bool raises);

    /// Those of a day's tasks for newcomers that aren't done.
    std::vector<std::string> missingNewcomerTasks(int day);

    Role& role() { return *server_.game().findRole(ticket_["AccountId"].text()); }
    double stamina() { return role().game.Wealth[ECommonAwardType::Tili]; }

    /// The battle that the server sends for a level; nothing when it refuses.
    std::optional<BattleInfo> begin(const LevelChoice& level);
    /// Fights it and tells the server.
    BattleCourse finish(const LevelChoice& level, const BattleInfo& record);
    /// Any other battle: asks for it, fights it and reports it. Nothing when the server refuses.
    std::optional<BattleCourse> fight(MSG_ID start, MSG_ID report, const Value& terms, BattleOptions options);
    /// So many more victories at a level that was won with three stars; false when the server refuses.
    bool sweep(const LevelChoice& level, int times);

    /// The answer's data; nothing when it is refused.
    std::optional<Value> ask(MSG_ID request, const Value& body = Value::record());

private:
    void report(MSG_ID request, Value result, const BattleInfo& record, const BattleCourse& course);
    void takeTaskAwards();
    void takeDailyAwards();
    void takeNewcomerAwards();
    void takeLevelAwards();
    void drawHeroes();
    void composeAll();
    void chooseFighters();
    void raise(int hero);
    void raiseSkills(int hero);
    void dress(int hero);
    void raiseEquipment();
    void study();

    LocalServer& server_;
    Value ticket_;
    std::shared_ptr<GameSession> session_ = std::make_shared<GameSession>();
    int nextLevelGift_ = 10;
    int nextChapterAward_ = 1;
};
