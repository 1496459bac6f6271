#pragma once
#include "base/data/CsvTable.h"
#include "tables/bag/BagEnums.h"
#include "tables/common/AttributeBonus.h"
#include "tables/common/Award.h"

/// What a box holds or a recipe takes: a pair of numbers, or a whole award.
struct qyItemContent {
    /// In a box the item-box set, in a recipe the ingredient.
    int itemId = 0;
    /// The draws from the set, or the count needed.
    int roundNum = 0;
    std::optional<Award> award;
};
bool readCell(std::string_view cell, std::vector<qyItemContent>& into);

/// A box gives what is drawn from its sets, or the one content that the player chooses.
enum class EBoxType { Normal = 1, Selectable };

struct qyItemRecord {
    int id = 0;
    LocText name;
    LocText description;
    std::string icon;
    EItemQuality quality{};
    EItemType type{};
    /// By type: an EMaterialType, an EEquipType, an EBoxType or an EGemType.
    int subType = 0;
    std::vector<AttributeBonus> mainAttrList;
    std::vector<AttributeBonus> subAttrList;
    EGemShape gemShape{};
    std::vector<qyItemContent> box;
    /// The item that opens the box, 0 for none.
    int key = 0;
    int qualityUpgradeId = 0;
    int emboitementId = 0;
    std::vector<qyItemContent> itemCompose;
    /// What the item stands for: experience, skill points, a fashion.
    double virtualValue = 0;
    double fv = 0;
    int sellPrice = 0;
    int preShow = 0;
    int gmShow = 0;
    std::vector<EHeroType> heroTypeList;
    /// 0 for an item that can be sold.
    int canSell = 0;
    /// The days after which it expires, 0 for never.
    int timeLimit = 0;

    bool isMaterial(EMaterialType kind) const {
        return type == EItemType::Material && subType == static_cast<int>(kind);
    }
    bool isBox(EBoxType kind) const { return type == EItemType::Box && subType == static_cast<int>(kind); }
    bool isEquip(EEquipType slot) const {
        return type == EItemType::Equip && subType == static_cast<int>(slot);
    }
    double getFirstMainAttrValue() const { return mainAttrList.empty() ? 0 : mainAttrList.front().AttrValue; }
};

class qyItemTable final : public KeyedTable<&qyItemRecord::id> {
public:
    /// -1 for an item without a row.
    int getItemType(int id) const;
    int getItemQuality(int id) const;
    bool isEquip(int id) const { return getOrEmpty(id).type == EItemType::Equip; }
    bool IsConsumItem(int id) const;
    bool isSuitEquip(int id) const { return getOrEmpty(id).emboitementId > 0; }
    bool isItemCanSell(int id) const { return getOrEmpty(id).canSell != 1; }

    List getSuitList(int suitId) const;
    /// Equipment of a slot that is shown before it is owned: for a hero type from the lowest quality up, or
    /// for all from the highest down.
    List getNeedShowEquipList(EEquipType slot, EHeroType heroType) const;
    List getAllShowEquipList(EEquipType slot) const;
    List getEquipLevelUpItems() const;
    List getHeroLevelUpItems() const;
    List getGodLevelUpItems() const;
    List getGodStarUpItems() const;
    List getGodSkillUpItems() const;
    const qyItemRecord* getHeroXilianItems() const;
    const qyItemRecord* getHeroTupoItems() const;

    /// The bonuses of a suit in words: " 生命+5% 物攻+70".
    static std::string calEquipSuit(const std::vector<AttributeBonus>& bonuses);

private:
    List materials(EMaterialType kind) const;
    const qyItemRecord* onlyMaterial(EMaterialType kind) const;
};
extern qyItemTable g_ItemTable;

/// The name of an attribute.
const std::string& getItemPropStr(EAttrType attribute);
