/*
 * Lists the server's legions page by page or by a searched name, and lets a player without one
 * apply, join quickly or go on to found one. Requests go out from the buttons, the answers land in
 * the legion handler, and the events draw the list from there. Drawing a list also chooses its
 * first entry, and selectData_ then feeds the details and the application. As soon as the handler
 * says that the player is in a legion, the window gives way to the legion's scene.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/legionCooling.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"

namespace {

enum Text { CoolsFor = 10745, JoinsAtOnce = 11423, NeedsApproval = 11424 };

// Not const here, because this window sets the current page and clears the last search in the
// handler.
qyLegionHandler& legions() { return *g_Self->kLegionHandler; }

/// Until the player may join again.
double secondsLeft() { return legions().info().LeftTm; }

// Does two things: it answers whether the player must still wait, and if so opens the window that
// tells how long. Callers go on only after false. 12.7 seconds are passed on as 12.
bool tellsToWait() {
    if (secondsLeft() <= 0) return false;
    showLegionJoinCdClearWnd(static_cast<int>(secondsLeft()), CoolingToJoin);
    return true;
}

// A Confirm of 1 means that the legion approves each applicant; any other value reads as joining
// at once.
void showLegion(Row& row, const ListedLegion& legion) {
    qyLegionHelp::showListed(row, legion);
    row.setText("lbCondition", formatText(texts::JoinsFromLevel, legion.LimitLvl));
    row.setText("lbJoin", getStringTable(legion.Confirm == 1 ? NeedsApproval : JoinsAtOnce));
}

/// For who has no legion: all legions of the server, to join one or to found another.
class qyLegionNoWnd : public qyBaseWnd {
public:
    qyLegionNoWnd() : qyBaseWnd("legion/no_legion") {}
    // Clears the choice, so nothing can be applied for until a list has come.
    void refresh() { refreshSelectItem({}); }

private:
    void build() override {
        using namespace qyGameEvent;
        on(Event_UpdateLegionListAck, [this] { onRefreshLegionList(); });
        on(Event_LegionSearchAck, [this] { onSearchLegionList(); });
        onTap("btnPrevious", [this] { turnTo(legions().curPage - 1); });
        onTap("btnNext", [this] { turnTo(legions().curPage + 1); });
        onTapUnless(
            part<Button>("btnSearch"), [this] { return tellIf(nameTyped().empty(), texts::NothingTyped); },
            [this] { onSearch(); });
        onTapUnless(part<Button>("btnApply"), [this] { return whyNotTaken(); }, [this] { onReq(); });
        onTap("btnQuickJoin", [] {
            if (!tellsToWait()) ask::WS_Legion_JoinQuick_Req();
        });
        onTap("btnCreate", [] {
            showLegionCreateWnd();
            tellsToWait();  // founding takes the same wait
        });
    }

    void onShown() override {
        // The page is set back along with the request, so that turning starts from 1 again and not
        // from where the player last stopped.
        legions().curPage = 1;
        ask::WS_Legion_PageList_Req(1);
    }

    void onSecond() override {
        // Checked before the countdown is drawn, since the wait no longer matters to someone who
        // has a legion.
        if (legions().isInLegion()) return enterLegion();
        setText("lbCooling",
                secondsLeft() > 0 ? getStringTable(CoolsFor) + qyUtil::SprintfHHMMSS(secondsLeft()) : "");
    }

    /// An application was approved while the player looked on.
    void enterLegion() {
        hide();
        // The windows for founding may be open on top of this one, and they are of no use to a
        // member either.
        showLegionCreateWnd.hide();
        showLegionIconSelWnd.hide();
        showLegionSceneWnd();
    }

    // --- the list ---------------------------------------------------------------------------------------

    void turnTo(int page) const {
        // Pages run from 1 to PageCountMax. "Previous" on page 1 asks for 0 and is dropped here,
        // as is "next" on the last page. The current page isn't changed here.
        if (page >= 1 && page <= legions().PageCountMax) ask::WS_Legion_PageList_Req(page);
    }

    void onRefreshLegionList() {
        setText("lbPage", fmt::format("{}/{}", legions().curPage, legions().PageCountMax));
        setShown("paging", !legions().getLegionList().empty());
        showLegions(legions().getLegionList());
    }

    std::string nameTyped() { return std::string(trimmed(part<EditBox>("edName").text())); }
    void onSearch() {
        // Emptied before asking, so that earlier finds can't pass for the answer to this search.
        legions().LegionSearchAckData = {};
        ask::WS_Legion_Search_Req(nameTyped());
    }

    /// Without a find the list stays as it was.
    void onSearchLegionList() {
        const std::vector<ListedLegion>& found = legions().LegionSearchAckData.LegionList;
        // Finds come as one list, so there are no pages to turn; the next answer with a page of
        // the list brings the buttons back.
        setShown("paging", false);
        if (!found.empty()) showLegions(found);
    }

    void showLegions(const std::vector<ListedLegion>& shown) {
        // Chosen before the rows are drawn, because each row compares itself with selectData_ to
        // show its mark. An empty list gives an entry with id 0, which hides the details.
        refreshSelectItem(shown.empty() ? ListedLegion{} : shown.front());
        list().fill(shown, [this](Row& row, const ListedLegion& legion) {
            showLegion(row, legion);
            row.whole<Button>().setSelected(legion.Rank == selectData_.Rank);
            row.onTap([this, legion] {
                refreshSelectItem(legion);
                // Draws all rows again, so that the mark leaves the row chosen before.
                list().refill();
            });
        });
        list().scrollTo(0);
    }

    // --- the chosen one ---------------------------------------------------------------------------------

    void refreshSelectItem(const ListedLegion& legion) {
        // Stored even when the id is 0: onReq() relies on that to send nothing.
        selectData_ = legion;
        setShown("chosen", legion.LegionId != 0);
        if (legion.LegionId == 0) return;
        setText("lbLegion", legion.LegionName);
        setText("lbSignature", legion.Signature);
        setShown("leader", legion.LeaderInfo.told.isRecord());
        showPlayer(part("leader"), legion.LeaderInfo.told);
    }

    // With nothing chosen there is no reason to give here; onReq() tests the id itself.
    std::string whyNotTaken() const {
        const bool isTooLow = g_Self->getLevel() < selectData_.LimitLvl;
        return isTooLow ? formatText(texts::JoinsFromLevel, selectData_.LimitLvl) : "";
    }
    void onReq() const {
        if (!tellsToWait() && selectData_.LegionId != 0) ask::WS_Legion_Apply_Req(selectData_.LegionId);
    }

    /// Without an id for none.
    ListedLegion selectData_;
};

const RegisterWnd<qyLegionNoWnd> registered(showLegionNoWnd);

}  // namespace
