/*
 * Holds the player's world record and opens places in it. Opening adds the node to NodeList and
 * then, by its type, to the list that the matching part of the map works with; the answer tells
 * the client about that new entry. The player's request goes through unlock, which checks and
 * charges, while the first places are opened directly and for free.
 */
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/NewDay.h"
#include "localserver/world/WorldMap.h"
#include "protocol/world/Messages.h"

// The places of the world map, which the player opens one by one.

const Note<WorldInfo> kWorld{"World"};

namespace {

/// The imperial city, a farm to begin with, the world boss's village and a blank place.
constexpr int kFirstPlaces[] = {1, 20, 47, 48};
// The TechId whose level scoutLevel looks up.
constexpr int kScouts = 3001;

// A technology that isn't in the list counts as level 0, so places that need no level are open to
// such a role.
int scoutLevel(const Role& role) {
    const auto scouts = std::ranges::find(role.game.TechList, kScouts, &TechEntry::TechId);
    return scouts == role.game.TechList.end() ? 0 : scouts->Level;
}

Reply tellWorld(const Request& request) {
    return Value::record({{"WorldInfo", toValue(kWorld.of(request.role))}});
}

Reply unlock(const Request& request) {
    const int nodeId = request.body["NodeId"].integer();
    const qyWorldNodeRecord* node = g_WorldNodeTable.getRecord(nodeId);
    if (!node) return EErrorCode::IllegalRequest;
    if (isOpen(kWorld.of(request.role), nodeId)) return EErrorCode::WorldPlaceChanged;
    if (scoutLevel(request.role) < node->needTechLevel) return EErrorCode::ScoutsTooLow;
    // The last condition, so a refusal for any other reason costs no food.
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Food, 0, node->needFood}})) return *lack;
    return openPlace(request.role, nodeId);
}

/// Nobody attacks the player's places here.
Reply tellLog(const Request&) { return Value::record({{"LogList", Value::list()}}); }
Reply tellChanged(const Request&) { return Value(0); }

/// Also for roles from before there was a world map.
void openFirstPlaces(Role& role) {
    // This runs on every new day, and the check keeps it from adding the first places again.
    if (!kWorld.of(role).NodeList.empty()) return;
    for (const int nodeId : kFirstPlaces) openPlace(role, nodeId);
}

// The early turn puts the places on the map ahead of new-day work that has a later one.
const OnNewDay firstPlaces{openFirstPlaces, Turn::Early};
const RegisterServices<EFuncType::World> services{
    {MSG_ID::WS_World_GetInfo_Req, tellWorld},
    {MSG_ID::WS_World_Unlock_Req, unlock},
    {MSG_ID::WS_World_GetLog_Req, tellLog},
    {MSG_ID::WS_WorldRes_Change_Req, tellChanged},
};

}  // namespace

bool isOpen(const WorldInfo& world, int nodeId) { return std::ranges::count(world.NodeList, nodeId) > 0; }

// Checks neither price nor whether the place is open, so callers must: a second call would list
// the node twice. Types without a case below are entered in NodeList alone.
Value openPlace(Role& role, int nodeId) {
    WorldInfo& world = kWorld.of(role);
    const EWorldNodeType type = g_WorldNodeTable.getOrEmpty(nodeId).nodeType;
    world.NodeList.push_back(nodeId);
    Value told = Value::record({{"NodeId", nodeId}, {"NodeType", type}});
    switch (type) {
        case EWorldNodeType::ResNode:
            // The level of the defenders is fixed here from the player's present strength and
            // stays until a refresh or a lost fight changes it.
            world.ViewNodeList.push_back({nodeId, levelOfDefenders(role)});
            told.set("WorldViewNode", toValue(world.ViewNodeList.back()));
            break;
        case EWorldNodeType::TaskNode:
            world.TaskList.push_back({nodeId});
            told.set("WorldTaskNode", toValue(world.TaskList.back()));
            break;
        case EWorldNodeType::GodDomain:
            world.GodDomainList.push_back({nodeId});
            told.set("WorldGodDomainNode", toValue(world.GodDomainList.back()));
            // Yields depend on the open places, so the points already held are counted anew. This
            // works because NodeList got the new node above.
            recountYields(role);
            break;
        case EWorldNodeType::NullNode:
            world.SpecialList.push_back(nodeId);
            told.set("SpecialNode", nodeId);
            break;
        default:
            break;
    }
    return told;
}
