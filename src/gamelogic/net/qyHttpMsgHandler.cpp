/*
 * Sends messages and forms over HTTP and passes each answer to the handler registered for it.
 * `run` enters a request in `underWay_`, starts the waiting circle and sends; the answer is
 * followed up only while its entry is still there. Erasing an entry is therefore how a request is
 * cancelled. Message answers go through `handlerMsg` to `answers`, those to forms through
 * `handlerPostMsg` to `agreed` or `refused`. Reports bypass the list and the circle.
 */
#include "gamelogic/net/qyHttpMsgHandler.h"

#include "base/data/Json.h"
#include "base/text/texts.h"
#include "engine/Faults.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/scene/whereabouts.h"
#include "platform/Clock.h"
#include "platform/HttpClient.h"
#include "platform/Log.h"
#include "platform/Url.h"
#include "protocol/Envelope.h"
#include "protocol/Messages.h"
#include "protocol/WireIds.h"

std::unique_ptr<qyHttpMsgHandler> g_HttpMsgHandler;

namespace {

/// An answer whose handler takes longer holds up the frame for all to see.
constexpr double kSlowSeconds = 1;
constexpr int kClientIsOutdated = 10031;
constexpr int kRefused = 21000;
constexpr std::string_view kAtLoginServer = "login server", kAtAccountPlatform = "account platform";

std::optional<Value> readTable(const std::string& text) {
    auto answer = readJson(text);
    if (answer && answer->isTable()) return answer;
    platform::logWarning("An HTTP answer of {} bytes is no message", text.size());
    return std::nullopt;
}

template <class Handlers, class Key, class... Args>
void callIfThere(const Handlers& handlers, Key key, const Args&... args) {
    // A key without a handler is passed over in silence.
    if (const auto handler = handlers.find(key); handler != handlers.end()) handler->second(args...);
}

}  // namespace

void qyHttpMsgHandler::packMsg(const Value& msg, MessageId id, const std::string& address,
                               const Value& call) {
    if (address.empty()) {
        platform::logWarning("{} has no address to go to", messageName(id));
        return;
    }
    // Notes where the player is at the moment of asking, as they may be elsewhere when the answer
    // comes.
    Value noted = call;
    noted.set(kPlace, wherePlayerIs());
    run(messageName(id), address + platform::percentEncode(writeEnvelope(id, msg)), std::nullopt,
        [this](const std::string& text) { handlerMsg(text); }, {.call = std::move(noted)});
}

void qyHttpMsgHandler::sendMsg(const std::string& address) {
    run(kAtLoginServer, address, std::nullopt, [this](const std::string& text) { handlerMsg(text); });
}

void qyHttpMsgHandler::sendPostMsg(const std::string& address, const std::string& form, EPostKind kind) {
    const Read read = [this, kind](const std::string& text) { handlerPostMsg(text, kind); };
    if (kind != E_QY_REPORT) return run(kAtAccountPlatform, address, form, read);
    // With no entry in `underWay_`, a report neither ends another errand nor can be ended by
    // `forget`.
    send_(address, form, [this, read](const std::optional<std::string>& body) { take(body, read); });
}

void qyHttpMsgHandler::update(double dt) {
    circle.update(dt);  // The request goes on, and says so itself when it fails.
}

void qyHttpMsgHandler::run(std::string_view errand, const std::string& address,
                           const std::optional<std::string>& form, const Read& read, AnswerInHand asked) {
    // Address and form together identify a request. A message is part of its address, so the same
    // message with other contents is a different request.
    const auto same = std::ranges::find_if(
        underWay_, [&](const auto& sent) { return sent->address == address && sent->form == form; });
    if (same != underWay_.end()) {
        // Whoever asks again because the answer is slow waits for the same one.
        circle.end(std::exchange((*same)->wait, circle.begin()));
        (*same)->asked = std::move(asked);
        return;
    }
    // A different request for the same errand replaces the earlier one, whose answer then finds no
    // entry. `errand` is only a view, so its text must outlive the entry.
    forgetIf([errand](const UnderWay& sent) { return sent.errand == errand; });
    underWay_.push_back(std::make_shared<UnderWay>(errand, address, form, circle.begin(), std::move(asked)));
    // The callback holds the entry weakly; a strong pointer would keep it alive after `forgetIf`
    // and let a cancelled answer through.
    const std::weak_ptr<UnderWay> sent = underWay_.back();
    send_(address, form, [this, sent, read](const std::optional<std::string>& body) {
        const auto answered = sent.lock();
        if (!answered) return;
        // Must be read before `forgetIf` ends this wait, or every answer would seem late.
        answered->asked.isLate = !circle.isWaiting(answered->wait);
        // The entry goes before the handler runs, so that a handler which sends the same request
        // again starts a new one instead of joining this finished one. `answered` keeps the entry
        // alive meanwhile.
        forgetIf([&](const UnderWay& other) { return &other == answered.get(); });
        // What was asked is in hand just while the handler runs, and is emptied afterwards so that
        // later code doesn't find an old call.
        takeInHand(answered->asked);
        engine::survives([&] { take(body, read); });
        takeInHand({});
    });
}

// No body means that no answer arrived; an empty body is still passed on to be read.
void qyHttpMsgHandler::take(const std::optional<std::string>& body, const Read& read) const {
    if (!body) return tellOutOfReach();
    engine::survives([&] { read(*body); });
}

void qyHttpMsgHandler::forget() {
    forgetIf([](const UnderWay&) { return true; });
}

void qyHttpMsgHandler::forget(MessageId id) {
    forgetIf([id](const UnderWay& sent) { return sent.errand == messageName(id); });
}

void qyHttpMsgHandler::forgetIf(const std::function<bool(const UnderWay&)>& isOver) {
    std::erase_if(underWay_, [&](const auto& sent) {
        if (!isOver(*sent)) return false;
        // Each wait ends together with its entry, or the circle would go on waiting for an answer
        // that nobody takes.
        circle.end(sent->wait);
        return true;
    });
}

void qyHttpMsgHandler::tellOutOfReach() const {
    g_Bubble.bubbleInfo(texts::ServerOutOfReach);
    if (unanswered) unanswered();
}

void qyHttpMsgHandler::handlerMsg(const std::string& text) {
    const auto read = readTable(text);
    if (!read) return tellOutOfReach();
    const Value answer = mapMsg(*read);
    // A readable table without a header gets a message of its own, and `unanswered` isn't called
    // for it.
    if (!answer.has("Header")) return g_Bubble.bubbleInfo(kClientIsOutdated);
    processMsg(readMessageId(answer["Header"]["MsgID"]), answer["Msg"]);
}

void qyHttpMsgHandler::processMsg(MessageId id, const Value& msg) {
    platform::logDebug("{}", messageName(id));
    // Measures the handler alone, not the time on the network.
    const double begun = os_timenow();
    callIfThere(answers, id, msg);
    const double seconds = os_timenow() - begun;
    if (seconds > kSlowSeconds) platform::logWarning("{} took {:.1f} s", messageName(id), seconds);
}

void qyHttpMsgHandler::handlerPostMsg(const std::string& text, EPostKind kind) {
    const auto answer = readTable(text);
    // A form's answer needs a status, and the text "0" is the one that means agreement. Reports
    // fail without a bubble here.
    if (!answer || !answer->has("status")) {
        if (kind != E_QY_REPORT) g_Bubble.bubbleInfo(texts::ServerOutOfReach);
        return;
    }
    if ((*answer)["status"].text() == "0") return callIfThere(agreed, kind, (*answer)["data"]);
    callIfThere(refused, kind);
    const std::string reason = (*answer)["message"].text();
    // The server's own reason goes before the general text. For a report it is shown too, but
    // without a reason a report stays silent.
    if (!reason.empty())
        g_Bubble.bubbleInfo(reason);
    else if (kind != E_QY_REPORT)
        g_Bubble.bubbleInfo(kRefused);
}

qyHttpMsgHandler::Send sendWith(platform::HttpClient& client) {
    // The client is held by reference and has to outlive the returned function.
    return [&client](const std::string& address, const std::optional<std::string>& form,
                     qyHttpMsgHandler::Answered answered) {
        const auto pass = [answered = std::move(answered),
                           isForm = form.has_value()](const platform::HttpAnswer& answer) {
            // A form may be refused by the status code too; why stands in the body.
            const bool hasArrived = answer.succeeded() || (isForm && !answer.body.empty());
            // A form refused with status 400 and a body is passed on to be read, while a GET with
            // the same answer counts as not arrived.
            answered(hasArrived ? std::optional(answer.body) : std::nullopt);
        };
        if (form) {
            client.postForm(address, *form, pass);
        } else {
            client.get(address, pass);
        }
    };
}
