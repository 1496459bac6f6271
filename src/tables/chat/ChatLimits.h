#pragma once

/// The most characters of a line that a player writes.
inline constexpr int MAX_CHAT_LEN = 40;
/// Faces are numbered from 1 to this.
inline constexpr int FACE_PNG = 40;
