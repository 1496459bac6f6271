#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/common/barPercent.h"

/// The piece that the detail window shows.
struct ShownEquip {
    /// Nothing once it has left the player's hands.
    std::optional<EquipEntry> equip;
    /// Who wears it, 0 for nobody.
    int heroTemplateId = 0;
};

/// One way of growing a piece, as a page of the detail window. Without a piece it keeps what it showed, and
/// its buttons do nothing.
class EquipPage : public Page {
public:
    EquipPage(qyBaseWnd& window, std::string_view layoutTemplate, const ShownEquip& shown)
        : Page(window, layoutTemplate), shown_(shown) {}

    void refresh() override {
        if (const qyItemRecord* item = hasEquip() ? findEquipRecord(equip().TemplateId) : nullptr)
            show(*item);
    }

protected:
    virtual void show(const qyItemRecord& item) = 0;

    bool hasEquip() const { return shown_.equip.has_value(); }
    const EquipEntry& equip() const { return *shown_.equip; }
    int heroTemplateId() const { return shown_.heroTemplateId; }
    Value slot() const { return slotOf(equip(), heroTemplateId()); }

    void onAction(std::string_view button, std::function<void()> action) {
        onTap(button, [this, action] {
            if (hasEquip()) action();
        });
    }
    /// Never quite full: what is full has become the next level.
    void showProgress(std::string_view bar, std::string_view label, double reached, double needed) {
        part<Progress>(bar).setPercent(needed > 0 ? std::min(percentOf(reached, needed), kNeverQuiteFull)
                                                  : 0);
        setText(label, numberText(reached) + "/" + numberText(needed));
    }

private:
    const ShownEquip& shown_;
};

std::unique_ptr<Page> createEquipDetail_Upgrade(qyBaseWnd& window, const ShownEquip& shown);
std::unique_ptr<Page> createEquipDetail_Enchant(qyBaseWnd& window, const ShownEquip& shown);
std::unique_ptr<Page> createEquipDetail_Cuilian(qyBaseWnd& window, const ShownEquip& shown);
std::unique_ptr<Page> createEquipDetail_StarUp(qyBaseWnd& window, const ShownEquip& shown);
std::unique_ptr<Page> createEquipDetail_Compose(qyBaseWnd& window, const ShownEquip& shown);
