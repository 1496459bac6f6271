#include "engine/Device.h"

#include <SDL.h>

#include "platform/Log.h"

namespace engine {

void openWebPage(const std::string& address) {
    // Addresses come from servers too: they may open pages, not files or programs.
    const bool isPage = address.starts_with("http://") || address.starts_with("https://");
    if (!isPage || SDL_OpenURL(address.c_str()) != 0) platform::logWarning("Can't open '{}'", address);
}

void copyToClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

void quitApplication() {
    SDL_Event event{};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
}

}  // namespace engine
