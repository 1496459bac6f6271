/*
 * Answers questions about the player's items by scanning g_GameData.BagItemList on each call and
 * matching its entries with their rows in g_ItemTable; the handler keeps no data of its own. Most
 * list queries go through find, which drops items without a row, and then through sortBy, which
 * relies on that. The lists hold pointers to the entries in g_GameData, so they must not be kept
 * across a change of the bag. The decompose methods at the end work the same way on BagEquipList.
 */
#include "gamecore/player/bag/qyBagItemHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/serverNow.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

// Dereferences the row without a check, so it may be used only on items that came through find,
// where a row is certain.
const qyItemRecord& recordOf(const ItemEntry* item) { return *g_ItemTable.getRecord(item->TemplateId); }

// Compares the keys as one tuple: a later key counts only when the earlier ones are equal. Each
// key sorts upward, so callers negate a value to get the highest first. Full ties keep the order
// of the bag.
template <class... Keys>
void sortBy(qyBagItemHandler::List& items, Keys... keys) {
    std::ranges::stable_sort(items, {}, [=](const ItemEntry* item) {
        const qyItemRecord& record = recordOf(item);
        return std::tuple(keys(record)...);
    });
}

// A gem's level is held in its subType. Negated, the levels 3 and 5 become -3 and -5, which puts
// the 5 first.
int level(const qyItemRecord& gem) { return gem.subType; }
int levelDown(const qyItemRecord& gem) { return -gem.subType; }

}  // namespace

int qyBagItemHandler::getItemCountByTemplateId(int templateId) const {
    const ItemEntry* item = getItemDataByTemplateId(templateId);
    return item ? item->Count : 0;
}

const ItemEntry* qyBagItemHandler::getItemDataByTemplateId(int templateId) const {
    return g_GameData.BagItemList.find(templateId);
}

// The loop takes entries by reference because their addresses are handed out; a copy would leave
// the caller with dangling pointers.
qyBagItemHandler::List qyBagItemHandler::find(const Matches& matches) const {
    List found;
    for (const ItemEntry& item : g_GameData.BagItemList) {
        const auto* record = g_ItemTable.getRecord(item.TemplateId);
        if (record && matches(*record)) found.push_back(&item);
    }
    return found;
}

// Stops at the first match and passes the entry as well as the row, for conditions that depend on
// the count and not just on the kind of item.
bool qyBagItemHandler::has(const std::function<bool(const ItemEntry&, const qyItemRecord&)>& matches) const {
    return std::ranges::any_of(g_GameData.BagItemList, [&](const ItemEntry& item) {
        const auto* record = g_ItemTable.getRecord(item.TemplateId);
        return record && matches(item, *record);
    });
}

// Adds up the counts, not the entries: two matching entries of 3 and 4 give 7. Without a subType
// every kind of the type is included.
int qyBagItemHandler::getItemCount(EItemType type, std::optional<int> subType) const {
    int count = 0;
    for (const ItemEntry& item : g_GameData.BagItemList) {
        const auto* record = g_ItemTable.getRecord(item.TemplateId);
        if (record && record->type == type && (!subType || record->subType == *subType)) count += item.Count;
    }
    return count;
}

qyBagItemHandler::List qyBagItemHandler::getItemListBySubType(EItemType type, int subType) const {
    return find([&](const auto& record) { return record.type == type && record.subType == subType; });
}

// Takes the first magnifier in bag order, null when there is none. Callers can use the pointer as
// a yes or no.
const ItemEntry* qyBagItemHandler::getMagnifierInfo() const {
    const List found = getItemListBySubType(EItemType::Material, static_cast<int>(EMaterialType::Magnifier));
    return found.empty() ? nullptr : found.front();
}

int qyBagItemHandler::getItemRealPrice(int templateId) const {
    return g_ItemTable.getOrEmpty(templateId).sellPrice;
}

bool qyBagItemHandler::getItemCanCompose(int templateId) const {
    const auto& recipe = g_ItemTable.getOrEmpty(templateId).itemCompose;
    // The test for an empty recipe is needed because all_of is true for an empty range, which
    // would make every item without a recipe composable. A recipe of 3 and 2 parts fails with 3
    // and 1 in the bag.
    return !recipe.empty() && std::ranges::all_of(recipe, [this](const qyItemContent& part) {
        return getItemCountByTemplateId(part.itemId) >= part.roundNum;
    });
}

bool qyBagItemHandler::canBagItemUse(int templateId) const {
    return g_ItemTable.getOrEmpty(templateId).type != EItemType::Gem;
}

qyBagItemHandler::List qyBagItemHandler::getGems() const {
    List gems = find([](const auto& record) { return record.type == EItemType::Gem; });
    sortBy(gems, level);
    return gems;
}

qyBagItemHandler::List qyBagItemHandler::getComposeGems() const {
    List gems = getGems();
    // Gems at MaxNum or above are left out. Erasing keeps the order of the rest, so the list stays
    // sorted from the lowest level up.
    std::erase_if(gems, [](const ItemEntry* gem) {
        return recordOf(gem).subType >= static_cast<int>(EGemType::MaxNum);
    });
    return gems;
}

qyBagItemHandler::List qyBagItemHandler::getGemsAtType(EGemShape shape) const {
    List gems =
        find([&](const auto& record) { return record.type == EItemType::Gem && record.gemShape == shape; });
    sortBy(gems, levelDown);
    return gems;
}

// Works because the level of a gem is its subType, which getItemCount can filter by.
int qyBagItemHandler::getGemsCountByLevel(int level) const { return getItemCount(EItemType::Gem, level); }

// Boxes share a tab with their keys. A type that no case names shows up under All alone, and a tab
// value outside the cases shows nothing.
bool qyBagItemHandler::isVisibleByBagItemType(EItemType type, EItemTab tab) {
    switch (tab) {
        case EItemTab::All:
            return true;
        case EItemTab::Consumables:
            return type == EItemType::Material;
        case EItemTab::Gemstone:
            return type == EItemType::Gem;
        case EItemTab::GiftBag:
            return type == EItemType::Box || type == EItemType::Key;
        case EItemTab::Fashion:
            return type == EItemType::Fashion;
    }
    return false;
}

qyBagItemHandler::List qyBagItemHandler::getBagByType(EItemTab tab) const {
    List items = find([&](const auto& record) { return isVisibleByBagItemType(record.type, tab); });
    // Gems go by level and then by fv, both from the highest down. Other tabs group by type first,
    // then put the higher subType and the better quality in front; the id settles what is left, so
    // different items do not depend on their order in the bag.
    if (tab == EItemTab::Gemstone) {
        sortBy(items, levelDown, [](const auto& gem) { return -gem.fv; });
    } else {
        sortBy(
            items, [](const auto& item) { return item.type; }, [](const auto& item) { return -item.subType; },
            [](const auto& item) { return -static_cast<int>(item.quality); },
            [](const auto& item) { return item.id; });
    }
    return items;
}

// A box counts when its row asks for no key, that is when key is 0, or when the bag has at least
// one of the item that key names.
bool qyBagItemHandler::hasBox() const {
    return has([this](const ItemEntry&, const qyItemRecord& record) {
        return record.type == EItemType::Box && (record.key == 0 || getItemCountByTemplateId(record.key) > 0);
    });
}

bool qyBagItemHandler::hasGiftCard() const {
    return has([](const ItemEntry& item, const qyItemRecord& record) {
        return record.isMaterial(EMaterialType::GiftCard) && item.Count > 0;
    });
}

// The fashion's virtualValue is looked up in the fashionList of each owned hero's row. Heroes
// without a row are passed over.
bool qyBagItemHandler::ownsWearerOf(const qyItemRecord& fashion) {
    return std::ranges::any_of(g_GameData.HeroList, [&](const HeroEntry& hero) {
        const auto* record = g_HeroTable.getRecord(hero.id());
        return record && std::ranges::count(record->fashionList, static_cast<int>(fashion.virtualValue));
    });
}

// Returns copies, so the result stays valid after the items have left the bag.
std::vector<ItemEntry> qyBagItemHandler::getExpiredItems() const {
    const double now = serverNow();
    std::vector<ItemEntry> expired;
    std::ranges::copy_if(g_GameData.BagItemList, std::back_inserter(expired), [now](const ItemEntry& item) {
        // A TimeLimit of 0 means no limit; without the first test it would count as long past. At
        // a time of 1000, a limit of 1000 has expired and one of 1001 has not.
        return item.TimeLimit != 0 && item.TimeLimit <= now;
    });
    return expired;
}

bool qyBagItemHandler::autoAddRule(const EquipEntry& equip) const {
    const auto* record = g_ItemTable.getRecord(equip.TemplateId);
    if (!record) return false;
    // The higher of the table's quality and the piece's own decides, so a piece whose quality was
    // raised is not judged by its template. With White in the table and Green on the piece, the
    // setting for Green is asked.
    const EItemQuality quality = std::max(record->quality, equip.Quality);
    // Anything below Green is picked whatever the settings say; from Green up the player's setting
    // for that quality decides.
    return quality < EItemQuality::Green || g_Self->kSetHandler->getDecomposeQuality(quality);
}

std::vector<const EquipEntry*> qyBagItemHandler::getEquipDecomposeList(const EquipEntry::Id& except) const {
    std::vector<const EquipEntry*> picked;
    for (const EquipEntry& equip : g_GameData.BagEquipList) {
        if (equip.id() != except && autoAddRule(equip)) picked.push_back(&equip);
    }
    // Sorts by the quality on the piece itself; pieces of equal quality stay in bag order.
    std::ranges::stable_sort(picked, {}, &EquipEntry::Quality);
    return picked;
}
