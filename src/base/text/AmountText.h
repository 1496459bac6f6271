#pragma once
#include <string>

// How players read numbers, in every window. Picture digits take these texts too.

/// From six digits on the first four count: "98765", "12.34万", "1.234亿". Rounded towards 0, so nothing
/// reads as reached that isn't.
std::string amountText(double amount);
/// What is left of a life: "75%", "0.01%". Never 0 before it is.
std::string percentLeftText(double percent);
/// "90级"
std::string levelText(int level);
/// Of a player whose level the others may not know.
std::string secretLevelText();
/// "第1名"
std::string rankText(int rank);
