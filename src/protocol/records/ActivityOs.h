#pragma once
#include "base/data/Described.h"
#include "tables/common/ClaimState.h"

/// The seven days after a server's opening, as far as the client asks for them.
struct ActivityOs {
    static constexpr const char* kToldAs = "ActivityOs";

    struct Base {
        /// The seconds that are left.
        double LeftTm = 0;
    };
    struct Row {
        ClaimState State{};
    };
    struct Logins {
        std::vector<Row> LoginAwardList;
    };
    Base OsBaseInfo;
    Logins LoginAward;
    std::vector<Row> StarAward, LevelAward, PataAward, ArenaAward, FVAward, RechargeAward;
};
BOOST_DESCRIBE_STRUCT(ActivityOs::Base, (), (LeftTm))
BOOST_DESCRIBE_STRUCT(ActivityOs::Row, (), (State))
BOOST_DESCRIBE_STRUCT(ActivityOs::Logins, (), (LoginAwardList))
BOOST_DESCRIBE_STRUCT(ActivityOs, (),
                      (OsBaseInfo, LoginAward, StarAward, LevelAward, PataAward, ArenaAward, FVAward,
                       RechargeAward))
