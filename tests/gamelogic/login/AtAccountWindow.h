#pragma once
#include <gmock/gmock.h>

#include "base/util/ClientSettings.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "testbed/LocalGame.h"

/// A player before the sign-in panel of a new device, who goes through the account window by taps.
class AtAccountWindow : public testing::Test {
protected:
    AtAccountWindow() { g_GameStateMachine->setStateImmediate(GameState_Login); }

    void press(std::string_view button) {
        player.tap(button);
        player.rest(0.3);
    }
    void fill(std::string_view edit, std::string_view text) {
        static_cast<EditBox&>(player.waitForControl(edit)).setText("");
        player.type(edit, text);
    }
    void givePhone(std::string_view phone) {
        fill("edPhone", phone);
        press("btnNext");
    }
    void giveCode() {
        fill("edCode", clientSetting("localSmsCode"));
        press("btnNext");
    }
    void givePassword(std::string_view password) {
        fill("edPwd", password);
        press("btnComplete");
    }
    void signIn(std::string_view account, std::string_view password) {
        fill("edAccount", account);
        fill("edPwd", password);
        press("Login/btnLogin");
    }
    /// The notices follow every ticket. Answers whose it is.
    std::string getsTicket(double seconds = 2) {
        player.waitForWindow("qyServerNoticeWnd", seconds);
        EXPECT_FALSE(player.seesWindow("qyAccountWnd"));
        press("btnClose");
        return g_Login->accountId.text();
    }
    void inAccountCentre(std::string_view button) {
        press("accountBtn");
        press(button);
    }
    /// A visitor is told first how to come back.
    void changeAccount() {
        inAccountCentre("btnChangeAc");
        if (player.find("btnNoted")) press("btnNoted");
    }

    LocalGame game;
    Traveller& player = game.player;
};
