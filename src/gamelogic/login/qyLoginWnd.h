#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// The first screen: here the player signs in, picks a server and enters the game.
class qyLoginWnd : public qyBaseWnd {
public:
    qyLoginWnd() : qyBaseWnd("login/login") {}

    /// Renews the stored sign-in after a moment in which the player may switch accounts. False when none is
    /// stored.
    bool resumeSignIn();
    void stopResuming();
    /// Lets a banner greet the account.
    void showBuoyWelcome(const std::string& name);
    /// Opens the notices as soon as nothing is open that the player has opened meanwhile.
    void announceNews() { hasNews_ = true; }
    void onBackspace() override;

protected:
    void build() override;
    void onShown() override;
    void onFrame(double seconds) override;

private:
    void showVersion();
    void showServer();
    void onRefreshToken();
    void onServerSelectAck();
    void onSelectServer();
    void onLoginGame();
    void onChangeAc();

    float welcomeHeight_ = 0;
    bool hasNews_ = false;
};
