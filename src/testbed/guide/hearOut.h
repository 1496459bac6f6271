#pragma once
#include <string_view>

class Traveller;

/// Touches through all that the tutorial tells and shows, until that window or control can be seen.
void hearOut(Traveller& player, std::string_view goal);
