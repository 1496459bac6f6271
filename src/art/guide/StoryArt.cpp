#include "art/Pictures.h"

// What the story of a new player's first minutes shows.
namespace art {

/// Black, with the curve of an opening eye along its lower edge.
static void eyelid(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.from(0, 0).line(w, 0).line(w, h).curve(w * 0.7, h * 0.62, w * 0.3, h * 0.62, 0, h).close();
    p.fill(Ink(0, 0, 0));
}

static const Pictures registered = {
    {"image/guide/eyelid.png", {1160, 420}, eyelid},
};

}  // namespace art
