#pragma once
#include "gamelogic/scene/HomeWnd.h"

class FlyIn;
class qyMainWnd_Scene;

/// The home screen: the city, and the panels that lie on it.
class qyMainWnd : public HomeWnd {
public:
    qyMainWnd() : HomeWnd("main") {}

    void onHideAll() override { onDark(false, false); }
    void onOnlyDark() override { onDark(true, true); }
    void onDark(bool headPanelShown, bool moneyPanelShown) override;
    void onLight() override;
    void onEffectLight() override;
    bool isFading() const override;

    qyMainWnd_Scene* mainScene = nullptr;

protected:
    void build() override;
    void onFrame(double seconds) override;
    void onSecond() override;

private:
    void showPanels(bool head, bool money, bool bars);

    FlyIn* flyIn_ = nullptr;
    double accumTime_ = 0;  ///< in sight since the last purge
};
