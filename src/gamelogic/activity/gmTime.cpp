#include "gamelogic/activity/gmTime.h"

#include "base/text/TimeText.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/momentText.h"

namespace {

enum Text { AlwaysOn = 10405 };

/// Some servers leave out the dates.
std::string dateAndHour(const std::string& date, std::int64_t moment) {
    const std::string told = date.empty() ? momentText(static_cast<double>(moment)) : date;
    return qyUtil::SprintfMMDDCh(told) + qyUtil::SprintfHHCh(told);
}

}  // namespace

std::string gmPeriodText(const GmBaseInfo& times) {
    const bool hasEnd = times.ActEndTm > 0 || times.ActEnd.find('-') != std::string::npos;
    if (!hasEnd) return getStringTable(AlwaysOn);
    return dateAndHour(times.ActStart, times.ActStartTm) + " - " + dateAndHour(times.ActEnd, times.ActEndTm);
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
            return running(secondsUntil(times.ActEndTm));
        case GmStage::Endless:
            return getStringTable(AlwaysOn);
        case GmStage::Over:
            break;
    }
    return getStringTable(texts::IsOver);
}

std::string gmObstacle(const Value& activity) {
    return tellIf(!qyGmActivityHandler::isRunning(activity), texts::NotAtThisHour);
}
