#pragma once
#include <string>

namespace platform {

/// A random (version 4) UUID: 36 characters, lower case.
std::string makeUuid();

}  // namespace platform
