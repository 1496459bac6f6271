/*
 * Paints substitute pictures from nothing but their path. A path under "figure/" gives one limb of
 * a figure, a path with a skin gives that skin in the state that its ending tells, and the rest
 * become a coloured box with the file's name. Size and picture go through the same cases in the
 * same order, since the painter is made with the size before anything is drawn.
 */
#include "engine/art/StandInArt.h"

#include <unordered_map>

#include "engine/Skins.h"
#include "engine/Texture.h"
#include "engine/art/Figure.h"
#include "engine/art/Painter.h"
#include "engine/art/Palette.h"
#include "engine/art/SkinArt.h"

namespace engine {

namespace {

std::unordered_map<std::string, std::string>& names() {
    static std::unordered_map<std::string, std::string> known;
    return known;
}

SkinState stateOf(std::string_view path) {
    if (path.ends_with("_pressed.png")) return SkinState::Pressed;
    if (path.ends_with("_disabled.png")) return SkinState::Disabled;
    if (path.ends_with("_selected.png")) return SkinState::Selected;
    return SkinState::Normal;
}

}  // namespace

Size standInSize(const std::string& path) {
    // The limb is the file's name without its four-character ending: in "figure/x/arm.png" the
    // last slash is at 8 of 16 characters, so 16 - 8 - 5 = 3 letters, "arm", are taken.
    if (path.starts_with("figure/"))
        return limbSize(path.substr(path.rfind('/') + 1, path.size() - path.rfind('/') - 5));
    if (const Skin* skin = skinOfPicture(path)) return skin->size;
    return {100, 100};
}

Pixels paintStandIn(const std::string& path, float resolution) {
    Painter painter(standInSize(path), resolution);
    if (path.starts_with("figure/")) {
        paintLimb(painter, figureOf(path.substr(7, path.rfind('/') - 7), false),
                  path.substr(path.rfind('/') + 1, path.size() - path.rfind('/') - 5));
        return painter.take();
    }
    if (const Skin* skin = skinOfPicture(path)) {
        paintSkin(painter, *skin, stateOf(path));
    } else {
        // The hash gives a path the same hue, from 0 to 359, as long as the program runs.
        const Ink hue = Ink::hsl(static_cast<double>(std::hash<std::string>()(path) % 360), 0.35, 0.45);
        painter.box(4, 4, painter.width() - 8, painter.height() - 8, 10)
            .fill(Paint::down(0, painter.height(), hue.lighter(0.3), hue));
        painter.write(path.substr(path.rfind('/') + 1), painter.width() / 2, painter.height() / 2, {18},
                      painter.width() - 16);
    }
    return painter.take();
}

void nameStandIn(std::string_view path, std::string_view name) { names()[std::string(path)] = name; }

}  // namespace engine
