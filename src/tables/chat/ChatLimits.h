#pragma once

/// The most characters of a line that a player writes.
inline constexpr int MAX_CHAT_LEN = 40;
/// The most lines that are kept of a channel or a private conversation.
inline constexpr int CHAT_MAX_LINE = 50;
/// The most partners in private that are remembered.
inline constexpr int CHAT_MAX_OBJECT = 20;
/// Faces are numbered from 1 to this.
inline constexpr int FACE_PNG = 40;

/// From these VIP levels on players may speak, and use horns.
inline constexpr int kChatVipLevel = 8;
inline constexpr int kHornVipLevel = 5;
/// Diamonds.
inline constexpr int kHornPrice = 10;
inline constexpr int kMostHornsAtOnce = 100'000;
