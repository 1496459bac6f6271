/*
 * Walks through the legions' war from the application to its result, and over its map. A WarClock
 * brings the time to a phase, and enterWar waits until the client's handler has reached it before
 * opening the event. The joining walk then moves the same clock from phase to phase, and the
 * windows must follow without a tap.
 */
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "protocol/legionwar/Messages.h"
#include "testbed/Walk.h"
#include "testbed/home/tapEvent.h"
#include "testbed/legionwar/WarClock.h"

namespace {

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

void enterWar(Traveller& player, ELegionWarState state, std::string_view wndClass) {
    // Waits for the client's own state, since the window that the button opens depends on the
    // phase.
    player.waitFor("the war", [state] { return war().getState() == state; });
    tapEvent(player, "btnLegionWar");
    player.waitForWindow(wndClass);
    player.rest(1);
}

}  // namespace

WALK(legionwar_join, Veteran) {
    WarClock clock(ELegionWarState::Apply);
    enterWar(player, ELegionWarState::Apply, "qyLegionWarJoinWnd");
    CHECK(player.find("blue/btnJoin"));
    player.tap("blue/btnJoin");
    CHECK(war().isLegionWarApplied());
    CHECK(player.find("spApplied"));
    player.tap("blue/btnAll");
    CHECK(player.countRows() > 3);
    player.tap("panel/btnClose");
    clock.goTo(ELegionWarState::BeforeWar);
    player.rest(2);
    picture("before-the-war");
    clock.goTo(ELegionWarState::Fighting);
    player.waitForWindow("qyLegionWarForceMain");
    player.rest(1);
    clock.goTo(ELegionWarState::Normal);
    player.waitForWindow("qyLegionWarResultWnd");
    // Sent without any button; its answer alone must bring the window for joining.
    ask::WS_LegionWar_ApplyList_Req();
    player.waitForWindow("qyLegionWarJoinWnd");
    player.rest(1);
    picture("after-the-war");
}

WALK(legionwar_map, Veteran) {
    WarClock clock(ELegionWarState::Fighting);
    enterWar(player, ELegionWarState::Fighting, "qyLegionWarForceMain");
    picture("map");
    player.tap("btnOwnPlace");
    player.rest(0.2);
    picture("own-place");
    player.hold("btnTip");
    player.tap("btnBuffs");
    player.waitForWindow("qyLegionWarBuffWnd");
    player.tap("panel/btnClose");
    ask::WS_LegionWar_Move_Req(1202);
    player.rest(1);
    picture("march");
    // The time of the march passes at once. The order to go back must then offer its own
    // cancelling.
    clock.pass(13);
    player.tapEach({"btnBack", "btnYes"});
    CHECK(player.find("btnCancelBack"));
}
