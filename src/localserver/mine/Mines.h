#pragma once
#include "localserver/Note.h"
#include "localserver/ServerLog.h"
#include "localserver/Servers.h"
#include "localserver/combat/Rival.h"
#include "protocol/records/MineWar.h"
#include "tables/mine/qyMinebuffTable.h"
#include "tables/mine/qyMinenodeTable.h"

/// The war for the mines as this player has left it. Only the player moves anybody.
struct MineWarState {
    struct Holder {
        ToldId PlayerId;
        std::int64_t Since = 0;
    };
    struct Garrison {
        int PointId = 0;
        /// In the places 1 to 4.
        std::vector<Holder> Holders;
    };
    /// A point of another server that was destroyed.
    struct Ruin {
        int ServerId = 0;
        int PointId = 0;
        std::int64_t RepairTm = 0;
    };

    MineWarBaseInfo BaseInfo;
    int BoughtToday = 0;
    int Score = 0;
    bool TookFreePlaceToday = false;
    /// On the player's own server; empty until the player first looks.
    std::vector<Garrison> Garrisons;
    std::vector<Ruin> Ruins;
    /// The player's fight value as the day began: by it those of other servers measure themselves.
    double FVOfToday = 0;
    /// The latest first.
    std::vector<ServerLogEntry> LogList;
};
BOOST_DESCRIBE_STRUCT(MineWarState::Holder, (), (PlayerId, Since))
BOOST_DESCRIBE_STRUCT(MineWarState::Garrison, (), (PointId, Holders))
BOOST_DESCRIBE_STRUCT(MineWarState::Ruin, (), (ServerId, PointId, RepairTm))
BOOST_DESCRIBE_STRUCT(MineWarState, (),
                      (BaseInfo, BoughtToday, Score, TookFreePlaceToday, Garrisons, Ruins, FVOfToday,
                       LogList))
extern const Note<MineWarState> kMines;

constexpr std::size_t kPlacesAtAPoint = 4;

std::string mineName(int pointId);

/// Fills the map when the player first looks, and brings back the attacks that time has given.
void enterMines(Role& role);

/// Who holds a point, on whichever server.
std::vector<MineWarState::Holder> holdersOf(const Role& role, int serverId, int pointId);
/// One of them as they come to its defence.
Rival defenderOf(const Role& role, int serverId, const GameData& holder);
/// Null for a point that nobody can hold.
MineWarState::Garrison* garrisonAt(Role& role, int pointId);
/// When a destroyed point stands again; 0 for one that stands.
std::int64_t repairTime(const Role& role, int serverId, int pointId);
bool isProtected(const MineWarState::Holder& holder);

/// Other servers can be raided in these hours only.
bool isRaidingTime();
std::vector<MineServer> mineServers(const Role& role);
/// Whether a point lies in the row or column that an altar helps.
bool helps(const qyMinebuffRecord& altar, int pointId);

/// The player takes the place of who was beaten, or a free one at the end, and leaves the old one with all
/// that has gathered there: they are given that, and it is answered.
std::vector<Award> takePlace(Role& role, int pointId, const ToldId& beatenId = {});
/// Empties the store of the player's point: gives what was there, and answers it.
std::vector<Award> collectOutput(Role& role);

/// By the number of its text, "mineWarLog.temp.N".
void logMines(Role& role, int textNumber, const Value::List& values);

// As the client is told.
Value mineWarData(Role& role);
/// With one point in detail.
Value mineWarDataAt(Role& role, int pointId);
MineMap mapOf(const Role& role, int serverId);
MinePointDetail pointDetail(const Role& role, int serverId, int pointId);
