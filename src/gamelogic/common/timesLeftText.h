#pragma once
#include "base/text/qyLanguage.h"

/// How often something can still be had, of so many times: "剩余 1/3". Beside goods and offers a count never
/// tells what was bought.
inline std::string timesLeftText(int had, int limit) {
    constexpr int kLeft = 11517;
    return formatText(kLeft, std::max(limit - had, 0), limit);
}
