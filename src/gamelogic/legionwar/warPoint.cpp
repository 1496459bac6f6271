/*
 * Answers questions about points of the war and the player's place in it, and picks the pictures
 * and colours for them. Place and march are worked out anew on each call from the war handler's
 * own detail and the server's time, so an answer can change without any new message.
 */
#include "gamelogic/legionwar/warPoint.h"

#include "gamebase/ui/qyColor.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "tables/legionwar/LegionWarSettings.h"

namespace {

const qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

}  // namespace

// The cities carry the ids of their forces, which is why a point id can be compared with a force
// id.
bool isHomePoint(int pointId) { return pointId == kRedForce || pointId == kBlueForce; }

bool isPlayerAt(int pointId) { return war().LegionWarDetail.own().isAt(pointId, serverNow()); }

bool isMarching() { return war().LegionWarDetail.own().isMarching(serverNow()); }

bool isResting() { return war().LegionWarDetail.own().isResting(serverNow()); }

bool isWithinReach(const qyWarNodeRecord& record) {
    // Measured from ToPoint, without asking whether the player is still on the way, so a caller
    // that offers a move also has to ask isMarching.
    return record.isNextTo(war().LegionWarDetail.own().ToPoint);
}

bool isWarDecided() {
    return std::ranges::any_of(war().LegionWarMapInfo.ForceScoreList,
                               [](const LegionWarMapInfo::Score& force) {
                                   return m_kLegionWarBasetable.isWonWith(force.ScoreCount);
                               });
}

std::string warPointPicture(const qyWarNodeRecord& record, const WarPoint& point) {
    constexpr int kCity = 3;
    const bool isHome = isHomePoint(record.pointId);
    // A city counts as held by its own force whatever OccupyForceId says: the red one gives
    // image/legionwar/3_red.png, while a point with icon 2 and no holder gives
    // image/legionwar/2_neutral.png.
    const int holder = isHome ? record.pointId : point.OccupyForceId;
    return fmt::format("image/legionwar/{}_{}.png", isHome ? kCity : record.icon,
                       holder == kRedForce    ? "red"
                       : holder == kBlueForce ? "blue"
                                              : "neutral");
}

Color warPointColor(const WarPoint& point) {
    return point.OccupyForceId == kRedForce    ? FONT_COLOR_RED
           : point.OccupyForceId == kBlueForce ? FONT_COLOR_BLUE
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

void showHold(Node& bars, double red, double blue) {
    if (auto* bar = bars.find<Progress>("barRed")) bar->setPercent(red);
    if (auto* bar = bars.find<Progress>("barBlue")) bar->setPercent(blue);
}
