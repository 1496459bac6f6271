/*
 * Sells the player a boost for the world boss. It lists what the boost gives and shows either the
 * offer or the note that he is inspired already, by whether the handler's buff list is empty. The
 * purchase changes nothing here by itself; the window is redrawn when the answer comes.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "tables/world/WorldSettings.h"

namespace {

/// What makes the player's heroes stronger against the world boss, for the rest of the day.
class qyWorldBossInspireWnd : public qyBaseWnd {
public:
    qyWorldBossInspireWnd() : qyBaseWnd("world/boss_inspire") {}

    void refresh() {
        fillPlaces("buff.", m_kWorldBossCfg.buffList,
                   [](Parts& place, const auto& buff) { place.setText("lbDesc", buff.desc); });
        // One buff of any kind is enough to take the offer away.
        const bool isInspired = !g_Self->kWorldHandler->worldBossBuffList.empty();
        setShown("offer", !isInspired);
        setShown("lbInspired", isInspired);
        part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, m_kWorldBossCfg.InspireCostDiamond});
    }

private:
    void build() override {
        onTapSend(part<Button>("btnInspire"), [] { return request::WS_WorldBoss_Inspire(); });
        // General boss news is heard as well, as the window reads its state from the handler each
        // time.
        on({qyGameEvent::Event_WorldBoss_Inspire_Ack, qyGameEvent::Event_WorldBoss_GetInfo_Ack},
           [this] { refresh(); });
    }
};

const RegisterWnd<qyWorldBossInspireWnd> registered(showWorldBossInspire);

}  // namespace
