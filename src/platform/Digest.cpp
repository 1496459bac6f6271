/*
 * Computes digests through OpenSSL, with one helper that md5 and sha256 call with their algorithm.
 */
#include "platform/Digest.h"

#include <openssl/evp.h>

#include "platform/Log.h"

namespace platform {
namespace {

std::string digest(const EVP_MD* kind, std::string_view text) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> bytes{};
    unsigned size = 0;
    // On failure the caller gets an empty string, never part of a digest.
    if (EVP_Digest(text.data(), text.size(), bytes.data(), &size, kind, nullptr) != 1) {
        logError("The device offers no {} digest", EVP_MD_get0_name(kind));
        return {};
    }
    std::string digits;
    // Padding to two digits keeps the length fixed: 10 becomes 0a.
    for (unsigned i = 0; i < size; ++i) digits += fmt::format("{:02x}", bytes[i]);
    return digits;
}

}  // namespace

std::string md5(std::string_view text) { return digest(EVP_md5(), text); }
std::string sha256(std::string_view text) { return digest(EVP_sha256(), text); }

}  // namespace platform
