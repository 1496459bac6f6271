#include "testbed/Road.h"

#include "gamecore/login/qyLogin.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "testbed/Traveller.h"

void road::signUp(Traveller& player) {
    player.tap("btnFastlogin");
    player.type("edPwd", "taoyuan");
    player.tap("btnReg");
    player.tap("btnNotNow");
    player.waitForWindow("qyServerNoticeWnd");
}

void road::enterServer(Traveller& player) {
    if (player.seesWindow("qyServerNoticeWnd")) player.tap("btnClose");
    if (!g_Login->bAgreeLoginRule) player.tap("btnAgree");
    player.tap("btnLogin");
    player.waitFor("the game server's welcome", isInGameScene);
}

void road::waitForCity(Traveller& player) {
    player.waitFor("the end of loading", [&] { return !player.seesWindow("qyLoadingWnd"); });
    player.rest(1);
}
