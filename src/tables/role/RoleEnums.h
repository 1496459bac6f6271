#pragma once

enum class EChangeBaseInfoType { E_NAME = 1, E_LEGION, E_SEX, E_SIGN, E_CODE };

enum class ESubRoleInfoType { E_CREATE = 1, E_ENTER_GAME, E_LEVEL_UP };
