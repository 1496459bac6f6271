#pragma once
#include "gamebase/Ui.h"
#include "tables/legion/LegionEnums.h"

/// As windows list them.
inline constexpr ELegionOffice kLegionOffices[] = {ELegionOffice::Leader, ELegionOffice::Adviser,
                                                   ELegionOffice::Member};

/// The office's name in its own colours.
void showLegionOffice(Label& label, ELegionOffice office);
