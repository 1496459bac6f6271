#include "engine/Application.h"

#include "engine/Renderer.h"
#include "engine/Stage.h"

namespace engine {

struct Application::Inner {
    ApplicationOptions options;
    bool running = false;
};

Application::Application(ApplicationOptions options) : inner_(std::make_unique<Inner>()) {
    inner_->options = std::move(options);
    Stage::instance().setFrameSize(inner_->options.frameSize);
}

Application::~Application() = default;
void Application::run(std::function<void(Lifecycle)> /*onLifecycle*/) {}
void Application::quit() { inner_->running = false; }
bool Application::savePicture(const std::string& /*path*/) { return false; }

}  // namespace engine
