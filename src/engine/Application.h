#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/Geometry.h"
#include "engine/draw/Pixels.h"

namespace engine {

enum class Lifecycle { EnteredBackground, EnteredForeground, Quit };

struct ApplicationOptions {
    std::string title{};
    /// The scene keeps this size; the window shows it as large as fits, between black bars.
    Size frameSize{1480, 720};
    /// Without a window: nothing is shown, and pictures come from `picture`.
    bool offscreen = false;
};

/// The window, its events and the frame loop.
class Application {
public:
    explicit Application(ApplicationOptions options);
    ~Application();
    /// False when offscreen and where there is no display: `run` then returns at once.
    bool hasWindow() const;
    /// Runs until the window closes or `quitApplication` is called.
    void run(std::function<void(Lifecycle)> onLifecycle = {});
    /// How the running scene looks now.
    Pixels picture();
    /// Writes it as a PNG; false when that fails.
    bool savePicture(const std::string& path);

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

}  // namespace engine
