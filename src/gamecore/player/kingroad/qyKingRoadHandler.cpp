#include "gamecore/player/kingroad/qyKingRoadHandler.h"

#include "base/text/TimeText.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "tables/kingroad/KingRoadSettings.h"

namespace {

constexpr std::string_view kOpens = "01 05:00:00", kCloses = "25 22:00:00";
/// From a season's end this far leads into the next month.
constexpr double kTenDays = 864000;

double inMonthOf(double time, std::string_view dayAndTime) {
    const std::string month = qyUtil::SprintfYYYYMM(time);
    return qyUtil::GetTimeByDate(fmt::format("{}-{}-{}", month.substr(0, 4), month.substr(4), dayAndTime));
}

}  // namespace

bool qyKingRoadHandler::isKingRoadOpen() const {
    const std::string now = qyUtil::SprintfDD(serverNow()) + " " + g_Self->kTimeHandler->getTimeOfDay();
    return now > kOpens && now < kCloses;
}

qyKingRoadHandler::Season qyKingRoadHandler::getKingRoadStartTmAndEndTm() const {
    const double now = serverNow(), end = inMonthOf(now, kCloses);
    return {inMonthOf(now > end ? now + kTenDays : now, kOpens), end};
}

int qyKingRoadHandler::getLevelLimit() const { return m_kKingRoadBaseTable["levelLimit"].integer(); }

bool qyKingRoadHandler::hasKingRoadGift() const {
    return isKingRoadOpen() && g_Self->getLevel() >= getLevelLimit() && !firstKingRoad;
}
