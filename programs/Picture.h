#pragma once
#include <cstdio>
#include <cstdlib>

#include "engine/Application.h"
#include "engine/Stage.h"
#include "gamebase/Ui.h"
#include "gamebase/window/FrameClock.h"
#include "platform/Complaints.h"

/// What the programs that save a picture of the screen are told: words, with the picture's path last, and
/// "--size 2340x1080 --time 1.5" anywhere between them.
struct PictureOptions {
    std::vector<std::string> words;
    std::map<std::string, std::string> named;
    std::string path;
    Size frame{1480, 720};
    double seconds = 0.5;
    bool isVeteran = false;

    PictureOptions(int count, char** arguments) {
        for (int i = 1; i < count; ++i) {
            const std::string word = arguments[i];
            if (word == "--veteran")
                isVeteran = true;
            else if (word.starts_with("--"))
                named[word.substr(2)] = ++i < count ? arguments[i] : "";
            else
                words.push_back(word);
        }
        if (!words.empty()) path = words.back(), words.pop_back();
        if (named.contains("time")) seconds = std::atof(named["time"].c_str());
        if (named.contains("size")) std::sscanf(named["size"].c_str(), "%fx%f", &frame.width, &frame.height);
    }
};

/// Lets the running scene play for a while and saves how it looks then.
inline int savePicture(engine::Application& application, const PictureOptions& options) {
    auto& stage = engine::Stage::instance();
    for (double time = 0; time < options.seconds; time += stage.frameInterval()) {
        g_FrameClock.advance(stage.frameInterval());
        stage.step(stage.frameInterval());
    }
    return application.savePicture(options.path) ? EXIT_SUCCESS : EXIT_FAILURE;
}

/// The exit code of a program that must run without a warning.
inline int failOn(platform::Complaints& complaints) {
    const auto lines = complaints.take();
    if (lines.empty()) return EXIT_SUCCESS;
    fmt::print(stderr, "Failed by {} warnings or errors, first: {}\n", lines.size(), lines.front());
    return EXIT_FAILURE;
}

inline void addCity(Node& scene, Size frame) {
    auto* city = addNew<Sprite>(scene, "image/background/city.jpg");
    city->setAnchor({0, 0});
    city->setContentSize(frame);
}
