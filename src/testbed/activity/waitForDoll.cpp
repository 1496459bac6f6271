/*
 * Times the claw by measuring, again and again, how far the nearest doll beside it is.
 */
#include "testbed/activity/waitForDoll.h"

#include "testbed/Traveller.h"

namespace {

/// How far right of the claw the next doll is.
float wayOfNextDoll() {
    const Node* claw = Traveller::find("claw");
    // Stays this large when there is no doll, so neither wait ends then.
    float nearest = 1e9F;
    for (const NodePtr& node : claw->parent()->children()) {
        const float way = node->position().x - claw->position().x;
        // A doll more than 50 to the left has passed and no longer counts.
        if (node->name().starts_with("doll.") && way > -50) nearest = std::min(nearest, way);
    }
    return nearest;
}

}  // namespace

void waitForDoll(Traveller& player) {
    player.waitFor("a doll", [] { return wayOfNextDoll() > 100 && wayOfNextDoll() < 160; });
}

void waitForGap(Traveller& player) {
    player.waitFor("a gap", [] { return wayOfNextDoll() > 245 && wayOfNextDoll() < 300; });
}
