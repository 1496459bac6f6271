/*
 * Connects the network loop to the local server: HTTP exchanges are answered through it, and each
 * WebSocket peer gets a game session that lives until the peer closes. Slow hashing runs beside
 * the loop, while the server itself is called on it.
 */
#include "localserver/LocalWebServer.h"

LocalWebServer::LocalWebServer(platform::NetworkLoop& loop, LocalServer& server, int port)
    : loop_(loop), server_(server), web_(loop, events(), port) {
    // The port is known only once the web server has been built, which matters when port 0 was
    // asked for.
    server_.setGamePort(web_.port());
    server_.game().later = [this](std::function<void()> work) {
        loop_.after(0, [this, work = std::move(work)] {
            const auto watched = watch();
            work();
        });
    };
}

// Without a delay the call runs at once, before this returns.
void LocalWebServer::later(std::function<void()> call) {
    const double delay = server_.game().test.delay;
    if (delay > 0) {
        loop_.after(delay, std::move(call));
    } else {
        call();
    }
}

platform::WebServerEvents LocalWebServer::events() {
    return {.requested =
                [this](const Exchange& exchange) {
                    answer(exchange, std::make_shared<Passwords>(server_.passwordCost()));
                },
            .connected = [this](const Peer& peer) { connect(peer); },
            .received =
                [this](const Peer& peer, const std::string& text) {
                    // A copy of the pointer, which keeps the session alive even if its entry is
                    // erased while the frame is handled.
                    const auto session = sessions_[peer.get()];
                    const auto watched = watch();
                    server_.game().receive(session, text);
                },
            .closed = [this](const Peer& peer) { sessions_.erase(peer.get()); }};
}

void LocalWebServer::answer(const Exchange& exchange, const std::shared_ptr<Passwords>& passwords) {
    // Who has given up asks again, and would wait behind all who have.
    if (exchange->isGone()) return;
    const auto watched = watch();
    const auto answered = server_.http(exchange->path, exchange->query, exchange->body, *passwords);
    // No answer means that hashes are needed. They are made beside the loop, then this method runs
    // again on it with the same passwords and gets further.
    if (!answered)
        return loop_.beside(
            [exchange, passwords] {
                if (!exchange->isGone()) passwords->makeHashes();
            },
            [this, exchange, passwords] { answer(exchange, passwords); });
    auto body = server_.game().test.spoil(*answered);
    // An exchange that is let go drops its connection.
    if (body) later([exchange, body = std::move(*body)] { exchange->answer(body); });
}

void LocalWebServer::connect(const Peer& peer) {
    // The session holds its peer weakly, so it doesn't keep a closed connection alive, and a
    // delayed text whose peer is gone is dropped.
    const std::weak_ptr<platform::WebSocketPeer> line = peer;
    const auto session = std::make_shared<GameSession>();
    session->send = [this, line](std::string text) {
        later([line, text = std::move(text)] {
            if (const auto open = line.lock()) open->send(text);
        });
    };
    session->close = [line] {
        if (const auto open = line.lock()) open->close();
    };
    sessions_[peer.get()] = session;
}
