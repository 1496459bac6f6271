/*
 * Raises the refine level of a piece by feeding it stones. Touching a stone starts a press, frames
 * add stones to it once it has lasted long enough, and lifting the finger sends the slot, the
 * stone and the count. Until the server's answer redraws the page, the level, attributes and
 * experience on show are a preview worked out from the unchanged piece. All touch handlers share
 * press_, and an empty one means there is nothing to send.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/EquipPage.h"
#include "gamelogic/bag/food.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/qyPopTip.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyItemTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

constexpr std::size_t kStoneSlots = 4;
// A shorter touch is a tap and feeds one stone.
constexpr double kHoldSeconds = 0.3;
constexpr int kAtEquipLevel = 10172, kOutOfStones = 10173, kAtTop = 23127;

/// Refine levels for stones. A tap feeds one; a held finger feeds one a frame and shows where they lead.
/// Lifting it sends them, and so does the last that can be fed.
class qyEquipDetail_Cuilian : public EquipPage {
public:
    qyEquipDetail_Cuilian(qyBaseWnd& window, const ShownEquip& shown) : EquipPage(window, "refine", shown) {}

private:
    struct Press {
        std::size_t slot = 0;
        double seconds = 0;
        // Stays 0 for a tap, which onLevelUp sends as 1.
        int fed = 0;
    };

    // Counted from 0 here and from 1 in the layout: slot 0 is "stone.1".
    Parts stoneSlot(std::size_t slot) { return Parts(part(fmt::format("stone.{}", slot + 1))); }

    void build() override {
        for (std::size_t slot = 0; slot < kStoneSlots; ++slot) {
            auto& button = stoneSlot(slot).part<Control>("btnStone");
            button.on(ControlEvent::Down, [this, slot] { onTouchDown(slot); });
            button.on(ControlEvent::ReleaseInside, [this] { onLevelUp(); });
            button.on(ControlEvent::ReleaseOutside, [this] { onLevelUp(); });
            // Has to come after the releases, which still read the slot and the count from press_.
            button.on(ControlEvent::End, [this] { press_.reset(); });
        }
    }

    void show(const qyItemRecord& item) override {
        // A redraw drops a held press, because its preview was built on the piece as it was;
        // lifting the finger afterwards sends nothing.
        press_.reset();
        const bool canRise = equip().CLevel < g_PlayerUpgradeTable.maxLevel();
        // Two limits apply: the end of the table and the level of the piece. At refine level 10 on
        // a piece of level 10, canRise may hold while canFeed doesn't, and lbMax then names the
        // equipment level instead of the top.
        const bool canFeed = canRise && equip().CLevel < equip().Level;
        showEquipHead(*this, equip());
        setEquipName(equip(), part<Label>("lbNextName"));
        // Overwrites the text that setEquipName has just put into the same label, so the order
        // matters.
        showNextName(equip().CLevel + 1);
        showAttributes(item, "lbNow", equip().CLevel);
        showAttributes(item, "lbNext", equip().CLevel + 1);
        showExp(refiningOf(equip()));
        refreshCostItemInfo();
        // At the top level the next column has been filled for a level beyond the table, so it is
        // hidden.
        for (const char* name : {"nextName", "attribute1.next", "attribute2.next"}) setShown(name, canRise);
        setShown("feeding", canFeed);
        setShown("lbMax", !canFeed);
        setText("lbMax", getStringTable(canRise ? kAtEquipLevel : kAtTop));
        if (g_PopTip && canFeed) g_PopTip->show(EPopTip::Equip_CuiLian, part("feeding"), {150, 168}, -1);
    }

    void showNextName(int level) {
        setText("lbNextName",
                fmt::format("{}+{}", g_ItemTable.getOrEmpty(equip().TemplateId).name.text, level));
    }

    // The same rows serve both columns, so each call fills one of them and leaves the other alone.
    void showAttributes(const qyItemRecord& item, std::string_view column, int level) {
        fillPlaces("attribute", item.subAttrList, [=](Parts& row, const AttributeBonus& bonus) {
            row.setText("lbWhat", getItemPropStr(bonus.AttrType) + ":");
            row.setText(column, bonusText(bonus.AttrAdditionType, equipSubAttribute(bonus, level)));
        });
    }

    void showExp(const Refining& refining) {
        showProgress("barExp", "lbExp", refining.exp, refining.levelExp);
    }

    void refreshCostItemInfo() {
        fillPlaces("stone.", stones_, [](Parts& slot, const qyItemRecord* stone) {
            auto& icon = slot.part<qyItem>("stoneIcon");
            icon.refreshAward({ECommonAwardType::Item, stone->id, heldOf(stone)},
                              {.name = false, .tip = false});
            // Grey but not disabled: touching a stone that isn't held opens the ways to get it.
            icon.part("spriteIcon").setGrey(heldOf(stone) == 0);
            slot.setText("lbStoneExp", "+" + numberText(stone->virtualValue));
        });
    }

    void onTouchDown(std::size_t slot) {
        // There may be fewer kinds of stones than buttons. Where no press starts, here or below,
        // the release finds press_ empty and sends nothing.
        if (!hasEquip() || slot >= stones_.size()) return;
        if (heldOf(stones_[slot]) == 0) {
            openGetWay(stones_[slot]->id);
        } else if (equip().CLevel >= equip().Level) {
            g_Bubble.bubbleInfo(kAtEquipLevel);
        } else {
            press_ = Press{slot};
        }
    }

    void onFrame(double seconds) override {
        if (!press_ || !hasEquip()) return;
        press_->seconds += seconds;
        // From 0.3 seconds on, each frame feeds one: at 60 frames a second, a finger held for half
        // a second feeds about twelve.
        if (press_->seconds >= kHoldSeconds) onAddExp(*press_);
    }

    void onAddExp(Press& press) {
        const qyItemRecord& stone = *stones_[press.slot];
        // Adds all fed stones to the real piece every time, not to the last preview: three stones
        // of 50 are refinedBy(equip(), 150).
        const auto preview = [&] { return refinedBy(equip(), stone.virtualValue * press.fed); };
        // Looks at what is already fed, before another is added. If the third stone reaches the
        // level of the piece, the next frame stops and sends 3.
        const bool isAtTop = press.fed > 0 && preview().level >= equip().Level;
        if (isAtTop || press.fed >= heldOf(&stone)) {
            g_Bubble.bubbleInfo(isAtTop ? kAtEquipLevel : kOutOfStones);
            // Has to send before the reset, as it reads press_. After the reset, lifting the
            // finger can't send the same stones again.
            onLevelUp();
            return press_.reset();  // the answer is there when the finger lifts, and the next press counts
        }

        ++press.fed;
        // The bag still holds the fed stones, so they are taken off the number by hand: 8 held and
        // 3 fed shows 5.
        stoneSlot(press.slot)
            .part<qyItem>("stoneIcon")
            .setItemNumber(std::to_string(heldOf(&stone) - press.fed));
        const Refining reached = preview();
        showNextName(reached.level);
        showAttributes(g_ItemTable.getOrEmpty(equip().TemplateId), "lbNext", reached.level);
        showExp(reached);
    }

    void onLevelUp() const {
        if (press_ && hasEquip())
            ask::WS_Equip_Cuilian_Req(slot(), stones_[press_->slot]->id, std::max(press_->fed, 1));
    }

    // Its order ties everything together: the place in this list is the button's slot, the icon
    // shown there and the id that is sent.
    const qyItemTable::List stones_ = g_ItemTable.getEquipLevelUpItems();
    std::optional<Press> press_;
};

}  // namespace

std::unique_ptr<Page> createEquipDetail_Cuilian(qyBaseWnd& window, const ShownEquip& shown) {
    return std::make_unique<qyEquipDetail_Cuilian>(window, shown);
}
