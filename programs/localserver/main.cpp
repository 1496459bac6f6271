// ./run localserver [PORT [FOLDER]] plays every server for the clients on this machine.
#include "localserver/LocalWebServer.h"
#include "platform/Files.h"
#include "platform/LogFile.h"
#include "tables/common/qyDataConfig.h"

int main(int argc, char** argv) {
    const int port = argc > 1 ? std::atoi(argv[1]) : 8080;
    const std::string folder = argc > 2 ? argv[2] : platform::gameFolder() + "out/localserver";
    const platform::LogFile log(folder);

    g_DataConfig = std::make_unique<qyDataConfig>();
    platform::NetworkLoop loop;
    LocalServer server(folder);
    server.game().start = Start::Beginner;
    const LocalWebServer web(loop, server, port);
    // Port 0 here means that there is nothing to reach, so the program ends before it prints an
    // address.
    if (web.port() == 0) return 1;
    std::puts(web.address().c_str());
    // The loop below never ends, so without this a reader at a pipe could wait for the address in
    // vain.
    std::fflush(stdout);
    for (;;) loop.wait(60);
}
