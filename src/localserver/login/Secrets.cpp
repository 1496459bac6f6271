/*
 * Makes random secrets and hashes passwords with scrypt in two passes. In the first, `hash` and
 * `fits` merely note which pairs of salt and password they need. `makeHashes` then fills these in,
 * and the same request, served again with the same `Passwords`, finds them ready.
 */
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

std::string scrypt(std::string_view salt, std::string_view password, std::uint64_t cost) {
    // With these settings scrypt needs about 128 * cost * blockSize bytes: 16 MiB at a cost of
    // 16384, well within the limit of 64 MiB.
    constexpr std::uint64_t blockSize = 8, lanes = 1, memory = 64 << 20;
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

std::string Passwords::hashWith(std::string_view salt, std::string_view password) {
    // Looking up a missing pair inserts it without a hash, and that is the note for `makeHashes`.
    return hashes_[{std::string(salt), std::string(password)}].value_or("");
}

bool Passwords::areToBeHashed() const {
    return std::ranges::any_of(hashes_, [](const auto& each) { return !each.second; });
}

void Passwords::makeHashes() {
    // Nothing here is locked, so the request must leave this object alone until the loop is done.
    for (auto& [from, hash] : hashes_)
        if (!hash) hash = scrypt(from.first, from.second, cost_);
}

std::string Passwords::hash(std::string_view password) {
    // The salt is kept for the second pass. A new one each time would ask for yet another hash,
    // and the request would never be finished.
    if (newSalt_.empty()) newSalt_ = randomHex(kSaltBytes);
    return newSalt_ + '$' + hashWith(newSalt_, password);
}

bool Passwords::fits(std::string_view password, std::string_view hash) {
    // The kept form is the salt's 32 hex digits, a '$' and the hash's 64 digits. A text without
    // '$' fits no password.
    const std::size_t saltEnd = hash.find('$');
    if (saltEnd == std::string_view::npos) return false;
    const std::string_view expected = hash.substr(saltEnd + 1);
    const std::string actual = hashWith(hash.substr(0, saltEnd), password);
    // An empty hash is one not made yet, or one that failed. The sizes must agree first, as
    // `CRYPTO_memcmp` reads that many bytes from both; its duration doesn't depend on where they
    // differ.
    return !actual.empty() && actual.size() == expected.size() &&
           CRYPTO_memcmp(actual.data(), expected.data(), actual.size()) == 0;
}
