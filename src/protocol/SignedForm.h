#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/Url.h"

// Posts to the account platform and the report endpoint are forms whose last field signs the others with a
// secret that both sides know: "account=a%20b&appid=7&sign=...".

/// Which form of the values the signature covers.
enum class SignedValues { Encoded, Plain };

std::string signForm(const platform::Form& fields, std::string_view secret,
                     SignedValues values = SignedValues::Encoded);
/// The fields without their signature; nothing when it is wrong.
std::optional<platform::Form> openSignedForm(std::string_view body, std::string_view secret,
                                             SignedValues values = SignedValues::Encoded);
