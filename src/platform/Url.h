#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

/// Every byte but ASCII letters, digits and "-._~" becomes "%" and two upper-case hexadecimal digits.
std::string percentEncode(std::string_view text);
/// Undoes `percentEncode`; a text with broken escapes stays as it is.
std::string percentDecode(std::string_view text);

/// The fields of a form, by name.
using Form = std::map<std::string, std::string, std::less<>>;
/// name=value pairs joined by "&", the values encoded.
std::string encodeForm(const Form& fields);
Form decodeForm(std::string_view text);

/// Where a request goes.
struct Url {
    bool secure = false;
    std::string host;
    std::string port;
    /// Path and query, never empty.
    std::string target;
};

/// Takes an http, https, ws or wss address apart. Bytes that may not stand in an address are encoded on the
/// way, what is encoded already stays.
std::optional<Url> parseUrl(std::string_view address);

}  // namespace platform
