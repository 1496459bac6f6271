#pragma once
#include "base/data/Described.h"
#include "base/text/TimeText.h"
#include "tables/common/Award.h"
#include "tables/common/stepAt.h"
#include "tables/world/WorldEnums.h"

/// The world map, but for its places. Waits are in seconds.
struct WorldSettings {
    /// From a box of the design data: the set, and how often to draw.
    using BoxDraws = std::vector<int>;

    /// What may wait on a blank place.
    struct Special {
        EWorldSpecialNode type{};
        double weight = 0;
        int dailyLimit = 0;
        std::string desc;
    };
    struct FingerGame {
        int gold = 0;
    };
    struct Caravan {
        BoxDraws itemBox;
        /// How strong its owner is, at least and at most, as a share.
        std::vector<double> difficult;
    };
    /// By how many were asked the way to the tombs before.
    struct Clue {
        std::vector<int> hitRate, foodCost;
    };
    struct Merchant {
        int expireSecond = 0;
    };
    struct TreasureBox {
        BoxDraws itemBox;
    };
    struct Specials {
        std::vector<Special> list;
        FingerGame faceWorld;
        Caravan horseCar;
        Clue bgzAnswer;
        Merchant worldShop;
        TreasureBox awardBox;
    };

    /// Until a resource point has other defenders, and the diamonds that end the wait.
    struct Resources {
        int refreshCD = 0, clearCDCost = 0;
    };
    struct Tasks {
        /// Each raise of the chance that a team's award is doubled.
        std::vector<int> addRateCost;
    };

    Specials special;
    Resources res;
    Tasks task;
};
BOOST_DESCRIBE_STRUCT(WorldSettings::Special, (), (type, weight, dailyLimit, desc))
BOOST_DESCRIBE_STRUCT(WorldSettings::FingerGame, (), (gold))
BOOST_DESCRIBE_STRUCT(WorldSettings::Caravan, (), (itemBox, difficult))
BOOST_DESCRIBE_STRUCT(WorldSettings::Clue, (), (hitRate, foodCost))
BOOST_DESCRIBE_STRUCT(WorldSettings::Merchant, (), (expireSecond))
BOOST_DESCRIBE_STRUCT(WorldSettings::TreasureBox, (), (itemBox))
BOOST_DESCRIBE_STRUCT(WorldSettings::Specials, (),
                      (list, faceWorld, horseCar, bgzAnswer, worldShop, awardBox))
BOOST_DESCRIBE_STRUCT(WorldSettings::Resources, (), (refreshCD, clearCDCost))
BOOST_DESCRIBE_STRUCT(WorldSettings::Tasks, (), (addRateCost))
BOOST_DESCRIBE_STRUCT(WorldSettings, (), (special, res, task))

extern WorldSettings m_kWorldBaseCfg;
/// The same as it was read, with keys in the place of texts.
extern WorldSettings kWorldBaseTable;

/// The world boss: its days and hours, what fights cost and what they bring.
struct WorldBossSettings {
    struct Moment {
        std::string time;

        /// Since midnight.
        double seconds() const { return qyUtil::GetTimeByStr(time); }
    };
    struct MoreFights {
        std::vector<int> costDiamondList;
    };
    struct Bosses {
        std::vector<int> boss;
    };
    struct Awards {
        std::vector<Award> award;
    };
    struct AwardLists {
        Awards killBossAward, partakeAward;
    };
    /// What inspires the player's heroes, for so many fights.
    struct Buff {
        int id = 0;
        int count = 0;
        std::string desc;
    };

    /// 7 or 0 is a Sunday.
    std::vector<int> weekday;
    /// The countdown begins with the first of them.
    Moment showStartTime, startTime, endTime;
    /// A day's fights, and the seconds between them.
    int fightCount = 0, fightCountCD = 0;
    int clearCDCostDiamond = 0, InspireCostDiamond = 0;
    MoreFights buyFightCount;
    Bosses bossList;
    AwardLists awardList;
    std::vector<Buff> buffList;

    /// Mondays are 1.
    bool comesOn(int day) const {
        return std::ranges::any_of(weekday, [day](int each) { return each % 7 == day % 7; });
    }
    /// Of another fight, after so many bought today.
    int fightPrice(int bought) const { return stepAt(buyFightCount.costDiamondList, bought); }
};
BOOST_DESCRIBE_STRUCT(WorldBossSettings::Moment, (), (time))
BOOST_DESCRIBE_STRUCT(WorldBossSettings::MoreFights, (), (costDiamondList))
BOOST_DESCRIBE_STRUCT(WorldBossSettings::Bosses, (), (boss))
BOOST_DESCRIBE_STRUCT(WorldBossSettings::Awards, (), (award))
BOOST_DESCRIBE_STRUCT(WorldBossSettings::AwardLists, (), (killBossAward, partakeAward))
BOOST_DESCRIBE_STRUCT(WorldBossSettings::Buff, (), (id, count, desc))
BOOST_DESCRIBE_STRUCT(WorldBossSettings, (),
                      (weekday, showStartTime, startTime, endTime, fightCount, fightCountCD,
                       clearCDCostDiamond, InspireCostDiamond, buyFightCount, bossList, awardList, buffList))

extern WorldBossSettings m_kWorldBossCfg;
