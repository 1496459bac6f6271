#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"
#include "tables/legionwar/LegionWarEnums.h"

/// The rules of the legions' war. Pauses are in seconds.
struct LegionWarSettings {
    /// A point with up to `max` players is as crowded as that.
    struct Crowding {
        ELegionWarPointState state{};
        int max = 0;
    };
    /// What happens at a point goes so many times as fast there.
    struct Pace {
        ELegionWarPointState state{};
        double rate = 1;
    };
    /// What deeds earn. A series of victories earns more with each, up to the last entry.
    struct Merits {
        int attackWin = 0, attackFail = 0, defendWin = 0, killBoss = 0, resGain = 0;
        std::vector<int> killSeries;
    };
    struct Gathering {
        int maxNum = 0;
        /// Between two gatherings, and until another one comes back.
        int gainCD = 0, recoverCD = 0;
    };
    struct BossFight {
        std::vector<Award> fightAward;
    };

    int actionPowerMaxNum = 0;
    int attackMaxNum = 0;
    /// The rest at home, and the diamonds that end it.
    int backCityCD = 0;
    int reviveDiamond = 0;
    /// From one point to the next.
    int moveCD = 0;
    /// After a fight.
    int protectCD = 0;
    double winForceScoreMax = 0;
    std::vector<Crowding> pointState;
    std::vector<Pace> occupySpeed, scoreSpeed, resGainSpeed;
    Merits dkp;
    Gathering resGain;
    std::vector<Award> attackAwardList;
    BossFight bossFight;

    /// A force that has so much has won.
    bool isWonWith(double score) const { return score >= winForceScoreMax; }
};
BOOST_DESCRIBE_STRUCT(LegionWarSettings::Crowding, (), (state, max))
BOOST_DESCRIBE_STRUCT(LegionWarSettings::Pace, (), (state, rate))
BOOST_DESCRIBE_STRUCT(LegionWarSettings::Merits, (),
                      (attackWin, attackFail, defendWin, killBoss, resGain, killSeries))
BOOST_DESCRIBE_STRUCT(LegionWarSettings::Gathering, (), (maxNum, gainCD, recoverCD))
BOOST_DESCRIBE_STRUCT(LegionWarSettings::BossFight, (), (fightAward))
BOOST_DESCRIBE_STRUCT(LegionWarSettings, (),
                      (actionPowerMaxNum, attackMaxNum, backCityCD, reviveDiamond, moveCD, protectCD,
                       winForceScoreMax, pointState, occupySpeed, scoreSpeed, resGainSpeed, dkp, resGain,
                       attackAwardList, bossFight))

extern LegionWarSettings m_kLegionWarBasetable;
