/*
 * Puts two raised pieces into a veteran's bag, taken from the first items in the table that are
 * equipment but neither suit nor fate pieces.
 */
#include "localserver/bag/Equipment.h"
#include "localserver/role/NewRole.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"

namespace {

/// Two ordinary pieces that are raised far enough to pass on their growth.
void giveHeirlooms(Role& role) {
    std::vector<int> levels = {40, 60};
    for (const qyItemRecord& item : g_ItemTable.records()) {
        if (levels.empty()) return;
        if (item.type != EItemType::Equip || g_ItemTable.isSuitEquip(item.id) ||
            g_FateTable.isFateEquip(item.id))
            continue;
        // Purple is the least quality; a better one is kept.
        EquipEntry piece = newEquip(role, item, std::max(item.quality, EItemQuality::Purple));
        // Levels are taken from the back, so the first piece gets 60 and the second 40.
        piece.Level = levels.back();
        levels.pop_back();
        recount(piece);
        role.game.BagEquipList.put(piece);
    }
}

const VeteranShare share{giveHeirlooms};

}  // namespace
