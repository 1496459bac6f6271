#pragma once

namespace engine {

/// Real seconds since the last touch began anywhere on the screen.
double secondsSinceTouch();

}  // namespace engine
