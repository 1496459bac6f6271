#pragma once
#include "gamebase/Ui.h"

struct EnergyBall;

/// What a fallen unit has left on the field. A tap asks the rules to gather it.
class qyCombatEnergyBall : public Button {
public:
    explicit qyCombatEnergyBall(const EnergyBall& ball);
    /// Who is new in battles reads what it is for.
    void explain();
    /// The rules have given its energy to a treasure, which stands there.
    void flyTo(Vec2 treasure, const EnergyBall& ball);
};
