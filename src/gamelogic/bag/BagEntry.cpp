/*
 * Turns the bag into a list of entries, one per card, and draws an entry on an icon. Items and
 * fragments are copied as stacks, while equipment keeps its id and is looked up again at drawing
 * time.
 */
#include "gamelogic/bag/BagEntry.h"

#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "tables/bag/qyItemTable.h"

const EquipEntry* BagEntry::equip() const {
    return kind == Kind::Equip ? g_GameData.BagEquipList.find(equipId) : nullptr;
}

bool BagEntry::canCompose() const { return kind == Kind::Fragment && qyEquipFragHandler::isEnough(stack); }

void BagEntry::showOn(qyItem& icon) const {
    // A piece that has left the bag is not found, so it falls through and is drawn as a plain item
    // from its template id and its count of 1.
    if (const EquipEntry* piece = equip()) return icon.refreshEquip(*piece);
    const bool isFragment = kind == Kind::Fragment;
    const bool isFashion = g_ItemTable.getOrEmpty(stack.TemplateId).type == EItemType::Fashion;
    icon.refreshAward({ECommonAwardType::Item, stack.TemplateId, stack.Count}, {.name = false});
    icon.setShown("spriteFrag", isFragment || isFashion);
    // Fashion wins over fragment when both hold.
    icon.setPicture("spriteFrag", isFashion ? "image/frame/frag_fashion.png" : "image/frame/frag_equip.png");
    icon.setShown("spriteCompose", canCompose());
}

std::vector<BagEntry> bagEntries(EBagTab tab, int subTab) {
    using enum BagEntry::Kind;
    std::vector<BagEntry> entries;
    if (tab == EBagTab::Item) {
        constexpr std::array kinds = {EItemTab::All, EItemTab::GiftBag, EItemTab::Consumables,
                                      EItemTab::Gemstone, EItemTab::Fashion};
        // Sub-tab 1 takes index 0, All, and sub-tab 5 takes index 4, Fashion. Anything outside 1
        // to 5 makes at() throw, 0 included, as -1 wraps to a huge index.
        for (const ItemEntry* item :
             g_Self->kBagItemHandler->getBagByType(kinds.at(static_cast<std::size_t>(subTab - 1))))
            entries.push_back({Item, *item});
        return entries;
    }
    // Here the sub-tab is the enum value itself, with no shift by one. The fragment is tested
    // first, and the piece is read only when there is none.
    for (const auto& [equip, frag] : g_Self->kBagEquipHandler->getEquipList(static_cast<EEquipTab>(subTab))) {
        if (frag)
            entries.push_back({Fragment, {*frag}});
        else
            entries.push_back({Equip, {{equip->TemplateId, 1}}, equip->id()});
    }
    return entries;
}
