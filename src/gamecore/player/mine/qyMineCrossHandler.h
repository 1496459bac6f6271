#pragma once
#include "base/data/ToldId.h"
#include "protocol/records/MineWar.h"
#include "protocol/records/ServerLogEntry.h"

/// The war for the mines, as the server last told it, and what the player is about to attack.
class qyMineCrossHandler {
public:
    // Nothing until the server was asked.
    std::optional<MineWarData> mineWarData;
    /// The map of the other server that the player looked at last.
    std::optional<MineMap> mineWarCrossServerData;
    std::vector<MineServer> mineWarServerListData;
    std::vector<ServerLogEntry> mineWarLogList;
    /// Who holds the point that was asked for last.
    std::optional<MinePointDetail> mineWarCurReqPointdata;

    static constexpr int kOwnServer = -1;
    /// Whose map is on the screen.
    int curServerId = kOwnServer;
    int pointId = -1;
    /// The place at that point, and who holds it.
    int fightIndex = 0;
    ToldId playerId;
    /// Whether a raid leaves the player's name, 1 or 0.
    int IsNtf = 0;
    /// The screens look as they do in times of feasts.
    bool bmineCross_huodong = true;

    bool isAtHome() const { return curServerId == kOwnServer; }
    /// The map on the screen; null until it was told.
    const MineMap* currentMap() const;
    /// How the player stands; null until it was told.
    const MineWarBaseInfo* own() const { return mineWarData ? &mineWarData->MineWarBaseInfo : nullptr; }
    /// What one more attack costs; 0 when none can be bought.
    int priceOfAttack() const;
    /// The server sells no more to this VIP level today, though it may go on naming a price.
    void noteSoldOut() { soldOut_ = present(); }
    /// The point at which the player holds a place, 0 for none.
    int getMyMineCrossNode() const { return own() ? own()->OccupyPointId : 0; }
    /// Null for a server that isn't in the list.
    const MineServer* getMineWarServerInfoById(int serverId) const;

    // What answers bring. What isn't there changes nothing, but the windows hear of it all the same.
    void updateMineWarData(const Value& data);
    void updateMineWarBaseInfo(const Value& own);
    void updateMineWarServerListData(const Value& list);
    void updateMineWarServerData(const Value& map);
    void updateMineWarLogData(const Value& log);
    void updatePointData(const Value& detail);

    /// A point on the screen stands again: it is to be drawn anew.
    void setMineWarInfoEmptyById(int point) const;

private:
    struct Terms {
        std::int64_t day = -1;
        int vipLevel = 0;
        bool operator==(const Terms&) const = default;
    };
    static Terms present();
    Terms soldOut_;
};
