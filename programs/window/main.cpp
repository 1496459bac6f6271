// ./run window OPENER [JSON...] OUT.png [--size WxH] [--time SECONDS]
// Opens a window of the game as its new player sees it, and saves a picture: ./run window showRuleWnd
// '"Arena"' rule.png
#include "gamebase/data/Json.h"
#include "gamebase/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/table/qyDataConfig.h"
#include "gamelogic/scene/qyMainScene.h"
#include "localserver/NewRole.h"
#include "programs/Picture.h"

namespace {

WndArgs argumentsOf(const std::vector<std::string>& words) {
    const auto value = [&](std::size_t i) { return readJson(words[i]).value_or(Value(words[i])); };
    switch (words.size()) {
        case 1:
            return WndArgs();
        case 2:
            return WndArgs(value(1));
        case 3:
            return WndArgs(value(1), value(2));
        default:
            return WndArgs(value(1), value(2), value(3));
    }
}

}  // namespace

int main(int count, char** arguments) {
    const PictureOptions options(count, arguments);
    if (options.words.empty()) {
        std::fputs("./run window OPENER [JSON...] OUT.png [--size WxH] [--time SECONDS]\n", stderr);
        return 2;
    }
    engine::Application application({.title = "", .frameSize = options.frame, .offscreen = true});
    g_DataConfig = std::make_unique<qyDataConfig>();
    g_GameEventMgr = createGameEventMgr();
    g_GameData = newRole({}).game;

    const auto scene = qyMainScene::create();
    addCity(*scene, options.frame);
    engine::Stage::instance().runScene(scene);
    if (!scene->open(options.words[0], argumentsOf(options.words))) return EXIT_FAILURE;
    return savePicture(application, options);
}
