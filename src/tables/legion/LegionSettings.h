#pragma once
#include "base/data/Described.h"
#include "base/util/Durations.h"
#include "tables/common/Award.h"
#include "tables/hero/HeroEnums.h"

/// What a legion's affairs cost and bring. Prices are in diamonds where they don't say otherwise.
struct LegionSettings {
    struct Renaming {
        int costDiamond = 0;
        /// The legion keeps its name so long, or pays to have another one at once.
        int cdHour = 0, clearCDCostDiamond = 0;

        std::int64_t freeAgain(std::int64_t renamed) const { return renamed + cdHour * kHour; }
    };
    struct IconChange {
        int costDiamond = 0;
    };

    struct Donation {
        int cost = 0;
        /// What it brings the building, and its giver.
        int exp = 0, legionMoney = 0;
    };
    struct Donations {
        int dailyCount = 0;
        Donation gold, diamond;

        const Donation& in(ECommonAwardType currency) const {
            return currency == ECommonAwardType::Diamond ? diamond : gold;
        }
    };

    struct TrainMode {
        int modeType = 0;
        int needHour = 0;
        int needMoney = 0;
        ECommonAwardType needMoneyType{};
        /// The skill points that it brings.
        int point = 0;

        Award price(int heroes = 1) const { return {needMoneyType, 0, needMoney * heroes}; }
    };
    struct Training {
        std::vector<TrainMode> trainMode;

        /// Of type 0 where there is no such mode.
        TrainMode mode(int type) const {
            const auto found = std::ranges::find(trainMode, type, &TrainMode::modeType);
            return found == trainMode.end() ? TrainMode{} : *found;
        }
    };

    struct Blessing {
        EAttrType attrType{};
    };
    struct Blessings {
        std::vector<Blessing> attrList;
    };

    /// A day's.
    struct RedPackets {
        int gainNum = 0, sendNum = 0;
    };

    struct BossBuff {
        int buffId = 0;
        int costDiamond = 0;
    };
    struct Bosses {
        int dailyFightNum = 0;
        std::vector<BossBuff> BuffBuy;

        std::vector<Award> priceOf(const std::vector<int>& buffs) const {
            int diamonds = 0;
            for (const BossBuff& offer : BuffBuy)
                diamonds += offer.costDiamond * static_cast<int>(std::ranges::count(buffs, offer.buffId));
            return {{ECommonAwardType::Diamond, 0, diamonds}};
        }
    };

    struct LuckyAward {
        int headCount = 0;
        std::vector<Award> award;
    };
    struct LuckyCat {
        /// Whose head the reels show.
        int heroTemplateId = 0;
        /// Games go on so many times for nothing, and then at these prices. The last one holds for ever.
        int freeNum = 0;
        std::vector<int> costDiamond;
        /// The chance of a head on each reel, in percent.
        std::vector<int> rate;
        std::vector<LuckyAward> levelAward;

        /// Of going on once more.
        int priceAfter(int continued) const {
            if (continued < freeNum || costDiamond.empty()) return 0;
            const auto paid = static_cast<std::size_t>(continued - freeNum);
            return costDiamond[std::min(paid, costDiamond.size() - 1)];
        }
        std::vector<Award> awardFor(int heads) const {
            const auto found = std::ranges::find(levelAward, heads, &LuckyAward::headCount);
            return found == levelAward.end() ? std::vector<Award>() : found->award;
        }
    };

    struct Dinner {
        int startHour = 0, endHour = 0;
        /// Of a luxury share.
        int diamondGainCost = 0;
        /// Until then officers could open parties themselves.
        std::string lastOpenDay;
    };

    /// Who may found one.
    static constexpr int kLowestVip = 5;
    int createDiamond = 0;
    /// The levels from which a legion may let players join.
    static constexpr int kLowestTerm = 1, kHighestTerm = 60;
    /// The flags among which a legion chooses.
    std::vector<int> legionhead;
    /// Who has left a legion joins none for so long, or pays.
    int quitCDHour = 0, clearCDDiamond = 0;
    /// In hours.
    int leaderChangeCD = 0;
    int dailyKickLimit = 0;
    Renaming nameChange;
    IconChange iconChange;
    Donations donate;
    Training train;
    Blessings bless;
    RedPackets hongbao;
    Bosses legionBoss;
    LuckyCat rolling;
    Dinner dinner;
};
BOOST_DESCRIBE_STRUCT(LegionSettings::Renaming, (), (costDiamond, cdHour, clearCDCostDiamond))
BOOST_DESCRIBE_STRUCT(LegionSettings::IconChange, (), (costDiamond))
BOOST_DESCRIBE_STRUCT(LegionSettings::Donation, (), (cost, exp, legionMoney))
BOOST_DESCRIBE_STRUCT(LegionSettings::Donations, (), (dailyCount, gold, diamond))
BOOST_DESCRIBE_STRUCT(LegionSettings::TrainMode, (), (modeType, needHour, needMoney, needMoneyType, point))
BOOST_DESCRIBE_STRUCT(LegionSettings::Training, (), (trainMode))
BOOST_DESCRIBE_STRUCT(LegionSettings::Blessing, (), (attrType))
BOOST_DESCRIBE_STRUCT(LegionSettings::Blessings, (), (attrList))
BOOST_DESCRIBE_STRUCT(LegionSettings::RedPackets, (), (gainNum, sendNum))
BOOST_DESCRIBE_STRUCT(LegionSettings::BossBuff, (), (buffId, costDiamond))
BOOST_DESCRIBE_STRUCT(LegionSettings::Bosses, (), (dailyFightNum, BuffBuy))
BOOST_DESCRIBE_STRUCT(LegionSettings::LuckyAward, (), (headCount, award))
BOOST_DESCRIBE_STRUCT(LegionSettings::LuckyCat, (), (heroTemplateId, freeNum, costDiamond, rate, levelAward))
BOOST_DESCRIBE_STRUCT(LegionSettings::Dinner, (), (startHour, endHour, diamondGainCost, lastOpenDay))
BOOST_DESCRIBE_STRUCT(LegionSettings, (),
                      (createDiamond, legionhead, quitCDHour, clearCDDiamond, leaderChangeCD, dailyKickLimit,
                       nameChange, iconChange, donate, train, bless, hongbao, legionBoss, rolling, dinner))

extern LegionSettings m_kLegionBaseCfg;
