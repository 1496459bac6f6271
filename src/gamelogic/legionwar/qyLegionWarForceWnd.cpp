/*
 * Shows the battlefield while the legions fight. gotoForce notes the kind of visit, opens the
 * controls above the map and centres the view. After that, server events refresh the points,
 * onFrame keeps them moving, and onSecond asks for new map data and notices the end of the war.
 * visit_ is handed to both the points and the controls, so that they agree on who takes part.
 */
#include "engine/MapView.h"
#include "engine/Spotlight.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/map/qyLegionWarForceLevelPanel.h"
#include "gamelogic/legionwar/warPoint.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Clock.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarEnums.h"
#include "tables/legionwar/LegionWarSettings.h"

namespace {

using namespace qyGameEvent;

constexpr int kBeatenHome = 11673;
constexpr double kSecondsBetweenMaps = 10;
constexpr float kFirstZoom = 0.7F;
/// Who asks for the calendar.
enum Caller { ScoreReached = 10, TimeUp = 12 };

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

/// The map of the legions' war while they fight. Its controls are a window of their own, which lies over it.
class qyLegionWarForceWnd : public qyBaseWnd {
public:
    qyLegionWarForceWnd() : qyBaseWnd("legionwar/map") {}

    /// It opens on the point of who takes part.
    void gotoForce(EWarVisit visit) {
        // Set first, because the controls, refreshDetail and ownPlace below depend on it.
        visit_ = visit;
        // Forgotten at each opening, so a defeat that still stands in BeBackInfo is asked about
        // again.
        toldDefeat_ = {};
        showLegionWarForceMainWnd(visit_);
        refreshDetail();
        if (const auto place = ownPlace())
            centreOn(*place);
        else
            centreOn({1200, 750});
        refreshOccupy();
    }

    /// Darkens all but the player's point for a moment.
    void showOwnPlace() {
        const auto place = ownPlace();
        if (!place) return;
        centreOn(*place);
        // The hole is set in the shadow's own coordinates, so the place goes from the ground
        // through world coordinates into those. This has to follow centreOn, which shifts the
        // ground.
        light_ = part("shadow").toLocal(part("ground").toWorld(*place)) + Vec2{0, 20};
        lightSeconds_ = 0;
        setShown("shadow", true);
    }

    /// Back to where the player came from.
    void requestClose(CloseReason) override {
        hide();
        if (g_Self->kLegionHandler->isInLegion()) showLegionSceneWnd();
    }

private:
    void build() override {
        map().setZoom(kFirstZoom);
        // The panel needs the ground part, so it can't be made before build. The methods that use
        // points_ count on build having run.
        points_.emplace(part("ground"));
        conquest_ = addNew<qyUIAnimation>(part("ground"));
        conquest_->setScale(0.8F);
        conquest_->setZOrder(1 << 21);
        map().onPick([this](Vec2) { onMapTap(); });
        map().onScroll([] { showLegionWarStageWnd.hide(); });
        on({Event_MapInfo_Ack, Event_NodeDetail_Ack, Event_ResGain_Ack}, [this] { refreshDetail(); });
        on(Event_LegionWarOccupy_Ack, [this] { refreshOccupy(); });
    }

    engine::MapView& map() { return part<engine::MapView>("map"); }
    // Places are relative to the ground, so its offset within the map is added: with the ground at
    // (50, 30), the place (1200, 750) is centred as (1250, 780).
    void centreOn(Vec2 place) { map().centreOn(place + part("ground").position()); }

    // Empty for onlookers, and when the panel has no place for ToPoint. Callers then use a fixed
    // view or do nothing.
    std::optional<Vec2> ownPlace() const {
        if (visit_ != EWarVisit::TakePart) return std::nullopt;
        return points_->placeOf(war().LegionWarDetail.own().ToPoint);
    }

    void refreshDetail() {
        points_->refreshStages(visit_);
        // Events may come before the controls have a window; wnd() is null then, and there is
        // nothing to refresh.
        if (showLegionWarForceMainWnd.wnd()) refreshWarControls(visit_);
        if (isShow() && visit_ == EWarVisit::TakePart) askToGoHome();
    }

    /// Once a defeat, however often the map is refreshed meanwhile.
    void askToGoHome() {
        const WarDefeat& defeat = war().LegionWarDetail.BeBackInfo;
        // exchange stores the new defeat in either case and compares the former one with it. A
        // PointId of 0 means no defeat; as that is stored too, a later loss of the same point
        // counts as new.
        if (std::exchange(toldDefeat_, defeat) == defeat || defeat.PointId == 0) return;
        const auto goHome = [] { ask::WS_LegionWar_BackCity_Req(); };
        // goHome is handed over for both answers, so either one sends the request.
        g_MessageBox.showYesNo(formatText(kBeatenHome, defeat.RoleName), goHome, goHome);
    }

    /// Once, as soon as the player sees the map: most are on the battlefield when their point falls.
    void refreshOccupy() {
        // Leaves before occupyResult is taken, so news that comes while the map is hidden waits
        // for the next opening.
        if (!isShow()) return;
        // Taking the result sets it to 0, which keeps a second refresh from playing the animation
        // again.
        const auto place = points_->placeOf(std::exchange(war().occupyResult, 0));
        if (!place) return;
        conquest_->refresh("animation/effect/ui_jihuoguangquan/ui_jihuoguangquan");
        conquest_->setPosition(*place + Vec2{65, 20});
        conquest_->setAnimation("animation", false);
    }

    /// A touch beside the window of a point closes that; another one clears the view.
    void onMapTap() {
        if (showLegionWarStageWnd.isShown()) return showLegionWarStageWnd.hide();
        if (showLegionWarForceMainWnd.isShown())
            showLegionWarForceMainWnd.hide();
        else
            showLegionWarForceMainWnd(visit_);
    }

    /// Its controls go with it, and the window of a point.
    void onHidden() override {
        showLegionWarStageWnd.hide();
        showLegionWarForceMainWnd.hide();
    }

    void onFrame(double seconds) override {
        points_->update(g_FrameClock.isOneSecondPassed);
        // The zoom can change at any moment, so the words are fitted to it each frame.
        points_->keepWordsLegible(map().zoom());
        if (part("shadow").isVisible()) closeLight(seconds);
    }

    void closeLight(double seconds) {
        constexpr double kWidest = 400, kNarrowest = 40, kClosesBy = 900, kLasts = 0.75;
        lightSeconds_ += seconds;
        // The hole shrinks from 400 by 900 a second and stops at 40: after 0.2 seconds it is 220,
        // after 0.4 it is 40. It then stands until the 0.75 seconds are over.
        const double radius = std::max(kWidest - kClosesBy * lightSeconds_, kNarrowest);
        part<engine::Spotlight>("shadow").setHole(light_, static_cast<float>(radius));
        if (lightSeconds_ > kLasts) setShown("shadow", false);
    }

    void onSecond() override {
        // onSecond comes more often than the map is wanted; the stored time spaces the requests by
        // more than ten seconds.
        if (os_timenow() - lastHeartReqTime_ > kSecondsBetweenMaps) {
            lastHeartReqTime_ = os_timenow();
            ask::WS_LegionWar_MapInfo_Req();
        }
        // The score is looked at first, so when both ends fall together the server hears
        // ScoreReached.
        if (isWarDecided())
            endWar(ScoreReached);
        else if (war().getTimeLeftByState(ELegionWarState::Fighting) == 0)
            endWar(TimeUp);
    }

    // Asks for the new state and the result, then hides the map, which also takes the controls and
    // the window of a point away. No other window is opened here.
    void endWar(Caller caller) {
        ask::WS_LegionWar_GetBaseInfo_Req(caller);
        ask::WS_LegionWar_ResultInfo_Req();
        hide();
    }

    std::optional<qyLegionWarForceLevelPanel> points_;  ///< made with the window
    qyUIAnimation* conquest_ = nullptr;
    EWarVisit visit_{};
    double lastHeartReqTime_ = os_timenow();
    WarDefeat toldDefeat_;
    Vec2 light_;
    double lightSeconds_ = 0;
};

const RegisterWnd<qyLegionWarForceWnd> registered(showLegionWarForceWnd, showLegionWarForce,
                                                  showOwnPlaceInWar);

}  // namespace
