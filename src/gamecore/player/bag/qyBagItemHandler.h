#pragma once
#include "protocol/records/EquipEntry.h"
#include "protocol/records/ItemEntry.h"
#include "tables/hero/HeroEnums.h"

struct qyItemRecord;

/// The player's bag of items, that is of everything but equipment. Items without a row in the item table
/// count only by their template id.
class qyBagItemHandler {
public:
    using List = std::vector<const ItemEntry*>;

    int getItemCountByTemplateId(int templateId) const;
    const ItemEntry* getItemDataByTemplateId(int templateId) const;
    /// How many items of a type there are, or of a kind within it.
    int getItemCount(EItemType type, std::optional<int> subType = {}) const;
    int getItemCount(EMaterialType kind) const {
        return getItemCount(EItemType::Material, static_cast<int>(kind));
    }
    List getItemListBySubType(EItemType type, int subType) const;
    const ItemEntry* getMagnifierInfo() const;
    int getItemRealPrice(int templateId) const;
    /// Whether the item has a recipe and the bag all that it takes.
    bool getItemCanCompose(int templateId) const;
    bool canBagItemUse(int templateId) const;
    /// The bag holds nothing back; `isItemCanSell` of the item table tells what designers have barred.
    bool canBagItemSell(int /*templateId*/) const { return true; }

    /// Gems from the lowest level up: all, or those that compose to others.
    List getGems() const;
    List getComposeGems() const;
    /// The gems that fit a hole, from the highest level down.
    List getGemsAtType(EGemShape shape) const;
    int getGemsCountByLevel(int level) const;

    static bool isVisibleByBagItemType(EItemType type, EItemTab tab);
    List getBagByType(EItemTab tab) const;

    // Why the bag has a red point.
    bool hasBox() const;
    bool hasGiftCard() const;
    static bool ownsWearerOf(const qyItemRecord& fashion);

    std::vector<ItemEntry> getExpiredItems() const;

    /// Whether the decompose screen picks the piece by itself.
    bool autoAddRule(const EquipEntry& equip) const;
    /// All such pieces but one, from the lowest quality up.
    std::vector<const EquipEntry*> getEquipDecomposeList(const EquipEntry::Id& except = {}) const;

private:
    using Matches = std::function<bool(const qyItemRecord& record)>;
    List find(const Matches& matches) const;
    bool has(const std::function<bool(const ItemEntry& item, const qyItemRecord& record)>& matches) const;
};
