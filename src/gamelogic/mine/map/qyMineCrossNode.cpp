/*
 * Draws one point of the mine map and decides what a tap on it does. refresh() stores the server's
 * record and sets what changes only with it; onSecond() works out again what depends on the clock
 * or on the player's own holding, such as repair, bubble and name. The bubble and the tap use the
 * same test, so a point that shows a bubble is collected from, and another one opens its window.
 */
#include "gamelogic/mine/map/qyMineCrossNode.h"

#include "base/text/TimeText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/mine/qyMineCrossDefine.h"
#include "protocol/mine/Messages.h"
#include "tables/mine/MineSettings.h"

using namespace qyMineCrossDefine;

namespace {

enum Text { UnderRepair = 10285, OutOfReach = 10286, OwnPoint = 25304 };

/// So much of the store is worth a way.
constexpr double kWorthCollecting = 0.15;

qyMineCrossHandler& mines() { return *g_Self->kMineCrossHandler; }

std::string_view bubbleOf(ECommonAwardType output) {
    return output == ECommonAwardType::Gold   ? "minecross_pop1.png"
           : output == ECommonAwardType::Food ? "minecross_pop2.png"
                                              : "minecross_pop3.png";
}

// The layout is loaded once and shared; each point gets its own copy of the template.
NodePtr buildPoint() {
    static const auto looks = engine::Layout::load("mine/map_nodes");
    return looks->buildTemplate("point");
}

}  // namespace

// An id that the table doesn't know gives an empty record with id 0, which placeOnMap() and
// isOwn() check for.
qyMineCrossNode::qyMineCrossNode(int pointId)
    : Parts(buildPoint(), "mine"),
      record_(g_MinenodeTable.getOrEmpty(pointId)),
      folder_(getMineCrossResPath()),
      progress_(addNew<qyCommonRadioProgress>(part("effect"))) {
    root().setName(fmt::format("mine.{}", pointId));
    placeOnMap();
    progress_->setAnchor({0.5F, 0.5F});
    progress_->setVisible(false);
    setPicture("bubble", folder_ + std::string(bubbleOf(record_.resOut.awardType)));
    qyUIEffect::runMoveByAction(part("bubble"), 20);
    whole<Button>().onTap([this] { onClick(); });
}

void qyMineCrossNode::placeOnMap() {
    if (record_.id == 0) return;
    // Row 1, column 1 gets order 18 and row 2, column 3 gets 15. The position rises with row +
    // column, so the lower point ends up in front.
    constexpr int kMiddleOrder = 20;
    root().setAnchor({0.5F, 0.5F});
    root().setPosition(getNodePosByPixel(record_.row(), record_.column()));
    // What stands lower on the screen covers what stands behind it.
    root().setZOrder(kMiddleOrder - record_.row() - record_.column());
}

void qyMineCrossNode::refresh(const MineMap::Point& point) {
    point_ = point;
    const bool isHeld = point.PlayerCount > 0, isRuin = secondsUntil(point.BreakRepairTm) > 0;
    // Only on another server can a point be out of reach; at home FightState doesn't matter here.
    const bool isOutOfReach = !mines().isAtHome() && point.FightState == 0;
    setPicture("spGround", folder_ + (isOutOfReach ? "mine_redbg.png"
                                      : isHeld     ? "mine_lightbg.png"
                                                   : "mine_graybg.png"));
    setPicture("spIcon", folder_ + (isRuin ? "mine_icon_feixu.png" : getMineCrossNodeIconPath(record_.icon)));
    part("spIcon").setGrey(!mines().isAtHome() && !isHeld && !isRuin);
    // With a PlayerCount of 2, holder.1 and holder.2 show and the other two hide.
    for (int place = 1; place <= 4; ++place)
        setShown(fmt::format("holder.{}", place), place <= point.PlayerCount);

    constexpr std::string_view kShield = "outOfReach";
    // The old shield goes first, or every refresh would add one more.
    if (Node* shield = part("effect").find(kShield)) shield->remove();
    if (isOutOfReach && isHeld) {
        const auto shield = createMindeNodeEffect(EFFECT_TYPE::E_NOTFIGHT);
        shield->setName(std::string(kShield));
        part("effect").addChild(shield);
    }
    // Brings the parts that follow the clock up to date now instead of at the next second.
    onSecond();
}

void qyMineCrossNode::onSecond() {
    showRepair();
    setShown("bubble", isWorthCollecting());
    setText("lbName", isOwn() ? formatText(OwnPoint, record_.name.text) : record_.name.text);
}

void qyMineCrossNode::showRepair() {
    const auto whole = static_cast<double>(m_kmineBaseCfg.seconds(&MineSettings::breakRepairCD));
    const double left = secondsUntil(point_.BreakRepairTm);
    const bool isRuin = left > 0;
    progress_->setVisible(isRuin);
    // Shows the share of the repair that is done, one less than rounded up and held within 0 to
    // 99. With 200 s in whole and 150 s left it is 25 - 1 = 24; at the very start -1 becomes 0,
    // and the last moment gives 99, so 100 never shows.
    if (isRuin) progress_->setPercent(std::clamp(std::ceil(100 * (whole - left) / whole) - 1, 0.0, 99.0));
    // True just once, when a ruin has been repaired. The flag is already changed when the handler
    // is called, so a refresh that this might cause doesn't report it again.
    if (std::exchange(wasRuin_, isRuin) && !isRuin) mines().setMineWarInfoEmptyById(point_.PointId);
}

bool qyMineCrossNode::isOwn() const {
    const MineWarBaseInfo* own = mines().own();
    // The check for id 0 keeps a point without a record from matching an OccupyPointId of 0.
    return mines().isAtHome() && own && record_.id != 0 && own->OccupyPointId == record_.id;
}

bool qyMineCrossNode::isWorthCollecting() const {
    const MineWarBaseInfo* own = mines().own();
    // Has to come before own is used, because isOwn() is false when own is null.
    if (!isOwn()) return false;
    // Any repair time in the record rules collecting out, even one that has passed.
    if (point_.BreakRepairTm > 0) return false;
    // A store that is full, or will be within a second, counts whatever its share.
    if (secondsUntil(own->ResFullTm) - 1 <= 0) return true;
    const double gathered = record_.gatheredIn(serverNow() - static_cast<double>(own->ResCollectTm));
    // With a maxOut of 1000, more than 150 must have been gathered.
    return gathered / record_.maxOut > kWorthCollecting;
}

// The order of the checks decides the answer: a ruin is reported before a point out of reach, and
// only then does the tap collect or open the window.
void qyMineCrossNode::onClick() {
    if (point_.PointId == 0) return;
    if (const double left = secondsUntil(point_.BreakRepairTm); left > 0)
        return g_Bubble.bubbleInfo(UnderRepair, qyUtil::getPassTime2(left));
    if (!mines().isAtHome() && point_.FightState == 0) return g_Bubble.bubbleInfo(OutOfReach);
    if (isWorthCollecting())
        ask::WS_MineWar_CollectRes_Req(point_.PointId);
    else
        showMineCrossNodeInfoWnd(toValue(point_));
}
