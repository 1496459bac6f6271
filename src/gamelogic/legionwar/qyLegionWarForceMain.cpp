/*
 * Draws the controls over the war map and keeps them current at two speeds. refreshDetail sets
 * what changes with the server's data: goal, scores, the player's own counters and the place of
 * the own panel. onFrame sets what runs with the clock: time left, recovery, the buffs while their
 * tip is open, and which of the two way-home buttons shows. Both read the shared legion war
 * handler, and takesPart_, set by refreshDetail, decides whether onFrame goes beyond the clock.
 */
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/heldTip.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/EWarRuleTab.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/ownWarInfo.h"
#include "gamelogic/legionwar/warPoint.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarEnums.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/qyWarBuffTable.h"

namespace {

enum Text {
    WinningScore = 11676,
    EachMinute = 11677,
    Attacks = 11678,
    Gatherings = 11679,
    StillMarching = 11680,
    AskForWayHome = 11681,
    ComesBack = 11682,
    RedSide = 26400,
    BlueSide = 26401,
    OwnSide = 26402
};

// fillBuffs addresses rows named buff.1 up to this number, so the layout needs as many.
constexpr int kBuffsShown = 3;
constexpr double kSecondsBetweenBuffs = 20;
/// Who asks for the calendar.
enum Caller { BuffTip = 3, BuffWindow = 4 };

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

/// What lies over the map of the legions' war: the scores, the player's own state and the ways to the war's
/// other windows.
class qyLegionWarForceMain : public qyBaseWnd {
public:
    qyLegionWarForceMain() : qyBaseWnd("legionwar/map_controls") {}

    /// 1 for who takes part; others only see the scores.
    void refreshDetail(EWarVisit visit) {
        takesPart_ = visit == EWarVisit::TakePart;
        for (const char* control : {"own", "way", "btnAchieve"}) setShown(control, takesPart_);
        setShown("onlyLooking", !takesPart_);
        // A double, so the division in showScore keeps its fraction even where the score is a
        // whole number.
        const double goal = m_kLegionWarBasetable.winForceScoreMax;
        setText("lbGoal", formatText(WinningScore, amountText(goal)));
        showScore("red", RedSide, kRedForce, goal);
        showScore("blue", BlueSide, kBlueForce, goal);
        // ownWarInfo() can be null even for who takes part; the labels then stay as they were.
        if (takesPart_ && ownWarInfo()) showOwn(*ownWarInfo());
        leaveRoomForTheNextStep();
    }

    // Takes the map along with the controls. A tap on the map hides the controls through hide()
    // alone, which is why the map stays then.
    void requestClose(CloseReason) override {
        hide();
        showLegionWarForceWnd.hide();
        if (g_Self->kLegionHandler->isInLegion()) showLegionSceneWnd();
    }

private:
    void build() override {
        // Kept before leaveRoomForTheNextStep first moves the panel. Later positions are reckoned
        // from this one, so repeated refreshes don't add up.
        ownPlace_ = part("own").position();
        onTap("btnBuffs", [] {
            // Asks at each tap, without the pause that showBuffs keeps.
            ask::WS_LegionWar_GetBaseInfo_Req(BuffWindow);
            showLegionWarBuffWnd();
        });
        onTap("btnOwnPlace", [] { showOwnPlaceInWar(); });
        // While the player marches the tap gives only the StillMarching hint, and onBack isn't
        // reached.
        onTapUnless(
            part<Button>("btnBack"), [] { return tellIf(isMarching(), StillMarching); }, [] { onBack(); });
        onTap("btnCancelBack", [] { showLegionWarBackWnd(); });
        onTap("btnLog", [] { showLegionWarLogWnd(); });
        onTap("btnAchieve", [] { showLegionWarAchieveWnd(); });
        onTap("btnPreview", [] { showLegionWarAwardWnd(); });
        onTap("btnRule", [] { showLegionWarRuleWnd(EWarRuleTab::Fight); });
        onTap("btnRank", [] { showLegionWarRankWnd(); });
        redDot("btnAchieve", [] { return war().hasAchieveGift(); });
        showWhileHeld(part<Control>("btnTip"), [this] { showBuffs(); }, [this] { setShown("buffs", false); });
    }

    /// The red force begins at the map's left edge, where the usual place of the player's panel is.
    void leaveRoomForTheNextStep() {
        Node& own = part("own");
        const bool isRed = war().base().ApplyForceId == kRedForce;
        // The margin is the gap between the parent's left edge and the panel's. With x 110, anchor
        // 0.5 and width 200 it is 10; in a parent 1000 wide the shift is 1000 - 200 - 20 = 780,
        // which leaves the same 10 on the right.
        const float width = own.contentSize().width, margin = ownPlace_.x - own.anchor().x * width;
        const float acrossTheMap = own.parent()->contentSize().width - width - 2 * margin;
        // Any force but red, also none at all, puts the panel back at its first place.
        own.setPosition(ownPlace_ + Vec2{isRed ? acrossTheMap : 0, 0});
    }

    void showScore(const char* side, int name, int forceId, double goal) {
        const LegionWarMapInfo::Score force = war().LegionWarMapInfo.of(forceId);
        Parts parts(part(side));
        const bool isOwn = war().base().ApplyForceId == forceId;
        parts.setText("lbSide", isOwn ? formatText(OwnSide, getStringTable(name)) : getStringTable(name));
        // Capped, since a score can pass the goal: with a goal of 20000, 5000 gives 25 and 21000
        // gives 100 instead of 105. The digits below show the full score.
        parts.part<Progress>("barScore").setPercent(std::min(force.ScoreCount / goal * 100, 100.0));
        parts.setDigits("dgScore", force.ScoreCount);
        // Times 60 turns a gain per second into one per minute. The bracket opened here must be
        // closed by the EachMinute text, as nothing else is added.
        parts.setText("lbGain", "（+" + numberText(force.ScoreSpeed * 60) + getStringTable(EachMinute));
    }

    void showOwn(const LegionWarDetail::Self& own) {
        const auto count = [&](const char* label, int caption, int have, int most) {
            setText(label, fmt::format("{}{}/{}", getStringTable(caption), have, most));
        };
        setText("lbMerit", std::to_string(own.DKP));
        setText("lbLegionMerit", std::to_string(own.LegionDKP));
        count("lbAttacks", Attacks, own.AttackNum, own.AttackMaxNum);
        count("lbGatherings", Gatherings, own.ResGainNum, own.ResGainMaxNum);
        count("lbPower", texts::ActionPower, own.ActionPower, own.ActionPowerMax);
    }

    void onFrame(double) override {
        const double left = war().getTimeLeftByState(ELegionWarState::Fighting);
        setText("lbTime", getStringTable(texts::TimeLeft) + qyUtil::timeLeftText(left));
        // Onlookers get the clock only; all below is the player's own state.
        if (!takesPart_) return;
        setShown("own", !showLegionWarStageWnd.isShown());  // they would lie on each other
        // Buffs can run out while the tip is held open, so rows and times are filled anew each
        // frame.
        if (part("buffs").isVisible()) fillBuffs();
        if (!ownWarInfo()) return;
        const bool isReturning = ownWarInfo()->isResting(serverNow());
        // The server may tell of the end a little later.
        setShown("btnBack", left > 0 && !isReturning);
        // The two buttons exclude each other through isReturning, and with no time left neither
        // shows.
        setShown("btnCancelBack", left > 0 && isReturning);
        const double recovery = secondsUntil(ownWarInfo()->ResGainRecoverTm);
        setText("lbRecovery",
                recovery > 0 ? "（" + qyUtil::SprintfMMSSHave60(recovery) + getStringTable(ComesBack) : "");
    }

    void showBuffs() {
        // lastTipReqTime_ starts when the window is made, so the first request also waits 20
        // seconds. Until an answer comes the tip shows the buffs the handler already holds.
        if (os_timenow() - lastTipReqTime_ > kSecondsBetweenBuffs) {
            lastTipReqTime_ = os_timenow();
            ask::WS_LegionWar_GetBaseInfo_Req(BuffTip);
        }
        setShown("buffs", true);
        fillBuffs();
    }

    void fillBuffs() {
        int shown = 0;
        for (const WarBuff& buff : war().LegionWarDetail.BuffList) {
            // Of five working buffs the first three in list order are shown; expired ones take up
            // no row.
            if (!buff.works(serverNow()) || shown == kBuffsShown) continue;
            Parts row(part(fmt::format("buff.{}", ++shown)));
            row.setText("lbName", g_WarBuffTable.getOrEmpty(buff.BuffId).desc.text);
            row.setText("lbLeft", qyUtil::timeLeftText(secondsUntil(buff.ExpireTm)));
        }
        // Unused rows are hidden, or they would keep the text of an earlier buff: with one buff
        // left, row 1 stays and rows 2 and 3 go.
        for (int row = 1; row <= kBuffsShown; ++row) setShown(fmt::format("buff.{}", row), row <= shown);
        setShown("lbNoBuffs", shown == 0);
    }

    static void onBack() {
        if (!ownWarInfo()) return;
        g_MessageBox.showYesNo(getStringTable(AskForWayHome), [] { ask::WS_LegionWar_BackCity_Req(); });
    }

    Vec2 ownPlace_;
    bool takesPart_ = false;
    double lastTipReqTime_ = os_timenow();
};

const RegisterWnd<qyLegionWarForceMain> registered(showLegionWarForceMainWnd, refreshWarControls);

}  // namespace
