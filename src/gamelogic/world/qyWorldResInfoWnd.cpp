/*
 * Presents a resource point before an attack: the output and food price come from the node table,
 * the defenders and their level from what the world handler has seen of the node. Refresh paints
 * the fixed part once, while showDefenders runs again on each update event. From here the player
 * either fights, which leads on to the formation window, or looks for other defenders, which may
 * have to wait for a cooldown.
 */
#include "base/text/texts.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"

namespace {

enum Text { LevelOfDefenders = 24401 };

/// A resource point that others hold: who defends it, and what it would yield.
class qyWorldResInfoWnd : public qyBaseWnd {
public:
    qyWorldResInfoWnd() : qyBaseWnd("world/resource_info") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        const qyWorldNodeRecord& node = g_WorldNodeTable.getOrEmpty(nodeId);
        setText("lbTitle", node.name.text);
        setText("lbDesc", node.desc.text);
        part<qyItem>("output").refreshAward(node.resOut, {.name = false, .count = false});
        const double yield = yieldOf(node, g_GameData.TechList, g_Self->kWorldHandler->openPlaces());
        setText("lbOutput", formatText(texts::OutputAnHour, std::floor(yield)));
        part<CostSlot>("price").show(foodOf(node));
        showDefenders();
    }

private:
    void build() override {
        onTap("btnFight", [this] { fight(); });
        onTap("btnRefresh", [this] { lookForOthers(); });
        onWhileShown({qyGameEvent::Event_UpdateNodeInfo, qyGameEvent::Event_UpdateWorldInfo},
                     [this] { showDefenders(); });
    }

    // Shared by the price shown and the check in fight, so that both name the same amount.
    static Award foodOf(const qyWorldNodeRecord& node) {
        return {ECommonAwardType::Food, 0, node.fightneedFood};
    }

    void showDefenders() {
        const WorldInfo::ViewNode* seen = g_Self->kWorldHandler->getViewNode(nodeId_);
        // Without a view of the node there is no level to show, so the window closes.
        if (!seen) return hide();
        setText("lbLevel", formatText(LevelOfDefenders, seen->NpcLevel));
        fillPlaces<qyItem>("defender.", g_WorldNodeTable.getWorldNpcList(nodeId_),
                           [seen](qyItem& icon, const auto& npc) {
                               icon.refreshNpc(npc.templateId, npc.quality, seen->NpcLevel);
                           });
        // The wait is worked out anew with each update, so a cooldown that was cleared or started
        // meanwhile shows at once. If it simply runs out, the countdown's end hides the display
        // without any event.
        const double wait = secondsToWait();
        setShown("coolDown", wait > 0);
        if (wait > 0) countDown("lbCoolDown", wait, [this] { setShown("coolDown", false); });
    }

    // Zero or less means that no wait is left; a node without a view counts as 0 too.
    double secondsToWait() const {
        const WorldInfo::ViewNode* seen = g_Self->kWorldHandler->getViewNode(nodeId_);
        return seen ? secondsUntil(seen->RefreshTm) : 0;
    }

    // The same button serves both cases: during the wait it opens the window for clearing the
    // cooldown, afterwards it sends the request.
    void lookForOthers() const {
        if (secondsToWait() > 0)
            showCDClearWnd(nodeId_);
        else
            ask::WS_WorldRes_Refresh_Req(nodeId_);
    }

    // If the food doesn't suffice, the window stays open and nothing else happens. The food isn't
    // deducted here.
    void fight() {
        if (!canPayOrOffer({foodOf(g_WorldNodeTable.getOrEmpty(nodeId_))})) return;
        hide();
        showEmbattleWorldRes(nodeId_);
    }

    int nodeId_ = 0;
};

const RegisterWnd<qyWorldResInfoWnd> registered(showWorldResInfoWnd);

}  // namespace
