#pragma once
#include "gamebase/window/Widget.h"

struct EquipEntry;
struct qyItemRecord;

/// All that there is to say of a piece of equipment: whom it suits, its attributes, suit, gems and
/// description. 400 points wide and as high as it needs. In layouts: <equipdetail name="detail"/>.
///
///     part<qyEquipSubDetail>("detail").refreshDetail(equip);
class qyEquipSubDetail : public Widget {
public:
    qyEquipSubDetail();

    // Both answer the new height.
    /// With a hero, the suit's bonuses tell which of them the hero has.
    float refreshDetail(const EquipEntry& equip, int heroTemplateId = 0);
    /// A piece that the player doesn't own, as it would come.
    float refreshFragDetail(int templateId);

private:
    void refreshCommon(const qyItemRecord& item, const std::vector<std::string>& attributes);
    void showSuit(const qyItemRecord& item, int firstHeading, int heroTemplateId);
    void showGems(const EquipEntry& equip);
    float fitContent();
};
