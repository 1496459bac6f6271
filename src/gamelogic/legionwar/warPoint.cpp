#include "gamelogic/legionwar/warPoint.h"

#include "gamebase/ui/qyColor.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legionwar/ownWarInfo.h"
#include "tables/legionwar/LegionWarSettings.h"

namespace {

constexpr int kRed = qyLegionWarHandler::redForceId, kBlue = qyLegionWarHandler::blueForceId;

int holderOf(const Value& point) { return point["OccupyForceId"].integer(); }

/// The server lists the red force first.
const Value& forceAt(const Value& point, int force) {
    static const Value none;
    const auto& forces = point["PointForceList"].items();
    const std::size_t place = force == kRed ? 0 : 1;
    return place < forces.size() ? forces[place] : none;
}

}  // namespace

bool isHomePoint(int pointId) { return pointId == kRed || pointId == kBlue; }

bool isPlayerAt(int pointId) {
    const Value& own = g_Self->kLegionWarHandler->LegionWarDetail["LegionWarSelfInfo"];
    return equals(own["ToPoint"], pointId) && own["ArriveTm"].number() < serverNow();
}

bool isMarching() { return secondsUntil(ownWarInfo()["ArriveTm"]) > 0; }

bool isWithinReach(const qyWarNodeRecord& record) {
    return ownWarInfo().isRecord() &&
           std::ranges::count(record.nearIdList, ownWarInfo()["ToPoint"].integer()) > 0;
}

bool isWarDecided() {
    return anyRow(g_Self->kLegionWarHandler->LegionWarMapInfo["ForceScoreList"], [](const Value& force) {
        return m_kLegionWarBasetable.isWonWith(force["ScoreCount"].number());
    });
}

std::string warPointPicture(const qyWarNodeRecord& record, const Value& point) {
    constexpr int kCity = 3;
    const bool isHome = isHomePoint(record.pointId);
    const int holder = isHome ? record.pointId : holderOf(point);
    return fmt::format("image/legionwar/{}_{}.png", isHome ? kCity : record.icon,
                       holder == kRed    ? "red"
                       : holder == kBlue ? "blue"
                                         : "neutral");
}

Color warPointColor(const Value& point) {
    return holderOf(point) == kRed    ? FONT_COLOR_RED
           : holderOf(point) == kBlue ? FONT_COLOR_BLUE
                                      : FONT_COLOR_WHITE;
}

std::string_view warOutputPicture(const qyWarNodeRecord& record) {
    if (record.resAwardList.empty()) return "";
    switch (record.resAwardList.front().awardType) {
        case ECommonAwardType::Food:
            return "image/legionwar/war_moneyfood.png";
        case ECommonAwardType::Gold:
            return "image/legionwar/war_moneygold.png";
        case ECommonAwardType::Tili:
            return "image/legionwar/war_moneytili.png";
        default:
            return "";
    }
}

std::pair<double, double> occupationOf(const Value& point) {
    return {forceAt(point, kRed)["OccupyPercent"].number(), forceAt(point, kBlue)["OccupyPercent"].number()};
}

std::pair<int, int> playersAt(const Value& point) {
    return {forceAt(point, kRed)["PlayerCount"].integer(), forceAt(point, kBlue)["PlayerCount"].integer()};
}

void showHold(Node& bars, double red, double blue) {
    if (auto* bar = bars.find<Progress>("barRed")) bar->setPercent(red);
    if (auto* bar = bars.find<Progress>("barBlue")) bar->setPercent(blue);
}
