/*
 * Names the shared colours as opaque compile-time inks, some with a darker partner. Painting code
 * derives tints from them with faded, lighter, darker or mixed, which return a new Ink and leave
 * the constants as they are.
 */
#pragma once
#include "art/Painter.h"

// The colours that all stand-in art shares.
namespace art::palette {

inline constexpr Ink kInk{0x241D1A};
inline constexpr Ink kWood{0x43342B};
inline constexpr Ink kWoodDark{0x2C221D};
inline constexpr Ink kPaper{0xF2E6CD};
inline constexpr Ink kPaperDark{0xDCC59C};
inline constexpr Ink kBronze{0xB8894A};
inline constexpr Ink kBronzeDark{0x7A5528};
inline constexpr Ink kGold{0xF0CC78};
inline constexpr Ink kLacquer{0xB1362B};
inline constexpr Ink kLacquerDark{0x6E1C18};
inline constexpr Ink kJade{0x4F9A7C};
inline constexpr Ink kJadeDark{0x285C4A};
inline constexpr Ink kIndigo{0x3F6594};
inline constexpr Ink kIndigoDark{0x223A5C};
inline constexpr Ink kSilver{0xC9CDD2};
inline constexpr Ink kStone{0x8C857B};
inline constexpr Ink kTanned{0x7A4E30};

}  // namespace art::palette
