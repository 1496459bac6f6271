/*
 * Makes pieces of equipment, dresses heroes in them and finds them again by slot. Every new piece
 * passes through newEquip, which draws the next id from role.notes and calls recount; whoever
 * changes the level afterwards calls recount again.
 */
#include "localserver/bag/Equipment.h"

#include "localserver/hero/Heroes.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroTable.h"

EquipEntry newEquip(Role& role, const qyItemRecord& item, EItemQuality quality) {
    EquipEntry equip;
    equip.EquipId = ++role.notes.LastEquipId;
    equip.TemplateId = item.id;
    equip.Quality = quality;
    recount(equip);
    return equip;
}

void dress(Role& role, HeroEntry& hero, EEquipType slot, double choice, int level) {
    const auto fitting = g_ItemTable.getNeedShowEquipList(slot, g_HeroTable.getOrEmpty(hero.id()).heroType);
    if (fitting.empty()) return;
    // With 5 fitting pieces a choice of 0.5 gives index 2, while 1 gives 5, one past the end,
    // hence the std::min below.
    const auto place = static_cast<std::size_t>(choice * static_cast<double>(fitting.size()));
    const qyItemRecord& item = *fitting[std::min(place, fitting.size() - 1)];
    EquipEntry equip = newEquip(role, item, item.quality);
    equip.Level = level;
    recount(equip);
    hero.EquipList.push_back({slot, std::move(equip)});
}

EquipEntry* pieceAt(Role& role, const EquipSlot& slot) {
    const EquipEntry::Id id = EquipEntry::idIn(slot.EquipId);
    // Anything but a hero slot is looked up in the bag.
    if (slot.SlotType != EEquipSlotType::Hero) return role.game.BagEquipList.change(id);
    HeroEntry* hero = ownedHero(role, slot.HeroTid);
    if (!hero) return nullptr;
    for (HeroEntry::Worn& worn : hero->EquipList) {
        if (worn.Equip.id() == id) return &worn.Equip;
    }
    return nullptr;
}
