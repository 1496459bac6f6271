#pragma once
#include "tables/bag/BagEnums.h"
#include "tables/common/Award.h"

struct qyForceSetRecord;

/// A place in the game that gives an item.
struct qyItemWay {
    EItemGetWayType wayType{};
    /// The difficulty, chapter and level of a campaign way; 0 for every other.
    int levelType = 0;
    int forceId = 0;
    int levelId = 0;
    ECommonAwardType itemType{};
};

/// Where things can be had. The `WAYS` of each feature enter them once all tables are loaded.
class qyGetWayItemTable {
public:
    /// The ways of an item or hero by their kind, and of one kind as they were entered.
    const std::vector<qyItemWay>& getWays(int awardId) const;

    /// The drops of a campaign level. Of the normal ones only a general level's count.
    void addItem(const qyForceSetRecord& level);
    /// Once for each kind of place.
    void addItemNewWaysShop(int awardId, EItemGetWayType way, ECommonAwardType awardType);
    void addItem(EItemGetWayType way, const Award& award) {
        addItemNewWaysShop(award.awardId, way, award.awardType);
    }

private:
    void add(int awardId, const qyItemWay& way);

    std::unordered_map<int, std::vector<qyItemWay>> itemWays_;
};
inline qyGetWayItemTable g_GetWayItemTable;
