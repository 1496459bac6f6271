#pragma once
#include "base/data/Described.h"
#include "base/text/ServerText.h"

/// How an activity stands: the one answer to whether it runs.
enum class GmStage {
    Ahead,    ///< It begins later.
    Running,  ///< Until its end.
    Endless,  ///< It runs, and has no end.
    Over      ///< It may still be shown, with what it has brought.
};
inline bool runs(GmStage stage) { return stage == GmStage::Running || stage == GmStage::Endless; }

/// What every operators' activity tells of itself. A notice is nothing more.
struct GmBaseInfo {
    ServerText Title;
    ServerText Content;
    /// When it can be seen, and when it runs, by the server's clock. Both ends at 0 are no limit.
    std::int64_t ShowStartTm = 0;
    std::int64_t ShowEndTm = 0;
    std::int64_t ActStartTm = 0;
    std::int64_t ActEndTm = 0;
    /// The same as dates: "2020-07-17 10:00:00".
    std::string ActStart;
    std::string ActEnd;
    std::string ShowEnd;

    bool isShownAt(std::int64_t moment) const { return isBetween(ShowStartTm, moment, ShowEndTm); }
    bool isGoneAt(std::int64_t moment) const { return ShowEndTm > 0 && ShowEndTm < moment; }
    bool isRunningAt(std::int64_t moment) const { return isBetween(ActStartTm, moment, ActEndTm); }
    bool isOverAt(std::int64_t moment) const { return stageAt(moment) == GmStage::Over; }
    GmStage stageAt(std::int64_t moment) const {
        if (isRunningAt(moment)) return ActEndTm > 0 ? GmStage::Running : GmStage::Endless;
        return moment < ActStartTm ? GmStage::Ahead : GmStage::Over;
    }
    static bool isBetween(std::int64_t start, std::int64_t moment, std::int64_t end) {
        return (start == 0 && end == 0) || (start <= moment && moment <= end);
    }
};
BOOST_DESCRIBE_STRUCT(GmBaseInfo, (),
                      (Title, Content, ShowStartTm, ShowEndTm, ActStartTm, ActEndTm, ActStart, ActEnd,
                       ShowEnd))
