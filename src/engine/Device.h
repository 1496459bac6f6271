#pragma once
#include <string>

// What the device does for an application beside drawing and sound.
namespace engine {

/// Opens a web page outside the application.
void openWebPage(const std::string& address);
void copyToClipboard(const std::string& text);
/// Ends the application after the present frame, as closing its window does.
void quitApplication();

}  // namespace engine
