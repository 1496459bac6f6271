#pragma once

enum class EParterTechId { AttackTech = 4001, DefendTech = 4002, HpTech = 4003 };

enum class ETechType { Team = 1, World = 2, Formation = 3, Parter = 4 };

/// The academy has a tab for each type, with its number.
enum class ETechTab { Team = 1, World, Formation, Parter };
