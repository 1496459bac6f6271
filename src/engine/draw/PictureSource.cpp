#include "engine/draw/PictureSource.h"

#include <filesystem>

#include "engine/draw/StandIns.h"
#include "platform/Files.h"

namespace engine {

namespace {
const std::string kRoot = "ui/";

std::string fileOf(const std::string& path) { return platform::inGameFolder(kRoot + path); }

/// Servers name pictures, too: none leads out of the folder.
bool isInside(const std::filesystem::path& path) { return std::ranges::count(path, "..") == 0; }
}  // namespace

PictureSource& pictureSource() {
    static PictureSource source;
    return source;
}

std::string resourcePath(std::string_view path) {
    return std::string(path.starts_with(kRoot) ? path.substr(kRoot.size()) : path);
}

bool PictureSource::hasFile(const std::string& path) {
    const std::scoped_lock lock(asking_);
    const auto [slot, isNew] = files_.try_emplace(path);
    std::error_code unfit;  // a name may be longer than any file's
    // An error counts as no file, and either answer stands for all later calls.
    if (isNew) slot->second = isInside(path) && std::filesystem::is_regular_file(fileOf(path), unfit);
    return slot->second;
}

Size PictureSource::size(const std::string& path) {
    return hasFile(path) ? readPictureSize(fileOf(path)) : standIns().size(path);
}

Pixels PictureSource::pixels(const std::string& path, Rect area, float resolution) {
    if (!hasFile(path)) return standIns().paint(path, area, resolution);
    Pixels pixels = readPicture(fileOf(path));
    // Halves until the picture is no finer than wished: for 0.3 it goes from 1 to 0.5 to 0.25.
    for (float present = 1; present > resolution && !pixels.isEmpty(); present /= 2) pixels = halved(pixels);
    return pixels;
}

}  // namespace engine
