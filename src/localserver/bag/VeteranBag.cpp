#include "localserver/bag/Equipment.h"
#include "localserver/hero/Heroes.h"
#include "localserver/role/NewRole.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr int kMaterials = 999;
constexpr int kOtherItems = 20;
constexpr int kFragments = 120;
constexpr int kWornLevel = 40;

EquipEntry raisedEquip(Role& role, const qyItemRecord& item, int level) {
    EquipEntry equip = newEquip(role, item, item.quality);
    equip.Level = level;
    recount(equip);
    return equip;
}

/// Some of every item. Of three kinds of equipment one lies there, new or raised, and one as fragments.
void fillBag(Role& role) {
    GameData& game = role.game;
    int kinds = 0;
    for (const qyItemRecord& item : g_ItemTable.records()) {
        if (item.type != EItemType::Equip)
            Role::add(game.BagItemList, item.id, item.type == EItemType::Material ? kMaterials : kOtherItems);
        else if (++kinds % 3 == 0)
            game.BagEquipList.put(raisedEquip(role, item, 1 + kinds % 4 * 10));
        else if (kinds % 3 == 1)
            Role::add(game.EquipFragList, item.id, kFragments);
    }
}

/// Middling pieces, so that the bag holds better ones; two slots stay empty.
void dressFighters(Role& role) {
    for (const auto& [place, fighter] : fighters(role.game)) {
        for (const EEquipType slot :
             {EEquipType::Weapon, EEquipType::Armor, EEquipType::Mount, EEquipType::Cloak})
            dress(role, *ownedHero(role, fighter->id()), slot, 0.5, kWornLevel);
    }
}

const VeteranShare bag{fillBag, Turn::Early};
const VeteranShare clothes{dressFighters};

}  // namespace
