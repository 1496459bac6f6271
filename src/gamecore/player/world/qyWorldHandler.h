#pragma once
#include <set>

#include "protocol/records/WorldBoss.h"
#include "protocol/records/WorldInfo.h"
#include "tables/world/qyWorldNodeTable.h"

/// A cell of the world map.
struct WorldCell {
    int x = 0;
    int y = 0;

    auto operator<=>(const WorldCell&) const = default;
};

/// The player's lands on the world map, and what the world boss is to them.
class qyWorldHandler {
public:
    /// Nothing until the server has been asked.
    std::optional<WorldInfo> worldInfo;
    /// The cells of all open places.
    std::set<WorldCell> openGridList;
    Value worldLogList;
    /// The answer to the last place opened, from which the map makes its mark.
    Value WorldUnlockAckData;
    /// A resource point that others have changed and the player hasn't looked at since; 0 for none.
    int changeNodeId = 0;
    /// The resource point that the tutorial fights for.
    int fightResNodeId = 0;
    /// Places can be opened that the player hasn't seen on the map yet.
    bool needRefreshOpenDlg = false;
    /// A place there needs the player. Counted anew every second.
    bool worldhasNotify = false;
    /// Seconds until everything can be gathered at once again.
    int fastgetResCoolTm = 0;
    /// The heroes that are to go on the next task.
    std::vector<int> wndTaskHeroSelList;

    // The world boss; nothing until the server has been asked.
    std::optional<WorldBoss::Boss> worldBossInfo;
    std::optional<WorldBoss::Self> worldBossSelfInfo;
    std::vector<WorldBoss::Buff> worldBossBuffList;
    /// The damage of the last fight.
    double worldbossHit = 0;

    void onSecond(double passed);

    // --- what answers bring. Without the world's state, and for anything but the record or list that they
    // --- ask for, they change nothing.
    void updateWorldInfo(const Value& info);
    void updateUnlockInfo(const Value& unlocked);
    void updateWorldViewNodeList(const Value& nodes);
    void updateWorldHoldNodeList(const Value& nodes);
    void updateWorldViewNode(const Value& node);
    void updateWorldHoldNode(const Value& node);
    void delNodeFromViewNodeList(int nodeId);
    void updateGodDomainNode(const Value& node);
    void updateWorldTaskInfoById(const Value& task);
    void updateWorldSpecialInfo(const Value& lists);
    void updateWorldBgzInfo(const Value& clue);
    void updateWorldFaceInfo(const Value& games);
    void updateWorldHorseCarInfo(const Value& caravans);
    void updateWorldAwardBoxInfo(const Value& boxes);
    void updateWorldSettleList(const Value& list);
    /// The merchant has left.
    void resetWorldShopInfo();
    // Those of the world boss take what the answer tells of it, or forget what it doesn't.
    void updateWorldBossInfo(const Value& answer);
    void updateWorldBossSelfInfo(const Value& answer);
    void updateWorldBossBuffList(const Value& answer);

    // --- places
    /// None while the server has yet to tell.
    std::vector<int> openPlaces() const { return worldInfo ? worldInfo->NodeList : std::vector<int>(); }
    bool isNodeOpenById(int nodeId) const;
    /// Nothing for a place that doesn't exist.
    static std::optional<int> getNodeOpenTechLv(int nodeId);
    static bool nodeCanOpen(int neededLevel, int level) { return neededLevel <= level; }
    static int scoutLevel();
    /// The lowest level above the scouts' own that opens a place; 100 when they can open all.
    static int getNextOpenNeedTechlv();

    bool isNodeOpenByIndex(int x, int y) const { return openGridList.contains({x, y}); }
    /// The place that covers a cell.
    static std::optional<int> getNodeIdByIndex(int x, int y);
    static std::vector<WorldCell> getNodeIndexById(int nodeId);

    // --- what stands there; null where nothing does
    const WorldInfo::ViewNode* getViewNode(int nodeId) const {
        return find(&WorldInfo::ViewNodeList, nodeId);
    }
    const WorldInfo::HoldNode* getHoldNode(int nodeId) const {
        return find(&WorldInfo::HoldNodeList, nodeId);
    }
    const WorldInfo::TaskNode* getWorldTaskInfoById(int nodeId) const {
        return find(&WorldInfo::TaskList, nodeId);
    }
    const WorldInfo::GodDomain* getWorldDomainInfoById(int nodeId) const {
        return find(&WorldInfo::GodDomainList, nodeId);
    }
    const WorldInfo::FaceGame* getFaceDataById(int nodeId) const {
        return find(&WorldInfo::FaceList, nodeId);
    }
    const WorldInfo::HorseCar* getWorldHorseInfoById(int nodeId) const {
        return find(&WorldInfo::HorseCarList, nodeId);
    }
    std::optional<EWorldNodeOccupyType> getWorldResTypeByNodeId(int nodeId) const;

    struct Filling {
        double held = 0;
        double full = 0;
    };
    /// The seconds for which a held resource point has gathered, and those that fill its store.
    Filling getHoldAndFullSecondsByNodeId(int nodeId) const;
    /// How much that is.
    double gatheredAt(int nodeId) const;
    double getWorldShopLessTimeByNodeId() const;

    /// The heroes that are away on tasks.
    std::vector<int> getWordTaskCanNotSelheroList() const;
    bool hasHeroFight() const;

    // --- what waits for the player
    bool hasNewNodeCanOpen() const;
    bool hasNotiFyResNode() const;
    bool hasNotiFyResNodeById(int nodeId) const;
    bool hasNotiFyTaskNode() const;
    bool hasNotiFyTaskNodeById(int nodeId) const;
    bool hasNotiFyWorldBossNode() const;

    bool isWorldBossDead() const { return worldBossInfo && worldBossInfo->DeadTm != 0; }
    /// By the server's weekday.
    static bool isWorldBossDay();

    /// The place to show when the state of the world is known; 0 for none.
    int awaitedNodeId = 0;

private:
    template <class Entry>
    const Entry* find(std::vector<Entry> WorldInfo::* list, int nodeId) const {
        return worldInfo ? entryAt((*worldInfo).*list, nodeId) : nullptr;
    }
    template <class Entry>
    void replaceList(std::vector<Entry> WorldInfo::* list, const Value& with);
    enum class Unknown { Ignored, Added };
    template <class Entry>
    void put(std::vector<Entry> WorldInfo::* list, const Value& entry, Unknown unknown);
    void refreshOpenGrid();
    bool isWaiting(const WorldInfo::HoldNode& node) const;
    bool isWaiting(const WorldInfo::TaskNode& task) const;
    bool hasNotify() const;
};
