/*
 * Makes the node that fits a place's type and keeps it in the caller's list, so that later calls
 * for the same id get the same node. It also picks the pictures for blank places and resource
 * points.
 */
#include "gamelogic/world/map/qyWordHelp.h"

#include "gamelogic/common/smallIcon.h"

namespace qyWordHelp {

namespace {

std::shared_ptr<qyMapNodeBase> makeMapNode(const qyWorldNodeRecord& node) {
    switch (node.nodeType) {
        case EWorldNodeType::MainCity:
            return createMapNodeMainCity(node);
        case EWorldNodeType::ResNode:
            return createMapNodeRes(node);
        case EWorldNodeType::TaskNode:
            return createMapNodeTask(node);
        case EWorldNodeType::GodDomain:
            return createMapNodeGodDomain(node);
        case EWorldNodeType::WorldBoss:
            return createMapNodeBoss(node);
        case EWorldNodeType::NullNode:
            return createMapNodeRand(node);
    }
    // Reached only by a type that has no case above; createMapNode then makes nothing.
    return nullptr;
}

}  // namespace

qyMapNodeBase* createMapNode(int nodeId, Node& layer, MapNodes& list) {
    if (const auto known = list.find(nodeId); known != list.end()) return known->second.get();
    const qyWorldNodeRecord* node = g_WorldNodeTable.getRecord(nodeId);
    const auto made = node ? makeMapNode(*node) : nullptr;
    // Null never enters the list, so a later call for this id tries again.
    if (!made) return nullptr;
    layer.addChild(made);
    list.emplace(nodeId, made);
    return made.get();
}

void setRandNodeTexture(Sprite& image, std::optional<EWorldSpecialNode> found) {
    // The unknown uses number 0, the same that qyMapNodeRand::refresh reads as not found.
    image.setPicture(fmt::format("image/world/special_{}.png", found ? static_cast<int>(*found) : 0));
}

void setResIconByResType(Sprite& image, const qyWorldNodeRecord& node) { showSmallIcon(image, node.resOut); }

}  // namespace qyWordHelp
