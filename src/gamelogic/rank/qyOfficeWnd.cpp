/*
 * Lists the offices of the table, shows the selected one in detail and lets the player claim the
 * salary of their own. refresh copies the server's record into own_ and selects that office; it
 * runs on opening and again after a claim's answer, a new day or a reconnect. Selecting goes
 * through doSelectOffice, which redraws both the detail and the list, as the rows show the
 * selection too.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/told.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "protocol/rank/Messages.h"
#include "protocol/records/OfficeInfo.h"
#include "tables/common/ClaimState.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

enum Text { AlreadyPaid = 10275, NextSeason = 10826, PaidAgainIn = 11479 };

// Added to a grading it gives an office id: grading 5 leads to office 1005.
constexpr int kFirstOffice = 1000;

/// All offices, and the salary of the player's own.
class qyOfficeWnd : public qyBaseWnd {
public:
    qyOfficeWnd() : qyBaseWnd("rank/office") {}

    void refresh() {
        // All that follows reads own_, so nothing is done until the server has told it.
        if (!isTold<OfficeInfo>()) return;
        own_ = told<OfficeInfo>();
        setClaim("btnGet", claimState(true, isPaid()));
        // Comes after setClaim to have the last word: a tap on a paid salary must still reach
        // onGetAward, which answers with a message.
        part<Button>("btnGet").setEnabled(true);  // to say that it was taken
        part("btnGet").setGrey(isPaid());
        doSelectOffice(own_->OfficeId);
        const auto& offices = g_OfficeTable.records();
        const auto place = std::ranges::find(offices, own_->OfficeId, &qyOfficeRecord::officeId);
        // startAt is given a position, not an id. The rows follow the table's records, so the
        // index found there is also that of the row.
        if (place != offices.end()) list().startAt(static_cast<int>(place - offices.begin()));
    }

private:
    void build() override {
        showEdgeArrows(list(), part("spBefore"), part("spBehind"));
        list().fill(g_OfficeTable.records(),
                    [this](Row& row, const qyOfficeRecord& office) { showOffice(row, office); });
        onTap("btnGet", [this] { onGetAward(); });
        onTap("btnGo", [this] { onGo(); });
        on({qyGameEvent::Event_Office_Ack, qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
           [this] { refresh(); });
    }

    // Reads own_ without a test, so own_ must be filled before this is called.
    bool isPaid() const { return own_->AwardState == 1; }
    bool isOwn(const qyOfficeRecord& office) const { return own_ && own_->OfficeId == office.officeId; }

    /// The server's word on the quality of the player's own office holds.
    EItemQuality qualityOf(const qyOfficeRecord& office) const {
        return isOwn(office) ? own_->OfficeQuality : office.quality;
    }
    engine::Color colourOf(const qyOfficeRecord& office) const {
        return qyColor::getItemColor(static_cast<int>(qualityOf(office)));
    }

    void showOffice(Row& row, const qyOfficeRecord& office) {
        row.setText("lbName", office.name.text);
        // Names stay white until the player's own office is known.
        row.part("lbName").setColor(own_ ? colourOf(office) : FONT_COLOR_WHITE);
        row.setShown("current", isOwn(office));
        row.whole<Button>().setSelected(office.officeId == curOfficeId_);
        // isOwn has to be asked first: it is false while own_ is empty and so keeps isPaid from
        // reading it.
        RedDot::on(row.root()).setWanted(isOwn(office) && !isPaid());
        // Keeps just the id, as the tap redraws the list, this row included.
        row.onTap([this, id = office.officeId] { doSelectOffice(id); });
    }

    void doSelectOffice(int officeId) {
        // Set before the two redraws, since both read it.
        curOfficeId_ = officeId;
        refreshDetail();
        list().refill();
    }

    void refreshDetail() {
        const auto* office = g_OfficeTable.getRecord(curOfficeId_);
        if (!own_ || !office) return;
        setText("lbName", office->name.text);
        part("lbName").setColor(colourOf(*office));
        // showPlayer expects a player's record, so one is made up with nothing but the two office
        // fields. The badge thus shows the selected office and not the one the player holds.
        showPlayer(part("badge"),
                   Value::record({{"OfficeId", office->officeId}, {"OfficeQuality", qualityOf(*office)}}));
        setText("lbDesc", office->desc.text);
        setText("lbCondition", office->conditionDesc.text);
        // Without an office for that grading the line keeps its text.
        if (const auto* next = g_OfficeTable.getRecord(kFirstOffice + office->initDanGrading))
            setText("lbNextSeason", formatText(NextSeason, next->name.text));
        showAwards(part("awards"), office->dailyAward);
        // Only the player's own office pays, so the button is gone while another is selected.
        setShown("btnGet", isOwn(*office));
    }

    void onGetAward() {
        if (isPaid()) return g_Bubble.bubbleInfo(AlreadyPaid);
        ask::WS_Office_GetAward_Req();
    }

    void onGo() {
        // Tested before hiding, so that a player who is refused keeps this window open.
        if (qyFunHelper::isLockAndTip(EFuncType::CrossServer)) return;
        hide();
        qyLinkHelper::execLink("kuafuzhan");
    }

    void onShown() override { onSecond(); }
    void onSecond() override {
        // own_ is tested first because isPaid needs it; the countdown matters only after the
        // salary was taken.
        setShown("lbTime", own_ && isPaid());
        setText("lbTime", formatText(PaidAgainIn, g_Self->kTimeHandler->getRefreshLeftTime()));
    }

    /// Nothing until the server has told it.
    std::optional<OfficeInfo> own_;
    // A stand-by value until refresh selects the player's own office.
    int curOfficeId_ = 1;
};

const RegisterWnd<qyOfficeWnd> registered(showOfficeWnd);

}  // namespace
