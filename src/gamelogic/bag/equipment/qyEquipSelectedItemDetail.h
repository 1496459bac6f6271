#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/EquipEntry.h"

/// The right half of the equipment select window: an owned piece to wear, or one that fragments would make.
class qyEquipSelectedItemDetail : Parts {
public:
    explicit qyEquipSelectedItemDetail(Node& layer);

    void refreshByEquip(const EquipEntry& equip);
    void refreshByEquipId(int templateId);
    void hide() { root().setVisible(false); }

private:
    void showCommon(double fightValue, bool isOwned);
    void offerFragments(int templateId);
};
