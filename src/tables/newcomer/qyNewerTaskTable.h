#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A task of an event for newcomers.
struct qyNewerTaskRecord {
    int id = 0;
    LocText name;
    /// Of the player's days, the one that opens it.
    int day = 0;
    /// What is counted, and in which way.
    std::string event;
    std::string subEvent;
    /// How much, and of what; which is which is the way's affair.
    int param1 = 0;
    int param2 = 0;
    std::vector<Award> awardList;
    int score = 0;
    /// The tab within its day.
    int showtype = 0;
    std::string linkUrl;

    bool is(std::string_view counted, std::string_view way) const {
        return event == counted && subEvent == way;
    }
};

class qyNewerTaskTable : public KeyedTable<&qyNewerTaskRecord::id> {
public:
    /// What coming in on that day brings.
    std::vector<Award> getLoginAwardList(int day) const {
        const List logins =
            having([day](const Record& task) { return task.day == day && task.is("Player", "Login"); });
        return logins.empty() ? std::vector<Award>() : logins.front()->awardList;
    }
};
extern qyNewerTaskTable g_NewerTaskTable, g_NewerNextTaskTable;
