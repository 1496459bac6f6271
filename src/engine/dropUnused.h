#pragma once

namespace engine {

/// Forgets what was read from files and isn't in use: pictures that weren't drawn for so long, layouts,
/// skeletons and the fonts' letters. All of it is read again when it is wanted.
void dropUnused(double idleSeconds);

}  // namespace engine
