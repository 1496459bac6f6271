/*
 * Keeps one WebSocketSession at a time and sets time limits on its opening and closing. Timers are
 * never cancelled: each holds its own session weakly, so it can't hit a later one, and `giveUp`
 * leaves an open session alone.
 */
#include "platform/WebSocketClient.h"

#include "platform/WebSocketSession.h"

namespace platform {
namespace {

constexpr double kSecondsToOpen = 15;
/// A peer that is gone won't say good-bye.
constexpr double kSecondsToClose = 3;

}  // namespace

WebSocketClient::WebSocketClient(NetworkLoop& loop, WebSocketEvents events)
    : loop_(loop), events_(std::move(events)) {}

WebSocketClient::~WebSocketClient() {
    if (session_) session_->abandon();
}

void WebSocketClient::connect(std::string_view address) {
    if (session_) session_->abandon();
    const auto url = parseUrl(address);
    // Made even for a bad address, so that `closed` comes through the session and from the loop,
    // not from within `connect`.
    session_ = std::make_shared<WebSocketSession>(NetStream(loop_, url.value_or(Url())), events_);
    if (!url) return giveUpIn(0, "no valid address");
    session_->open(*url);
    giveUpIn(kSecondsToOpen, "it took too long");
}

bool WebSocketClient::isOpen() const { return session_ && session_->isOpen(); }

void WebSocketClient::send(std::string text) {
    if (session_) session_->send(std::move(text));
}

void WebSocketClient::close() {
    if (!session_) return;
    session_->close();
    giveUpIn(kSecondsToClose, "the server didn't answer");
}

void WebSocketClient::giveUpIn(double seconds, std::string reason) {
    loop_.after(seconds, [late = std::weak_ptr(session_), reason = std::move(reason)] {
        if (const auto session = late.lock()) session->giveUp(reason);
    });
}

}  // namespace platform
