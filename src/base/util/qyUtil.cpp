/*
 * Rounds fractions with tolerance for floating-point error, draws random numbers and builds
 * marked-up texts and link addresses. All random helpers share one generator, so each draw moves
 * on the sequence for the others.
 */
#include "base/util/qyUtil.h"

#include <numeric>
#include <random>

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/util/ClientSettings.h"
#include "platform/Clock.h"
#include "platform/Url.h"

namespace {

/// What the computing of fractions adds or loses at the most.
constexpr double kHair = 1e-9;

// Starts from the clock at its first use; seedRandom() replaces that state.
std::mt19937_64& generator() {
    static std::mt19937_64 dice(static_cast<std::uint64_t>(os_timenow() * 1000));
    return dice;
}

}  // namespace

// 30 * 1.1 is computed as slightly more than 33, and plain ceil would make it 34. In the same way
// 0.29 * 100 falls just short of 29, and floor alone would give 28.
double qyUtil::wholeUp(double value) { return std::ceil(value - kHair); }
double qyUtil::wholeDown(double value) { return std::floor(value + kHair); }

void qyUtil::seedRandom(unsigned seed) { generator().seed(seed); }

int qyUtil::random(int min, int max) {
    // The distribution requires min <= max; crossed bounds give min.
    return std::uniform_int_distribution(min, std::max(min, max))(generator());
}

std::vector<int> qyUtil::getRandomIndex(int n, int count) {
    std::vector<int> numbers(static_cast<std::size_t>(std::max(n, 0)));
    std::iota(numbers.begin(), numbers.end(), 1);
    std::shuffle(numbers.begin(), numbers.end(), generator());
    // Without the bound, resize would fill up with zeros: n = 3 and count = 5 give three numbers.
    // An n of 0 or less gives an empty list.
    numbers.resize(static_cast<std::size_t>(clamp(count, 0, std::max(n, 0))));
    return numbers;
}

std::string qyUtil::getRichColorString(std::string_view text, std::string_view colour) {
    if (text.empty() || colour.empty()) return {};
    return fmt::format("[color={}]{}[/color]", colour, text);
}

std::string qyUtil::linkAddress(std::string_view link, std::string_view accountGuid) {
    constexpr int project = 1;
    const auto url = platform::parseUrl(link);
    // The leading dot makes the comparison respect whole labels: for the domain a.b, the hosts a.b
    // and x.a.b match, but xa.b doesn't. A link that can't be parsed leaves the host empty and is
    // returned unchanged.
    const std::string host = url ? '.' + url->host : "";
    const bool isOurs = host.ends_with('.' + clientSetting("ownDomain"));
    if (!isOurs || host == '.' + clientSetting("communityHost")) return std::string(link);
    return std::string(link) + formatText("/?project=%s&guid=%s&lang=%s", project, accountGuid, g_eLanguage);
}
