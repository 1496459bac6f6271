#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/combat/EnergyLook.h"
#include "gamelogic/combat/GlidingBar.h"
#include "gamelogic/combat/TapFinger.h"

class qyHero;

/// The card of one of the player's units on the battle screen. A tap on it casts the unit's ultimate.
class qyCombatHeroUI : public Parts {
public:
    qyCombatHeroUI();
    qyCombatHeroUI(const qyCombatHeroUI&) = delete;

    /// Shows that unit from now on; without one the card is hidden.
    void refresh(const qyHero* unit);
    void update();
    bool canTouch() const;

    const qyHero* hero = nullptr;
    /// As soon as a tap would cast, the battle stands still and a finger asks for it.
    bool showMpFinger = false;

private:
    void onTouch();
    void updateHp();
    void showReady(bool ready);
    void refreshEnergy();
    void updateEnergy();
    void updateFinger();

    GlidingBar hpBar_, secondHpBar_, mpBar_;
    Node& warning_;
    Node& hpSection_;
    TapFinger finger_;
    bool isReady_ = false;
    EnergyLook energy_;
};
