/*
 * Shows a row for each buff in the table and how long it still works. Names and full durations are
 * written once on opening, while the time left is read from the war handler on each frame. The log
 * button only sends a request; the log opens in place of this window when the update event
 * arrives.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legion/LegionEnums.h"
#include "tables/legionwar/qyWarBuffTable.h"

namespace {

constexpr int kLasts = 11672;

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

/// The buffs that killed bosses bring to the player's side, and how long they still work.
class qyLegionWarBuffWnd : public qyBaseWnd {
public:
    qyLegionWarBuffWnd() : qyBaseWnd("legionwar/buffs") {}

    void refresh() {
        for (const qyWarBuffRecord& buff : g_WarBuffTable.records()) {
            Parts row = rowOf(buff);
            row.setText("lbName", buff.desc.text);
            row.setText("lbDuration", formatText(kLasts, buff.expire));
        }
        // Fills in the time left at once, so the rows don't show an old state until the next
        // frame. The argument isn't used.
        onFrame(0);
    }

private:
    void build() override {
        onTap("btnLog", [] { ask::WS_LegionWar_LogData_Req(ELegionWarLogType::Buff); });
        on(qyGameEvent::Event_Update_LegionWarBuffLog, [this] { showLog(); });
    }

    // The layout needs a part for each record, named by its id: buff 3 is drawn in "buff.3".
    Parts rowOf(const qyWarBuffRecord& buff) { return Parts(part(fmt::format("buff.{}", buff.buffid))); }

    void onFrame(double) override {
        for (const qyWarBuffRecord& buff : g_WarBuffTable.records()) {
            Parts row = rowOf(buff);
            const double left = war().getBuffLeftTimeById(buff.buffid);
            // A time of 0 means that the buff isn't working: its row turns grey and loses the time
            // label.
            row.root().setGrey(left == 0);
            row.setShown("lbLeft", left != 0);
            if (left != 0) row.setText("lbLeft", qyUtil::timeLeftText(left));
        }
    }

    void showLog() {
        // The player may have closed the window before the answer came; the log must not pop up
        // then.
        if (!isShow()) return;
        giveWayTo(showLegionLog(war().BuffLog, ELegionPartLogType::LegionWar));
    }
};

const RegisterWnd<qyLegionWarBuffWnd> registered(showLegionWarBuffWnd);

}  // namespace
