#pragma once

enum class EBarType { Normal = 1, Friend, Country };

enum class EBarTab { Normal = 1, Friend, Country, Time, E_MAX = Time };
