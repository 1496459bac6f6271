#pragma once
#include "gamebase/Ui.h"

/// A ring that fills, with the percentage in its middle.
class qyCommonRadioProgress : public Sprite {
public:
    qyCommonRadioProgress();
    void setPercent(double percent);

private:
    Progress* ring_;
    Label* label_;
};
