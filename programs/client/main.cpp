// ./run starts the game in a window. While config/client.json names no servers, it plays them itself.
// ./run client --veteran is a game apart, whose new roles have everything open.
#include "base/util/ClientSettings.h"
#include "engine/Device.h"
#include "engine/Stage.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/login/ownSaves.h"
#include "gamelogic/state/Client.h"
#include "gamelogic/state/qyScriptErrorDialog.h"
#include "localserver/LocalWebServer.h"
#include "platform/Files.h"
#include "platform/LogFile.h"
#include "tables/common/qyDataConfig.h"

namespace {

/// All servers on a free port of this machine.
struct OwnServers {
    OwnServers(platform::NetworkLoop& loop, const std::string& folder) : server(folder), web(loop, server) {}
    LocalServer server;
    LocalWebServer web;

    OwnSaves saves() {
        return {.soundCopy = [this] { return server.saves().soundCopy(); },
                .goBackToCopy = [this] { return server.saves().goBackToCopy(); }};
    }
};

/// In place of a game on servers that nobody meant.
void showFault(engine::Application& application, const std::string& fault) {
    engine::Stage::instance().runScene(make<Node>());
    const auto wnd = createWnd<qyBaseWnd>("login/script_error");
    wnd->setText("lbError", fault);
    wnd->onTap("btnExit", engine::quitApplication);
    wnd->show();
    application.run();
}

}  // namespace

int main(int count, char** arguments) {
    const bool isVeteran = count > 1 && std::string_view(arguments[1]) == "--veteran";
    const std::string saves = platform::gameFolder() + (isVeteran ? "out/veteran" : "out");
    const platform::LogFile log(saves);
    engine::Application application({.title = "Three Kingdoms"});
    if (!application.hasWindow()) return EXIT_FAILURE;
    g_DataConfig = std::make_unique<qyDataConfig>();
    if (!clientSettingsFault().empty()) return showFault(application, clientSettingsFault()), EXIT_FAILURE;

    platform::NetworkLoop loop;
    std::optional<OwnServers> own;
    if (clientSetting("loginServer").empty()) own.emplace(loop, saves + "/localserver");
    if (own) own->server.game().start = isVeteran ? Start::Veteran : Start::Beginner;

    if (own) g_OwnSaves = own->saves();
    Client client(networkLines(loop, own ? own->web.address() : ""), saves + "/device");
    qyScriptErrorDialog faults;
    // When the screen's server ends, its library calls exit() in the middle of a frame. Nothing can be taken
    // down then, and all that matters is saved.
    static bool isRunning = true;
    std::atexit([] {
        if (isRunning) std::_Exit(EXIT_FAILURE);
    });
    application.run([&](engine::Lifecycle change) { client.onLifecycle(change); });
    isRunning = false;
}
