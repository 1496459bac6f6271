#pragma once

/// From where the player came to a chapter; `Map` leads back there.
enum class EForceEnterWay { Normal = 1, FragWay, Map };

enum class ELevelType { Normal = 1, Elite = 2, Nightmare = 3 };
