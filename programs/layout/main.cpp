// ./run layout FILE OUT.png [--size WxH] [--template NAME] [--time SECONDS]
// Draws a layout file of ui/layout as the game fits it to a screen, with the samples that it holds.
#include <cstdio>
#include <cstdlib>

#include "engine/Application.h"
#include "engine/Layout.h"
#include "engine/Stage.h"
#include "gamebase/Ui.h"
#include "gamebase/window/layoutText.h"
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

/// As the game shows it: pop-ups over a darkened city.
NodePtr screenWith(const engine::Layout& layout, Size frame) {
    auto scene = make<Node>();
    scene->setContentSize(frame);
    if (!layout.setting("type").empty()) {
        auto* city = addNew<Sprite>(*scene, "image/background/city.jpg");
        city->setAnchor({0, 0});
        city->setContentSize(frame);
        addNew<ColorLayer>(*scene, engine::kBlack, 160, frame);
    }
    const NodePtr root = layout.build(screenLayout().seenDesign());
    scene->addChild(root);
    screenLayout().fit(*root);
    addScreenBorders(*scene);
    return scene;
}

NodePtr sheetWith(const engine::Layout& layout, std::string_view templateName, Size frame) {
    auto scene = make<Node>();
    scene->setContentSize(frame);
    const NodePtr node = layout.buildTemplate(templateName);
    node->setAnchor({0.5F, 0.5F});
    node->setPosition(frame.width / 2, frame.height / 2);
    scene->addChild(node);
    return scene;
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
    engine::Layout::setTranslation(layoutText);
    const auto layout = engine::Layout::load(layoutName(options->file));
    if (layout->isEmpty()) return 1;

    const auto scene = options->templateName.empty()
                           ? screenWith(*layout, options->frame)
                           : sheetWith(*layout, options->templateName, options->frame);

    auto& stage = engine::Stage::instance();
    stage.runScene(scene);
    for (double time = 0; time < options->seconds; time += stage.frameInterval())
        stage.step(stage.frameInterval());
    return application.savePicture(options->picture) ? 0 : 1;
}
