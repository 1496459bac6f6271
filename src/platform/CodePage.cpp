#include "platform/CodePage.h"

#include <iconv.h>

#include "platform/Log.h"

namespace {

/// The text in UTF-8, or nothing when it isn't text of that code page.
std::optional<std::string> toUtf8(std::string_view text, const char* codePage) {
    const iconv_t converter = iconv_open("UTF-8", codePage);
    if (converter == iconv_t(-1)) return std::nullopt;
    // No character of either code page grows beyond three bytes for each two.
    std::string converted(text.size() * 3 / 2 + 4, '\0');
    char* from = const_cast<char*>(text.data());
    char* to = converted.data();
    std::size_t left = text.size();
    std::size_t room = converted.size();
    const bool valid = iconv(converter, &from, &left, &to, &room) != std::size_t(-1);
    iconv_close(converter);
    if (!valid) return std::nullopt;
    converted.resize(converted.size() - room);
    return converted;
}

}  // namespace

std::string a2u(std::string_view text) {
    for (const char* codePage : {"UTF-8", "GBK"})
        if (auto converted = toUtf8(text, codePage)) return *std::move(converted);
    platform::logWarning("A text is neither UTF-8 nor GBK");
    return std::string(text);
}
