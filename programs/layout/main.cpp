// ./run layout FILE OUT.png [--size WxH] [--template NAME] [--time SECONDS]
// Draws a layout file of ui/layout as the game fits it to a screen, with the samples that it holds.
#include "engine/Layout.h"
#include "gamebase/window/layoutText.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamebase/window/qyLayout.h"
#include "programs/Picture.h"
#include "tables/common/qyDataConfig.h"

namespace {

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
    if (winTypeOf(layout) != EWinType::None) {
        addCity(*scene, frame);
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
    PictureOptions options(count, arguments);
    if (options.words.size() != 1) {
        std::fputs("./run layout FILE OUT.png [--size WxH] [--template NAME] [--time SECONDS]\n", stderr);
        return 2;
    }
    engine::Application application({.title = "", .frameSize = options.frame, .offscreen = true});
    g_DataConfig = std::make_unique<qyDataConfig>();
    engine::Layout::showSamples(true);
    engine::Layout::setTranslation(layoutText);
    const auto layout = engine::Layout::load(layoutName(options.words[0]));
    if (layout->isEmpty()) return EXIT_FAILURE;

    const std::string part = options.named["template"];
    engine::Stage::instance().runScene(part.empty() ? screenWith(*layout, options.frame)
                                                    : sheetWith(*layout, part, options.frame));
    return savePicture(application, options);
}
