#pragma once
#include <string_view>

/// Something worth doing, told to a player who stands idle in the city.
struct MainTip {
    int text;
    std::string_view link;
    bool (*isDue)();
};

/// The most urgent one; null while nothing waits.
const MainTip* findMainTip();
