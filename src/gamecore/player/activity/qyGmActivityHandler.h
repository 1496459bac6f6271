#pragma once
#include "base/data/readIfTold.h"
#include "protocol/records/DirectGift.h"
#include "protocol/records/GmDraw.h"
#include "protocol/records/SevenDays.h"
#include "protocol/records/TimeForce.h"
#include "protocol/records/TimeHero.h"
#include "tables/activity/ActivityEnums.h"

struct InfiniteGift;

/// A tab of the operators' activity window: a kind, and the activity as the server told of it then. Tabs of
/// the same activity are equal.
struct GmTab {
    std::string_view kind;
    Value activity;

    bool operator==(const GmTab& other) const;
};

/// The timed activities that the game's operators set up, by the names of their kinds in `ActivityGm`. Which
/// kinds have a tab in their window, and what lights it, stands in the table of GmActivityTabs.cpp.
class qyGmActivityHandler {
public:
    /// Between both, ends included; always when both are 0.
    static bool isShowTime(std::int64_t start, std::int64_t end);
    static bool isShown(const Value& activity);
    static bool isRunning(const Value& activity);
    static bool isRunning(const GmActivity& activity);
    /// Not before it has begun.
    static bool isOver(const Value& activity);
    /// The activity of a kind that has that id, whether it runs or not; nothing when the server has none.
    const Value& getInfoByActId(std::string_view kind, const ToldId& actId) const;
    /// The first of a kind that runs, or nothing.
    const Value& getRunning(std::string_view kind) const;
    /// The same as a record.
    template <class Activity>
    std::optional<Activity> getRunningAs(std::string_view kind) const {
        return readIfTold<Activity>(getRunning(kind));
    }
    /// Takes over what a purchase changed: each entry replaces the one of its `ActId` and goes last.
    void updateDirectGiftInfo(const Value& changed);
    std::optional<DirectGift> getDirectGiftInfo() const { return getRunningAs<DirectGift>("DirectGift"); }
    /// Seconds until it ends, -1 without one.
    double getDirectGiftLeftTime() const;
    std::optional<SevenDays> getSevenDaysInfo() const { return getRunningAs<SevenDays>("SevenDays"); }
    /// With its goods numbered.
    std::optional<InfiniteGift> getInfiniteGiftInfo() const;
    bool isDiscountBar() const { return getRunning("DiscountBar").isTable(); }
    bool isDiscountShop() const { return getRunning("DiscountShop").isTable(); }
    bool getGmActivityDoubleDrop(EActDoubleDropType type) const;

    // The window's tabs, counted from 1.
    std::vector<GmTab> getTabs() const;
    bool hasTab(std::string_view kind) const;
    /// Where the tabs of a kind begin; 0 when the server knows no such activity.
    int getFirstTab(std::string_view kind) const;
    /// The tab's activity as it is now; nothing when the server has it no more.
    Value getActivity(const GmTab& tab) const;
    /// The player has seen it: it is no news any more.
    void setOpened(const GmTab& tab);
    /// Whether something waits behind that tab, behind one of a kind, or behind any.
    bool hasTabGift(const GmTab& tab) const;
    bool hasTabGift(std::string_view kind) const;
    /// Seconds until what waits behind the tab is over; nothing where it is only new.
    std::optional<double> tabGiftEndsIn(const GmTab& tab) const;
    int hasGmActivityGift() const;  ///< behind how many; 0 for none
    std::vector<GmTab> openedNews;

    // The tavern's limited-time heroes: those that run, and one by its id, which may be over.
    std::vector<TimeHero> getTimeHeroes() const;
    std::optional<TimeHero> getTimeHeroInfoByActId(const ToldId& actId) const;
    /// What the last draw of one brought.
    std::vector<Award> TimeHeroAwardList;

    // Activities with a way of their own from the home screen.
    bool hasTimeHeroGift() const;
    bool hasInfiniteGift() const;
    bool hasTurntableGift() const;
    /// It has ended, and its ranking stands.
    bool isTurntableRankTime() const;
    bool hasWawajiRedPoint() const;
    bool hasPrivilegeDrawGift() const;

    // The seven days. Their tasks open day by day; levels and points beyond the last one bring awards.
    /// 1 to 6; 0 in the very second in which they begin.
    int getSevenDaysToday() const;
    bool hasTaskGiftByDay(int day) const;
    bool hasTaskGift() const;
    bool hasLevelGift() const;
    bool hasScoreExchangeGiftByIndex(int index) const;
    bool hasScoreExchangeGift() const;
    bool hasSevenDaysGift() const;
    /// Whether the player wants to be told that an exchange can be made. Every month begins with a yes.
    bool isScoreReminded(int index) const;
    void setScoreReminded(int index, bool reminded) const;
    /// The same for the rows, counted from 1, of an exchange of characters.
    static bool isRowReminded(const Value& actId, int row);
    static void setRowReminded(const Value& actId, int row, bool reminded);

    // What the last draws brought.
    std::vector<GmDraw::Prize> robTreasureAckData;
    std::vector<GmDraw::Prize> privilegeDrawAckData;
    /// Who has turned the turntable most.
    std::vector<GmDraw::Ranked> localTurntableRankAckData;

    /// The timed boss that the player is about to fight.
    TimeForce timeForceInfo;
};
