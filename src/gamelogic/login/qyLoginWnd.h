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
    /// Lets a banner greet the account, once no other message shows.
    void showBuoyWelcome(const std::string& name) { welcomed_ = name; }
    /// Opens the notices as soon as nothing is open that the player has opened meanwhile.
    void announceNews() { hasNews_ = true; }
    void onBackspace() override;

protected:
    void build() override;
    void onShown() override;
    void onFrame(double seconds) override;

private:
    void slideWelcomeIn(const std::string& name);
    void showVersion();
    void showServer();
    void onRefreshToken();
    void onServerSelectAck();
    void onSelectServer();
    void onLoginGame();
    void onChangeAc();

    std::string welcomed_;
    float welcomeHeight_ = 0;
    bool hasNews_ = false;
};
