#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/EquipEntry.h"

/// The right half of the equipment select window: an owned piece to wear, or one that fragments would make.
class qyEquipSelectedItemDetail : Parts {
public:
    explicit qyEquipSelectedItemDetail(Node& layer);

    /// Also tells what wearing it in that slot does to the hero.
    void refreshByEquip(const EquipEntry& equip, int heroTemplateId, EEquipType slot);
    void refreshByEquipId(int templateId);
    void hide() { root().setVisible(false); }

private:
    void showEffect(const EquipEntry& equip, int heroTemplateId, EEquipType slot);
    void showCommon(double fightValue, bool isOwned);
    void offerFragments(int templateId);
};
