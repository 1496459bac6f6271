/*
 * Lists the player's own war log. refresh only sends the request; the rows come when
 * Event_Update_LegionWarLog arrives and are read from SelfLog in the handler, so an answer shows
 * up without a second call.
 */
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/showLogEntry.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"

namespace {

enum class EWarLogTab { Self = 1 };

void showEntry(Row& row, const ServerLogEntry& entry) {
    // The first row, index 0, goes without the line, so that lines stand only between entries.
    row.setShown("line", row.index() > 0);
    showLogEntry(row, entry);
}

/// What the player has done in the present war.
class qyLegionWarLogWnd : public qyTabWnd {
public:
    qyLegionWarLogWnd() : qyTabWnd("legionwar/log") {}
    void refresh() { ask::WS_LegionWar_LogData_Req(static_cast<int>(ELegionWarLogType::Self)); }

private:
    void build() override {
        on(qyGameEvent::Event_Update_LegionWarLog,
           [this] { list().fill(g_Self->kLegionWarHandler->SelfLog, showEntry); });
        initTab(EWarLogTab::Self);
    }
};

const RegisterWnd<qyLegionWarLogWnd> registered(showLegionWarLogWnd);

}  // namespace
