#include "testbed/LocalGame.h"

#include <filesystem>

#include "base/data/Json.h"
#include "base/util/qyUtil.h"
#include "engine/Stage.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "localserver/LocalWebServer.h"
#include "localserver/login/SignIn.h"
#include "platform/Uuid.h"
#include "protocol/Frame.h"
#include "protocol/WireIds.h"
#include "tables/common/qyDataConfig.h"
#include "testbed/ClientTime.h"
#include "testbed/Road.h"

namespace {

/// A server whose first player has signed in once. The first sign-in takes a while and ends the same for all
/// games, so those of one process share it.
LocalServer& visited(Start start) {
    static std::map<Start, LocalServer> servers;
    const auto [known, isNew] = servers.try_emplace(start);
    LocalServer& server = known->second;
    if (!isNew) return server;

    const ManualServerClock noon(kOrdinaryNoon);
    server.game().start = start;
    server.game().test.seed = 1;
    const Value ticket = ticketFor(server, registerAccount(server, "liubei"))["Msg"];
    server.game().handle(std::make_shared<GameSession>(), "WS_Login_Game_Req", ticket);
    return server;
}

}  // namespace

LocalGame::Folder::Folder()
    : path(std::filesystem::temp_directory_path() / ("game-" + platform::makeUuid())) {}

LocalGame::Folder::~Folder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

LocalGame::LocalGame(Over over) : player([this] { frame(); }) {
    if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
    server_ = std::make_unique<LocalServer>();
    // Whatever was played before, chance has the same in store.
    switches().seed = 1;
    qyUtil::seedRandom(1);
    if (over == Over::Sockets) {
        loop_ = std::make_unique<platform::NetworkLoop>();
        web_ = std::make_unique<LocalWebServer>(*loop_, *server_);
        web_->watch = [] { return std::make_shared<ServersWork>(); };
    } else {
        lines_ = std::make_unique<DirectLines>(*server_);
    }
    restartClient();
}

LocalGame::~LocalGame() = default;

void LocalGame::restartClient() {
    client_.reset();
    g_GlobalUtil->setLoginUserData("", "", "");  // a device's bridge begins anew with the application
    Lines lines = web_ ? networkLines(*loop_, web_->address()) : lines_->connect();
    client_ = std::make_unique<Client>(std::move(lines), folder_.path + "/client");
}

void LocalGame::frame() {
    // Sockets take real time, which mustn't seem long to a client whose frames take none.
    const bool isWaiting = g_HttpMsgHandler->circle.isShown() || g_WsMsgHandler->circle.isShown() ||
                           g_WsMsgHandler->needLoginReq;
    if (loop_ && isWaiting) loop_->wait(Traveller::kFrame);
    clock_.advance(Traveller::kFrame);
    serverClock_.now = static_cast<std::int64_t>(clock_.now());
    const ClientsWork working;
    engine::Stage::instance().step(Traveller::kFrame);
}

void LocalGame::enterGame(Start start) {
    server_->game().start = start;
    // The story needs a beginner's first sign-in, and who is prepared has one of their own.
    if (start != Start::Beginner && !switches().prepareRole) server_->takeOver(visited(start));
    qyUtil::seedRandom(1);
    g_GameStateMachine->setStateImmediate(GameState_Login);
    travel(player, {"registration", "notice", "loading"});
    if (start != Start::Beginner) travel(player, {"city"});
}

TestSwitches& LocalGame::switches() { return server_->game().test; }

Role& LocalGame::role() {
    Role* found = server_->game().findRole(g_Login->accountId.text());
    if (!found) throw Lost("Nobody has signed in");
    return *found;
}

std::vector<Value> LocalGame::sent(MessageId request) const {
    std::vector<Value> bodies;
    const std::string id = writeJson(wireId(request));
    for (const std::string& text : lines_->sent) {
        // A long walk has sent thousands, and asks at every step.
        if (text.find(id) == text.npos) continue;
        if (const auto frame = readFrame(text); frame && frame->id == request) bodies.push_back(frame->body);
    }
    return bodies;
}
