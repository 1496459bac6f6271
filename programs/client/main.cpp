// ./run starts the game in a window. Until there is more of it, it shows what layouts can do.
#include "engine/Application.h"
#include "engine/Layout.h"
#include "engine/Stage.h"
#include "gamebase/Ui.h"
#include "gamebase/window/qyLayout.h"

int main() {
    engine::Application application({.title = "Three Kingdoms"});
    engine::Layout::showSamples(true);

    auto scene = make<Node>();
    const auto root = engine::Layout::load("demo")->build(screenLayout().seenDesign());
    screenLayout().fit(*root);
    scene->addChild(root);
    addScreenBorders(*scene);

    engine::Stage::instance().runScene(scene);
    application.run();
}
