/*
 * Supplies pictures that are painted in code, chosen by the path asked for. A path is tried as a
 * skin, a figure's limb, an effect, a caption and a place, and then against the patterns of the
 * picture families, where the first match wins. standInSize and paintStandIn go through these
 * steps in the same order and must keep doing so, since the painter is set up with the size that
 * the first returns. Names told through nameStandIn are kept in a table under a lock and read
 * while painting. The functions are handed to the engine by an initializer at program start.
 */
#include "art/StandInArt.h"

#include <fnmatch.h>

#include <algorithm>
#include <charconv>
#include <mutex>
#include <shared_mutex>
#include <unordered_map>

#include "art/CaptionArt.h"
#include "art/Figure.h"
#include "art/IconArt.h"
#include "art/Palette.h"
#include "art/Pictures.h"
#include "art/PlaceArt.h"
#include "art/SceneArt.h"
#include "art/SkinArt.h"
#include "art/combat/BattleArt.h"
#include "art/combat/BattlefieldArt.h"
#include "art/combat/EffectArt.h"
#include "engine/Skins.h"
#include "engine/draw/StandIns.h"
#include "platform/Log.h"

namespace art {

namespace {

/// For the paths that no feature's `Pictures` claim. The first row that fits draws.
constexpr Family kFamilies[] = {
    // Shapes without a picture of their own
    {"*round_mask.*", {100, 100}, roundMask},
    {"*_mask.*", {100, 100}, squareMask},
    {"*mask*", {100, 100}, roundMask},
    {"*invalid/*", {100, 100}, nothing},
    {"*yingzi*", {150, 44}, shadow},
    {"*common/loading.png", {100, 100}, spinner},
    {"font/*", {520, 42}, digits},
    {"image/combat/bubble/self_*", {520, 42}, digits},

    // Icons of heroes, items and skills with what belongs to them
    {"*frame_herohandbook*", {150, 220}, qualityFrame},
    {"*frame/frag_*", {44, 44}, fragmentMark},
    {"*frame/frame_*", {110, 110}, qualityFrame},
    {"*gemstone_frame*", {90, 90}, qualityFrame},
    {"*headborder/*", {120, 120}, headBorder},
    {"*herocard/*", {400, 640}, heroCard},
    {"*icon/herohandbook/*", {150, 220}, heroCard},
    {"*icon/headicon/*", {100, 100}, heroHead},
    {"*icon/hero/*", {100, 100}, heroHead},
    {"image/hero/[0-9]*", {100, 100}, heroHead},
    {"image/legion/boss/boss_[0-9]*", {300, 400}, heroCard},
    {"*icon/heroskill/*", {100, 100}, skill},
    {"*icon/godskill/*", {100, 100}, skill},
    {"*icon/god/*", {200, 200}, treasure},
    {"*icon/herobuff/*", {48, 48}, skill},
    {"*icon/tech/tech_2*", {100, 100}, formation},
    {"*icon/tech/*", {100, 100}, skill},
    {"*formation/small_formation_*", {44, 44}, formation},
    {"*formation/formation_*", {140, 140}, formation},
    {"*icon/herotag/*", {36, 36}, typeDisc},
    {"*rarity*", {48, 36}, rarityLetter},
    {"*icon/legion/*", {110, 120}, banner},
    {"*war_force*", {60, 66}, banner},
    {"*main/main_hitme*",
     {80, 54},
     [](Painter& p, const Subject&) { paintSkin(p, *findSkin("bubble"), {}); }},
    {"*common/tips_bg*", {64, 64}, [](Painter& p, const Subject&) { paintSkin(p, *findSkin("tip"), {}); }},
    {"*icon/task/giftbox*", {84, 84}, treasureChest},
    {"*baowuxiang*", {100, 100}, item},
    {"*icon/*", {100, 100}, item},

    // Signs
    {"*money*", {40, 40}, coin},
    {"*common/item_*", {40, 40}, coin},
    {"*common/long*", {40, 40}, coin},
    {"*office/office_*", {64, 72}, officeShield},
    {"*crossserver/crossserver_[0-9]*", {64, 72}, officeShield},
    {"*1st*", {64, 64}, medal},
    {"*2nd*", {64, 64}, medal},
    {"*3rd*", {64, 64}, medal},
    {"*0mvp*", {64, 64}, medal},
    {"*_up.png", {24, 26}, upArrow},
    {"*arrowUp*", {24, 26}, upArrow},
    {"*_down.png", {24, 26}, downArrow},
    {"*arrowDown*", {24, 26}, downArrow},
    {"*giftbox*", {84, 84}, treasureChest},
    {"*layerBox*", {84, 84}, treasureChest},
    {"*turntable_point*", {22, 22}, dot},
    {"*energy_*", {28, 28}, dot},
    {"*star*", {32, 32}, star},
    {"*lock*", {44, 52}, padlock},
    {"*plus*", {60, 60}, plusSign},
    {"*_add.png", {60, 60}, plusSign},
    {"*holestate*", {60, 60}, plusSign},
    {"*reddot*", {28, 28}, redDot},
    {"*face/*", {48, 48}, smiley},

    // Bars
    {"*radioprogress*", {110, 110}, radialFill},
    {"*rogress*[0-9]x[0-9]*", {}, barFill},
    {"*rogress*", {200, 16}, barFill},
    {"*tb_?pfg*", {100, 12}, barFill},
    {"*war_hold*", {90, 10}, barFill},

    // Places
    {"*layer03*", {1480, 720}, battlefield},
    {"scene/*", {1480, 720}, battlefield},
    {"*crossserver_fightbg*", {1480, 720}, battlefield},
    {"*cs_open*", {1893, 1200}, worldMap},
    {"*minecross_bg*", {1893, 1200}, worldMap},
    {"*world*bg*", {1250, 750}, worldMap},
    {"image/legionwar/*", {130, 130}, building},
    {"image/pata/*", {130, 130}, building},
    {"*minecrossserver/*", {130, 130}, building},
    {"*mine_icon_*", {130, 130}, building},
    {"*main/scene/*", {220, 200}, building},
    {"*background/force*", {1480, 720}, chapterGround},
    {"*background/bg_*2.jpg", {568, 120}, landscape},
    {"*background/*", {1480, 720}, landscape},
    {"*_bg*.jpg", {1480, 720}, landscape},
    {"*bar_bg_country*", {1480, 720}, landscape},
    {"*loadingbg*", {1480, 720}, landscape},
    {"*bg*.jpg", {1480, 720}, landscape},

    // Plates of rows and cells
    {"*cell*", {400, 100}, plate},
    {"*tab*", {150, 56}, plate},
    {"*select*", {400, 100}, plate},
    {"*_bg*", {200, 60}, plate},
    {"*bg.png", {200, 60}, plate},
    {"*_edit*", {200, 48}, plate},
    {"*", {100, 100}, item},
};

/// The features' own, the longest pattern first, and then those of all.
std::vector<const Family*> orderedFamilies() {
    std::vector<const Family*> families = Pictures::all();
    // Length stands in for precision: a longer pattern is tried before a shorter one that might
    // also fit. Equal lengths are ordered by their text, so the result doesn't depend on the order
    // of registration.
    std::ranges::sort(families, std::greater(), [](const Family* family) {
        const std::string_view paths = family->paths;
        return std::pair(paths.size(), paths);
    });
    // The shared rows keep their written order and come last, so a feature's pattern wins over
    // them. Pointers to the rows themselves are stored, not copies, which hasStandIn relies on
    // when it compares addresses.
    for (const Family& family : kFamilies) families.push_back(&family);
    // A repeated pattern is only logged. Both rows stay in the list, but the later one never
    // draws, because the search stops at the first.
    std::set<std::string_view> seen;
    for (const Family* family : families)
        if (!seen.insert(family->paths).second)
            platform::logError("The pictures {} are registered twice", family->paths);
    return families;
}

const Family& familyOf(const std::string& path) {
    // The list is built once, on the first call, and that is thread-safe for a local static.
    // Families registered afterwards are not picked up.
    static const std::vector<const Family*> families = orderedFamilies();
    // The result is dereferenced without a check because the last shared row, "*", fits any path.
    // Without flags, fnmatch also lets a star run across slashes.
    return **std::ranges::find_if(
        families, [&](const Family* family) { return fnmatch(family->paths, path.c_str(), 0) == 0; });
}

/// The number that a text ends with; 0 without one.
int lastNumber(std::string_view text) {
    // For a text of digits alone the search returns npos, and adding 1 wraps it to 0, so the whole
    // text is read. If nothing can be parsed or the number doesn't fit an int, from_chars leaves
    // the 0 in place.
    const auto start = text.find_last_not_of("0123456789") + 1;
    int number = 0;
    std::from_chars(text.data() + start, text.data() + text.size(), number);
    return number;
}

/// "progress260x30_1" is 260 by 30.
Size sizeInName(std::string_view name) {
    // Each x is tried in turn, because a word may contain one too. In "box12x8" the first has no
    // number before it and is passed over; the second gives 12 by 8. Parsing the height stops at
    // the first character that isn't a digit.
    for (auto cross = name.find('x'); cross != name.npos; cross = name.find('x', cross + 1)) {
        const int width = lastNumber(name.substr(0, cross));
        int height = 0;
        std::from_chars(name.data() + cross + 1, name.data() + name.size(), height);
        if (width > 0 && width <= 2048 && height > 0 && height <= 2048)
            return {static_cast<float>(width), static_cast<float>(height)};
    }
    return {100, 100};
}

std::string stemOf(const std::string& path) {
    // Without a slash, npos plus 1 becomes 0 and the stem starts at the beginning. Without a dot,
    // the length is larger than what is left, and substr cuts it to the end.
    const auto start = path.rfind('/') + 1;
    return path.substr(start, path.rfind('.') - start);
}

/// The folder that a picture of a figure or effect lies in is the name of who or what it shows.
std::string ownerOf(const std::string& path) {
    // Takes what lies between the first and the last slash: "figure/guard/arm.png" gives "guard".
    const auto start = path.find('/') + 1;
    return path.substr(start, path.rfind('/') - start);
}

/// Somebody may be named while others are painted.
struct Names {
    std::shared_mutex telling;
    std::unordered_map<std::string, StandInName> known;
};
Names& names() {
    // A local static is created on first use, so names can be told even while other globals are
    // still being initialized.
    static Names all;
    return all;
}
StandInName nameOf(const std::string& path) {
    auto& [telling, known] = names();
    // Readers share the lock, so painting threads don't hold each other up. The entry is returned
    // as a copy, which stays valid after the lock is released.
    const std::shared_lock lock(telling);
    const auto found = known.find(path);
    return found == known.end() ? StandInName() : found->second;
}

Subject subjectOf(const std::string& path) {
    Subject subject{path, stemOf(path), 0, {}, false, {}};
    // The number comes from the end of the stem, so "hero_12" gives 12, and a stem that ends in a
    // letter gives 0.
    subject.number = lastNumber(subject.stem);
    const StandInName told = nameOf(path);
    subject.name = told.name;
    subject.isFemale = told.isFemale;
    if (told.tint) subject.tint = Ink(*told.tint);
    return subject;
}

SkinState stateOf(std::string_view path) {
    // The state is read from the file name's ending, including the extension. Any other ending
    // counts as Normal.
    if (path.ends_with("_pressed.png")) return SkinState::Pressed;
    if (path.ends_with("_disabled.png")) return SkinState::Disabled;
    if (path.ends_with("_selected.png")) return SkinState::Selected;
    return SkinState::Normal;
}

/// Of a picture or a skeleton; one that nobody has named goes by the other name.
Figure figureAt(const std::string& path, const std::string& otherName) {
    StandInName person = nameOf(path);
    if (person.name.empty()) person.name = otherName;
    return figureOf(person);
}
Figure figureOwning(const std::string& owner) { return figureAt("figure/" + owner, owner); }

}  // namespace

int Subject::choice(int limit, int salt) const {
    // Hashes the path into a number from 0 to limit - 1, so a picture makes the same choice each
    // time it is painted. A different salt gives an independent choice for the same path. The
    // arithmetic is unsigned, where overflow wraps by definition.
    std::uint64_t mixed = 0xCBF29CE484222325u + static_cast<std::uint64_t>(salt) * 0x9E3779B97F4A7C15u;
    // The cast to unsigned char matters: where char is signed, a byte above 127 would be
    // sign-extended and change the upper bits, and the choice would differ between platforms.
    for (const char c : path) mixed = (mixed ^ static_cast<unsigned char>(c)) * 0x100000001B3u;
    mixed ^= mixed >> 29;
    mixed *= 0xBF58476D1CE4E5B9u;
    // The upper half is folded into the lower before the remainder is taken. A limit of 0 or less
    // counts as 1 and gives 0, which avoids a division by zero.
    return static_cast<int>((mixed ^ mixed >> 32) % static_cast<std::uint64_t>(std::max(limit, 1)));
}

Ink Subject::hue() const {
    constexpr Ink kHues[] = {palette::kLacquer, palette::kJade, palette::kIndigo, palette::kBronze,
                             Ink(0x7A5A9A),     Ink(0x4A8A96),  Ink(0x9A5A4A)};
    // A tint that was told takes precedence. Otherwise the path picks one of the listed colours,
    // with a salt of its own.
    return tint.value_or(kHues[choice(std::size(kHues), 1)]);
}

Figure Subject::figure() const { return figureAt(path, stem); }

std::string_view standInStance(const std::string& skeletonName) {
    // Cuts the name at "_skill", so "guard_skill2" takes the stance of "guard". If the text isn't
    // found, npos keeps the whole name.
    return figureOwning(skeletonName.substr(0, skeletonName.find("_skill"))).stance();
}

bool hasStandIn(const std::string& path) {
    // A path that only the last row, "*", fits counts as having no picture of its own. That row
    // must therefore stay at the end of kFamilies.
    return skinOfPicture(path) || path.starts_with("figure/") || path.starts_with("effect/") ||
           hasCaption(path) || hasPlaceArt(path) || &familyOf(path) != &std::end(kFamilies)[-1];
}

Size standInSize(const std::string& path) {
    if (const Skin* skin = skinOfPicture(path)) return skin->size;
    if (path.starts_with("figure/")) return limbSize(stemOf(path));
    if (path.starts_with("effect/")) return effectSize(stemOf(path));
    if (hasCaption(path)) return captionSize(path);
    if (hasPlaceArt(path)) return placeArtSize(path);
    const Size size = familyOf(path).size;
    // A family with an empty size leaves it to the file name, as the row for progress bars with
    // measures in their names does.
    return size.width > 0 ? size : sizeInName(stemOf(path));
}

Pixels paintStandIn(const std::string& path, Rect area, float resolution) {
    // The painter works in the units of the whole picture, even if only an area of it is asked
    // for.
    Painter painter(standInSize(path), area, resolution);
    if (const Skin* skin = skinOfPicture(path))
        paintSkin(painter, *skin, stateOf(path));
    else if (path.starts_with("figure/"))
        paintLimb(painter, figureOwning(ownerOf(path)), stemOf(path));
    else if (path.starts_with("effect/"))
        paintEffect(painter, ownerOf(path), stemOf(path));
    else if (hasCaption(path))
        caption(painter, subjectOf(path));
    else if (hasPlaceArt(path))
        placeArt(painter, subjectOf(path));
    else
        familyOf(path).paint(painter, subjectOf(path));
    return painter.take();
}

// The lambda runs for its side effect while globals are initialized; the variable only gives it a
// place to run.
[[maybe_unused]] static const bool pluggedIn = [] {
    standIns().size = standInSize;
    standIns().paint = paintStandIn;
    standIns().stance = standInStance;
    standIns().effectHue = effectHue;
    return true;
}();

void nameStandIn(std::string_view path, StandInName name) {
    // Keys are stored without the leading "ui/", so lookups have to use the path without it as
    // well.
    std::string key(path.starts_with("ui/") ? path.substr(3) : path);
    // Figures are drawn limb by limb, under the last part of their skeleton's path.
    // Those who share one look like the first of them.
    auto& [telling, known] = names();
    const std::scoped_lock lock(telling);
    // For "animation/hero/guard" this adds the key "figure/guard", which figureOwning looks up.
    // emplace keeps an existing entry, whereas the assignment below replaces one. It has to come
    // first, because the next line moves both key and name away.
    if (key.starts_with("animation/hero/")) known.emplace("figure/" + key.substr(key.rfind('/') + 1), name);
    known[std::move(key)] = std::move(name);
}

}  // namespace art
