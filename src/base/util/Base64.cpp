/*
 * Checks the whole text before OpenSSL decodes it, then cuts off the bytes that only the pads
 * produced.
 */
#include "base/util/Base64.h"

#include <openssl/evp.h>

namespace {

constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

auto* bytesOf(auto& text) { return reinterpret_cast<unsigned char*>(text.data()); }

}  // namespace

std::optional<std::string> decodeBase64(std::string_view text) {
    const std::size_t pads = text.ends_with("==") ? 2 : text.ends_with('=');
    const std::string_view letters = text.substr(0, text.size() - pads);
    // EVP_DecodeBlock skips blanks around its input, so strictness has to come from here.
    if (text.size() % 4 || letters.find_first_not_of(kAlphabet) != std::string_view::npos)
        return std::nullopt;

    std::string bytes(text.size() / 4 * 3, '\0');
    EVP_DecodeBlock(bytesOf(bytes), reinterpret_cast<const unsigned char*>(text.data()),
                    static_cast<int>(text.size()));
    // The decoder writes three bytes for every four characters, pads included: "TWE=" gives "Ma"
    // and a zero byte, which goes.
    return bytes.substr(0, bytes.size() - pads);
}
