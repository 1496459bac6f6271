// ./run window OPENER [JSON...] OUT.png [--veteran] [--size WxH] [--time SECONDS] [--tap CONTROL,CONTROL...]
// Opens a window of the game as a new player or a veteran sees it, and saves a picture:
//     ./run window showRuleWnd '"Arena"' rule.png
#include <ranges>

#include "base/data/Json.h"
#include "gamelogic/scene/Opener.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "gamelogic/scene/qyMainScene.h"
#include "programs/Picture.h"
#include "testbed/LocalGame.h"

namespace {

WndArgs argumentsOf(const std::vector<std::string>& words) {
    Value::List values;
    for (std::size_t i = 1; i < words.size(); ++i)
        values.push_back(readJson(words[i]).value_or(Value(words[i])));
    return WndArgs::of(values);
}

void tapEach(Traveller& player, std::string_view controls, double pause) {
    for (const auto control : std::views::split(controls, ',')) {
        player.tap(std::string_view(control.begin(), control.end()));
        player.rest(pause);
    }
}

}  // namespace

int main(int count, char** arguments) {
    const PictureOptions options(count, arguments);
    if (options.words.empty()) {
        std::fputs(
            "./run window OPENER [JSON...] OUT.png [--veteran] [--size WxH] [--time SECONDS] [--tap "
            "CONTROLS]\n",
            stderr);
        return 2;
    }
    platform::Complaints complaints;
    engine::Application application({.title = "", .frameSize = options.frame, .offscreen = true});
    LocalGame game;
    game.enterGame(options.isVeteran ? Start::Veteran : Start::Newcomer);
    const WndEntry* opener = findOpener(options.words[0]);
    if (!opener) return std::fputs("No window is opened by that name\n", stderr), EXIT_FAILURE;
    if (!g_MainScene->open(*opener, argumentsOf(options.words))) return EXIT_FAILURE;
    game.player.rest(options.seconds);
    if (options.named.contains("tap")) tapEach(game.player, options.named.at("tap"), options.seconds);
    return application.savePicture(options.path) ? failOn(complaints) : EXIT_FAILURE;
}
