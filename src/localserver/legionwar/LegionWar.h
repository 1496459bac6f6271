#pragma once
#include "localserver/Ending.h"
#include "localserver/Note.h"
#include "localserver/ServerLog.h"
#include "localserver/legionwar/WarCalendar.h"
#include "protocol/ErrorCode.h"
#include "protocol/records/LegionWarRecords.h"

// The legions' war as each player finds it: the legions of the cast fight it out by themselves, move from
// point to point and take them, and try the player's strength.

struct LegionWar {
    struct Point {
        int PointId = 0;
        /// 0 while nobody holds it.
        int OccupyForceId = 0;
        /// The shares that the forces have taken, together at most 1.
        double Red = 0, Blue = 0;
    };
    /// One of the cast whom the player has beaten, at home until then.
    struct Beaten {
        ToldId PlayerId;
        std::int64_t UntilTm = 0;
    };

    /// These name the war: with another calendar or another legion all begins anew.
    std::int64_t ApplyStartTm = 0;
    int LegionId = 0;
    /// The side of the player's legion; 0 while it has none.
    int ForceId = 0;

    /// The fighting has been worked out up to here.
    std::int64_t AdvancedTm = 0;
    std::vector<Point> Points;
    double RedScore = 0, BlueScore = 0;
    std::vector<Beaten> AtHome;

    WarSelfInfo Self;
    WarDefeat Defeat;
    /// After a fight nobody may attack the player until then.
    std::int64_t ProtectTm = 0;
    int MarkPoint = 0;
    /// What the player has done in it; `Series` counts the victories since the last defeat.
    int Attacks = 0, Kills = 0, Defends = 0, Series = 0;
    std::vector<WarBuff> BuffList;
    /// The latest first.
    std::vector<ServerLogEntry> BuffLog, SelfLog;
    bool IsPaid = false;

    ELegionWarState state() const;
    double scoreOf(int forceId) const { return forceId == kRedForce ? RedScore : BlueScore; }
    int winner() const { return RedScore >= BlueScore ? kRedForce : kBlueForce; }
    bool isDecided() const;
    /// By how much a buff changes its subject: 1 while it doesn't work.
    double factorOf(int buffId) const;
    /// The player has arrived where they were going.
    bool hasArrived() const { return !Self.isMarching(static_cast<double>(AdvancedTm)); }
};
BOOST_DESCRIBE_STRUCT(LegionWar::Point, (), (PointId, OccupyForceId, Red, Blue))
BOOST_DESCRIBE_STRUCT(LegionWar::Beaten, (), (PlayerId, UntilTm))
BOOST_DESCRIBE_STRUCT(LegionWar, (),
                      (ApplyStartTm, LegionId, ForceId, AdvancedTm, Points, RedScore, BlueScore, AtHome, Self,
                       Defeat, ProtectTm, MarkPoint, Attacks, Kills, Defends, Series, BuffList, BuffLog,
                       SelfLog, IsPaid))

extern const Note<LegionWar> kLegionWar;

/// Brings the war up to this moment. Every service begins with it.
LegionWar& enterWar(Role& role);
/// The player's legion is on that side from now on.
void takeSide(LegionWar& war, int forceId);
/// Why the player can't act on the map now; nothing when they can.
std::optional<EErrorCode> whyNotAct(const LegionWar& war);
/// Sends the player home, to rest there.
void goHome(LegionWar& war);

/// By the number of its text, "legionWar.logtemp.type.N".
void logWar(std::vector<ServerLogEntry>& log, int textNumber, const Value::List& values);

// As the client is told.
LegionWarBaseInfo warBaseInfo(const Role& role);
LegionWarDetail warDetail(const Role& role);
/// The answer where nothing else has changed.
Value withWarDetail(const Role& role);
/// A war that the player has seen gives way to the next, or they leave their legion.
using OnWarOver = Ending<struct WarOverMoment>;
/// Adds to that what has a file of its own.
using OnWarDetail = Hook<struct WarDetailMoment, const Role&, LegionWarDetail&>;
