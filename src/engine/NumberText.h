#pragma once
#include <functional>
#include <string>

namespace engine {

/// How labels write numbers. Without it in full, without a fraction when whole.
void setNumberText(std::function<std::string(double number)> text);

}  // namespace engine
