/*
 * Converts text between UTF-8 and UTF-32 with Boost.Locale's traits; what can't be converted
 * becomes U+FFFD, so neither direction fails.
 */
#include "platform/Utf8.h"

#include <boost/locale/utf.hpp>

namespace platform {

namespace utf = boost::locale::utf;
using Utf8 = utf::utf_traits<char>;

std::u32string decodeUtf8(std::string_view utf8) {
    std::u32string characters;
    characters.reserve(utf8.size());
    for (auto next = utf8.begin(); next != utf8.end();) {
        auto after = next;
        const utf::code_point character = Utf8::decode(after, utf8.end());
        const bool damaged = character == utf::illegal || character == utf::incomplete;
        characters.push_back(damaged ? U'\uFFFD' : static_cast<char32_t>(character));
        // After damage it goes on one byte further, not at `after`, so no good character is
        // swallowed: E2 41 gives U+FFFD and then "A".
        next = damaged ? next + 1 : after;
    }
    return characters;
}

std::string encodeUtf8(std::u32string_view characters) {
    std::string utf8;
    utf8.reserve(characters.size() * 3);
    for (const char32_t character : characters)
        Utf8::encode(utf::is_valid_codepoint(character) ? character : U'\uFFFD', std::back_inserter(utf8));
    return utf8;
}

}  // namespace platform
