/*
 * Turns secrets into printable text with AES-256-GCM and back. The constructor reads the key, or
 * draws a new one and tries to write it to the file; `protect` and `reveal` both work with that
 * key. A stored text is the mark and then, in hexadecimal digits, nonce, tag and ciphertext.
 * `reveal` cuts it apart by the same constants, so changing a length or the order makes texts
 * stored earlier unreadable.
 */
#include "platform/Vault.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <filesystem>
#include <fstream>

#include "platform/Files.h"
#include "platform/Log.h"

namespace platform {
namespace {

constexpr std::string_view kMark = "vault1:";
constexpr std::size_t kKeyBytes = 32;
constexpr std::size_t kNonceBytes = 12;
constexpr std::size_t kTagBytes = 16;

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

unsigned char* bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string randomBytes(std::size_t count) {
    std::string random(count, '\0');
    RAND_bytes(bytes(random), static_cast<int>(count));
    return random;
}

std::string toHex(std::string_view text) {
    std::string hex;
    for (const char c : text) hex += fmt::format("{:02x}", static_cast<unsigned char>(c));
    return hex;
}

// An odd number of digits or a character that is no digit gives "", which `reveal` then turns down
// as too short.
std::string fromHex(std::string_view hex) {
    std::string text(hex.size() / 2, '\0');
    std::size_t size = 0;
    const bool ok =
        OPENSSL_hexstr2buf_ex(bytes(text), text.size(), &size, std::string(hex).c_str(), '\0') == 1;
    return ok && size == text.size() ? text : "";
}

}  // namespace

// A key of any other length than 32 bytes counts as none: a new one is drawn and written over it.
// `isKept_` reads `key_`, so it must stay declared after it.
Vault::Vault(const std::string& keyFile)
    : file_(keyFile), key_(readFile(keyFile).value_or("")), isKept_(key_.size() == kKeyBytes) {
    if (isKept_) return;
    key_ = randomBytes(kKeyBytes);
    isKept_ = keepKey();
    if (!isKept_) logError("{} can't be written: passwords will be asked for again", file_);
}

bool Vault::keepKey() const {
    if (file_.empty()) return true;
    namespace fs = std::filesystem;
    std::error_code error;
    fs::create_directories(fs::path(file_).parent_path(), error);
    std::ofstream output(file_, std::ios::binary);
    // The rights are narrowed while the file is still empty, before the key goes in.
    fs::permissions(file_, fs::perms::owner_read | fs::perms::owner_write, error);
    return output.write(key_.data(), kKeyBytes).flush() && !error;
}

std::string Vault::protect(std::string_view secret) {
    if (secret.empty()) return {};
    if (!isKept_) isKept_ = keepKey();
    // GCM must not meet the same nonce twice under one key, so each call draws its own; the same
    // secret therefore gives a different text each time.
    const std::string nonce = randomBytes(kNonceBytes);
    std::string hidden(secret.size(), '\0');
    std::string tag(kTagBytes, '\0');
    int size = 0;
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytes(std::string_view(key_)),
                       bytes(std::string_view(nonce)));
    EVP_EncryptUpdate(cipher.get(), bytes(hidden), &size, bytes(secret), static_cast<int>(secret.size()));
    EVP_EncryptFinal_ex(cipher.get(), nullptr, &size);
    EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTagBytes, tag.data());
    // A secret of 5 bytes makes 12 + 16 + 5 = 33 bytes, thus 66 digits, and 73 characters with the
    // mark.
    return std::string(kMark) + toHex(nonce + tag + hidden);
}

bool Vault::isProtected(std::string_view text) { return text.starts_with(kMark); }

std::string Vault::reveal(std::string_view text) const {
    if (!isProtected(text)) return {};
    const std::string stored = fromHex(text.substr(kMark.size()));
    // Exactly 28 bytes would be an empty secret, which `protect` never encrypts.
    if (stored.size() <= kNonceBytes + kTagBytes) return {};
    std::string tag = stored.substr(kNonceBytes, kTagBytes);
    const std::string_view hidden = std::string_view(stored).substr(kNonceBytes + kTagBytes);

    std::string secret(hidden.size(), '\0');
    int size = 0;
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytes(std::string_view(key_)),
                       bytes(std::string_view(stored)));
    EVP_DecryptUpdate(cipher.get(), bytes(secret), &size, bytes(hidden), static_cast<int>(hidden.size()));
    EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTagBytes, tag.data());
    // The tag has to be set before this call, which compares it. Until then `secret` holds
    // unchecked bytes that must not leave the method.
    const bool genuine = EVP_DecryptFinal_ex(cipher.get(), nullptr, &size) == 1;
    return genuine ? secret : "";
}

}  // namespace platform
