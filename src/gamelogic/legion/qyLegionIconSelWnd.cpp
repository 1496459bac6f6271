/*
 * Offers the legion icons from the settings as a list and passes the tapped one on through the
 * legion handler. The event that follows carries no icon, so whoever listens has to read
 * `selIconId`.
 */
#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/LegionSettings.h"

namespace {

/// The flags among which a new legion chooses. A tap is the choice.
class qyLegionIconSelWnd : public qyBaseWnd {
public:
    qyLegionIconSelWnd() : qyBaseWnd("legion/icon_choice") {}

    void refresh() {
        list().fill(m_kLegionBaseCfg.legionhead, [this](Row& cell, int icon) {
            cell.setPicture("spIcon", qyIconHelper::getLegionIconPath(icon));
            // No icon is marked, not even the one picked before, as the window closes with the
            // tap.
            cell.setShown("selected", false);
            cell.onTap([this, icon] {
                // Must be stored before the event is sent, or a listener would read the former
                // choice.
                g_Self->kLegionHandler->selIconId = icon;
                g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionIconSelBack);
                hide();
            });
        });
    }
};

const RegisterWnd<qyLegionIconSelWnd> registered(showLegionIconSelWnd);

}  // namespace
