// ./run tour FOLDER [--size WxH]
// Plays from the icon to the first victory and back to the city: offscreen, over real sockets, by touches.
// Saves a picture at each station, and fails where one isn't reached or the client logs an error.
#include <filesystem>

#include "platform/Log.h"
#include "programs/Picture.h"
#include "testbed/LocalGame.h"
#include "testbed/Road.h"

int main(int count, char** arguments) {
    const PictureOptions options(count, arguments);
    if (options.path.empty()) {
        std::fputs("./run tour FOLDER [--size WxH]\n", stderr);
        return 2;
    }
    int errors = 0;
    const platform::LogSink print =
        platform::setLogSink([&](platform::LogLevel level, std::string_view line) {
            errors += level == platform::LogLevel::Error;
            print(level, line);
        });
    std::filesystem::create_directories(options.path);
    engine::Application application({.title = "", .frameSize = options.frame, .offscreen = true});
    LocalGame game(LocalGame::Over::Sockets);

    int number = 0;
    for (const Station& station : road()) {
        const std::string picture = fmt::format("{}/{:02}-{}.png", options.path, ++number, station.name);
        try {
            station.reach(game.player);
        } catch (const Lost& lost) {
            application.savePicture(picture);
            fmt::print(stderr, "Lost on the way to {}: {}. See {}\n", station.name, lost.what(), picture);
            return EXIT_FAILURE;
        }
        if (!application.savePicture(picture)) return EXIT_FAILURE;
        fmt::print("{}\n", picture);
    }
    return errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
