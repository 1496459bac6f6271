#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/hero/HeroEnums.h"

/// A level of a hero's knowledge: what it takes, and what the hero has at it.
struct qyHeroKnowledgeRecord {
    /// Written [[item, count], ...].
    struct Items : std::vector<Award> {};
    /// Written [[attribute, value], ...].
    struct Attributes : std::vector<std::pair<EAttrType, double>> {};

    int id = 0;
    int knowledgeLv = 0;
    int gold = 0;
    Items item;
    int speedIncrease = 0;
    int needMainLv = 0;
    int upgradeNum = 0;
    Attributes attrIncrease;

    /// 0 for an attribute that the level doesn't name.
    double valueOf(EAttrType attribute) const;
};
bool readCell(std::string_view cell, qyHeroKnowledgeRecord::Items& into);
bool readCell(std::string_view cell, qyHeroKnowledgeRecord::Attributes& into);

class qyHeroKnowledgeTable final
    : public KeyedTable<&qyHeroKnowledgeRecord::id, &qyHeroKnowledgeRecord::knowledgeLv> {
public:
    int getNeedMainLvLimit(int id, int level) const { return getOrEmpty(id, level).needMainLv; }
    /// What the next level adds to an attribute; 0 where there is no next one.
    double getAttrById(int id, int level, EAttrType attribute) const;
    /// The highest level and the highest `upgradeNum`, both at least 1.
    int getMaxLvById(int id) const { return highestOf(id, &Record::knowledgeLv); }
    int getMaxExpById(int id) const { return highestOf(id, &Record::upgradeNum); }

private:
    int highestOf(int id, int Record::* member) const;
};
extern qyHeroKnowledgeTable g_HeroKnowledgeTable;
