#include "base/util/Durations.h"
#include "localserver/role/NewRole.h"
#include "localserver/world/WorldMap.h"

namespace {

/// The places that the veteran's scouts have opened; with some levels left, others wait to be.
constexpr int kExploredLevel = 3;

/// One resource point is full, one half so.
void explore(Role& role) {
    WorldInfo& world = kWorld.of(role);
    for (const qyWorldNodeRecord& node : g_WorldNodeTable.records())
        if (node.needTechLevel <= kExploredLevel && !isOpen(world, node.id)) openPlace(role, node.id);
    for (const auto& [nodeId, hours] : {std::pair(21, 24), {22, 4}}) {
        eraseAt(world.ViewNodeList, nodeId);
        world.HoldNodeList.push_back(heldNode(role, nodeId, hours * kHour));
    }
}

const VeteranShare share{explore, Turn::Last};

}  // namespace
