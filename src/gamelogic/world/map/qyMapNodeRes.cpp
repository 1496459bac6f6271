/*
 * Shows a resource point in one of two ways: a lost one with the level of its defenders, a held
 * one with a harvest sign once enough has grown. The state given to refresh picks the way, and
 * onSecond looks at the harvest again, since the amount grows with time. A tap gathers, or opens
 * the window that fits the state, but only when the world handler knows the place.
 */
#include "base/util/qyGameCore.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/map/qyMapNodeBase.h"
#include "gamelogic/world/map/qyWordHelp.h"
#include "protocol/world/Messages.h"

namespace {

using enum EWorldNodeOccupyType;

/// So much of the store is worth a way, and never less than a piece.
constexpr double kWorthGathering = 0.05;

qyWorldHandler& world() { return *g_Self->kWorldHandler; }

/// A resource point: with the level of its defenders while others hold it, and then with what has grown
/// there.
class qyMapNodeRes : public qyMapNodeBase {
public:
    explicit qyMapNodeRes(const qyWorldNodeRecord& place) : qyMapNodeBase(place, {"place", {110, 150}}) {
        qyUIEffect::runMoveByAction(layer.part("holdHud"), 25);
        qyWordHelp::setResIconByResType(layer.part<Sprite>("spHarvest"), place);
        layer.redDot("notice", [this] { return isWaiting(); });
    }

    void refresh(int state) override {
        type_ = static_cast<EWorldNodeOccupyType>(state);
        layer.root().setVisible(true);
        // Defenders are looked up for a lost place only; when they aren't known yet, the label
        // keeps its last level.
        const WorldInfo::ViewNode* seen = type_ == E_LOSE ? world().getViewNode(record.id) : nullptr;
        layer.setShown("hud", type_ == E_LOSE);
        if (seen) layer.setDigits("lbLevel", seen->NpcLevel);
        showHarvest();
    }

    void onSecond() override { showHarvest(); }

    void onClick() override {
        // A held place must be among the held ones and any other among the seen ones. Until then a
        // tap does nothing and leaves the mark of change alone.
        if (!(type_ == E_HOLD ? static_cast<bool>(world().getHoldNode(record.id))
                              : static_cast<bool>(world().getViewNode(record.id))))
            return;
        // The change counts as seen with the tap, which also ends isWaiting for a place that isn't
        // held.
        if (world().changeNodeId == record.id) world().changeNodeId = 0;
        if (type_ == E_LOSE) {
            showWorldResInfoWnd(record.id);
            introduce();
        } else if (isWorthGathering()) {
            ask::WS_WorldRes_Gain_Req(record.id);
        } else {
            showWorldResWnd(record.id);
        }
    }

private:
    /// The share of the store.
    double filled() const {
        // With maxOut 600 and 150 gathered this is 0.25. A place without a store gives 0, which
        // also avoids dividing by zero.
        return type_ == E_HOLD && record.maxOut > 0 ? world().gatheredAt(record.id) / record.maxOut : 0;
    }

    // Both limits count: 0.6 of a store of 10 is over the share but under one piece, and 40 of
    // 1000 is enough pieces but only 0.04.
    bool isWorthGathering() const { return filled() > kWorthGathering && world().gatheredAt(record.id) >= 1; }

    // A held place calls for the player when its store is full, any other when it is the one that
    // changed.
    bool isWaiting() const { return type_ == E_HOLD ? filled() >= 1 : world().changeNodeId == record.id; }

    void showHarvest() { layer.setShown("holdHud", isWorthGathering()); }

    /// The guide tells of each kind of resource point once.
    void introduce() const {
        // The digit is put before the id as text, not added: talk id 15 becomes 215, and stoi
        // below needs the whole to be a number.
        const std::string talk = fmt::format("2{}", g_WorldNodeTable.getGuideTalkId(record.id));
        const std::string key = ofRole("world" + talk);
        if (!g_Guide.isGuiding() && qyGameCore::Instance().getConfigValue(key).empty())
            showGuideTalkWnd(std::stoi(talk), std::function<void()>(), true);
        qyGameCore::Instance().setConfigValue(key, 1);
    }

    EWorldNodeOccupyType type_ = E_HOLD;
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeRes(const qyWorldNodeRecord& record) {
    return make<qyMapNodeRes>(record);
}
