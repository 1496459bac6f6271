#include "localserver/login/Secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include "platform/Log.h"

namespace {

constexpr int kSaltBytes = 16;
constexpr int kHashBytes = 32;

std::string hex(const unsigned char* bytes, int count) {
    std::string text;
    for (int i = 0; i < count; ++i) text += fmt::format("{:02x}", bytes[i]);
    return text;
}

std::string slowHash(std::string_view password, std::string_view salt) {
    constexpr std::uint64_t cost = 1 << 14, blockSize = 8, lanes = 1, memory = 64 << 20;
    unsigned char hash[kHashBytes];
    const auto* saltBytes = reinterpret_cast<const unsigned char*>(salt.data());
    if (EVP_PBE_scrypt(password.data(), password.size(), saltBytes, salt.size(), cost, blockSize, lanes,
                       memory, hash, sizeof hash) != 1) {
        platform::logError("A password can't be hashed");
        return {};
    }
    return hex(hash, kHashBytes);
}

}  // namespace

std::string randomHex(int bytes) {
    std::vector<unsigned char> random(bytes);
    if (RAND_bytes(random.data(), bytes) != 1) platform::logError("There is no randomness for secrets");
    return hex(random.data(), bytes);
}

std::string hashPassword(std::string_view password) {
    const std::string salt = randomHex(kSaltBytes);
    return salt + '$' + slowHash(password, salt);
}

bool isPassword(std::string_view password, std::string_view hash) {
    const std::size_t saltEnd = hash.find('$');
    if (saltEnd == std::string_view::npos) return false;
    const std::string_view expected = hash.substr(saltEnd + 1);
    const std::string actual = slowHash(password, hash.substr(0, saltEnd));
    return !actual.empty() && actual.size() == expected.size() &&
           CRYPTO_memcmp(actual.data(), expected.data(), actual.size()) == 0;
}
