#pragma once
#include "localserver/Players.h"

/// What is worth telling the whole server, by the number of its text, "scrollNotify.temp.N".
enum class News {
    Recruited = 2,
    RoseInArena = 10,
    ComposedGem = 11,
    RoseInVip = 15,
    WonDiamonds = 19,
    WarApplication = 21,
    Promoted = 32,
    FiveSockets = 36,
};

enum class Hears { Everybody, Others };

/// It runs over the windows of whoever is there, and stands in the system channel. Only for what seldom
/// happens. Of some things the player's own client tells by itself: these are for the others.
void announce(const Role& player, News news, const Value::List& values, Hears who = Hears::Everybody);

/// Names stand out in the colour of the rarest things.
inline constexpr std::string_view kColorOfNews = "0xFFB51E";
