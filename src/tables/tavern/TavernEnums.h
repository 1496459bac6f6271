#pragma once

enum class EBarType { Normal = 1, Friend, Country };

enum class EBarTab { Normal = 1, Friend, Country, Time, E_MAX = Time };

/// What a pool gives at which draw: the very first, the first that is sure to bring a good hero, and all
/// others.
enum class EBarPoolType { FirstDraw = 1, FirstSureHero, Usual };

/// Every so many draws from a pool bring a hero of rarity A or higher.
inline constexpr int kDrawsToSureHero = 10;
