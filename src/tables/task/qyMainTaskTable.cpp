/*
 * Puts a main task's title and goal into words. The task's type picks a row of kKinds, which gives
 * two text numbers and the function that fills the second text with the task's parameters.
 */
#include "tables/task/qyMainTaskTable.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "tables/campaign/qyForceTable.h"

namespace {

std::string buildingGoal(const qyMainTaskRecord& task, const std::string& words) {
    return formatText(words, task.param2);
}

// The last two digits of the level's id: 1206 gives 6.
int numberInChapter(const qyMainTaskRecord& task) { return task.param2 % 100; }

// Param1 names the chapter, and the level is padded to two digits, so 1206 shows as 06.
std::string normalLevelGoal(const qyMainTaskRecord& task, const std::string& words) {
    return formatText(words, g_ForceTable.getRecordName(task.param1),
                      fmt::format("{:02}", numberInChapter(task)));
}

/// Every third normal level has an elite form.
std::string eliteLevelGoal(const qyMainTaskRecord& task, const std::string& words) {
    // Level 1206 is thus elite level 6 / 3 = 2. The division drops any remainder, so it fits only
    // numbers that are multiples of three.
    return formatText(words, g_ForceTable.getRecordName(task.param1), numberInChapter(task) / 3);
}

std::string valueGoal(const qyMainTaskRecord& task, const std::string& words) {
    return formatText(words, task.param1);
}

struct Kind {
    EMainTaskType type;
    int title;
    int desc;
    // Gets the text of desc as words and returns it filled in; all goals need this one signature
    // to fit the table.
    std::string (*goal)(const qyMainTaskRecord& task, const std::string& words);
};
// Found by type, so the order of rows is free, but a second row for a type would never be reached.
constexpr Kind kKinds[] = {
    {EMainTaskType::BuildingUpgrade, 10997, 10998, buildingGoal},
    {EMainTaskType::GameLevelNormal, 10999, 11000, normalLevelGoal},
    {EMainTaskType::GameLevelElite, 11001, 11002, eliteLevelGoal},
    {EMainTaskType::RoleLevel, 11003, 11004, valueGoal},
    {EMainTaskType::FightValue, 11005, 11006, valueGoal},
};

}  // namespace

qyMainTaskTable::Words qyMainTaskTable::getTitleAndDesc(int id) const {
    const qyMainTaskRecord& task = getOrEmpty(id);
    const auto* kind = std::ranges::find(kKinds, task.type, &Kind::type);
    // A type without a row gives empty words; the check has to come before kind is read, as it
    // then points past the array.
    if (kind == std::end(kKinds)) return {};
    return {getStringTable(kind->title), kind->goal(task, getStringTable(kind->desc))};
}
