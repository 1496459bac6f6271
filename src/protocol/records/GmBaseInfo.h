#pragma once
#include "base/data/Described.h"

/// What every operators' activity tells of itself. A notice is nothing more.
struct GmBaseInfo {
    std::string Title;
    std::string Content;
    /// When it can be seen, and when it runs, by the server's clock. Both ends at 0 are no limit.
    std::int64_t ShowStartTm = 0;
    std::int64_t ShowEndTm = 0;
    std::int64_t ActStartTm = 0;
    std::int64_t ActEndTm = 0;
    /// The same as dates: "2020-07-17 10:00:00".
    std::string ActStart;
    std::string ActEnd;
    std::string ShowEnd;
};
BOOST_DESCRIBE_STRUCT(GmBaseInfo, (),
                      (Title, Content, ShowStartTm, ShowEndTm, ActStartTm, ActEndTm, ActStart, ActEnd,
                       ShowEnd))
