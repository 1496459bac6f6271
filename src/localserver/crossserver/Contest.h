#pragma once
#include "localserver/Ending.h"
#include "localserver/Note.h"
#include "localserver/ServerLog.h"
#include "localserver/combat/Rival.h"
#include "protocol/records/CrossServerDetail.h"

/// The contest as this player has left it. Only the player's own fights move anybody.
struct Contest {
    /// One of the cast, and the fight value with which they come.
    struct Opponent {
        ToldId PlayerId;
        double FV = 0;
    };

    int Season = 0;
    CrossServerDetail Detail;
    /// Whom the player may challenge now.
    std::vector<Opponent> Offered;
    /// Whom matches and races lead to: the same until they are fought.
    std::vector<Opponent> Next;
    /// By which those on the ladder measure themselves.
    double LadderFV = 0;
    /// Player ids, the best first; empty until the player has won a place.
    std::vector<ToldId> Ladder;
    int WorshipsToday = 0;
    /// The latest first.
    std::vector<ServerLogEntry> RaceLog;
    std::vector<ServerLogEntry> LadderLog;
};
BOOST_DESCRIBE_STRUCT(Contest::Opponent, (), (PlayerId, FV))
BOOST_DESCRIBE_STRUCT(Contest, (),
                      (Season, Detail, Offered, Next, LadderFV, Ladder, WorshipsToday, RaceLog, LadderLog))
extern const Note<Contest> kContest;

/// From this grade on the ladder is open. Who wins every fight reaches it in the first season within a day,
/// who wins every other one in the third at the latest. The rules name it.
constexpr int kLadderGrade = 7;

/// Brings the player's standing up to the present moment: the season, its phase, the fights that time gives
/// back. Every request begins with it.
Contest& enterContest(Role& role);

/// The office of the player's grade or place, and what reaching it for the first time brings: the awards are
/// given. The answer tells of both.
void takeOffice(Role& role, Value& answer);
/// The same, but for giving the awards.
std::vector<Award> reachOffice(Role& role, Value& answer);
/// A season that the player has seen closes.
using OnContestOver = Ending<struct ContestOverMoment>;

/// All player ids on the ladder, the best first. Those of the player's own server, whom the arena knows as
/// strong as they are, don't stand on it.
std::vector<ToldId> ladderOf(const Role& role);
/// 0 for who has no place.
int ladderRankOf(const Role& role, const ToldId& playerId);

/// One of the cast as all rankings tell them and the ladder brings them. Their place decides: so it is as hard
/// to reach for everybody, also for whom the grade lets up early. Without a place they are as strong as they
/// are.
Rival onLadder(const Role& role, const GameData& other);

/// By the number of its text, "crossServerLog.temp.N".
void logContest(std::vector<ServerLogEntry>& log, int textNumber, const Value::List& values);

// As the client is told.
/// The player's standing, office and season, which most answers bring.
void tellStanding(Role& role, Value& answer);
CrossServerBaseInfo contestSeason(const Role& role);
/// Another player, who may have a place on the ladder.
Contestant contestant(const Rival& rival, int ladderRank = 0);
