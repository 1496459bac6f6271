#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/hero/HeroEnums.h"

/// A soul that a position of the soul hall can buy. Its id is quality times ten plus grade.
struct qyHeroSoulRecord {
    int id = 0;
    int quality = 0;
    LocText qualityDesc;
    int grade = 0;
    std::string gradeDesc;
    int openLevel = 0;
    Award price;
    double addAttack = 0;
    double addMagic = 0;
    double addAttackDefense = 0;
    double addMagicDefense = 0;
    double addBlood = 0;

    /// What souls raise at a hall's position 1 to 5.
    static EAttrType attributeAt(int position);
    /// What it gives at a hall's position 1 to 5.
    double getAddition(int position) const;
};

class qyHeroSoulTable final : public KeyedTable<&qyHeroSoulRecord::id> {
public:
    /// The grades of a quality.
    List getRecord(int quality) const { return having(&Record::quality, quality); }
    const Record* getRecordUseId(int soulId) const { return KeyedTable::getRecord(soulId); }
    /// The share by which a hero of so many stars raises the souls of its position.
    static double starBonus(int star);
};
extern qyHeroSoulTable g_HeroSoulTable;
