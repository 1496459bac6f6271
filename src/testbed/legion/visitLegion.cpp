#include "testbed/legion/visitLegion.h"

#include "engine/Stage.h"
#include "gamelogic/legion/qyLegionMemberHero.h"
#include "testbed/Traveller.h"
#include "testbed/common/isSomebodyAt.h"

void visitLegion(Traveller& player, std::string_view building) {
    const std::string door = fmt::format("{}/btnTouch", building);
    if (!player.seesWindow("qyLegionScene")) player.tap("menuLegion");
    player.waitForControl(door);
    player.waitFor("the way to be free", [&] {
        return !isSomebodyAt<qyLegionMemberHero>(Traveller::middleOf(*player.find(door)),
                                                 *engine::Stage::instance().scene(), "btnTouch");
    });
    player.tap(door);
}
