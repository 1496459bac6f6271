/*
 * Looks up stretchable pictures in the table from standIns, by name or by picture path.
 */
#include "engine/Skins.h"

#include <algorithm>

#include "engine/draw/StandIns.h"

namespace engine {

std::span<const Skin> skins() { return standIns().skins; }

const Skin* findSkin(std::string_view name) {
    const auto all = skins();
    const auto found = std::ranges::find(all, name, &Skin::name);
    // Points into the table itself, not to a copy.
    return found == all.end() ? nullptr : &*found;
}

const Skin* skinOfPicture(std::string_view path) {
    constexpr std::string_view kFolder = "skin/", kEnding = ".png";
    if (!path.starts_with(kFolder) || !path.ends_with(kEnding)) return nullptr;
    path.remove_prefix(kFolder.size());
    path.remove_suffix(kEnding.size());
    // States share the entry of the plain skin, so their endings are cut off before the lookup.
    for (const std::string_view state : {"_pressed", "_disabled", "_selected"})
        if (path.ends_with(state)) path.remove_suffix(state.size());
    return findSkin(path);
}

}  // namespace engine
