#pragma once

enum class EShopType { Normal = 1, Mystery, Honor, EquipSoul, Legion, Exploit, World };

/// The tabs of the shop window. Each shows the shop of the same number; the arena's is the honour shop.
enum class EShopTab { Normal = 1, Mystery, Arena, EquipSoul, Legion, Exploit };
