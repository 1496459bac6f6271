// Who looks how: the famous as one knows them, troops by their trade, all others by chance.
#include <algorithm>
#include <mutex>
#include <shared_mutex>
#include <unordered_map>

#include "art/Figure.h"
#include "art/Palette.h"

namespace art {

namespace {

using enum Figure::Headgear;
using enum Figure::Beard;
using enum Figure::Weapon;

/// Draws numbers from a seed, the same ones every time.
class Dice {
public:
    // Hashes the seed byte by byte as 64-bit FNV-1a, in arithmetic that is the same on every
    // platform, so a name keeps its looks between runs and machines, which std::hash would not
    // promise.
    explicit Dice(std::string_view seed) {
        for (const char c : seed) state_ = (state_ ^ static_cast<unsigned char>(c)) * 0x100000001B3u;
    }
    // One xorshift step, then the remainder picks the entry. The list must not be empty, since its
    // size is the divisor. An entry listed twice comes up about twice as often, which is how the
    // callers weight their choices. Each call moves the state on, so adding, dropping or
    // reordering calls changes what later draws give for the same name.
    template <class T>
    T oneOf(std::initializer_list<T> things) {
        state_ ^= state_ << 13, state_ ^= state_ >> 7, state_ ^= state_ << 17;
        return things.begin()[state_ % things.size()];
    }

private:
    std::uint64_t state_ = 0xCBF29CE484222325u;
};

// Bits to be joined with |; a row of the table that names none gets Plain, so no cape, no shield
// and armour instead of a robe.
enum Trait : unsigned { Plain = 0, Cape = 1, Shield = 2, Robe = 4, Aged = 8, Ruddy = 16, Swarthy = 32 };

// Rows are tried from the top and match anywhere in the name, so a longer word must stand above
// one it contains: "双刀兵" comes before "刀兵", or the twin blades would never be reached.
struct Known {
    /// Part of the name; the first row that fits holds.
    std::string_view word;
    Figure::Headgear headgear;
    Figure::Beard beard;
    Figure::Weapon weapon;
    std::uint32_t cloth, armor, accent;
    unsigned traits = Plain;
};
constexpr std::uint32_t kIron = 0x6E747C, kSteel = 0xB8C4D2, kGilt = 0xD2A23C, kLeather = 0x7A5A3C;
constexpr std::uint32_t kRed = 0xC9362A, kYellow = 0xF2C230;

// clang-format off
constexpr Known kKnown[] = {
    {"刘备",   Crown,    Goatee,    Twin,     0xE9C65A, 0x3E8A5A, 0x2F8A55, Cape},
    {"关羽",   Turban,   Long,      Glaive,   0x237A4E, kGilt,    0x2C9560, Cape | Ruddy},
    {"张飞",   Headband, Full,      Spear,    0x34343F, 0x4A4A58, kRed,     Cape | Swarthy},
    {"赵云",   Helmet,   None,      Spear,    0xEEF2F6, kSteel,   0x3585D8, Cape},
    {"诸葛亮", Scholar,  Moustache, Fan,      0xF2EEE2, 0x3F6594, 0x3F6594, Robe},
    {"黄忠",   Helmet,   Long,      Bow,      0xC8752A, kGilt,    kRed,     Cape | Aged},
    {"马超",   Helmet,   None,      Spear,    0xC9D2DC, kGilt,    0xF0EAE0, Cape},
    {"曹操",   Crown,    Goatee,    Sword,    0x2F4488, kGilt,    kRed,     Cape},
    {"司马懿", Scholar,  Goatee,    Fan,      0x5B4A86, 0x3A2E5C, 0x2A2440, Robe},
    {"典韦",   Bald,     Full,      Hammer,   0x4A3B5A, kIron,    0x3D7FC4, Swarthy},
    {"许褚",   Topknot,  Full,      Hammer,   0x7A5A3A, kIron,    0x3D7FC4},
    {"夏侯惇", Helmet,   Moustache, Saber,    0x35508A, kIron,    0x7E4FA8, Cape},
    {"孙权",   Crown,    Goatee,    Sword,    0xB0372C, kGilt,    0xE3A63A, Cape},
    {"周瑜",   Topknot,  None,      Sword,    0xC04A35, kSteel,   0xF0EAE0, Cape},
    {"孙尚香", Buns,     None,      Bow,      0xE0503C, kGilt,    0xF4C04A},
    {"貂蝉",   Flower,   None,      Fan,      0xF29AC0, kGilt,    0xB04AA0, Robe},
    {"吕布",   Feathers, None,      Halberd,  0x9A2438, kGilt,    kRed,     Cape},
    {"董卓",   Crown,    Full,      Saber,    0x5C2B52, kGilt,    0x2A2440, Cape},
    {"华佗",   Topknot,  Long,      Gourd,    0xB9A77C, kLeather, 0x3E8263, Robe | Aged},
    {"张角",   Turban,   Long,      Staff,    0xD2A63C, kLeather, kYellow,  Robe | Cape | Aged},
    {"南华仙子", Pins,   None,      Fan,      0xF0F4FA, kGilt,    0x7DB4E0, Robe | Cape},

    // Troops
    {"黄巾",   Turban,   Full,      Hammer,   0x9A6A34, kLeather, kYellow,  Swarthy},
    {"道士",   Turban,   Goatee,    Staff,    0xC9A040, kLeather, kYellow,  Robe},
    {"刀盾兵", IronCap,  Moustache, Saber,    0x6A6258, kIron,    0xA8362C, Shield},
    {"双刀兵", Headband, None,      Twin,     0x4E4A56, kLeather, kYellow},
    {"刀兵",   Turban,   None,      Saber,    0x8A6444, kLeather, kYellow},
    {"投枪兵", Headband, Moustache, Spear,    0x7C7446, kLeather, kYellow,  Swarthy},
    {"长枪兵", IronCap,  None,      Spear,    0x8A4A38, kIron,    kYellow},
    {"枪骑兵", Helmet,   Moustache, Spear,    0x6A4A3A, kIron,    0xA8362C},
    {"弓箭手", StrawHat, None,      Bow,      0x6E7448, kLeather, kYellow},
    {"弓骑兵", Helmet,   None,      Bow,      0x6E7448, kLeather, 0xA8362C},
    {"弩兵",   IronCap,  None,      Crossbow, 0x56687A, kIron,    kYellow},
    {"擂鼓兵", Headband, None,      Drum,     0xB08A50, kLeather, kRed},
    {"藤甲兵", StrawHat, Moustache, Saber,    0x6A5A30, 0xB8964A, 0xA8843C, Shield | Swarthy},
    {"飞军",   Feathers, None,      Crossbow, 0x4A6A4A, kLeather, 0x3F9F8C, Swarthy},
    {"武士",   Helmet,   Goatee,    Glaive,   0x4A4450, kIron,    0xA8362C},
    {"舞姬",   Pins,     None,      Fan,      0xE07A8A, kGilt,    kYellow,  Robe},
    {"炼药师", Topknot,  Long,      Gourd,    0x6A8A78, kLeather, 0xC98F4A, Robe | Aged},
    {"蛊师",   Feathers, Goatee,    Staff,    0x5A3F6E, kLeather, 0x7FB03C, Robe | Swarthy},
    {"禅师",   Bald,     Long,      Staff,    0xD98A2E, kLeather, 0xA8362C, Robe | Aged},
};
// clang-format on

void dressAsKnown(Figure& figure, const Known& known) {
    // Overwrites only what the table knows. Trim, and skin and hair unless a trait below replaces
    // them, stay as figureOf drew them, so two soldiers of the same trade can still differ in the
    // face.
    figure.headgear = known.headgear, figure.beard = known.beard, figure.weapon = known.weapon;
    figure.cloth = known.cloth, figure.armor = known.armor, figure.accent = known.accent;
    figure.hasCape = known.traits & Cape, figure.hasShield = known.traits & Shield;
    figure.wearsRobe = known.traits & Robe;
    if (known.traits & Aged) figure.hair = 0xD8D4CC;
    if (known.traits & Ruddy) figure.skin = 0xDC7C5E;
    if (known.traits & Swarthy) figure.skin = 0xCF9A6E;
}

/// Somebody may be told about while others are painted.
struct WaysToFight {
    // Guards `told`: readers share it, a writer holds it alone.
    std::shared_mutex telling;
    std::unordered_map<std::string, Fights> told;
};
// Built on first use, so it is ready even for a caller that runs during static initialisation; the
// language makes that first construction thread-safe.
WaysToFight& waysToFight() {
    static WaysToFight all;
    return all;
}
// Somebody nobody told about counts as Close, the enumerator with value zero. The answer is
// returned by value, so nothing points into the map once the lock is gone.
Fights wayToFight(const std::string& name) {
    auto& [telling, told] = waysToFight();
    const std::shared_lock lock(telling);
    const auto found = told.find(name);
    return found == told.end() ? Fights{} : found->second;
}

// Afar takes no draw while the others take one, so telling how somebody fights can also change the
// cape, headgear and colours drawn after the weapon.
Figure::Weapon weaponFor(Fights fights, Dice& dice) {
    using enum Fights;
    if (fights == Afar) return Bow;
    if (fights == ByMagic) return dice.oneOf({Fan, Staff, Fan});
    return dice.oneOf({Spear, Glaive, Halberd, Sword, Twin, Saber, Hammer});
}

// Everything here hangs on the order of the draws from the dice that figureOf has already used for
// skin, hair and trim.
void dressByChance(Figure& figure, const StandInName& person, Dice& dice) {
    const Fights fights = wayToFight(person.name);
    const bool isScholar = fights == Fights::ByMagic;
    figure.weapon = weaponFor(fights, dice);
    figure.wearsRobe = isScholar || person.isFemale;
    figure.hasCape = dice.oneOf({true, true, false});
    // Being female is asked before being a scholar, so a woman who fights by magic gets Buns, Pins
    // or Flower, not a scholar's hat.
    figure.headgear = person.isFemale ? dice.oneOf({Buns, Pins, Flower})
                      : isScholar     ? dice.oneOf({Scholar, Topknot, Scholar})
                                      : dice.oneOf({Topknot, Helmet, Helmet, Headband, Feathers});
    // Three of the seven entries are None. Women skip the draw altogether, so their colours come
    // from one step earlier in the sequence.
    if (!person.isFemale) figure.beard = dice.oneOf({None, None, None, Moustache, Goatee, Full, Long});
    // The country's colour, each in a shade of his own.
    const Ink own =
        dice.oneOf<Ink>({0xA8362C, 0x35598F, 0x3E8263, 0x7A4B8E, 0xE0A23C, 0x3F9FAC, 0xF0EAE0, 0x24242C});
    // `own` is drawn even where a tint exists, so having one doesn't shift the armour and accent
    // draws.
    figure.cloth = person.tint ? Ink(*person.tint).mixed(own, 0.35) : own;
    // Needs the cloth set above, as one of the four choices is a darkened cloth. The type is
    // spelled out because the list mixes plain numbers with an Ink.
    figure.armor = dice.oneOf<Ink>({kIron, kSteel, kGilt, figure.cloth.mixed(palette::kInk, 0.3)});
    figure.accent = dice.oneOf<Ink>({0xC93A2E, 0x3D7FC4, 0xE3A63A, 0x7E4FA8});
}

}  // namespace

// Takes the lock alone, and a later telling replaces an earlier one. It has no effect on names
// that match the table, whose weapon is fixed there.
void tellHowFights(const std::string& name, Fights how) {
    auto& [telling, told] = waysToFight();
    const std::scoped_lock lock(telling);
    told[name] = how;
}

// The dice are seeded by the name alone; sex, tint and the told way of fighting only steer what is
// done with the draws. Skin, hair and trim are drawn first, before it is known whether the name is
// in the table.
Figure figureOf(const StandInName& person) {
    Dice dice(person.name);
    Figure figure;
    figure.isFemale = person.isFemale;
    figure.skin = dice.oneOf<Ink>({0xF6D7B8, 0xF2CDA6, 0xE9BE95, 0xF9DEC4});
    figure.hair = dice.oneOf<Ink>({0x2B2326, 0x3A2A26, 0x26262F, 0x40302A});
    figure.trim = dice.oneOf<Ink>({0xE8C16A, 0xD9DDE2, 0xE8C16A, 0xC98F4A});
    const auto* known = std::ranges::find_if(
        kKnown, [&](const Known& each) { return person.name.find(each.word) != std::string::npos; });
    known == std::end(kKnown) ? dressByChance(figure, person, dice) : dressAsKnown(figure, *known);
    return figure;
}

// Only the Spear counts as a lance; Glaive and Halberd fall through to "blade" with the swords and
// hammers. A new weapon would land there too unless it is named here.
std::string_view Figure::stance() const {
    if (weapon == Spear) return "lance";
    if (weapon == Bow || weapon == Crossbow) return "bow";
    return weapon == Fan || weapon == Staff || weapon == Gourd || weapon == Drum ? "magic" : "blade";
}

}  // namespace art
