/*
 * Keeps the map's places in two lists, nodelist for the fixed ones and randNodelist for blank
 * places and what was found there. Both are filled from the handler's worldInfo: a sweep hides
 * everything first, and show then brings back what is still listed, creating places that are new.
 * Places are hidden and never erased here, so they can be used again. update clips and ticks both
 * lists.
 */
#include "gamelogic/world/map/qyMapNodeMgr.h"

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/world/map/qyWorldMap.h"

namespace {

using enum EWorldNodeOccupyType;

// Empty until the server has told of the world, so it has to be tested before use.
const std::optional<WorldInfo>& worldInfo() { return g_Self->kWorldHandler->worldInfo; }

bool isBoss(int nodeId) { return g_WorldNodeTable.getOrEmpty(nodeId).nodeType == EWorldNodeType::WorldBoss; }

}  // namespace

qyMapNodeMgr::qyMapNodeMgr(Node& parentLayer, const qyWorldMap* worldMap) : MapLayer(parentLayer, worldMap) {
    // The city is shown from the start, because initNodes does not take it from the server's
    // lists.
    if (const auto* city = g_WorldNodeTable.maincityRecord) show(city->id, nodelist);
}

// refresh makes a hidden place visible again, which is what undoes the sweep in initNodes. A place
// that could not be created is skipped.
void qyMapNodeMgr::show(int nodeId, MapNodes& list, int state) {
    if (qyMapNodeBase* node = qyWordHelp::createMapNode(nodeId, nodeLayer, list)) node->refresh(state);
}

// Searches only the fixed places, and may return one that is hidden at present.
qyMapNodeBase* qyMapNodeMgr::getNodeById(int nodeId) const {
    const auto found = nodelist.find(nodeId);
    return found == nodelist.end() ? nullptr : found->second.get();
}

// What was found on blank places comes first, so it wins a tap where two areas overlap.
qyMapNodeBase* qyMapNodeMgr::pick(Vec2 point) const {
    for (const MapNodes* list : {&randNodelist, &nodelist})
        for (const auto& [id, node] : *list)
            if (node->pickTest(point)) return node.get();
    return nullptr;
}

void qyMapNodeMgr::initNodes() {
    for (const auto& [id, node] : nodelist) node->setlayerVisible(false);
    if (!worldInfo()) return;
    // Held places follow the seen ones, so a place in both lists ends up as E_HOLD.
    for (const auto& seen : worldInfo()->ViewNodeList) show(seen.NodeId, nodelist, static_cast<int>(E_LOSE));
    for (const auto& held : worldInfo()->HoldNodeList) show(held.NodeId, nodelist, static_cast<int>(E_HOLD));
    for (const auto& task : worldInfo()->TaskList) show(task.NodeId, nodelist);
    for (const auto& domain : worldInfo()->GodDomainList) show(domain.NodeId, nodelist);
    // Other kinds in NodeList are passed over. A boss needs no refresh on creation, as its
    // constructor does that.
    for (const int nodeId : worldInfo()->NodeList)
        if (isBoss(nodeId)) qyWordHelp::createMapNode(nodeId, nodeLayer, nodelist);
}

void qyMapNodeMgr::initRandNodeInfo() {
    for (const auto& [id, node] : randNodelist) node->setlayerVisible(false);
    if (!worldInfo()) return;
    // Blank places are shown with state 0 first; the finds below then give the same place its real
    // state.
    for (const int nodeId : worldInfo()->SpecialList) show(nodeId, randNodelist);
    const auto showFound = [this](EWorldSpecialNode kind, const auto& at) {
        // A NodeId of 0 means there is no such find at the moment.
        if (at.NodeId != 0) show(at.NodeId, randNodelist, static_cast<int>(kind));
    };
    for (const auto& caravan : worldInfo()->HorseCarList) showFound(EWorldSpecialNode::HorseCar, caravan);
    for (const auto& game : worldInfo()->FaceList) showFound(EWorldSpecialNode::Face, game);
    for (const auto& box : worldInfo()->AwardBoxList) showFound(EWorldSpecialNode::AwardBox, box);
    showFound(EWorldSpecialNode::BgzClue, worldInfo()->BgzInfo);
    showFound(EWorldSpecialNode::Shop, worldInfo()->ShopInfo);
}

// Adds the one place that was just opened, from the answer kept by the handler, without sweeping
// the lists again.
void qyMapNodeMgr::unlockNode() {
    const Value& opened = g_Self->kWorldHandler->WorldUnlockAckData;
    const int nodeId = opened["NodeId"].integer();
    switch (readAs<EWorldNodeType>(opened["NodeType"])) {
        case EWorldNodeType::ResNode:
            // A newly opened resource point is not yet the player's, so it starts as E_LOSE.
            return show(nodeId, nodelist, static_cast<int>(E_LOSE));
        case EWorldNodeType::TaskNode:
        case EWorldNodeType::GodDomain:
        case EWorldNodeType::WorldBoss:
            return show(nodeId, nodelist);
        case EWorldNodeType::NullNode:
            // A place without a type matters only if it is a special one, and then it belongs
            // among the blank places.
            if (opened["SpecialNode"].truth()) show(nodeId, randNodelist);
            return;
        case EWorldNodeType::MainCity:
            return;
    }
}

// Needed when the lock or the day changes, for a boss looks at these only in refresh.
void qyMapNodeMgr::refreshBosses() {
    for (const auto& [id, node] : nodelist)
        if (isBoss(id)) node->refresh();
}

void qyMapNodeMgr::forgetTaps() {
    // Covers both lists, as the tapped place may be in either and its pending onClick would still
    // run.
    for (const MapNodes* list : {&nodelist, &randNodelist})
        for (const auto& [id, node] : *list) node->forgetTap();
}

void qyMapNodeMgr::update(bool isNewSecond) {
    if (!worldmap) return;
    for (const MapNodes* list : {&nodelist, &randNodelist}) {
        for (const auto& [id, node] : *list) {
            // Clipping comes before the tick, so that isVisible already tells whether the place is
            // in view in this frame.
            worldmap->objectClip(*node);
            if (isNewSecond && node->isVisible()) node->onSecond();
        }
    }
}
