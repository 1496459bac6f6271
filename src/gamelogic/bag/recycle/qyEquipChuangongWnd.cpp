#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/InheritancePage.h"
#include "gamelogic/bag/recycle/pages.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/qyIconHelper.h"

namespace {

enum Text { None = 10458, Addition = 11575, TwoNeeded = 11577, AskToPay = 11578 };

Value slotOf(const EquipEntry::Id& id) {
    for (const auto& [wearer, piece] : g_Self->kBagEquipHandler->getAllEquip()) {
        if (piece->id() == id)
            return toValue(
                EquipSlot{wearer > 0 ? EEquipSlotType::Hero : EEquipSlotType::Bag, wearer, piece->EquipId});
    }
    return toValue(EquipSlot{.EquipId = id});
}

void showHoles(Parts& parts, const std::vector<EquipEntry::Hole>& holes) {
    constexpr std::size_t kHoles = 5;
    for (std::size_t place = 0; place < kHoles; ++place) {
        const bool isOpen = place < holes.size();
        const EquipEntry::Hole hole = isOpen ? holes[place] : EquipEntry::Hole{};
        parts.setPicture(
            fmt::format("hole.{}", place + 1),
            isOpen ? fmt::format("image/icon/gemstone/gemstone_frame0{}.png", static_cast<int>(hole.GemShape))
                   : "image/equip/equip_holestate0.png");
        parts.setPicture(fmt::format("gem.{}", place + 1),
                         hole.TemplateId != 0 ? qyIconHelper::getItemIconPath(hole.TemplateId) : "");
    }
}

std::string additionText(double share) {
    return formatText(getStringTable(Addition),
                      share > 0 ? numberText(share * 100) + "%" : getStringTable(None));
}

/// Passes the growth of one piece of equipment on to another.
class qyEquipChuangongWnd : public InheritancePage {
public:
    explicit qyEquipChuangongWnd(qyBaseWnd& centre)
        : InheritancePage(centre, {"equipInheritance", qyGameEvent::Event_EquipChuangongSuccess, AskToPay}) {}

private:
    void forgetSides() override { pieces_ = {}; }

    const EquipEntry* pieceOn(Side side) const {
        return pieces_[side].empty() ? nullptr
                                     : g_Self->kBagEquipHandler->getItemFromHeroBagByItemId(pieces_[side]);
    }

    void choose(Side side) override {
        std::vector placed(pieces_.begin(), pieces_.end());
        std::erase(placed, "");
        showEquipChuangonSelect(placed, [this, alive = wnd.weak(), side](const EquipEntry& piece) {
            if (alive.expired()) return;
            pieces_[side] = piece.id();
            showSides();
        });
    }

    bool show(Side side, Parts& parts) override {
        const EquipEntry* piece = pieceOn(side);
        if (!piece) return false;
        parts.part<qyItem>("icon").refreshEquip(*piece);
        parts.setText("lbName", g_ItemTable.getOrEmpty(piece->TemplateId).name.text);
        parts.part<Label>("lbName").setColor(qyColor::getItemColor(static_cast<int>(piece->Quality)));
        parts.setText("lbAddition", additionText(piece->AttrInfo.Addition));
        parts.part<StarRow>("stars").show(piece->Star);
        showHoles(parts, piece->GemList);
        return true;
    }

    int objection() const override { return pieceOn(Left) && pieceOn(Right) ? 0 : TwoNeeded; }

    std::function<void()> request() const override {
        return [giver = slotOf(pieces_[Left]), taker = slotOf(pieces_[Right])] {
            g_WsMsgHandler->WS_Equip_Chuangong_Req(giver, taker);
        };
    }

    std::array<EquipEntry::Id, 2> pieces_;
};

}  // namespace

std::unique_ptr<Page> createEquipChuangongWnd(qyBaseWnd& centre) {
    return std::make_unique<qyEquipChuangongWnd>(centre);
}
