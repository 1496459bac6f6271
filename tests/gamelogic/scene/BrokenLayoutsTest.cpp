/*
 * Runs the game on damaged copies of its layouts and demands that it survives. Each kind of damage
 * gets a child process, which copies the files, builds every window, plays into a battle and exits
 * with success. A crash on the way changes the exit code and fails the test.
 */
#include <filesystem>
#include <regex>

#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "platform/Uuid.h"
#include "tests/gamelogic/InGame.h"

namespace {

namespace fs = std::filesystem;
using Damage = std::string (*)(const std::string& xml);

std::string cutOff(const std::string& xml) { return xml.substr(0, xml.size() / 2); }

// The slash is captured, so both <button and </button become nodes. The word boundary spares
// longer tag names.
std::string withPlainNodesForControls(const std::string& xml) {
    static const std::regex control(R"(<(/?)(label|sprite|button|digits|progress|list|scroll|skeleton)\b)");
    return std::regex_replace(xml, control, "<$1node");
}

/// The game's files, with all layouts damaged but those that it takes to sign in.
void copyDamaged(const fs::path& to, Damage damage) {
    fs::create_directory(to);
    fs::create_directory_symlink(fs::absolute("config"), to / "config");
    fs::copy("ui", to / "ui", fs::copy_options::recursive);
    // Walks the originals and writes under the copy, so the source files stay whole.
    for (const auto& file : fs::recursive_directory_iterator("ui/layout")) {
        if (file.is_regular_file() && file.path().parent_path().filename() != "login")
            platform::writeFile(to / file.path(), damage(*platform::readFile(file.path())));
    }
}

void buildEveryWindow() {
    LocalGame game;
    game.enterGame();
    for (const std::string_view wndClass : wndCatalogue()) wndClassOf(wndClass).create()->freeDestroy();
}

void playIntoABattle() {
    LocalGame game;
    game.enterGame();
    showWarPath();
    game.player.rest(1);
    showWarForce(ELevelType::Normal, 1, EForceEnterWay::Normal);
    game.player.rest(1);
    showLevelDialog(ELevelType::Normal, 1, 10001);
    game.player.rest(1);
    g_Self->kHeroHandler->bAutoNext = true;
    showEmbattleLevel(ELevelType::Normal, 1, 10001);
    game.player.waitForWindow("qyCombatWnd");
    game.player.rest(10);
}

/// Layouts are read once, so this takes a process of its own.
[[noreturn]] void playWith(Damage damage) {
    platform::setLogSink([](platform::LogLevel, std::string_view) {});
    const fs::path folder = testing::TempDir() + "layouts-" + platform::makeUuid();
    copyDamaged(folder, damage);
    // Relative paths lead into the copy from here on, so copying must come first.
    fs::current_path(folder);
    buildEveryWindow();
    playIntoABattle();
    fs::remove_all(folder);
    // Leaves at once, without running static destructors.
    std::_Exit(EXIT_SUCCESS);
}

TEST(BrokenLayouts, NeverEndTheGame) {
    // This style starts the test program anew for each child, so no layout is loaded beforehand.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(playWith(cutOff), testing::ExitedWithCode(EXIT_SUCCESS), "");
    EXPECT_EXIT(playWith(withPlainNodesForControls), testing::ExitedWithCode(EXIT_SUCCESS), "");
}

}  // namespace
