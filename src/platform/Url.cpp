/*
 * Splits addresses into what a connection needs and translates between forms and their encoded
 * text. `parseUrl` first repairs the part behind the host with `cleanTarget`, since the strict
 * parser would refuse a raw space there, and then fills in the default port and path. The form
 * functions are each other's counterpart, except that decoding also takes a plus for a space.
 */
#include "platform/Url.h"

#include <boost/url.hpp>

namespace platform {
namespace {

namespace urls = boost::urls;

/// Encodes what may not stand behind the host of an address and leaves escapes alone.
std::string cleanTarget(std::string_view text) {
    // The percent sign is allowed, so nothing is encoded twice: "a b%20c" becomes "a%20b%20c".
    constexpr auto allowed = urls::unreserved_chars + urls::grammar::lut_chars("!$&'()*+,;=:@/?#%");
    std::string clean;
    for (const char c : text) clean += allowed(c) ? std::string(1, c) : percentEncode({&c, 1});
    return clean;
}

std::string decode(std::string_view text, bool plusIsSpace) {
    const auto encoded = urls::make_pct_string_view(text);
    // Text with a broken escape, such as "50%", comes back unchanged instead of failing.
    if (!encoded) return std::string(text);
    urls::encoding_opts options;
    options.space_as_plus = plusIsSpace;
    return encoded->decode(options);
}

bool isKnown(urls::scheme scheme) {
    return scheme == urls::scheme::http || scheme == urls::scheme::https || scheme == urls::scheme::ws ||
           scheme == urls::scheme::wss;
}

}  // namespace

std::string percentEncode(std::string_view text) { return urls::encode(text, urls::unreserved_chars); }
std::string percentDecode(std::string_view text) { return decode(text, false); }

std::string encodeForm(const Form& fields) {
    std::string form;
    for (const auto& [name, value] : fields) {
        if (!form.empty()) form += '&';
        form += percentEncode(name) + '=' + percentEncode(value);
    }
    return form;
}

Form decodeForm(std::string_view text) {
    Form fields;
    while (!text.empty()) {
        const std::string_view pair = text.substr(0, text.find('&'));
        // The last pair has no "&" behind it, hence the limit. Of "a=1&b", the first round takes
        // "a=1" and removes 4 characters, the second takes "b" and removes 1.
        text.remove_prefix(std::min(pair.size() + 1, text.size()));
        const std::size_t equals = std::min(pair.find('='), pair.size());
        if (pair.empty()) continue;
        // A pair without "=" is a name with an empty value: for "b", `equals` is 1, and the second
        // limit keeps `substr` within the pair.
        fields[decode(pair.substr(0, equals), true)] =
            decode(pair.substr(std::min(equals + 1, pair.size())), true);
    }
    return fields;
}

std::optional<Url> parseUrl(std::string_view address) {
    const std::size_t hostStart = address.find("://");
    if (hostStart == std::string_view::npos) return std::nullopt;
    // The search starts behind the three characters of "://", whose slashes would otherwise end
    // the host before it began.
    const std::size_t targetStart = std::min(address.find_first_of("/?#", hostStart + 3), address.size());
    const std::string text =
        std::string(address.substr(0, targetStart)) + cleanTarget(address.substr(targetStart));

    // The result only refers to `text`, which must therefore outlive it; the strings below are
    // copies.
    const auto url = urls::parse_uri(text);
    if (!url || !isKnown(url->scheme_id()) || url->host().empty()) return std::nullopt;
    const bool secure = url->scheme_id() == urls::scheme::https || url->scheme_id() == urls::scheme::wss;
    // A request needs a path, so an empty one becomes "/". The fragment is left out: "/a?b#c"
    // gives "/a?b".
    std::string target = url->encoded_path().empty() ? "/" : std::string(url->encoded_path());
    if (url->has_query()) target += '?' + std::string(url->encoded_query());
    return Url{secure, url->host_address(),
               url->has_port() ? std::string(url->port())
               : secure        ? "443"
                               : "80",
               target};
}

}  // namespace platform
