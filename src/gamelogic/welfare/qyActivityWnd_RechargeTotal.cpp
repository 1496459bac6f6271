/*
 * Shows a daily award and a list of awards for reaching purchase totals. refresh reads the
 * player's record, picks the targets that may be seen by now, and gives each row the state that
 * the record works out for its target. Both kinds of claim only send a request, the one for a
 * target naming which it is.
 */
#include "base/text/qyLanguage.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareSettings.h"
#include "tables/welfare/qyActRechargeTotalTable.h"

namespace {

enum Text { Title = 27314, Total = 27315, Target = 27304 };

/// The higher ones come into view one by one, as those before them are taken.
std::vector<const qyActRechargeTotalRecord*> getRechargeList(int taken) {
    // The pointers lead into the global table, so they hold only as long as its records stay in
    // place.
    std::vector<const qyActRechargeTotalRecord*> listed;
    int before = 0;
    for (const qyActRechargeTotalRecord& record : g_ActRechargeTotalTable.records()) {
        // Records with showType 0 are listed whatever was taken; others need the target just
        // before them to be taken, which relies on the table rising by target. With 100, 500 and
        // 1000, the latter two not of type 0, a taken of 100 lists 500 but not yet 1000.
        if (record.showType == 0 || before <= taken) listed.push_back(&record);
        before = record.target;
    }
    return listed;
}

/// A small award every day, and greater ones for all that the player has ever bought.
class qyActivityWnd_RechargeTotal : public WelfarePage {
public:
    explicit qyActivityWnd_RechargeTotal(qyBaseWnd& window) : WelfarePage(window, "recharge") {}

    void build() override {
        onTap("btnDaily", [] { ask::WS_ActivityAct_RechargeTotalDaily_Req(); });
    }

    void refresh() override {
        // Without a record the page is filled from a default one rather than left as it was.
        const RechargeTotal total = standing<RechargeTotal>("RechargeTotal").value_or(RechargeTotal());
        showDaily(total.DailyAwardState == 0);
        setText("lbTotal", formatText(Total, total.RechargeCount));
        const auto targets = getRechargeList(total.TargetAward);
        list().fill(targets, [total](Row& row, const qyActRechargeTotalRecord* record) {
            showTarget(row, *record, total.stateOf(record->target));
        });
        // The number of taken targets is also the position of the first untaken one: with 100, 500
        // and 1000 listed and 500 taken, the list starts at position 2.
        list().startAt(static_cast<int>(std::ranges::count_if(
            targets, [&](const auto* record) { return record->target <= total.TargetAward; })));
    }

private:
    void showDaily(bool isWaiting) {
        const Award daily = firstAward(kActCommon.rechargeTotal.dailyAward);
        part<qyItem>("daily").refreshAward(daily, {.name = false});
        setClaim("btnDaily", isWaiting ? ClaimState::Waiting : ClaimState::Taken);
    }

    static void showTarget(Row& row, const qyActRechargeTotalRecord& record, ClaimState state) {
        row.setText("lbDesc", formatText(Target, record.target));
        row.setShown("double", false);
        showAwards(row.part("awards"), record.awardList);
        row.setClaim("btnGet", state);
        // Keeps the number itself, as the tap comes long after this call has ended.
        row.onTap("btnGet",
                  [target = record.target] { ask::WS_ActivityAct_RechargeTotalTarget_Req(target); });
    }
};

const WelfareTabs registered = {{EActivityType::RechargeTotal, Title, &qyGiftHandler::hasRechargeTotal,
                                 welfarePage<qyActivityWnd_RechargeTotal>}};

}  // namespace
