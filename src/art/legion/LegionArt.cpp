#include <array>

#include "art/Pictures.h"
#include "art/PlaceArt.h"
#include "art/Things.h"

namespace art {

namespace {

using namespace palette;

/// The card behind a boss of the legion: the one to fight, one that was beaten or waits, one out of reach.
void bossCard(Painter& p, const Subject& subject) {
    struct Look {
        Ink top, bottom, rim;
    };
    constexpr Look kLooks[] = {{Ink(0x9A3A2C), Ink(0x471814), kGold},
                               {Ink(0x5F4B3C), Ink(0x33261E), kBronze},
                               {Ink(0x3A3836), Ink(0x201E1D), kStone}};
    const Look& look = kLooks[std::clamp(subject.number, 1, 3) - 1];
    const double w = p.width(), h = p.height();
    p.box(3, 3, w - 6, h - 6, 14).fillKeep(Paint::down(0, h, look.top, look.bottom)).stroke(look.rim, 4);
    p.box(10, 10, w - 20, h - 20, 9).stroke(look.rim.faded(0.35), 1.6);
}

/// What the members give for, in the order of the buildings' numbers.
void donation(Painter& p, const Subject& subject) {
    constexpr std::array kBuildings = {"city/temple", "city/souls", "city/mausoleum", "city/dolls",
                                       "city/pub",    "city/shop",  "city/trial"};
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h).fill(Paint::down(0, h, Ink(0xA9D3E6), Ink(0xF3E3BE)));
    p.ellipse(w / 2, h * 1.12, w * 0.8, h * 0.5).fill(Paint::down(h * 0.6, h, Ink(0x8FB25C), Ink(0x55793A)));
    const auto place = static_cast<std::size_t>(std::clamp<int>(subject.number, 1, kBuildings.size()) - 1);
    putPicture(p, kBuildings[place], w / 2, h * 0.95, 0.66);
}

/// On what isn't recommended.
void unlitStar(Painter& p, const Subject&) {
    const double x = p.width() / 2, y = p.height() / 2;
    p.star(x, y * 1.05, x * 0.92, x * 0.44, 5).fillKeep(Ink(0x5A4A3E)).stroke(kBronze, 3);
}

const Pictures registered = {
    {"image/legion/donate/donate_star1*", {52, 52}, unlitStar},
    {"image/legion/boss/boss_bg*", {238, 476}, bossCard},
    {"*image/legion/donate/donate_[0-9]*", {206, 170}, donation},
};

}  // namespace

}  // namespace art
