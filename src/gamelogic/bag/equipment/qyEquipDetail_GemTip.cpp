/*
 * Shows the name, text and attributes of a set gem in a box near the finger. Replacing passes the
 * same hole on to the gem selection, removing asks the server, and both close the tip. A touch
 * outside the box closes it too.
 */
#include "engine/Stage.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/gemHoles.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr Vec2 kFromFinger{-150, -200};

Vec2 finger() { return engine::Stage::instance().touchPosition(); }

/// Tells of a set gem at the finger that tapped it, and offers to replace or remove it.
class qyEquipDetail_GemTip : public qyBaseWnd {
public:
    qyEquipDetail_GemTip() : qyBaseWnd("bag/equipment/gem_tip") {}

    void refresh(const Value& gemSlot, int heroTemplateId, const EquipEntry& equip, int index) {
        showGem(readAs<EquipEntry::Hole>(gemSlot));
        refreshPos(finger());
        // Captures by value, since the arguments may be gone when the button is tapped.
        onTap("btnTiHuan", [=, this] {
            showGemsSelect(gemSlot, heroTemplateId, equip, index);
            hide();
        });
        onTap("btnXieXia", [this, slot = slotOf(equip, heroTemplateId), index] {
            ask::WS_Equip_GemRemove_Req(slot, index);
            hide();
        });
    }

private:
    void build() override {
        onTap("btnTouchTest", [this] {
            if (!part("content").containsWorld(finger())) requestClose(CloseReason::OutsideTouch);
        });
    }

    void showGem(const EquipEntry::Hole& hole) {
        const qyItemRecord* gem = g_ItemTable.getRecord(hole.TemplateId);
        // A gem without a record leaves the texts as they were.
        if (!gem) return;
        setText("lbName", gem->name.text);
        setText("lbDescription", gem->description.text);
        setText("lbAttributes",
                qyItemTable::calEquipSuit(gem->mainAttrList) + qyItemTable::calEquipSuit(gem->subAttrList));
        showHole(*this, hole);
    }

    /// Wholly on the screen.
    void refreshPos(Vec2 point) {
        Node& content = part("content");
        // The finger is turned into the window's own coordinates first, because the limits below
        // are measured in them.
        const Vec2 wanted = root().toLocal(point) + kFromFinger;
        const Size screen = root().contentSize(), size = content.contentSize();
        // On a screen 1000 wide with a box of 300, a finger at 950 wants 800 and gets 700, and one
        // at 100 wants -50 and gets 0. The lower limit is applied last, so a box larger than the
        // screen starts at 0.
        content.setPosition(std::max(0.0F, std::min(wanted.x, screen.width - size.width)),
                            std::max(0.0F, std::min(wanted.y, screen.height - size.height)));
    }
};

const RegisterWnd<qyEquipDetail_GemTip> registered(showEquipGemTip);

}  // namespace
