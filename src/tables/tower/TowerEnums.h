#pragma once

enum class EPataLayerType { Fight = 1, Buff = 2, Award = 3 };
/// Whether the player climbs or a sweep is under way.
enum class EPataStateType { Normal, SaoDang };
/// What a sweep waits for, in this order: the choice of buffs, then of cards, then a look at the awards.
enum class EPataSaoDangStateType { BuyBuff = 1, Brand, GetAward };
