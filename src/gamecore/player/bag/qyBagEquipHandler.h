#pragma once
#include "protocol/records/EquipEntry.h"
#include "protocol/records/ItemEntry.h"

struct qyItemRecord;

/// The player's equipment: what lies in the bag, and questions about any piece.
class qyBagEquipHandler {
public:
    using List = std::vector<const EquipEntry*>;

    /// A row of the bag's equipment page: a piece or fragments of one.
    struct Row {
        const EquipEntry* equip = nullptr;
        const FragEntry* frag = nullptr;
    };
    /// Fragments that compose to a piece, then the pieces, then the other fragments.
    std::vector<Row> getEquipList(EEquipTab tab) const;
    static bool isThisType(const qyItemRecord& record, EEquipTab tab);
    /// The bag's pieces of a tab, or those for a slot that a hero type can wear; the best ones first.
    List getEquipFromHeroBagBySubType(EEquipTab tab) const;
    List getBagEquipByPos(EEquipType slot, EHeroType heroType) const;
    /// The quality of the best such piece; White is the lowest, nothing means none.
    std::optional<EItemQuality> getBestQuality(EEquipType slot, EHeroType heroType) const;

    /// A piece in the bag or worn by a hero.
    const EquipEntry* getItemFromHeroBagByItemId(const EquipEntry::Id& id) const;
    struct Owned {
        /// Who wears it, 0 for nobody.
        int HeroTid = 0;
        const EquipEntry* Equip = nullptr;
    };
    /// Everything worth passing on: purple and better, from level 40.
    std::vector<Owned> getAllEquip() const;
    /// Whether such a piece is part of a bond.
    bool isFateEquipByEquipId(const EquipEntry::Id& id) const;

    // What a piece gives.
    static double getFvBagEquip(int templateId);
    /// As the server counted it: main attributes, then the others, a line each.
    static std::vector<std::string> getBagEquipMainList(const EquipEntry& equip);
    /// The main attributes as the tables have them, in one text.
    static std::string getBagEquipMain(const EquipEntry& equip);

    // Gems. Five holes of one shape are a set.
    static bool isEquipGemShapeSame(const EquipEntry& equip);
    /// The holes whose neighbour has the same shape; the first one follows the fifth.
    static int isAddition(const std::vector<EquipEntry::Hole>& holes);
    /// The exchange grade of a gem level, 1 to 5.
    static int exChangeGem(EGemType level);

    // What can be done now: set a gem or open a hole, raise the quality, refine.
    bool getEquipCanEnchant(const EquipEntry& equip) const;
    bool getEquipCanJueXing(const EquipEntry& equip) const;
    bool getEquipCanCuilian(const EquipEntry& equip) const;
    bool getCanEnchant(EEquipTab tab) const;
    bool getCanJueXing(EEquipTab tab) const;
};

/// The i-th extra attribute in words, counted from 1: "" when there is none.
std::string getEquipExtraAttributeStrName(const EquipEntry& equip, int i);
std::string getEquipExtraAttributeStr(const EquipEntry& equip, int i);
std::string getEquipExtraAttributeTempStr(const EquipEntry& equip, int i);
/// Here a missing one reads as "none".
std::string getEquipBackExtraAttributeStr(const EquipEntry& equip, int i);
