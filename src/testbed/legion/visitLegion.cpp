/*
 * Opens a building of the legion's town, entering the town first if need be, by waiting until no
 * member's figure covers the door and then tapping that spot.
 */
#include "testbed/legion/visitLegion.h"

#include "engine/Stage.h"
#include "gamelogic/legion/qyLegionMemberHero.h"
#include "testbed/Traveller.h"
#include "testbed/common/isSomebodyAt.h"

void visitLegion(Traveller& player, std::string_view building) {
    if (!player.seesWindow("qyLegionScene")) player.tap("menuLegion");
    const Vec2 door = player.placeOf(fmt::format("{}/btnTouch", building));
    player.waitFor("the way to be free", [&] {
        return !isSomebodyAt<qyLegionMemberHero>(door, *engine::Stage::instance().scene(), "btnTouch");
    });
    player.tapAt(door);
}
