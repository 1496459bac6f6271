#pragma once

#include "gamelogic/hero/qyHeroEquipSlot.h"

/// What the detail window shows whatever its tab: equipment, experience, and the buttons below them.
class qyHeroDetailWnd_Base : Parts {
public:
    qyHeroDetailWnd_Base(Node& layer, qyHeroEquipSlotTips& tips);

    void refresh(const OwnedHero& hero);
    void showExp(double percent) { part<Progress>("progressExp").setPercent(percent); }

private:
    void bind(std::string_view button, void (*action)(const OwnedHero&));

    std::vector<std::unique_ptr<qyHeroEquipSlot>> slots_;
    int templateId_ = 0;
};
