/*
 * Shows the tip for one piece and closes at a tap on the background or on the icon. Template 0
 * stands for no piece and hides the window.
 */
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Tells of a piece whose icon was pressed, until the next tap anywhere.
class qyEquipTipsWnd : public qyBaseWnd {
public:
    qyEquipTipsWnd() : qyBaseWnd("bag/equipment/equip_tips") {}

    void refreshEquip(const EquipEntry& equip, int heroTemplateId, EEquipType) {
        if (equip.TemplateId == 0) return hide();
        if (findEquipRecord(equip.TemplateId)) showEquipTip(*this, equip, heroTemplateId);
    }

private:
    void build() override {
        onTap("btnTouchTest", [this] { requestClose(CloseReason::OutsideTouch); });
        // The icon's frame is a control of its own, so it gets the same handler as the background.
        part<Control>("icon.btnFrame").onTap([this] { requestClose(CloseReason::OutsideTouch); });
    }
};

const RegisterWnd<qyEquipTipsWnd> registered(showEquipTipsWnd);

}  // namespace
