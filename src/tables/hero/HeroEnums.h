#pragma once

// What heroes, attributes, items and equipment are. The numbers stand in the tables' cells and in the
// server's records.

enum class EAttrType {
    Force = 1,
    Intelligence,
    Tili,
    HP,
    PhysicAttack,
    PhysicDefend,
    MagicAttack,
    MagicDefend,
    Violent,
    Tough,
    Hit,
    Dodge,
    PierceDamage,
    Block,
    MaxNum = Block,
};

/// Percent values are fractions of the attribute.
enum class EAttrAdditionType { Fixed = 1, Percent = 2 };

/// A hero's main attribute, numbered like that attribute.
enum class EHeroType { Force = 1, Intelligence = 2, Tili = 3 };

constexpr EAttrType mainAttribute(EHeroType type) { return static_cast<EAttrType>(type); }

enum class EAttackType { Physic = 1, Magic = 2 };

enum class ECountryType { Wei = 1, Shu = 2, Wu = 3, Qun = 4 };

enum class ERarityType { B = 1, A = 2, S = 3 };

enum class ESexType { Female = 1, Male = 2 };

enum class EItemQuality { White = 1, Green, Blue, Purple, Golden, Red, Black, Pink, MaxNum = Pink };

/// Hero qualities show in the colours of item qualities, up to this one.
enum class EHeroQuality { MaxNum = 8 };

enum class EItemType { Equip = 1, Material, Gem, Box, Key, Fashion };

enum class EMaterialType {
    HeroSkillBook = 2,
    HeroExpPill = 3,
    HeroXilian = 4,
    HeroTupo = 5,
    HeroQuality = 6,
    HeroReset = 7,
    Dessert = 8,
    Sweep = 10,
    EquipCuilian = 12,
    GemOpenHole = 15,
    Magnifier = 16,
    UpStarStone = 17,
    GiftCard = 19,
    ScratchTicket = 20,
    GodLevel = 21,
    GodSkill = 22,
    GodStar = 23,
    OnlySale = 30,
    Artifact = 37,
};

enum class EEquipType { Weapon = 1, Armor, Mount, Cloak, Book, Magic };

/// Where a piece of equipment sits.
enum class EEquipSlotType { Hero = 1, Bag };

/// A bond with other heroes; bonds with equipment carry the slot of the piece instead.
enum class EFateType { Weapon = 1, Armor = 2, Hero = 7 };

enum class EGemType { Level1 = 1, Level2, Level3, Level4, Level5, Level6, Level7, Level8, MaxNum = Level8 };

enum class EGemShape { Gold = 1, Water, Wood, Fire, Soli };

/// The formation's support slots 10 to 12.
enum class EParterAttrType { Attack = 1, Defend, HP };

enum class EParterTechId { AttackTech = 4001, DefendTech = 4002, HpTech = 4003 };

enum class ETechType { Team = 1, World = 2, Formation = 3, Parter = 4 };

enum class ETechTab { Formation = 1, Parter };

enum class ETempleRoomType { Force = 1, Intelligence = 2, Tili = 3 };

enum class EAvatarSoundType { Click = 1, Skill };

/// What happens to the chosen count of an item.
enum class EBagItemOption { E_SALE = 1, E_OPEN, E_DOLL, E_MAGNIFIER };

enum class EBagTab { Equip = 1, Item };

enum class EItemTab { All = 1, Consumables, Gemstone, GiftBag, Fashion };

enum class EEquipTab { All = 1, Wuqi, Mapi, Taozhuang, Suipian };

/// The filters that the equipment red point walks through.
enum class EEquipBagTab {
    Weapon = static_cast<int>(EEquipTab::Wuqi),
    Armor = static_cast<int>(EEquipTab::Mapi),
    Magic = static_cast<int>(EEquipTab::Taozhuang),
};

enum class EHeroTab { All = 1, Force, Intelligence, Tili };
