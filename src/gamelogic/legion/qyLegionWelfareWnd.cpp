/*
 * Lists each office's daily award for the legion's present level and lets the player claim that of
 * the own office. A claim only sends a request; its answer, like a new legion detail, runs refresh
 * again, which reads everything anew from the handler.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legion/LegionOffice.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/legion/qyLegionDailyAwardTable.h"

namespace {

constexpr int kRules = 10227;

/// What the legion gives each office once a day.
class qyLegionWelfareWnd : public qyBaseWnd {
public:
    qyLegionWelfareWnd() : qyBaseWnd("legion/welfare") {}

    void refresh() {
        const qyLegionHandler& legion = *g_Self->kLegionHandler;
        // The window may open before the detail has come; the detail's event then fills it.
        if (!legion.legionDetail) return;
        const auto& welfare = g_LegionDailyAwardTable.getOrEmpty(legion.getLegionLevel());
        const ELegionOffice own = legion.getOfficeById(g_Self->getPlayerId());
        const bool isTaken = legion.info().Welfare == 1;
        list().fill(kLegionOffices, [&welfare, own, isTaken](Row& row, ELegionOffice office) {
            showLegionOffice(row.part<Label>("lbOffice"), office);
            showAwards(row.part("awards"), welfare.awardOf(office));
            // All rows get the claim state and the tap, but only the row of the player's own
            // office shows the button.
            row.setShown("btnClaim", office == own);
            row.setClaim("btnClaim", isTaken ? ClaimState::Taken : ClaimState::Waiting);
            row.onTap("btnClaim", [] { ask::WS_LegionGame_Welfare_Req(); });
        });
    }

private:
    void build() override {
        onTap("btnTip", [] { g_Bubble.bubbleInfo(kRules); });
        on(qyGameEvent::Event_LegionWelfare_Ack, [this] { refresh(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { refresh(); });
    }
};

const RegisterWnd<qyLegionWelfareWnd> registered(showLegionWelfare);

}  // namespace
