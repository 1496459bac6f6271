#pragma once

/// What a player pays for every name after the first change.
constexpr int CHANGE_NAME_COST_DIAMOND = 200;

enum class EChangeBaseInfoType { E_NAME = 1, E_LEGION, E_SEX, E_SIGN, E_CODE };

/// The avatars of players who show none of their heroes.
constexpr int FEMALE_LORD = 10001, MALE_LORD = 10002;

/// What the player's picture is made of.
enum class EHeadTab { HeadIcon = 1, HeadBorder };

enum class ESubRoleInfoType { E_CREATE = 1, E_ENTER_GAME, E_LEVEL_UP };
