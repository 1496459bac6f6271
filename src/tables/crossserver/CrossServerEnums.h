#pragma once

enum class ECSType { Crossserver = 1, Minecross };

enum class ECrossServerState { Unopen = 0, Open };

/// What a season has in store for the player now. A race for the next grade is over before it is confirmed.
enum class ECrossServerFightType { Match = 1, LadderRace, DanRaceSuccess, DanRaceFail, DanRace };

/// A fight of the race for the next grade.
enum class ECrossServerDanRaceState { None = 1, Win, Fail };

enum class ECrossServerLogType { Ladder = 1, DanRace };

/// What the match window looks for an opponent for.
enum class ECSFightType { Match = 1, DanRace };

/// What there is to tell of when the player is back from a fight.
enum class ECSResult { None, DanRace, Ladder };
