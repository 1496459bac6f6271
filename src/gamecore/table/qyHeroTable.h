#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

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
    std::array<double, 25> starNeedFrag{};
    std::array<double, 25> attrStars{};
    std::array<int, 5> skillId{};
    /// The quality level that unlocks each skill.
    std::array<int, 5> skillLvl{};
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
    std::array<int, 3> buff{};
    int fragment = 0;
};

class qyHeroTable final : public KeyedTable<qyHeroRecord, &qyHeroRecord::id> {
public:
    /// -1 for a hero without a row.
    int getHeroRarity(int id) const;
    /// The fragments that bring a hero from nothing to that many stars.
    int getHeroStarRate(int id, int star) const;
    /// The fragments that raise a hero to that star.
    double getHeroStarUpNeedFrag(int id, int star) const;
    double getHeroStarAttrGrow(int id, int star) const;
    /// Counts the slots from 1 to 5.
    int getHeroSkillId(int id, int slot) const;
    int getHeroSkillLockLevel(int id, int slot) const;
    /// Heroes that are shown before the player owns them, with their type; the caller may strike some off.
    std::map<int, EHeroType> getNeedShowList() const;
    std::vector<const qyHeroRecord*> getHeroHandbookList(ECountryType country) const;
    std::vector<int> getTagListByHeroId(int id) const;
    /// The heroes with that label, owned ones first, then by id from the highest.
    std::vector<const qyHeroRecord*> getHeroListByBuffId(int tag,
                                                         const std::function<bool(int id)>& owns) const;
    /// The item that stands in for this hero's fragments, -1 for none.
    int getUniversalFragIdByHeroId(int id) const;

private:
    Columns<qyHeroRecord> columns() const override;
};
inline qyHeroTable g_HeroTable;
