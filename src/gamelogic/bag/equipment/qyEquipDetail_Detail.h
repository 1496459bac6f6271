#pragma once
#include "gamebase/window/Parts.h"

struct EquipEntry;

/// The left half of the equipment detail window: what the piece is, and who wears it.
class qyEquipDetail_Detail : Parts {
public:
    explicit qyEquipDetail_Detail(Node& layer);
    void refresh(const EquipEntry& equip, int heroTemplateId);

private:
    void showWearer(int heroTemplateId);
};
