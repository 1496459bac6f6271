#pragma once

enum class EForceEnterWay { Normal = 1, FragWay };

enum class ELevelType { Normal = 1, Elite = 2, Nightmare = 3 };
