#pragma once
#include <string>
#include <string_view>

// What players may type. The words that they may not are in config/chat/sensitive.csv.

struct FilteredText {
    std::string text;
    bool changed = false;
};

/// Keeps digits, Latin letters, underscores, blanks and Chinese characters.
FilteredText filter_spec_chars(std::string_view text);

namespace qyUtil {

/// False for a text with a quote, a backslash, a sensitive word or a sign in it that can't be seen. Some
/// words count only as the whole text.
bool isValidText(std::string_view text);

/// What a player or a legion may be called: few characters, all of them letters, and no sensitive word
/// anywhere.
bool isName(std::string_view text);

/// Masks the sensitive words of a message, in whatever letter case they stand, and leaves out signs that
/// can't be seen.
std::string repValidText(std::string_view text);

}  // namespace qyUtil
