#pragma once
#include "protocol/records/EquipEntry.h"

/// A hero that a player owns.
struct HeroEntry {
    struct Base {
        int TemplateId = 0;
        int Level = 1;
        double Exp = 0;
        /// A quality level, which shows as a colour and a plus.
        int Quality = 1;
        int Star = 1;
        int AwakeLevel = 0;
        double FV = 0;
        int AvatarId = 0;

        bool isAwake() const { return AwakeLevel > 0; }
    };
    struct Sub {
        int SkillPoint = 0;
    };
    struct Skill {
        /// The place, from 1.
        int Index = 0;
        /// -1 for a place without a skill.
        int SkillId = 0;
        /// 0 until it opens.
        int Level = 0;
    };
    struct Worn {
        ::EEquipType EEquipType{};
        EquipEntry Equip;
    };
    /// The bond with equipment that the hero has chosen, 0 for none.
    struct Fate {
        EFateType EquipType{};
        int FateId = 0;
    };
    /// The entourage: whom the hero serves, and who serves it in places 1 to 3; 0 for nobody.
    struct Partners {
        int MasterTid = 0;
        std::vector<int> PartnerList;
        std::vector<AttributeValue> PartnerAttr;

        int at(int place) const {
            return place >= 1 && place <= std::ssize(PartnerList) ? PartnerList[place - 1] : 0;
        }
    };
    /// The training of the main attributes: its stage, and what it has added.
    struct Wash {
        int Level = 0;
        std::vector<AttributeValue> MAttr;
    };

    Base HeroBaseInfo;
    Sub HeroSubInfo;
    std::vector<Skill> SkillList;
    std::vector<Worn> EquipList;
    std::vector<Fate> FateEquipList;
    Partners PartnerInfo;
    Wash WashInfo;
    std::vector<AttributeValue> HeroAttr;
    /// Divides the attributes while the hero fights in a battle.
    double Factor = 1;
    std::vector<int> FashionList;

    /// What the hero wears in a slot, or null.
    const Worn* wornAt(::EEquipType slot) const {
        const auto found = std::ranges::find(EquipList, slot, &Worn::EEquipType);
        return found == EquipList.end() ? nullptr : &*found;
    }

    using Id = int;
    Id id() const { return HeroBaseInfo.TemplateId; }
    static Id idIn(const Value& id) { return id.integer(); }
};
BOOST_DESCRIBE_STRUCT(HeroEntry::Base, (), (TemplateId, Level, Exp, Quality, Star, AwakeLevel, FV, AvatarId))
BOOST_DESCRIBE_STRUCT(HeroEntry::Sub, (), (SkillPoint))
BOOST_DESCRIBE_STRUCT(HeroEntry::Skill, (), (Index, SkillId, Level))
BOOST_DESCRIBE_STRUCT(HeroEntry::Worn, (), (EEquipType, Equip))
BOOST_DESCRIBE_STRUCT(HeroEntry::Fate, (), (EquipType, FateId))
BOOST_DESCRIBE_STRUCT(HeroEntry::Partners, (), (MasterTid, PartnerList, PartnerAttr))
BOOST_DESCRIBE_STRUCT(HeroEntry::Wash, (), (Level, MAttr))
BOOST_DESCRIBE_STRUCT(HeroEntry, (),
                      (HeroBaseInfo, HeroSubInfo, SkillList, EquipList, FateEquipList, PartnerInfo, WashInfo,
                       HeroAttr, Factor, FashionList))
