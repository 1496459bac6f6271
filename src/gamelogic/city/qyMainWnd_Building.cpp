/*
 * Joins the rows of the building table to the nodes of the city layout and runs the strollers
 * beside them. A building's number serves as the tag of its node. The constructor also asks for
 * the friends and recommendations from which the strollers are drawn.
 */
#include "gamelogic/city/qyMainWnd_Building.h"

#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "protocol/friends/Messages.h"

// strollers_ is built from city_, so city_ must stay declared before it in the class.
qyMainWnd_Building::qyMainWnd_Building(Parts city)
    : city_(std::move(city)), strollers_(city_.part("frontLayer")) {
    for (const Building& row : buildings()) {
        // A row without a node is left out. The building is made in place, since it cannot be
        // copied and its tap handler points to it.
        if (Node* node = getBuildNode(row.type)) buildings_.try_emplace(row.type, *node, row);
    }
    // Drops the old recommendations before asking for new ones.
    g_Self->kFriendHandler->FriendsRecommendAckData.reset();
    ask::WS_Friends_GetData_Req();
    ask::WS_Friends_Recommend_Req();
}

qyBuildingCommon* qyMainWnd_Building::getBuilding(EBuildingType type) {
    const auto found = buildings_.find(type);
    return found == buildings_.end() ? nullptr : &found->second;
}

Node* qyMainWnd_Building::getBuildNode(EBuildingType type) {
    return city_.part("buildingLayer").child(static_cast<int>(type));
}

std::optional<Vec2> qyMainWnd_Building::getBuildPos(EBuildingType type) {
    const Node* node = getBuildNode(type);
    return node ? std::optional(node->position()) : std::nullopt;
}

void qyMainWnd_Building::onSecond() {
    for (auto& [type, building] : buildings_) building.refreshMarks();
    strollers_.onSecond();
}
