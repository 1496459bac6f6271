/*
 * Puts an offer on the map where a closed place lies: the food price and a button when the scouts'
 * level is enough, or else the level that is needed. A tap sends the unlock request, whose price
 * the terms below take from the table. refresh sets each part anew, so one dialog can be refreshed
 * over and over.
 */
#include "gamelogic/world/map/qyMapNodeOpenDlg.h"

#include "base/text/qyLanguage.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/world/map/qyMapNodeBase.h"
#include "protocol/world/Messages.h"

namespace {

constexpr Size kSize{120, 30};
constexpr Vec2 kOffPlace{-40, 40};
constexpr int kScoutsNeeded = 10877;

// Read by the NodeId of the request itself, so it is the same needFood that lblCost shows for that
// place.
std::vector<Award> foodFor(const Value& request) {
    const qyWorldNodeRecord& node = g_WorldNodeTable.getOrEmpty(request["NodeId"].integer());
    return {{ECommonAwardType::Food, 0, node.needFood}};
}
const AskFirst terms = {{MSG_ID::WS_World_Unlock_Req, {.price = foodFor}}};

}  // namespace

qyMapNodeOpenDlg::qyMapNodeOpenDlg()
    : layer_(engine::Layout::load("world/map_nodes")->buildTemplate("open", kSize), "offer to open") {
    setContentSize(kSize);
    layer_.root().setAnchor({});
    layer_.root().setPosition({});
    addChild(layer_.root().shared_from_this());
}

void qyMapNodeOpenDlg::refresh(const qyWorldNodeRecord& node) {
    const bool canOpen = qyWorldHandler::nodeCanOpen(node.needTechLevel, qyWorldHandler::scoutLevel());
    setName(fmt::format("open.{}", node.id));
    // The table counts pixelY down from the top, the scene counts up. With pixelX 500 and pixelY
    // 300 the dialog stands at x 460 and y WORLD_SCENE_HEIGHT - 260.
    setPosition(Vec2{static_cast<float>(node.pixelX), WORLD_SCENE_HEIGHT - static_cast<float>(node.pixelY)} +
                kOffPlace);
    layer_.setText("lbName", node.name.text);
    layer_.setShown("btnTouch", canOpen);
    layer_.setShown("foodCostNode", canOpen);
    layer_.setShown("lblLevelNeed", !canOpen);
    layer_.setText("lblLevelNeed", formatText(kScoutsNeeded, node.needTechLevel));
    layer_.setNumber("lblCost", node.needFood);
    layer_.onTap("btnTouch", [id = node.id] { ask::WS_World_Unlock_Req(id); });
    setlayerVisible(true);
}
