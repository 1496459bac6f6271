#pragma once
#include <string>
#include <string_view>

#include "engine/Skins.h"
#include "engine/draw/Pixels.h"

namespace engine {

/// What stands in for pictures behind which there is no file. A game plugs its own art in; without any, such
/// a picture is empty.
struct StandIns {
    Size (*size)(const std::string& path) = [](const std::string&) { return Size{}; };
    /// An area of the picture, in points from its upper left corner. Several are painted at once, by as many
    /// threads.
    Pixels (*paint)(const std::string& path, Rect area, float resolution) = [](const std::string&, Rect,
                                                                               float) { return Pixels{}; };
    /// The third column of ui/skeleton/standins.csv, which chooses among a skeleton's stand-ins.
    std::string_view (*stance)(const std::string& skeleton) = [](const std::string&) {
        return std::string_view();
    };
    /// What fills the `*` in the picture paths of an effect's stand-in skeleton.
    std::string_view (*effectHue)(std::string_view effect) = [](std::string_view effect) { return effect; };
    std::span<const Skin> skins;
};

inline StandIns& standIns() {
    static StandIns plugged;
    return plugged;
}

}  // namespace engine
