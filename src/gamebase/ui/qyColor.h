/*
 * Fixed colours for text, outlines and label shades, with functions that pick a colour, name or
 * picture by quality. The font colours are written out twice, as engine colours and as hex
 * strings, so a change must be made in both. The functions for items clamp the quality itself,
 * while those for heroes look it up in the hero table first.
 */
#pragma once
#include <string>
#include <string_view>

#include "engine/Geometry.h"

// The game's palette. Layouts have the same colours by name in ui/styles.xml.

inline constexpr engine::Color FONT_COLOR_GRAY{128, 128, 128};
inline constexpr engine::Color FONT_COLOR_WHITE{255, 255, 255};
inline constexpr engine::Color FONT_COLOR_GREEN{97, 226, 62};
inline constexpr engine::Color FONT_COLOR_BLUE{93, 215, 255};
inline constexpr engine::Color FONT_COLOR_PURPLE{217, 160, 255};
inline constexpr engine::Color FONT_COLOR_GOLD{255, 227, 71};
inline constexpr engine::Color FONT_COLOR_ORANGE{255, 144, 36};
inline constexpr engine::Color FONT_COLOR_RED{255, 120, 99};
// A dark brown rather than pure black.
inline constexpr engine::Color FONT_COLOR_BLACK{61, 58, 41};
inline constexpr engine::Color FONT_COLOR_PINK{255, 143, 212};

// The same for the markup of rich labels.
inline constexpr std::string_view HEX_FONT_COLOR_GRAY = "0x808080";
inline constexpr std::string_view HEX_FONT_COLOR_WHITE = "0xFFFFFF";
// Each pair of digits is one channel of the engine colour: 97, 226, 62 becomes 61, E2, 3E.
inline constexpr std::string_view HEX_FONT_COLOR_GREEN = "0x61E23E";
inline constexpr std::string_view HEX_FONT_COLOR_BLUE = "0x5DD7FF";
inline constexpr std::string_view HEX_FONT_COLOR_PURPLE = "0xD9A0FF";
inline constexpr std::string_view HEX_FONT_COLOR_GOLD = "0xFFE347";
inline constexpr std::string_view HEX_FONT_COLOR_ORANGE = "0xFF9024";
inline constexpr std::string_view HEX_FONT_COLOR_RED = "0xFF7863";
inline constexpr std::string_view HEX_FONT_COLOR_BLACK = "0x3D3A29";
inline constexpr std::string_view HEX_FONT_COLOR_PINK = "0xFF8FD4";

// Single colours; elite and nightmare also have a top and a bottom shade further down.
inline constexpr engine::Color FORCE_COLOR_ELITE{160, 85, 255};
inline constexpr engine::Color FORCE_COLOR_NIGHTMARE{255, 55, 85};
inline constexpr engine::Color FORCE_COLOR_ACTIVITY{94, 57, 24};

inline constexpr engine::Color CHAT_COLOR_SYSTEM{252, 222, 4};
inline constexpr engine::Color CHAT_COLOR_GUILD{51, 204, 51};
inline constexpr engine::Color CHAT_COLOR_PRIVATE{255, 115, 248};
// The same value as FONT_COLOR_GREEN, but written out, so it doesn't follow a change there.
inline constexpr engine::Color CHAT_COLOR_GREEN{97, 226, 62};
inline constexpr engine::Color CHAT_COLOR_WORLD{10, 172, 105};
inline constexpr engine::Color CHAT_COLOR_GM{255, 255, 0};

// Outlines.
inline constexpr engine::Color TITLE_STROKE_COLOR{90, 70, 50};
inline constexpr engine::Color BTN_WHITE_STOKE_COLOR{255, 255, 255};
inline constexpr engine::Color BTN_YELLOW_STOKE_COLOR{170, 121, 65};

// Shades of large labels, from top to bottom.
inline constexpr engine::Color LABEL_COLOR_DEFAULT_TOP{255, 248, 213};
// A _BOTTOM goes with the _TOP of the same name; here the label runs from pale cream down to
// amber.
inline constexpr engine::Color LABEL_COLOR_DEFAULT_BOTTOM{255, 192, 0};
inline constexpr engine::Color LABEL_COLOR_FORCE_NORMAL_TOP{202, 255, 187};
inline constexpr engine::Color LABEL_COLOR_FORCE_NORMAL_BOTTOM{61, 213, 100};
inline constexpr engine::Color LABEL_COLOR_FORCE_ELITE_TOP{255, 182, 205};
inline constexpr engine::Color LABEL_COLOR_FORCE_ELITE_BOTTOM{255, 21, 203};
inline constexpr engine::Color LABEL_COLOR_FORCE_NIGHTMARE_TOP{255, 225, 162};
inline constexpr engine::Color LABEL_COLOR_FORCE_NIGHTMARE_BOTTOM{255, 99, 10};
inline constexpr engine::Color LABEL_COLOR_RED_TOP{255, 204, 153};
inline constexpr engine::Color LABEL_COLOR_RED_BOTTOM{217, 14, 0};
inline constexpr engine::Color LABEL_COLOR_GREEN_TOP{216, 255, 187};
inline constexpr engine::Color LABEL_COLOR_GREEN_BOTTOM{77, 238, 34};
inline constexpr engine::Color LABEL_COLOR_BLUE_TOP{169, 212, 255};
inline constexpr engine::Color LABEL_COLOR_BLUE_BOTTOM{43, 87, 217};
// Yellow and purple are second names for the default and elite shades, and change with them.
inline constexpr engine::Color LABEL_COLOR_YELLOW_TOP = LABEL_COLOR_DEFAULT_TOP;
inline constexpr engine::Color LABEL_COLOR_YELLOW_BOTTOM = LABEL_COLOR_DEFAULT_BOTTOM;
inline constexpr engine::Color LABEL_COLOR_PURPLE_TOP = LABEL_COLOR_FORCE_ELITE_TOP;
inline constexpr engine::Color LABEL_COLOR_PURPLE_BOTTOM = LABEL_COLOR_FORCE_ELITE_BOTTOM;
inline constexpr engine::Color LABEL_COLOR_SKYEY_TOP{217, 241, 255};
inline constexpr engine::Color LABEL_COLOR_SKYEY_BOTTOM{78, 207, 255};
// Starts at pure white; the grey comes from the lower end, which equals FONT_COLOR_GRAY.
inline constexpr engine::Color LABEL_COLOR_GRAY_TOP{255, 255, 255};
inline constexpr engine::Color LABEL_COLOR_GRAY_BOTTOM{128, 128, 128};

// Indexed from 0, unlike qualities, which count from 1. The first six stand in the same order as
// the looks of qualities 1 to 6, but the seventh is black, where the looks go on with orange.
inline constexpr std::array COLOR_NAME = {FONT_COLOR_WHITE,  FONT_COLOR_GREEN, FONT_COLOR_BLUE,
                                          FONT_COLOR_PURPLE, FONT_COLOR_GOLD,  FONT_COLOR_RED,
                                          FONT_COLOR_BLACK};

/// How a quality shows. Qualities out of range count as the nearest.
namespace qyColor {

// Quality 0 or below gives white, as 1 does; a number above the highest quality gives that
// quality's colour.
engine::Color getItemColor(int quality);
/// The colour's name.
std::string getItemColorDesc(int quality);
// The clamped quality is the number in the path: 3 gives "image/frame/frame_3.png".
std::string getEquipFrameTex(int quality);
// Fragments get the same picture as the whole piece.
std::string getEquipFragFrameTex(int quality);

// By a hero's quality level.
engine::Color getHeroNameColor(int heroQuality);
/// For the markup of rich labels.
std::string_view getItemColorHex(int heroQuality);
// The number in the path is the colour from the hero table, not the hero quality itself.
std::string getHeroFrameTex(int heroQuality);
inline std::string getHeroFragFrameTex(int heroQuality) { return getHeroFrameTex(heroQuality); }

}  // namespace qyColor
