// ./run layout FILE OUT.png [--size WxH] [--template NAME] [--time SECONDS]
// Draws a layout file of ui/layout as the game fits it to a screen, with the samples that it holds.
#include <cstdio>
#include <cstdlib>

#include "engine/Application.h"
#include "engine/Layout.h"
#include "engine/Stage.h"
#include "gamebase/Ui.h"
#include "gamebase/window/qyLayout.h"

namespace {

struct Options {
    std::string file;
    std::string picture;
    std::string templateName;
    Size frame{1480, 720};
    double seconds = 0.5;
};

std::optional<Options> readOptions(std::vector<std::string> words) {
    Options options;
    std::vector<std::string> plain;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        if (!word.starts_with("--")) {
            plain.push_back(word);
            continue;
        }
        if (i + 1 == words.size()) return std::nullopt;
        const std::string& value = words[++i];
        if (word == "--template")
            options.templateName = value;
        else if (word == "--time")
            options.seconds = std::atof(value.c_str());
        else if (word != "--size")
            return std::nullopt;
        else if (std::sscanf(value.c_str(), "%fx%f", &options.frame.width, &options.frame.height) != 2)
            return std::nullopt;
    }
    if (plain.size() != 2) return std::nullopt;
    options.file = plain[0];
    options.picture = plain[1];
    return options;
}

/// "bag" and "ui/layout/bag.xml" alike.
std::string layoutName(std::string file) {
    const std::string folder = "ui/layout/";
    if (const auto start = file.find(folder); start != file.npos) file.erase(0, start + folder.size());
    if (file.ends_with(".xml")) file.erase(file.size() - 4);
    return file;
}

}  // namespace

int main(int count, char** arguments) {
    const auto options = readOptions({arguments + 1, arguments + count});
    if (!options) {
        std::fputs("./run layout FILE OUT.png [--size WxH] [--template NAME] [--time SECONDS]\n", stderr);
        return 2;
    }
    engine::Application application({.title = "", .frameSize = options->frame, .offscreen = true});
    engine::Layout::showSamples(true);
    const auto layout = engine::Layout::load(layoutName(options->file));
    if (layout->isEmpty()) return 1;

    auto scene = make<Node>();
    scene->setContentSize(options->frame);
    const auto root =
        options->templateName.empty() ? layout->build() : layout->buildTemplate(options->templateName);
    scene->addChild(root);
    if (options->templateName.empty()) screenLayout().fit(*root);
    addScreenBorders(*scene);

    auto& stage = engine::Stage::instance();
    stage.runScene(scene);
    for (double time = 0; time < options->seconds; time += stage.frameInterval())
        stage.step(stage.frameInterval());
    return application.savePicture(options->picture) ? 0 : 1;
}
