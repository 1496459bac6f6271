#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// Everything that can fight: heroes, troops, bosses. Skill slots: 0 normal attack, 1 ultimate, 2 active,
/// 3 and 4 passive.
struct qyHeroRecord {
    int id = 0;
    LocText name;
    LocText description0;
    LocText description;
    int avatarId = 0;
    std::vector<int> fashionList;
    ERarityType rarity{};
    EHeroType heroType{};
    EAttackType attackType{};
    ECountryType country{};
    ESexType sex{};
    int star = 0;
    int startMax = 0;
    int quality = 0;
    int qualityMax = 0;
    int qualityUpId = 0;
    int awakeId = 0;
    bool openAwaken = false;
    int tupo = 0;
    /// Element 0 belongs to star 1.
    Columns<double, 25> starNeedFrag;
    Columns<double, 25> attrStars;
    struct Skill {
        /// 0 for an empty slot.
        int skillId = 0;
        /// The quality level that unlocks it.
        int skillLvl = 0;
    };
    Columns<Skill, 5> skills;
    std::vector<int> skillSequence;
    double forceBase = 0;
    double forceGrowth = 0;
    double intelligenceBase = 0;
    double intelligenceGrowth = 0;
    double tiliBase = 0;
    double tiliGrowth = 0;
    double hpBase = 0;
    double physicAttackBase = 0;
    double magicAttackBase = 0;
    double physicDefendBase = 0;
    double magicDefendBase = 0;
    double violentBase = 0;
    double toughBase = 0;
    double hitBase = 0;
    double dodgeBase = 0;
    double pierceDamageBase = 0;
    double blockBase = 0;
    int preShow = 0;
    int gmShow = 0;
    int heroBookShow = 0;
    /// The labels of groups 1, 2 and 3; each id is that of a buff too.
    Columns<int, 3> buff;
    int fragment = 0;
};

class qyHeroTable final : public KeyedTable<&qyHeroRecord::id> {
public:
    /// -1 for a hero without a row.
    int getHeroRarity(int id) const;
    /// The fragments that bring a hero from nothing to that many stars.
    int getHeroStarRate(int id, int star) const;
    /// The fragments that raise a hero to that star.
    double getHeroStarUpNeedFrag(int id, int star) const { return getOrEmpty(id).starNeedFrag.number(star); }
    double getHeroStarAttrGrow(int id, int star) const { return getOrEmpty(id).attrStars.number(star); }
    /// Counts the slots from 1 to 5.
    int getHeroSkillId(int id, int slot) const { return getOrEmpty(id).skills.number(slot).skillId; }
    int getHeroSkillLockLevel(int id, int slot) const { return getOrEmpty(id).skills.number(slot).skillLvl; }
    /// Heroes that are shown before the player owns them, with their type; the caller may strike some off.
    std::map<int, EHeroType> getNeedShowList() const;
    List getHeroHandbookList(ECountryType country) const;
    std::vector<int> getTagListByHeroId(int id) const;
    /// The heroes with that label, owned ones first, then by id from the highest.
    List getHeroListByBuffId(int tag, const std::function<bool(int id)>& owns) const;
    /// The item that stands in for this hero's fragments, -1 for none.
    int getUniversalFragIdByHeroId(int id) const;
};
extern qyHeroTable g_HeroTable;
