#pragma once
#include "art/Subject.h"
#include "platform/Registered.h"

namespace art {

struct Family {
    const char* paths;  ///< with the shell's wildcards; a star also runs over slashes
    Size size;          ///< 0 by 0: as the file's name says ("progress260x30_1")
    void (*paint)(Painter&, const Subject&);
};

/// A feature's pictures, at the end of the file that paints them:
///
///     static const Pictures registered = {{"image/pata/door_*", {130, 200}, door}};
///
/// Of several that fit a path the longest pattern draws it. The same pattern twice is an error.
using Pictures = platform::Registered<Family>;

}  // namespace art
