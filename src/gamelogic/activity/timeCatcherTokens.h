#pragma once
#include <string>

/// The picture of one of the claw machine's three kinds of tokens, from 1.
inline std::string tokenPicture(int kind) { return "image/wawaji/token" + std::to_string(kind) + ".png"; }
