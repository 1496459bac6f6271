/*
 * Puts an activity's times into words. The period texts name dates and take them from the told
 * moments or, failing these, from the date strings. gmTimeText() follows the stage of the activity
 * instead and counts down to its start or end. The version with a caption only wraps the one with
 * a function.
 */
#include "gamelogic/activity/gmTime.h"

#include "base/text/TimeText.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/momentText.h"

namespace {

enum Text { AlwaysOn = 10405, Until = 27510 };

std::string dateAndHour(const std::string& date) {
    return qyUtil::SprintfMMDDCh(date) + qyUtil::SprintfHHCh(date);
}

bool hasEnd(const GmBaseInfo& times) {
    // Without a told end, a date counts only if it has a dash, so an empty string means no end.
    return times.ActEndTm > 0 || times.ActEnd.find('-') != std::string::npos;
}

std::string betweenText(const GmBaseInfo& times, std::string (*textOf)(const std::string& date)) {
    // Callers ask hasEnd() first, as the end is named in either wording. A start of 0 leaves only
    // the "until" text.
    const auto start = static_cast<double>(gmMoment(times.ActStartTm, times.ActStart));
    const auto end = static_cast<double>(gmMoment(times.ActEndTm, times.ActEnd));
    return start > 0 ? textOf(momentText(start)) + " - " + textOf(endText(end))
                     : formatText(Until, textOf(endText(end)));
}

}  // namespace

std::int64_t gmMoment(std::int64_t told, const std::string& date) {
    // A told moment wins over the date. With neither, told comes back as it is, which callers read
    // as unknown.
    return told > 0 || date.empty() ? told : static_cast<std::int64_t>(qyUtil::GetTimeByDate(date));
}

std::string gmPeriodText(const GmBaseInfo& times) {
    return hasEnd(times) ? betweenText(times, dateAndHour) : getStringTable(AlwaysOn);
}

std::string gmDaysText(const GmBaseInfo& times) {
    const auto day = [](const std::string& date) { return qyUtil::SprintfMMDDCh(date); };
    return hasEnd(times) ? betweenText(times, day) : "";
}

std::string gmTimeText(const GmBaseInfo& times, int caption) {
    return gmTimeText(
        times, [caption](double left) { return getStringTable(caption) + qyUtil::timeLeftText(left); });
}

std::string gmTimeText(const GmBaseInfo& times, const std::function<std::string(double left)>& running) {
    switch (gmStageOf(times)) {
        case GmStage::Ahead:
            return getStringTable(texts::BeginsIn) + qyUtil::timeLeftText(secondsUntil(times.ActStartTm));
        case GmStage::Running:
            // Called in this stage alone, so a window's own wording needn't deal with an activity
            // that is ahead, over or endless.
            return running(secondsUntil(times.ActEndTm));
        case GmStage::Endless:
            return getStringTable(AlwaysOn);
        case GmStage::Over:
            break;
    }
    // Reached from Over; it also gives the function a value after the switch.
    return getStringTable(texts::IsOver);
}

std::string gmObstacle(const Value& activity) {
    return tellIf(!qyGmActivityHandler::isRunning(activity), texts::NotAtThisHour);
}
