/*
 * Shows one point of the war map beside the place that was touched and sends the player's requests
 * about it. Opening it stores a copy of the point and its table record, and the drawing starts
 * from these two. What the server tells later arrives through events: it replaces the copy only if
 * it is about the same point, and then the panel is drawn again. Home points and other points have
 * separate parts of the layout, and only the latter show rates and actions.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/ownWarInfo.h"
#include "gamelogic/legionwar/warPoint.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"

namespace {

enum Text {
    AskForWayBack = 11694,
    MoveCost = 11695,
    OccupyRate = 11696,
    ScoreRate = 11698,
    RedPlayers = 11703,
    BluePlayers = 11704,
    OnlyNeighbours = 26404,
    OnTheWay = 26405
};

/// The leaders say where to go.
bool mayMark() {
    return g_Self->kLegionHandler->getOfficeById(g_Self->getPlayerId()) != ELegionOffice::Member;
}

std::string_view stateCaption(ELegionWarPointState state) {
    return state == ELegionWarPointState::Idle   ? "legionwar_idle.png"
           : state == ELegionWarPointState::Busy ? "legionwar_busy.png"
                                                 : "legionwar_normal.png";
}

/// A point of the war's map, for who takes part: who holds it, what it gives, and what can be done there.
class qyLegionWarStageWnd : public qyBaseWnd {
public:
    qyLegionWarStageWnd() : qyBaseWnd("legionwar/point") {}

    void refresh(Vec2 touched, const WarPoint& point) {
        point_ = point;
        record_ = &g_WarMapPointTable.getOrEmpty(pointId());
        refreshDetail();
        refreshPos(touched);
    }

private:
    void build() override {
        onTap("warPoint.btnMark", [this] { onMark(); });
        onTap("homePoint.btnMark", [this] { onMark(); });
        onTap("btnMove", [this] { onButton(); });
        onTap("btnGather", [this] { onGet(); });
        onTap("btnEnter", [this] { onPutIn(); });
        using namespace qyGameEvent;
        on({Event_PointTipsInfo_Ack, Event_ResGain_Ack, Event_NodeDetail_Ack}, [this] {
            // Without a match point_ keeps what it has: news of another point must not replace the
            // one on show.
            if (const WarPointTips* latest = tips()) point_ = latest->PointBaseInfo;
            refreshDetail();
        });
    }

    int pointId() const { return point_.PointId; }
    /// What the server told last; null if it was of another point.
    const WarPointTips* tips() const {
        const WarPointTips& told = g_Self->kLegionWarHandler->PointTipsInfo;
        return told.PointBaseInfo.PointId == pointId() ? &told : nullptr;
    }

    void refreshDetail() {
        if (!record_) return;
        showAlone(part(isHomePoint(pointId()) ? "homePoint" : "warPoint"));
        isHomePoint(pointId()) ? refreshMain() : refreshPoint();
    }

    void showLook(Parts place) {
        place.setText("lbName", record_->pointName.text);
        place.part("lbName").setColor(warPointColor(point_));
        place.setPicture("spPoint", warPointPicture(*record_, point_));
        place.setShown("btnMark", mayMark());
    }

    void refreshMain() {
        showLook(Parts(part("homePoint")));
        const bool isRed = pointId() == kRedForce;
        // Comes after showLook, since that colours the name by the holder, while a city's colour
        // follows from its own id.
        part("homePoint.lbName").setColor(isRed ? FONT_COLOR_RED : FONT_COLOR_BLUE);
        showHold(part("homePoint.hold"), isRed ? kNeverQuiteFull : 0, isRed ? 0 : kNeverQuiteFull);
    }

    void refreshPoint() {
        showLook(Parts(part("warPoint")));
        const WarPoint::Force red = point_.of(kRedForce), blue = point_.of(kBlueForce);
        setText("lbRed", getStringTable(RedPlayers) + std::to_string(red.PlayerCount));
        setText("lbBlue", getStringTable(BluePlayers) + std::to_string(blue.PlayerCount));
        // OccupyPercent is a fraction here: 0.4 becomes 40, and the result is capped at
        // kNeverQuiteFull.
        showHold(part("warPoint.hold"), std::min(red.OccupyPercent * 100, kNeverQuiteFull),
                 std::min(blue.OccupyPercent * 100, kNeverQuiteFull));
        // Until tips for this point have come, and with them its state, the state, rates and
        // buttons stay hidden. The counts and bars above come from point_ and are shown at once.
        const bool isTold = tips() && tips()->PointStateInfo;
        for (const char* told : {"spState", "rates", "actions"}) setShown(told, isTold);
        if (!isTold) return;
        showRates(*tips()->PointStateInfo);
        refreshFight();
    }

    void showRates(const WarPointTips::Paces& paces) {
        setPicture("spState", getLanguageImagePath(stateCaption(paces.PointState)));
        setText("lbOccupy", formatText(OccupyRate, numberText(paces.OccupySpeed * 100)));
        setText("lbScore", formatText(ScoreRate, numberText(paces.ScoreSpeed)));
        const auto& output = record_->resAwardList;
        setShown("output", !output.empty());
        // Only the first award counts: a ResGainSpeed of 1.5 and an awardCount of 200 show 300. An
        // empty list has no front(), hence the condition.
        if (!output.empty()) setText("lbOutput", numberText(paces.ResGainSpeed * output.front().awardCount));
        setPicture("spOutput", warOutputPicture(*record_));
        showArrows(paces.PointState);
    }

    /// A quiet point of the own force is taken more slowly and yields more, a crowded one the reverse.
    void showArrows(ELegionWarPointState crowding) {
        const bool isOwn = point_.OccupyForceId == g_Self->kLegionWarHandler->base().ApplyForceId;
        const bool isQuiet = crowding == ELegionWarPointState::Idle;
        for (const char* arrow : {"spOccupyArrow", "spScoreArrow", "spOutputArrow"}) {
            // The occupy arrow runs against the other two. For Idle it gets true != true, so down,
            // and the others false != true, so up; Busy turns all three round. The string_view
            // makes this compare the text, not the pointers.
            const bool rises = (arrow == std::string_view("spOccupyArrow")) != isQuiet;
            setShown(arrow, isOwn && crowding != ELegionWarPointState::Normal);
            setPicture(arrow, rises ? "image/arena/arena_up.png" : "image/arena/arena_down.png");
        }
    }

    void refreshFight() {
        if (!ownWarInfo()) return;
        const bool isHere = isPlayerAt(pointId());
        for (const char* here : {"btnEnter", "btnGather"}) setShown(here, isHere);
        const double wait = secondsUntil(ownWarInfo()->ResGainNextTm);
        part("btnGather").setGrey(wait > 0);
        setShown("lbGatherIn", isHere && wait > 0);
        // Hands itself to the countdown, so that the button loses its grey and the label goes once
        // the wait is over.
        if (isHere && wait > 0) countDown("lbGatherIn", wait, [this] { refreshFight(); });

        const bool mayMove = !isHere && isWithinReach(*record_) && !isMarching();
        setShown("lbCost", !isHere);
        // The price shows only for a move that is possible. Otherwise the label gives the reason
        // why not, and a march under way is named before the distance.
        setText("lbCost", mayMove        ? getStringTable(MoveCost) + std::to_string(record_->actionPowerCost)
                          : isMarching() ? getStringTable(OnTheWay)
                                         : getStringTable(OnlyNeighbours));
        setShown("btnMove", mayMove);
    }

    /// Beside the finger, as far as the screen allows.
    void refreshPos(Vec2 touched) {
        constexpr float kGap = 90;
        Node& panel = part("panel");
        const Size size = panel.contentSize();
        const Vec2 finger = panel.parent()->toLocal(touched);
        // With a window 960 wide and a panel of 400, a touch at 600 doesn't fit on the right (600
        // + 90 + 400 = 1090), so the panel starts at 600 - 90 - 400 = 110.
        const bool fitsRight = finger.x + kGap + size.width <= contentSize().width;
        const float x = fitsRight ? finger.x + kGap : finger.x - kGap - size.width;
        // std::clamp needs an upper bound that isn't below the lower one, so the panel must not be
        // taller than the window.
        const float y = std::clamp(finger.y - size.height / 2, 0.0F, contentSize().height - size.height);
        panel.setAnchor({0, 0});
        panel.setPosition(std::max(x, 0.0F), y);
    }

    void onMark() {
        ask::WS_LegionWar_MarkPoint_Req(pointId());
        hide();
    }

    void onButton() {
        // A resting player can't set out, so the button offers the way back instead; this window
        // stays open unless the answer is yes.
        if (isResting())
            return g_MessageBox.showYesNo(getStringTable(AskForWayBack), [] {
                showLegionWarBackWnd();
                showLegionWarStageWnd.hide();
            });
        ask::WS_LegionWar_Move_Req(pointId());
        hide();
    }

    void onGet() {
        // Checks the time itself instead of relying on the grey button. The window stays open, and
        // the answer's event redraws it.
        if (secondsUntil(g_Self->kLegionWarHandler->LegionWarDetail.own().ResGainNextTm) <= 0)
            ask::WS_LegionWar_ResGain_Req();
    }

    void onPutIn() {
        ask::WS_LegionWar_GetPointDetail_Req(true);
        hide();
    }

    WarPoint point_;
    // Null until the first refresh, which is why refreshDetail checks it: an event that came
    // earlier would find no record. It points into the table and isn't owned here.
    const qyWarNodeRecord* record_ = nullptr;
};

const RegisterWnd<qyLegionWarStageWnd> registered(showLegionWarStageWnd);

}  // namespace
