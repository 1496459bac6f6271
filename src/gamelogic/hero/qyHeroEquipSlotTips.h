#pragma once

#include "gamelogic/hero/OwnedHero.h"

class qyBaseWnd;

/// Tells of a worn piece beside the finger that pressed it, and offers to change it, raise it or take it off.
class qyHeroEquipSlotTips : Parts {
public:
    qyHeroEquipSlotTips(Node& node, qyBaseWnd& window);

    void refreshEquip(int heroTemplateId, EEquipType slot);
    /// Beside the finger, and wholly on the screen.
    void resetPosition();
    void hide() { root().setVisible(false); }

private:
    void bind(std::string_view button, std::function<qyBaseWnd*(const EquipEntry&)> action);

    qyBaseWnd& window_;
    int heroTemplateId_ = 0;
    EEquipType slot_{};
};

/// Whether a gem can be set in it, its quality raised, or it be refined.
bool canWorkOn(const EquipEntry& equip);
