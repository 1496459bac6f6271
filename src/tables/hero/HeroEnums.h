#pragma once

// What heroes and their attributes are. The numbers stand in the tables' cells and in the server's records.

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

/// A bond with other heroes; bonds with equipment carry the slot of the piece instead.
enum class EFateType { Weapon = 1, Armor = 2, Hero = 7 };

enum class ETempleRoomType { Force = 1, Intelligence = 2, Tili = 3 };

enum class EAvatarSoundType { Click = 1, Skill };

enum class EHeroTab { All = 1, Force, Intelligence, Tili };

/// Which of the player's heroes a screen works on.
enum class EHeroTabType { Battle = 1, Entourage, UnUse, UnObtain };

enum class EHeroDetailTab { Detail = 1, Skill, XiLian, StarUp, Phase, Fate, Partner };
