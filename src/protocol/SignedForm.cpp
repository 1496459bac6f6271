/*
 * Signs forms with an MD5 digest and checks that signature when opening them. Both directions use
 * signature(), so both sides must agree on the secret, the order of the fields and the form of the
 * values.
 */
#include "protocol/SignedForm.h"

#include "platform/Digest.h"

namespace {

// An account "a b" with appid 7 gives "account=a%20b#appid=7#" and then the secret.
std::string signature(const platform::Form& fields, std::string_view secret, SignedValues values) {
    std::string text;
    for (const auto& [name, value] : fields) {
        text += name + '=' + (values == SignedValues::Encoded ? platform::percentEncode(value) : value) + '#';
    }
    return platform::md5(text.append(secret));
}

}  // namespace

std::string signForm(const platform::Form& fields, std::string_view secret, SignedValues values) {
    const std::string form = platform::encodeForm(fields);
    return form + (form.empty() ? "sign=" : "&sign=") + signature(fields, secret, values);
}

std::optional<platform::Form> openSignedForm(std::string_view body, std::string_view secret,
                                             SignedValues values) {
    platform::Form fields = platform::decodeForm(body);
    // Taken out first, as the signature doesn't cover itself.
    const auto sign = fields.extract("sign");
    if (sign.empty() || sign.mapped() != signature(fields, secret, values)) return std::nullopt;
    return fields;
}
