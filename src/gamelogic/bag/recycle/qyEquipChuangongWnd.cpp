/*
 * Shows two pieces of equipment, each with its present growth and what it would have once growth
 * has changed hands, and builds the request for it. The page keeps just the ids in pieces_, and
 * pieceOn looks the entries up again on each use, so display, objection and request follow the bag
 * as it stands. request dereferences both lookups and so needs both sides filled, which objection
 * reports on.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/gemHoles.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/bag/recycle/InheritancePage.h"
#include "gamelogic/bag/recycle/pages.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/Inheritance.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/qyIconHelper.h"

namespace {

enum Text { Addition = 11575, TwoNeeded = 11577, AskToPay = 11578 };

// A worn piece is addressed together with its wearer's id, and 0 stands for a piece that no hero
// wears.
Value slotOfHeir(const EquipEntry& heir) {
    // Not among those that are offered: what was dear may have fallen below their level since it was chosen.
    for (const HeroEntry& hero : g_GameData.HeroList) {
        if (std::ranges::count(hero.EquipList, heir.id(), [](const auto& worn) { return worn.Equip.id(); }))
            return slotOf(heir, hero.id());
    }
    return slotOf(heir, 0);
}

// Each place is set on each call, so nothing stays from the piece shown before. With two holes,
// places 1 and 2 get their frames and the later ones the closed picture. An open hole without a
// gem gets an empty gem picture.
void showHoles(Parts& parts, const std::vector<EquipEntry::Hole>& holes) {
    for (std::size_t place = 0; place < kGemHoles; ++place) {
        const bool isOpen = place < holes.size();
        const EquipEntry::Hole hole = isOpen ? holes[place] : EquipEntry::Hole{};
        parts.setPicture(fmt::format("hole.{}", place + 1),
                         isOpen ? holeFrame(hole.GemShape) : "image/equip/equip_holestate0.png");
        parts.setPicture(fmt::format("gem.{}", place + 1),
                         hole.TemplateId != 0 ? qyIconHelper::getItemIconPath(hole.TemplateId) : "");
    }
}

// A share of zero or less reads as none instead of as a percentage.
std::string additionText(double share) {
    return formatText(Addition, share > 0 ? percentText(share) : getStringTable(texts::None));
}

/// Passes the growth of one piece of equipment on to another.
class qyEquipChuangongWnd : public InheritancePage {
public:
    explicit qyEquipChuangongWnd(qyBaseWnd& centre)
        : InheritancePage(centre, {"equipInheritance", qyGameEvent::Event_EquipChuangongSuccess, AskToPay}) {}

private:
    void forgetSides() override { pieces_ = {}; }

    const EquipEntry* pieceOn(Side side) const {
        return !pieces_[side] ? nullptr : g_Self->kBagEquipHandler->getItemFromHeroBagByItemId(pieces_[side]);
    }

    void choose(Side side) override {
        std::vector placed(pieces_.begin(), pieces_.end());
        // Empty sides must not go along: the select window closes tabs as soon as its list holds
        // anything, even before a real piece is placed.
        std::erase(placed, ToldId());
        showEquipChuangonSelect(placed, [this, alive = wnd.weak(), side](const EquipEntry& piece) {
            // The choice may come after this page is gone, so the weak handle is tested before a
            // member is touched.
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
        const EquipEntry after = afterwards(side);
        showGrowth(parts, "level", piece->Level, after.Level);
        showGrowth(parts, "refining", piece->CLevel, after.CLevel);
        showGrowth(parts, "star", piece->Star, after.Star);
        // Power has a fraction. Both figures are floored before they are compared, so 1234.7 and
        // 1234.2 count as the same 1234.
        showGrowth(parts, "power", std::floor(piece->FV), std::floor(after.FV));
        parts.setText("lbAddition", additionText(piece->AttrInfo.Addition));
        parts.part<StarRow>("stars").show(piece->Star);
        showHoles(parts, piece->GemList);
        return true;
    }

    // Plays the exchange through on copies, so the bag stays as it is. This side must hold a
    // piece, which show has checked. The other side is read only once isOffered holds, and until
    // then the piece comes back unchanged.
    EquipEntry afterwards(Side side) const {
        EquipEntry piece = *pieceOn(side);
        if (!isOffered()) return piece;
        EquipEntry other = *pieceOn(otherSide(side));
        exchangeGrowth(piece, other, g_Self->getLevel());
        return piece;
    }

    // Gives the id of the text that names the obstacle, or 0 for none. The test for missing pieces
    // comes first because areGrownAlike dereferences both.
    int objection() const override {
        const EquipEntry *giver = pieceOn(Left), *taker = pieceOn(Right);
        if (!giver || !taker) return TwoNeeded;
        return areGrownAlike(*giver, *taker, g_Self->getLevel()) ? kGrownAlike : 0;
    }

    UnsentRequest request() const override {
        return request::WS_Equip_Chuangong(slotOfHeir(*pieceOn(Left)), slotOfHeir(*pieceOn(Right)));
    }

    // Tells whether an answer concerns the pair now on the page, as a side may have been changed
    // while the request was under way. Both slots have to match their sides. A request without
    // SrcSlot offers nothing to compare and is let through.
    bool isForChosen(const Value& asked) const override {
        const auto isOn = [&](Side side, std::string_view slot) {
            return EquipEntry::idIn(asked[slot]["EquipId"]) == pieces_[side];
        };
        return !asked.has("SrcSlot") || (isOn(Left, "SrcSlot") && isOn(Right, "DstSlot"));
    }

    // Indexed by Side, with Left the giver and Right the taker.
    std::array<EquipEntry::Id, 2> pieces_;
};

}  // namespace

std::unique_ptr<Page> createEquipChuangongWnd(qyBaseWnd& centre) {
    return std::make_unique<qyEquipChuangongWnd>(centre);
}
