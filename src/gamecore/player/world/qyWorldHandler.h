#pragma once
#include "base/data/Value.h"

/// The player's lands on the world map.
class qyWorldHandler {
public:
    /// Nothing until the server has been asked.
    Value worldInfo;
    /// A place there needs the player.
    bool worldhasNotify = false;
    /// Nothing until the server has been asked.
    Value worldBossInfo;
    /// The next line-up of another player that arrives is that of a horse race's rival.
    bool bworldHorseBaseFormationInfoReq = false;

    bool isWorldBossDead() const { return worldBossInfo["DeadTm"].truth(); }
    /// Gathers what a place of the player's has grown when it is full, else shows the place.
    void openWorldInfoRes(int nodeId) const;
    const Value& getWorldTaskInfoById(int nodeId) const {
        return worldInfo["TaskList"].entryWith("NodeId", nodeId);
    }
};
