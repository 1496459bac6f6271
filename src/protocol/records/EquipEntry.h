/*
 * Holds one piece of equipment with its gems, its counted attributes and three lists of extra
 * ones, all as plain data with defaults. The describe lists at the end make the fields known by
 * name to generic code. An id has the same type whether it comes from an entry or alone.
 */
#pragma once
#include "base/data/ToldId.h"
#include "protocol/records/AttributeValue.h"
#include "tables/bag/BagEnums.h"

/// A piece of equipment, worn or in the bag. The attributes are as the server counts them.
struct EquipEntry {
    struct Hole {
        /// The gem in it, 0 for none.
        int TemplateId = 0;
        EGemShape GemShape{};
    };
    struct GemBonus {
        int TemplateId = 0;
        std::vector<AttributeValue> AttrList;
    };
    struct Attributes {
        std::vector<AttributeValue> MAttr;
        std::vector<AttributeValue> SAttr;
        /// The share that a set of equal holes adds.
        double Addition = 0;
        std::vector<GemBonus> GemAttr;
    };
    struct Extra {
        EAttrType AttrType{};
        double AttrValue = 0;
    };

    ToldId EquipId;
    int TemplateId = 0;
    int Count = 1;
    EItemQuality Quality = EItemQuality::White;
    int Level = 1;
    int Star = 0;
    int SLucky = 0;
    int CLevel = 0;
    double CExp = 0;
    double FV = 0;
    std::vector<Hole> GemList;
    Attributes AttrInfo;
    std::vector<Extra> ExtraAttribute;
    std::vector<Extra> ExtraAttributeTemp;
    std::vector<Extra> BackExtraAttribute;

    using Id = ToldId;
    // The reference is into this entry, so it must not outlive it.
    const Id& id() const { return EquipId; }
    // Takes the bare id, not a record that contains one.
    static Id idIn(const Value& id) { return id; }
};
// A new field must be added to its list too, or code that walks the described members passes it
// over.
BOOST_DESCRIBE_STRUCT(EquipEntry::Hole, (), (TemplateId, GemShape))
BOOST_DESCRIBE_STRUCT(EquipEntry::GemBonus, (), (TemplateId, AttrList))
BOOST_DESCRIBE_STRUCT(EquipEntry::Attributes, (), (MAttr, SAttr, Addition, GemAttr))
BOOST_DESCRIBE_STRUCT(EquipEntry::Extra, (), (AttrType, AttrValue))
BOOST_DESCRIBE_STRUCT(EquipEntry, (),
                      (EquipId, TemplateId, Count, Quality, Level, Star, SLucky, CLevel, CExp, FV, GemList,
                       AttrInfo, ExtraAttribute, ExtraAttributeTemp, BackExtraAttribute))
