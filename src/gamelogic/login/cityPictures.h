#pragma once
#include <string>
#include <vector>

/// The pictures of the first screen after the sign-in. They load while the player signs in, and what is still
/// missing then behind the loading screen; from then on they stay in memory.
std::vector<std::string> cityPictures();
