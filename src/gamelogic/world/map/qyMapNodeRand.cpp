/*
 * Shows a blank place on which something waits. A tap on an unknown one asks the server to open
 * it; a tap on a known one hands openSpecialAck a record with the two fields that it reads. A
 * found shop also shows its time left and goes when that has run out.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/map/qyMapNodeBase.h"
#include "gamelogic/world/map/qyWordHelp.h"
#include "protocol/world/Messages.h"

namespace {

qyWorldHandler& world() { return *g_Self->kWorldHandler; }

/// A blank place on which something waits, known or unknown.
class qyMapNodeRand : public qyMapNodeBase {
public:
    explicit qyMapNodeRand(const qyWorldNodeRecord& place) : qyMapNodeBase(place, {"special", {90, 80}}) {}

    void refresh(int state) override {
        // State 0 means not found yet; any other number is taken as the kind that was found.
        found_ = state == 0 ? std::nullopt : std::optional(static_cast<EWorldSpecialNode>(state));
        layer.root().setVisible(true);
        showTimeLeft(std::nullopt);
        qyWordHelp::setRandNodeTexture(resBg, found_);
        refreshShop();
    }

    void onSecond() override {
        // Once hidden, the place is skipped, so the shop isn't reset again every second.
        if (layer.root().isVisible()) refreshShop();
    }

    void onClick() override {
        if (!found_) return ask::WS_WorldSpe_Open_Req(record.id);
        openSpecialAck(Value::record({{"NodeId", record.id}, {"SpecialType", *found_}}));
    }

private:
    /// The merchant leaves when his time is up.
    void refreshShop() {
        // An empty found_ is unequal to Shop as well, so unknown places also stop here.
        if (found_ != EWorldSpecialNode::Shop || !world().worldInfo) return;
        const double left = secondsUntil(world().worldInfo->ShopInfo.EndTm);
        showTimeLeft(left);
        if (left >= 0) return;
        layer.root().setVisible(false);
        world().resetWorldShopInfo();
    }

    std::optional<EWorldSpecialNode> found_;
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeRand(const qyWorldNodeRecord& record) {
    return make<qyMapNodeRand>(record);
}
