#pragma once
#include <string>

#include "art/Painter.h"

namespace art {

struct Figure;

/// What a stand-in picture is to show, as far as its path and the game's data tell.
struct Subject {
    std::string path;
    std::string stem;  ///< the file's name without its ending
    int number = 0;    ///< at the end of the stem, 0 without one
    std::string name;  ///< of the hero, item or skill; "" when nobody told
    bool isFemale = false;
    std::optional<Ink> tint;

    /// A number from 0 to `limit` - 1, always the same for the same subject.
    int choice(int limit, int salt = 0) const;
    /// The told tint, or a colour by chance that fits the others.
    Ink hue() const;
    /// The person that it shows.
    Figure figure() const;
    bool has(std::string_view word) const { return path.find(word) != path.npos; }
};

}  // namespace art
