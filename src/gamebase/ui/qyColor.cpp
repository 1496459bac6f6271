/*
 * Answers how a quality number looks: its colour, markup string, name and frame picture. The item
 * functions clamp the number into 1 to MaxNum and use it directly. The hero functions first turn
 * it into a colour number through g_HeroQualityTable and clamp that result.
 */
#include "gamebase/ui/qyColor.h"

#include "base/text/qyLanguage.h"
#include "tables/hero/HeroEnums.h"
#include "tables/hero/qyHeroQualityTable.h"

namespace {

struct Look {
    engine::Color color;
    std::string_view hex;
};

/// By quality, from 1.
constexpr std::array kLooks = {
    Look{FONT_COLOR_WHITE, HEX_FONT_COLOR_WHITE},   Look{FONT_COLOR_GREEN, HEX_FONT_COLOR_GREEN},
    Look{FONT_COLOR_BLUE, HEX_FONT_COLOR_BLUE},     Look{FONT_COLOR_PURPLE, HEX_FONT_COLOR_PURPLE},
    Look{FONT_COLOR_GOLD, HEX_FONT_COLOR_GOLD},     Look{FONT_COLOR_RED, HEX_FONT_COLOR_RED},
    Look{FONT_COLOR_ORANGE, HEX_FONT_COLOR_ORANGE}, Look{FONT_COLOR_PINK, HEX_FONT_COLOR_PINK},
};
// A clamped quality can be as high as MaxNum, so a new quality needs its entry here first.
static_assert(kLooks.size() >= static_cast<std::size_t>(EItemQuality::MaxNum));

int inRange(int quality) { return std::clamp(quality, 1, static_cast<int>(EItemQuality::MaxNum)); }

int colourOfHero(int quality) { return inRange(g_HeroQualityTable.exchangeHeroQuality(quality).colour); }

// Takes only clamped numbers: 1 reads entry 0, while 0 would turn into a huge index.
const Look& look(int quality) { return kLooks[static_cast<std::size_t>(quality - 1)]; }
std::string frame(int quality) { return fmt::format("image/frame/frame_{}.png", quality); }

}  // namespace

engine::Color qyColor::getItemColor(int quality) { return look(inRange(quality)).color; }
// Quality 1 reads text 11039, so the names must have consecutive numbers in quality order.
std::string qyColor::getItemColorDesc(int quality) { return getStringTable(11038 + inRange(quality)); }
std::string qyColor::getEquipFrameTex(int quality) { return frame(inRange(quality)); }
std::string qyColor::getEquipFragFrameTex(int quality) { return frame(inRange(quality)); }

engine::Color qyColor::getHeroNameColor(int heroQuality) { return look(colourOfHero(heroQuality)).color; }
// Goes through the hero table, unlike getItemColor, so the two can differ for the same number.
std::string_view qyColor::getItemColorHex(int heroQuality) { return look(colourOfHero(heroQuality)).hex; }
std::string qyColor::getHeroFrameTex(int heroQuality) { return frame(colourOfHero(heroQuality)); }
