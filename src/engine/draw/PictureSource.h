#pragma once
#include <mutex>
#include <string>
#include <string_view>

#include "engine/draw/Pixels.h"

namespace engine {

/// Where pictures come from: the files below the resource root "ui" or, for a path without one, the stand-in
/// art. Several threads may ask at once.
class PictureSource {
public:
    bool hasFile(const std::string& path);
    Size size(const std::string& path);
    /// The area, in points from the upper left corner, at about `resolution` pixels a point. Files are never
    /// enlarged, and come whole.
    Pixels pixels(const std::string& path, Rect area, float resolution);

private:
    std::mutex asking_;
    std::unordered_map<std::string, bool> files_;  ///< asked once per path
};

PictureSource& pictureSource();

/// "ui/image/a.png" and "image/a.png" are the same picture.
std::string resourcePath(std::string_view path);

}  // namespace engine
