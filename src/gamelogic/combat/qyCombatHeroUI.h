#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/combat/EnergyLook.h"
#include "gamelogic/combat/GlidingBar.h"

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
    /// A finger asks for the tap as soon as it would cast, until the player has tapped.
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
    Node& finger_;
    bool isReady_ = false;
    EnergyLook energy_;
};
