#pragma once
#include <string>
#include <string_view>

#include "engine/draw/Pixels.h"

namespace engine {

/// Where pictures come from: the files below the resource root "ui" or, for a path without one, the stand-in
/// art.
class PictureSource {
public:
    bool hasFile(const std::string& path);
    Size size(const std::string& path);
    /// At about `resolution` pixels a point; files are never enlarged.
    Pixels pixels(const std::string& path, float resolution);

private:
    std::unordered_map<std::string, bool> files_;  ///< asked once per path
};

PictureSource& pictureSource();

/// "ui/image/a.png" and "image/a.png" are the same picture.
std::string resourcePath(std::string_view path);

}  // namespace engine
