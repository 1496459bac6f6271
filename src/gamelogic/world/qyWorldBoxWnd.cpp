/*
 * Shows the text for the award-box kind of special node and asks the server to open the box at the
 * given node. The window stores no node id of its own: refresh puts it into the tap handler.
 */
#include "base/data/entryWith.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "tables/world/WorldSettings.h"

namespace {

/// A treasure box that was found on the map.
class qyWorldBoxWnd : public qyBaseWnd {
public:
    qyWorldBoxWnd() : qyBaseWnd("world/box") {}

    void refresh(int nodeId) {
        const auto* kind = entryWith(m_kWorldBaseCfg.special.list, &WorldSettings::Special::type,
                                     EWorldSpecialNode::AwardBox);
        // Settings without an award-box entry leave the text blank.
        setText("lbSay", kind ? kind->desc : "");
        onTap("btnOpen", [nodeId] { ask::WS_WorldSpe_AwardBox_Req(nodeId); });
    }
};

const RegisterWnd<qyWorldBoxWnd> registered(showWorldBoxWnd);

}  // namespace
