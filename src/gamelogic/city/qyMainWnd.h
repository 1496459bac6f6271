/*
 * Declares the home screen, which turns the requests to hide, dim or light it into a choice of
 * panels. onHideAll and onOnlyDark are both special cases of onDark, with both panels off or both
 * on. The four panel pointers are null until build has filled them.
 */
#pragma once
#include "gamelogic/scene/HomeWnd.h"

class FlyIn;
class qyMainMenu;
class qyMainWnd_Info;
class qyMainWnd_Scene;
class qyMainWnd_Shortcut;

/// The home screen: the city, and the panels that lie on it.
class qyMainWnd : public HomeWnd {
public:
    qyMainWnd() : HomeWnd("city/main") {}

    void onHideAll() override { onDark(false, false); }
    void onOnlyDark() override { onDark(true, true); }
    void onDark(bool headPanelShown, bool moneyPanelShown) override;
    void onLight() override;
    void onEffectLight() override;
    bool isFading() const override;

    qyMainWnd_Scene* mainScene = nullptr;
    qyMainMenu* mainMenu = nullptr;
    qyMainWnd_Info* mainInfo = nullptr;
    qyMainWnd_Shortcut* mainShortcut = nullptr;

protected:
    void build() override;
    void onFrame(double seconds) override;
    void onSecond() override;

private:
    void showPanels(bool head, bool money, bool bars);

    FlyIn* flyIn_ = nullptr;
    int secondsInSight_ = 0;
    double accumTime_ = 0;  ///< in sight since the last purge
};
