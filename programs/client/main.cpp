// ./run starts the game in a window. While config/client.json names no servers, it plays them itself.
#include "base/util/ClientSettings.h"
#include "gamelogic/state/Client.h"
#include "gamelogic/state/qyScriptErrorDialog.h"
#include "localserver/LocalWebServer.h"
#include "tables/common/qyDataConfig.h"

namespace {

/// All servers on a free port of this machine.
struct OwnServers {
    explicit OwnServers(platform::NetworkLoop& loop) : web(loop, server) {}
    LocalServer server{"out/localserver"};
    LocalWebServer web;
};

}  // namespace

int main() {
    engine::Application application({.title = "Three Kingdoms"});
    if (!application.hasWindow()) return EXIT_FAILURE;
    g_DataConfig = std::make_unique<qyDataConfig>();

    platform::NetworkLoop loop;
    std::optional<OwnServers> own;
    if (clientSetting("loginServer").empty()) own.emplace(loop);

    Client client(networkLines(loop, own ? own->web.address() : ""), "out/device");
    qyScriptErrorDialog faults;
    application.run([&](engine::Lifecycle change) { client.onLifecycle(change); });
}
