#pragma once
#include "base/data/Described.h"
#include "base/util/Durations.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

// Activities that never end: members of `ActivityAct`. Those in which luck decides have files of their own.

/// DailySign: an award for every day on which the player signs in. A round has as many as there are awards.
struct SignIn {
    /// 0 as long as today's award waits.
    int SignToday = 1;
    int SignCount = 0;
    int LeftDays = 0;
    std::vector<Award> SignAward;
    int HeroTid = 0;

    int daysLeft() const { return static_cast<int>(SignAward.size()) - SignCount; }
    /// The next award; an empty one after the last.
    Award next() const { return daysLeft() > 0 ? SignAward[static_cast<std::size_t>(SignCount)] : Award(); }
};
BOOST_DESCRIBE_STRUCT(SignIn, (), (SignToday, SignCount, LeftDays, SignAward, HeroTid))

/// An entry of Tili: stamina at its hours, and for diamonds until midnight where it was missed.
struct Meal {
    enum class Stage { ToCome, Served, Missed, Eaten };

    int StartHour = 0;
    int EndHour = 0;
    /// 0 until it is eaten.
    int State = 1;
    /// Below 0 where the server doesn't tell.
    int Cost = -1;
    std::vector<Award> AwardList;

    bool isOverAt(double secondOfDay) const { return secondOfDay >= static_cast<double>(EndHour * kHour); }
    bool isServedAt(double secondOfDay) const {
        return secondOfDay > static_cast<double>(StartHour * kHour) && !isOverAt(secondOfDay);
    }
    Stage stageAt(double secondOfDay) const {
        if (State != 0) return Stage::Eaten;
        if (isServedAt(secondOfDay)) return Stage::Served;
        return isOverAt(secondOfDay) ? Stage::Missed : Stage::ToCome;
    }
};
BOOST_DESCRIBE_STRUCT(Meal, (), (StartHour, EndHour, State, Cost, AwardList))

/// CrazyAnswer: questions for a day, and an award for those that were answered right.
struct Quiz {
    struct Range {
        int LeftValue = 0;
        int RightValue = -1;
    };
    struct Band {
        Range Num;
        std::vector<Award> AwardList;
    };
    /// The question that is asked now, from 1; beyond the last when all are answered.
    int SubjectIndex = 1;
    /// Its place in the library.
    int UniqueIndex = 0;
    int SubjectCount = 0;
    int TrueCount = 0;
    /// 1 once the award is taken.
    int AwardState = 0;
    std::vector<Band> AwardList;

    bool isOver() const { return SubjectIndex > SubjectCount; }
    /// Of the first band that counts so many right answers.
    std::vector<Award> award() const {
        for (const Band& band : AwardList)
            if (band.Num.LeftValue <= TrueCount && TrueCount <= band.Num.RightValue) return band.AwardList;
        return {};
    }
};
BOOST_DESCRIBE_STRUCT(Quiz::Range, (), (LeftValue, RightValue))
BOOST_DESCRIBE_STRUCT(Quiz::Band, (), (Num, AwardList))
BOOST_DESCRIBE_STRUCT(Quiz, (), (SubjectIndex, UniqueIndex, SubjectCount, TrueCount, AwardState, AwardList))

/// LoginDiamond: awards for the number of days on which the player came.
struct LoginDays {
    int LoginCount = 0;
    /// The last day whose award was taken.
    int AwardCount = 0;
};
BOOST_DESCRIBE_STRUCT(LoginDays, (), (LoginCount, AwardCount))

/// LoginVip: a gift on each of seven days on which the chores are done.
struct ChoreDays {
    /// 0 before the first.
    int Day = 0;
    /// 1 when the day's gift is taken.
    int State = 0;

    bool isTaken() const { return State == 1; }
};
BOOST_DESCRIBE_STRUCT(ChoreDays, (), (Day, State))

/// RechargeTotal: a small award every day, and greater ones for all the diamonds that were ever bought.
struct RechargeTotal {
    int RechargeCount = 0;
    /// The highest step that was taken; those below it count as taken.
    int TargetAward = 0;
    /// 0 as long as today's award waits.
    int DailyAwardState = 1;

    ClaimState stateOf(int target) const {
        return claimState(target <= RechargeCount, target <= TargetAward);
    }
};
BOOST_DESCRIBE_STRUCT(RechargeTotal, (), (RechargeCount, TargetAward, DailyAwardState))

/// OnlineAward: something every half hour.
struct OnlineAward {
    /// From when on the next one can be taken.
    std::int64_t NextTm = 0;
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(OnlineAward, (), (NextTm, AwardList))

/// SerialLogin: an award for each day in a row.
struct SerialLogin {
    struct Day {
        ClaimState State{};
    };
    std::vector<Day> LoginAward;
};
BOOST_DESCRIBE_STRUCT(SerialLogin::Day, (), (State))
BOOST_DESCRIBE_STRUCT(SerialLogin, (), (LoginAward))

/// AccountAward: what everybody gets once.
struct AccountAward {
    struct Once {
        /// 0 as long as it waits.
        int IsAward = 1;
    };
    Once CreateRole, AccountBind;
};
BOOST_DESCRIBE_STRUCT(AccountAward::Once, (), (IsAward))
BOOST_DESCRIBE_STRUCT(AccountAward, (), (CreateRole, AccountBind))

/// ForceAward: an award for each chapter cleared.
struct ChapterAwards {
    /// The chapters whose awards were taken.
    std::vector<int> RecordList;
};
BOOST_DESCRIBE_STRUCT(ChapterAwards, (), (RecordList))

/// SigniaCard: diamonds on each of seven days. `NotReached` until it is bought.
struct SigniaCard {
    static constexpr int kDays = 7;
    ClaimState State{};
    int LeftDay = 0;
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(SigniaCard, (), (State, LeftDay, AwardList))

/// CreateDayAward: for who still plays half a month and a month after the role was made.
struct CreateDayAward {
    struct Day {
        int Day = 0;
        /// From when on it can be taken.
        std::int64_t LeftTm = 0;
        ClaimState State{};
        std::vector<Award> AwardList;

        bool isTaken() const { return State == ClaimState::Taken; }
    };
    /// When it ends; 0 once it is over.
    std::int64_t ActLeftTm = 0;
    std::vector<Day> DayList;
};
BOOST_DESCRIBE_STRUCT(CreateDayAward::Day, (), (Day, LeftTm, State, AwardList))
BOOST_DESCRIBE_STRUCT(CreateDayAward, (), (ActLeftTm, DayList))

/// VipAward: a small award a day for every VIP level that was reached.
struct VipDailyAward {
    struct Level {
        int Vip = 0;
        /// 0 as long as today's waits.
        int State = 1;
    };
    struct Gift {
        int Vip = 0;
        std::vector<Award> AwardList;
    };
    std::vector<Level> StateList;
    std::vector<Gift> ItemList;
};
BOOST_DESCRIBE_STRUCT(VipDailyAward::Level, (), (Vip, State))
BOOST_DESCRIBE_STRUCT(VipDailyAward::Gift, (), (Vip, AwardList))
BOOST_DESCRIBE_STRUCT(VipDailyAward, (), (StateList, ItemList))
