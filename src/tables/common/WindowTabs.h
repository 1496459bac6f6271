#pragma once

// The tabs on which windows can be opened, in the order of their buttons.

enum class EBarTab { Normal = 1, Friend, Country, Time, E_MAX = Time };

enum class EShopTab { Normal = 1, Mystery, Arena, EquipSoul, Legion, Exploit };

enum class EEquipForgeTab { Upgrade = 1, Emchant, Cuilian, StarUp, Compose, MaxNum = Compose };

/// Which of the player's heroes a screen works on.
enum class EHeroTabType { Battle = 1, Entourage, UnUse, UnObtain };

enum class EHeroDetailTab { Detail = 1, Skill, XiLian, StarUp, Phase, Fate, Partner };

enum class EDecomposeTab { Hero = 1, Equip, Gems, Reset, Chuangong, EquipChuan, E_MAX = EquipChuan };
