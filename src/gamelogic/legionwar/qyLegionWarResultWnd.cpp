/*
 * Shows the outcome of the last war: the winner, both scores, and for each side its players or
 * legions, depending on the tab. refresh reads it all from the handler's ResultInfo and does
 * nothing unless the war is over, so the application event may run it again while the window is
 * open. onSecond counts down to the next phase, then asks the server for the new state and closes
 * the window when this one no longer fits.
 */
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/EWarRuleTab.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/warLegion.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"
#include "tables/common/qyIconHelper.h"

namespace {

enum Text { Legion = 10440 };

enum class EWarResultTab { Players = 1, Legions };

constexpr int kAskedByResult = 7;

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

/// The lists are shown between two wars only.
bool isBetweenWars() { return war().base().isOver(); }

std::string nextWarText() {
    const auto start = static_cast<double>(war().base().ApplyStartTm);
    // Seconds since midnight in the player's zone: the zone's shift is added, and whole days are
    // taken off.
    const double zone = g_Self->kTimeHandler->getTimeZoneDelt(), there = std::fmod(start + zone, kDay);
    // The time is cut to the full minute: 43230 seconds are 720.5 minutes, become 43200 and read
    // 12:00. The zone is written in hours with its sign, so 7200 gives +2 and 19800 gives +5.5.
    return fmt::format("{}{} {}(UTC/GMT{:+g})", getStringTable(texts::NextApplicationsAt),
                       qyUtil::SprintfMMDD(start), qyUtil::SprintfHHMM(std::floor(there / 60) * 60),
                       zone / kHour);
}

void showPlayerOfWar(Row& row, const LegionWarResult::Player& entry) {
    row.part<PlayerHead>("head").show(entry.HeadId);
    row.setText("lbName", entry.RoleName);
    row.setText("lbLevel", levelText(entry.Level));
    row.setText("lbLegion", entry.LegionName);
    row.setDigits("dgScore", entry.DKP);
    row.setDigits("dgPower", entry.FV);
}

void showLegion(Row& row, const WarLegion& entry) {
    row.setPicture("spFlag", qyIconHelper::getLegionIconPath(entry.IconId));
    showLegionName(row, entry);
    row.setText("lbLevel", levelText(entry.Level));
    // A legion's merit can be negative; the digits show 0 then.
    row.setDigits("dgScore", std::max(entry.LegionDKP, 0));
    row.setDigits("dgPower", entry.FV);
}

/// How the last war ended: the forces' scores, and who did most on each side.
class qyLegionWarResultWnd : public qyTabWnd {
public:
    qyLegionWarResultWnd() : qyTabWnd("legionwar/result") {}

    // None of the three values is read, which is why the event in build can pass empty ones.
    void refresh(const Value& /*legions*/, const Value& /*players*/, int /*forceId*/) {
        if (!isBetweenWars()) return;
        const LegionWarResult& result = war().ResultInfo;
        const bool redWon = result.of(kRedForce).hasWon;
        setPicture("spWinner",
                   getLanguageImagePath(redWon ? "legionwar_resultRedS.png" : "legionwar_resultBlueS.png"));
        // Without a WinForce neither side has to have won, and the picture chosen above would
        // still name blue, so it is hidden.
        setShown("spWinner", result.WinForce.has_value());
        setDigits("dgRed", result.of(kRedForce).score);
        setDigits("dgBlue", result.of(kBlueForce).score);
        setText("lbTime", nextWarText());
        // Choosing the current tab again runs doSelectTab, which fills the lists from the new
        // result.
        selectTab(currTab());
        setShown("btnAchieve", !war().AchieveList.empty());
        // Has to follow the date set above, because on the last day it writes over the same label.
        showTimeLeft();
    }

    /// Whoever has a legion comes back to it.
    void requestClose(CloseReason reason) override {
        hide();
        if (reason != CloseReason::BackKey && g_Self->kLegionHandler->isInLegion()) showLegionSceneWnd();
    }

private:
    void build() override {
        onTap("btnRules", [] { showLegionWarRuleWnd(EWarRuleTab::Apply); });
        onTap("btnAward", [] { showLegionWarAwardWnd(); });
        onTap("btnAchieve", [] { showLegionWarAchieveWnd(); });
        redDot("btnAchieve", [] { return war().hasAchieveGift(); });
        // The result may be there before the news that the fighting is over.
        onWhileShown(qyGameEvent::Event_Update_LegionWarApply, [this] { refresh({}, {}, 0); });
        initTab(EWarResultTab::Legions);
    }

    void doSelectTab() override {
        const bool ofPlayers = currTab<EWarResultTab>() == EWarResultTab::Players;
        showAlone(part(ofPlayers ? "players" : "legions"));
        // Both sides are filled for the chosen tab only; the other tab's lists are hidden and get
        // their rows when it is chosen.
        for (const bool red : {true, false}) {
            // The same title names the legion in the players' tab and the level in the legions'
            // tab.
            setText(red ? "red.lbTitle" : "blue.lbTitle", getStringTable(ofPlayers ? Legion : texts::Level));
            const LegionWarResult::Side side = war().ResultInfo.of(red ? kRedForce : kBlueForce);
            if (ofPlayers)
                list(red ? "redPlayers" : "bluePlayers").fill(side.players, showPlayerOfWar);
            else
                list(red ? "redLegions" : "blueLegions").fill(side.legions, showLegion);
        }
    }

    void onSecond() override {
        qyTabWnd::onSecond();
        // Until the base data is known the time left means nothing, and the window must not close
        // on it.
        if (!war().isKnown()) return;
        showTimeLeft();
        if (timeLeft() > 0) return;
        ask::WS_LegionWar_GetBaseInfo_Req(kAskedByResult);
        // If another phase has begun, the window stays and asks again at the next second with no
        // time left. Only after a finished or unopened war does it fetch the new applications and
        // close.
        if (!isBetweenWars() && war().getState() != ELegionWarState::Unopen) return;
        ask::WS_LegionWar_ApplyList_Req();
        requestClose(CloseReason::Event);
    }

    // Rounded up, so the last fraction of a second still counts as 1 and onSecond goes on only
    // when the time is really over.
    static double timeLeft() { return std::ceil(war().getTimeLeftByState(war().getState())); }

    void showTimeLeft() {
        const double left = timeLeft();
        // From a day on, lbTime keeps the date that refresh wrote; below that, the state decides
        // between the settling notice and a countdown.
        if (left < kDay && war().getState() == ELegionWarState::EndWar)
            setText("lbTime", getStringTable(texts::WarIsBeingSettled));
        if (left < kDay && war().getState() == ELegionWarState::Normal)
            setText("lbTime", getStringTable(texts::ApplicationsBeginIn) + qyUtil::timeLeftText(left));
        constexpr double kLastSeconds = 3;
        // left is a whole number here, so 3, 2 and 1 each find their picture, such as
        // leftTime_3.png, and at 0 it is hidden.
        const bool isNearEnd = left >= 1 && left <= kLastSeconds;
        setShown("spLastSeconds", isNearEnd);
        if (isNearEnd) setPicture("spLastSeconds", fmt::format("image/common/leftTime_{:.0f}.png", left));
    }
};

const RegisterWnd<qyLegionWarResultWnd> registered(showLegionWarResultWnd);

}  // namespace
