#pragma once
#include "tables/common/Award.h"
#include "tables/world/WorldEnums.h"
#include "tables/world/qyWorldNpcTable.h"

/// A place on the world map.
struct qyWorldNodeRecord {
    int id = 0;
    LocText name;
    EWorldNodeType nodeType{};
    int areaId = 0;
    /// The cells that it covers.
    std::vector<int> gridList;
    /// What opening it takes: the scouts' level and food.
    int needTechLevel = 0;
    int needFood = 0;
    /// The food that a battle there takes.
    int fightneedFood = 0;
    /// What a resource point yields in an hour, and how much it stores.
    Award resOut;
    int maxOut = 0;
    /// What a god domain adds to resource points around it, and takes off the fight value that tasks ask for.
    double addRatio = 0;
    double decreaseFight = 0;
    /// Its defenders, 0 for none.
    int npcId = 0;
    int taskId = 0;
    LocText desc;
    std::string texPath;
    /// From the upper left corner of the map.
    int pixelX = 0;
    int pixelY = 0;
    /// The tech that raises the yield.
    int resTechId = 0;

    bool hasOutput() const { return resOut != Award{}; }
};

class qyWorldNodeTable final : public KeyedTable<&qyWorldNodeRecord::id> {
public:
    /// The imperial city; null without one.
    const Record* maincityRecord = nullptr;

    auto getWorldNpcList(int nodeId) const {
        return g_WorldNpcTable.getOrEmpty(getOrEmpty(nodeId).npcId).heroList();
    }
    /// The talk with which the guide introduces a resource point.
    int getGuideTalkId(int nodeId) const {
        constexpr int kUsualTalk = 23002;
        const Record* node = getRecord(nodeId);
        return node ? node->resTechId : kUsualTalk;
    }
    /// The god domains, the first to open first.
    List getWorldNodeList() const {
        List domains = having(&Record::nodeType, EWorldNodeType::GodDomain);
        std::ranges::stable_sort(domains, {}, &Record::needTechLevel);
        return domains;
    }

private:
    void afterLoad() override {
        maincityRecord = nullptr;
        for (const Record& node : records_)
            if (node.nodeType == EWorldNodeType::MainCity) maincityRecord = &node;
    }
};
extern qyWorldNodeTable g_WorldNodeTable;
