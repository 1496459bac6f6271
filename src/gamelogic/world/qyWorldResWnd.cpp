/*
 * Shows how full one of the player's own resource points is and lets them collect from it. Refresh
 * sets the texts that stay the same for a node; showStore paints the growing part, once a second
 * and after node updates. The amounts come from the world handler each time, so the window keeps
 * no count of its own.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"

namespace {

enum Text { StoreIsFull = 24402, FullIn = 24403 };

/// A resource point of the player's, and what has grown there.
class qyWorldResWnd : public qyBaseWnd {
public:
    qyWorldResWnd() : qyBaseWnd("world/resource") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        const qyWorldNodeRecord& node = g_WorldNodeTable.getOrEmpty(nodeId);
        setText("lbTitle", node.name.text);
        setText("lbDesc", node.desc.text);
        part<qyItem>("output").refreshAward(node.resOut, {.count = false});
        showStore();
    }

private:
    void build() override {
        // Collecting takes at least one whole unit: at 0.8 the tap only tells the player that
        // there is nothing to gather.
        onTapUnless(
            part<Button>("btnGain"),
            [this] { return tellIf(world().gatheredAt(nodeId_) < 1, texts::NothingToGather); },
            [this] { ask::WS_WorldRes_Gain_Req(nodeId_); });
        onWhileShown(qyGameEvent::Event_UpdateNodeInfo, [this] { showStore(); });
    }
    void onSecond() override { showStore(); }

    static const qyWorldHandler& world() { return *g_Self->kWorldHandler; }

    void showStore() {
        const WorldInfo::HoldNode* held = world().getHoldNode(nodeId_);
        // This also closes the window when the point is lost while it is open, at the latest with
        // the next second's repaint.
        if (!held) return hide();
        const int most = g_WorldNodeTable.getOrEmpty(nodeId_).maxOut;
        // The small addition makes up for rounding errors: 2.9999999 shows as 3, where floor alone
        // would give 2.
        const double stored = std::floor(world().gatheredAt(nodeId_) + 1e-6);
        // Both are seconds: how long the store has been filling, and how long it takes to fill up.
        const auto [filled, full] = world().getHoldAndFullSecondsByNodeId(nodeId_);
        setText("lbOutput", formatText(texts::OutputAnHour, std::floor(held->Output)));
        setText("lbStored", fmt::format("{}/{}", stored, most));
        // With 1800 of 7200 seconds gone the bar stands at 25 percent and the text below counts
        // down from 5400. A full time of 0 would divide by zero, so it gives an empty bar.
        part<Progress>("bar").setPercent(full > 0 ? 100 * filled / full : 0);
        setText("lbFull", filled < full ? formatText(FullIn, qyUtil::timeLeftText(full - filled))
                                        : getStringTable(StoreIsFull));
    }

    int nodeId_ = 0;
};

const RegisterWnd<qyWorldResWnd> registered(showWorldResWnd);

}  // namespace
