#pragma once

enum class EShopTab { Normal = 1, Mystery, Arena, EquipSoul, Legion, Exploit };
