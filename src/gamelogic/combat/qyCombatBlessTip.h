#pragma once
#include "battle/qyCombatDefine.h"
#include "gamebase/window/Parts.h"

/// The four steps of the bonus for units of one country, for both sides of a battle.
class qyCombatBlessTip {
public:
    explicit qyCombatBlessTip(Parts tip) : tip_(std::move(tip)) {}
    /// Lights the step that each side reaches.
    void show();

private:
    void showSide(std::string_view column, ForceType side);

    Parts tip_;
};
