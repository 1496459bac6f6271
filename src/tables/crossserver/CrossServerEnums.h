#pragma once

enum class ECSType { Crossserver = 1, Minecross };

enum class ECrossServerFightType { Match = 1, LadderRace, DanRaceSuccess, DanRaceFail };

enum class ECrossServerState { Unopen = 0 };
