/*
 * Starts the game's global services, joins them to the network and runs them frame by frame. The
 * constructor sets up events, sound, settings and login, then the channels, then the states, and
 * hangs it all on the stage's frame hook. In a frame the network delivers first and the state
 * machine updates after it, running the services added here. The destructor takes this apart,
 * beginning with the hook.
 */
#include "gamelogic/state/Client.h"

#include "base/event/qyGameEventMgr.h"
#include "base/util/ClientSettings.h"
#include "base/util/qyGameCore.h"
#include "engine/Stage.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/qyMemoryManager.h"
#include "gamecore/show/StandInNames.h"
#include "gamelogic/chat/qyBroadcast.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/login/accountAnswers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/login/qyNetUrl.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/connectionTrouble.h"
#include "gamelogic/scene/whereabouts.h"
#include "gamelogic/state/clickBackSDK.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/state/qyLoginState.h"
#include "gamelogic/state/qyLogoState.h"
#include "gamelogic/state/qyMainState.h"
#include "gamelogic/state/qyMusicState.h"
#include "platform/HttpClient.h"
#include "tables/common/qyDataConfig.h"

Lines networkLines(platform::NetworkLoop& loop, std::string host) {
    // The http line holds the client as well as the sender made from it, so the client lives as
    // long as the line. The loop is held by reference and has to outlive the lines.
    const auto client = std::make_shared<platform::HttpClient>(loop);
    return {.host = std::move(host),
            .http = [client, send = sendWith(*client)](auto&&... request) { send(request...); },
            .game = makeWebSocketConnection(loop),
            .deliver = [&loop] { loop.poll(); }};
}

Client::Client(Lines lines, const std::string& writableFolder) {
    qyGameCore::Instance().setWritableFolder(writableFolder);
    g_GameEventMgr = createGameEventMgr();
    g_Audio.start();
    // The destructor leaves the tables in place, so a later Client finds them and doesn't make
    // them again.
    if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
    nameStandIns();
    g_IOSTSCheck = clientSetting("storeReview") == "yes";
    g_CLOSECheck = clientSetting("disputeClosed") == "yes";
    g_Login = std::make_unique<qyLogin>();
    g_Broadcast = std::make_unique<qyBroadcast>();
    // Takes the http and game lines out of lines but leaves deliver, which the frame hook takes
    // below.
    openChannels(lines);
    createStateMachine();
    engine::Stage::instance().setFrameHook([deliver = std::move(lines.deliver)](double) {
        deliver();
        g_GameStateMachine->update();
    });
}

Client::~Client() {
    // The hook goes first, because it uses the state machine that is released next.
    engine::Stage::instance().setFrameHook({});
    g_GameStateMachine->free();
    g_GameStateMachine.reset();
    engine::Stage::instance().runScene(nullptr);
    g_WsMsgHandler.reset();
    g_HttpMsgHandler.reset();
    g_NetUrl.reset();
    g_Login.reset();
    g_Broadcast.reset();
    g_GlobalUtil->setLoginState(false);
    // Made before the handlers and released after them, so it is there for as long as they are.
    g_GameEventMgr.reset();
    qyGameCore::Instance().setWritableFolder("");
}

void Client::openChannels(Lines& lines) {
    // An empty host leaves the choice of address to qyNetUrl.
    g_NetUrl = lines.host.empty() ? std::make_unique<qyNetUrl>() : std::make_unique<qyNetUrl>(lines.host);

    g_HttpMsgHandler = std::make_unique<qyHttpMsgHandler>(std::move(lines.http));
    g_HttpMsgHandler->circle.show = [](bool covered) {
        // The cast gives both branches the type void, which the conditional needs.
        covered ? void(showWaitMomentWnd()) : showWaitMomentWnd.hide();
    };
    plugAccountAnswers(*g_HttpMsgHandler);
    plugLoginServerAnswers(*g_HttpMsgHandler);

    g_WsMsgHandler = std::make_unique<qyWsMsgHandler>(std::move(lines.game));
    // The flag is ignored, as a fight has a say too; coverScreen looks at both. Holding this ties
    // the handler to the Client, whose destructor releases it.
    g_WsMsgHandler->circle.show = [this](bool) { coverScreen(); };
    plugAcks(g_WsMsgHandler->handlers());
    plugConnectionTrouble(g_WsMsgHandler->handlers());
}

// Shows the tip only while an answer is awaited outside a fight. It runs in every update of the
// game's connection, so exchange lets it touch the tip only on a change: awaited in a fight it
// stays hidden, and appears once the fight is over.
void Client::coverScreen() {
    const bool isAwaited = g_WsMsgHandler->circle.isShown() && !isInFight();
    if (isAwaited != std::exchange(isCovered_, isAwaited)) gameTip_.setShown(isAwaited);
}

void Client::createStateMachine() {
    auto& machine = *(g_GameStateMachine = std::make_unique<qyGameStateMachine>());
    machine.RegisterState(GameState_Logo, std::make_unique<qyLogoState>());
    machine.RegisterState(GameState_Login, std::make_unique<qyLoginState>());
    machine.RegisterState(GameState_Scene, std::make_unique<qyMainState>());

    machine.addService([](double seconds) { g_HttpMsgHandler->update(seconds); });
    machine.addService([this](double seconds) {
        g_WsMsgHandler->update(seconds);
        coverScreen();  // a fight may have begun or been decided
    });
    // The music's state lives inside the service itself, and the lambda is mutable because update
    // changes it.
    machine.addService([music = qyMusicState()](double seconds) mutable { music.update(seconds); });
    machine.addService([](double) { g_MemMgr.update(); });
    machine.addService([](double) { g_Broadcast->update(); });
    machine.addService([this](double) {
        // Like touches it does nothing while the screen waits for an answer, which would open its window
        // elsewhere.
        const bool isCovered = isCovered_ || g_HttpMsgHandler->circle.isShown();
        // The key is taken before the cover is looked at, so a press made during the wait is
        // dropped and doesn't take effect once the screen is free.
        if (engine::Stage::instance().takeBackKey() && !isCovered) clickBackSDK();
    });

    // Comes last, as the states have to be registered before one can be entered. With autopatch
    // enabled the logo is passed over.
    machine.setStateImmediate(qyGameCore::isAutopatchEnabled() ? GameState_Login : GameState_Logo);
}

// Coming back, the state machine hears of it first. The player is asked to reconnect only inside
// the game and with the connection lost; the login needs no such window.
void Client::onLifecycle(engine::Lifecycle change) {
    if (change == engine::Lifecycle::EnteredBackground) g_GameStateMachine->appDidEnterBackground();
    if (change != engine::Lifecycle::EnteredForeground) return;
    g_GameStateMachine->appWillEnterForeground();
    if (isInGameScene() && !g_WsMsgHandler->isConnected()) g_WsMsgHandler->popReconnectWnd();
}
