/*
 * Shows the war outside the fighting: closed, open for applications, waiting for the battle, or
 * settled with its scores. refresh fills both sides from the handler, when opened and at each
 * application event, while onSecond runs the countdown and asks the server for the next state when
 * it ends. Both forces go through the same code, with their differences kept in sides_. Once
 * fighting begins the window asks for the war's data and closes itself.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/EWarRuleTab.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/warLegion.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"

namespace {

using enum ELegionWarState;

enum Text {
    NextWarAt = 11650,
    RedScore = 11651,
    BlueScore = 11652,
    ApplicationsAreOver = 11654,
    JoinRed = 11655,
    JoinBlue = 11656,
    OnlyOfficersApply = 11657,
    FightingBeginsIn = 11659
};

constexpr std::size_t kLegionsShown = 4;
/// Who asks for the calendar.
constexpr int kCaller = 6;

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }
bool isOver() { return war().base().isOver(); }

// The shift is in seconds and is added before formatting: with 7200, a moment of 10:00 reads as
// 12:00.
std::string timeOfDay(double moment) {
    return qyUtil::SprintfHHMM(moment + g_Self->kTimeHandler->getTimeZoneDelt());
}

/// The screen of the legions' war while nobody fights: who is on which side, and how the last war ended.
class qyLegionWarJoinWnd : public qyBaseWnd {
public:
    qyLegionWarJoinWnd() : qyBaseWnd("legionwar/join") {}

    void refresh() {
        // A war that is over but has no WinForce has no result to show, so it counts as closed
        // too.
        const bool isClosed = war().getState() == Unopen || (isOver() && !war().ResultInfo.WinForce);
        showAlone(part(isClosed ? "closed" : "open"));
        const auto start = static_cast<double>(war().base().ApplyStartTm);
        if (isClosed)
            return setText("lbOpens", getStringTable(NextWarAt) + qyUtil::getDateBySecond(start) + " " +
                                          timeOfDay(start));
        // takeLegions has to come first, as showLegions reads the list it stores in the side.
        for (Side& side : sides_) {
            takeLegions(side);
            showLegions(side);
            showState(side);
        }
        if (isOver())
            setText("lbTime", getStringTable(texts::NextApplicationsAt) + qyUtil::SprintfMMDD(start) + " " +
                                  timeOfDay(start));
        // Comes after the date, because on the last day the countdown takes over the same label.
        // Before that it leaves the date alone.
        showTimeLeft(secondsLeft());
    }

private:
    // The fixed data of one force, and the legions last taken for it. number counts from 1 and
    // also gives the place in forceApplyList; name is the prefix of the force's controls, as in
    // "red.btnJoin".
    struct Side {
        int number;
        std::string name;
        int forceId;
        Text join, score;
        std::vector<WarLegion> legions;
    };

    void build() override {
        for (Side& side : sides_) {
            const auto within = [&](std::string_view control) {
                return fmt::format("{}.{}", side.name, control);
            };
            // The callbacks hold a reference into sides_, which lives as long as the window. Its
            // elements must not be moved or replaced by a growing container.
            onTap(within("btnJoin"), [this, &side] { onJoin(side); });
            onTap(within("btnAll"), [this, &side] { onShowAll(side); });
        }
        onTap("btnRule", [] { showLegionWarRuleWnd(EWarRuleTab::Apply); });
        onTap("btnPreview", [] { showLegionWarAwardWnd(); });
        on(qyGameEvent::Event_Update_LegionWarApply, [this] { refresh(); });
    }

    Parts partsOf(const Side& side) { return Parts(part(side.name)); }

    static void takeLegions(Side& side) {
        const auto& applied = war().forceApplyList;
        if (isOver())
            side.legions = war().ResultInfo.of(side.forceId).legions;
        else if (applied.size() == 2)
            side.legions = applied[static_cast<std::size_t>(side.number - 1)].LegionList;
    }

    void showLegions(const Side& side) {
        Parts parts = partsOf(side);
        parts.setShown("lbNobody", side.legions.empty());
        // Places count from 1 as the rows do, hence the - 1 for the list. With two legions, rows 1
        // and 2 are filled and 3 and 4 hidden; what goes beyond four is left to btnAll.
        for (std::size_t place = 1; place <= kLegionsShown; ++place) {
            Parts row(parts.part(fmt::format("legion.{}", place)));
            const bool isTaken = place <= side.legions.size();
            row.root().setVisible(isTaken);
            if (isTaken) showWarLegion(row, side.legions[place - 1], side.number);
        }
    }

    void showState(const Side& side) {
        // While the war is fought neither the join controls nor a result apply, and onSecond
        // leaves this window anyway.
        if (war().getState() == Fighting) return;
        Parts parts = partsOf(side);
        const bool isChosen = war().base().ApplyForceId == side.forceId;
        // An application to either force removes both join buttons; spApplied then marks only the
        // chosen side.
        parts.setShown("btnJoin", !isOver() && !war().isLegionWarApplied());
        parts.setShown("spApplied", !isOver() && isChosen);
        parts.setShown("spStamp", isOver());
        parts.setShown("lbScore", isOver());
        parts.setShown("spSide", !isOver());  // the score names it
        if (isOver()) {
            const LegionWarResult::Side result = war().ResultInfo.of(side.forceId);
            parts.setPicture("spStamp", getLanguageImagePath(result.hasWon ? "legionwar_success.png"
                                                                           : "legionwar_fail.png"));
            parts.setText("lbScore", getStringTable(side.score) + numberText(result.score));
        } else {
            // Between the end of applications and the battle the button stays, but grey and with a
            // title that says why.
            const bool isLate = war().getState() == BeforeWar;
            parts.part<Button>("btnJoin").setTitle(getStringTable(isLate ? ApplicationsAreOver : side.join));
            parts.part("btnJoin").setGrey(isLate);
        }
    }

    // Rounded up, so 0.4 seconds still count as 1 and 0 is reached only when the time has run out.
    // onSecond relies on whole numbers for its pictures and for the test against 0.
    static double secondsLeft() { return std::ceil(war().getTimeLeftByState(war().getState())); }

    void onSecond() override {
        // Before the war's base data is known, a time left of 0 would say nothing, so neither
        // countdown nor requests start.
        if (!war().isKnown()) return;
        const double left = secondsLeft();
        showTimeLeft(left);
        // Pictures exist for 3, 2 and 1 only: 2.3 seconds left are rounded to 3 and give
        // leftTime_3.png.
        setShown("lastSeconds", left >= 1 && left <= 3);
        if (left >= 1 && left <= 3)
            setPicture("spLastSeconds", fmt::format("image/common/leftTime_{}.png", static_cast<int>(left)));
        // Whoever was away may come back to a war that has begun.
        if (war().getState() == Fighting) return enterWar();
        // Comes again each second while the time stands at 0, so the request is repeated until the
        // handler has a new state.
        if (left == 0) goOn();
    }

    // Apply and BeforeWar count down from the start; the other states change their label only when
    // less than a day is left.
    void showTimeLeft(double left) {
        const std::string time = qyUtil::timeLeftText(left);
        const ELegionWarState state = war().getState();
        if (state == Apply) setText("lbTime", getStringTable(texts::TimeLeft) + time);
        if (state == BeforeWar) setText("lbTime", getStringTable(FightingBeginsIn) + time);
        // Until the last day the date stands there.
        if (left >= kDay) return;
        if (state == Normal) setText("lbTime", getStringTable(texts::ApplicationsBeginIn) + time);
        if (state == EndWar) setText("lbTime", getStringTable(texts::WarIsBeingSettled));
        if (state == Unopen) setText("lbOpens", getStringTable(texts::ApplicationsBeginIn) + time);
    }

    /// The time is up, and only the server knows what comes next.
    void goOn() {
        ask::WS_LegionWar_GetBaseInfo_Req(kCaller);
        // After a finished or unopened war a new round of applications follows, so its lists are
        // asked for as well.
        if (isOver() || war().getState() == Unopen) ask::WS_LegionWar_ApplyList_Req();
        // When BeforeWar runs out the battle is due, so the player goes on without waiting for the
        // answer.
        if (war().getState() == BeforeWar) enterWar();
    }

    // A legion that has applied gets the player's detail, others just the map. Closing with Event
    // as the reason, unlike the back key, leads a legion's member to its scene.
    void enterWar() {
        if (war().isLegionWarApplied())
            ask::WS_LegionWar_GetDetail_Req(true);
        else
            ask::WS_LegionWar_MapInfo_Req(true);
        requestClose(CloseReason::Event);
    }

    void onJoin(const Side& side) {
        const qyLegionHandler& legion = *g_Self->kLegionHandler;
        // Only the plain Member is turned away, before any request is sent. For others the
        // controls change when the application event refreshes the window.
        if (legion.getOfficeById(g_GameData.BaseInfo.PlayerId) == ELegionOffice::Member)
            return g_Bubble.bubbleInfo(OnlyOfficersApply);
        ask::WS_LegionWar_Apply_Req(side.forceId);
    }

    // After the war the whole result opens for either side; before it, the full list of the tapped
    // one.
    void onShowAll(const Side& side) {
        if (isOver())
            showLegionWarResultWnd();
        else
            showLegionWarForceListWnd(side.legions, side.number);
    }

    /// The back key only closes it.
    void requestClose(CloseReason reason) override {
        hide();
        if (reason != CloseReason::BackKey && g_Self->kLegionHandler->isInLegion()) showLegionSceneWnd();
    }

    // Red has to stand as number 1 and blue as 2, since takeLegions finds their applications by
    // that number.
    std::array<Side, 2> sides_ = {
        {{1, "red", kRedForce, JoinRed, RedScore}, {2, "blue", kBlueForce, JoinBlue, BlueScore}}};
};

const RegisterWnd<qyLegionWarJoinWnd> registered(showLegionWarJoinWnd);

}  // namespace
