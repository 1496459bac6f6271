#include "gamecore/net/qyWsMsgHandler.h"

#include <algorithm>

#include "engine/Faults.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/net/GameConnection.h"
#include "gamecore/net/MessageHandlers.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/WireIds.h"
#include "protocol/chat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/login/Messages.h"

std::unique_ptr<qyWsMsgHandler> g_WsMsgHandler;

namespace {

constexpr double kHeartBeatSeconds = 10;
/// A line is dead when a heart beat has stayed unanswered for so long, or anything else for much longer: the
/// answer to the game login holds all that the player has.
constexpr double kDeadSeconds = 15, kLongestAnswer = 40;
/// Pauses before trying to connect again; from the last one on the player is told.
constexpr double kReconnectPauses[] = {0.5, 2, 4};
/// Of a request for whose answer nobody waits.
constexpr int kUncovered = 0;

/// The player waits for the answer, to go somewhere by it.
bool leadsSomewhere(const Value& call) {
    return std::ranges::any_of(call.members(), [](const auto& argument) {
        return staysHere(argument.first) && argument.second.truth();
    });
}

/// It is of no use later.
bool isHeartBeat(MessageId id) {
    return id == MSG_ID::WS_Common_HeartBeat_Req || id == MSG_ID::WS_LegionWar_FightingHeartBeat_Req;
}

/// Noted with a request beside its arguments and the player's place: the frame.
constexpr std::string_view kMoment = "moment";

bool isCalledWith(const Value& arguments, Value noted) {
    noted.remove(kPlace);
    noted.remove(kMoment);
    return noted.members() == arguments.members();
}

/// Frames so far.
std::int64_t moment = 0;

/// The newest request of that kind.
auto newestOf(auto& waiting, MessageId id) {
    return std::ranges::find_if(waiting.rbegin(), waiting.rend(),
                                [=](const auto& request) { return request.request == id; });
}

/// What is under way and serves this request as well, or has to be over first. Who asks again because the
/// answer is slow waits for the same one.
auto findInTheWay(auto& waiting, MessageId id, const std::string& text, const Value& call,
                  const std::function<bool(MessageId, MessageId)>& waitsFor) {
    const auto isSame = [&](const auto& request) {
        return request.text == text && request.circle != kUncovered && isCalledWith(call, request.call);
    };
    auto found = std::ranges::find_if(waiting, isSame);
    if (isReplacedByNext(id)) {
        const auto newest = newestOf(waiting, id);
        found = newest != waiting.rend() && isSame(*newest) ? newest.base() - 1 : waiting.end();
    }
    if (found != waiting.end() || !waitsFor) return found;
    return std::ranges::find_if(waiting, [&](const auto& other) { return waitsFor(id, other.request); });
}

/// Whether a newer question of its kind, about something else, is under way: the player has gone on.
bool isOutdated(auto& waiting, const auto& answered) {
    if (!isReplacedByNext(answered.request)) return false;
    const auto newest = newestOf(waiting, answered.request);
    if (newest == waiting.rend() || newest->text == answered.text) return false;
    // Questions that are asked at one go belong together.
    return !(newest->call[kMoment] == answered.call[kMoment]) || !onlyReads(answered.request);
}

/// A caller who hands over the whole request needs no such step.
bool lacksItsFilling(MessageId id, const Value& request) {
    const auto& added = requestInfo(id).added;
    return !added.empty() && std::ranges::none_of(added, [&](auto field) { return request.has(field); });
}

}  // namespace

qyWsMsgHandler::qyWsMsgHandler(std::unique_ptr<GameConnection> connection)
    : connection_(std::move(connection)), handlers_(std::make_unique<MessageHandlers>()) {
    // A fault in a handler mustn't take the connection with it.
    connection_->events = {
        [this] { engine::survives([&] { onOpened(); }); },
        [this](const std::string& text) { engine::survives([&] { onReceived(text); }); },
        [this](const std::string& reason) { engine::survives([&] { onClosed(reason); }); }};
}

qyWsMsgHandler::~qyWsMsgHandler() = default;

void qyWsMsgHandler::ask(const UnsentRequest& request, Cover cover) {
    if (!handlers_->mayGo || handlers_->mayGo(request)) send(request, cover);
}

void qyWsMsgHandler::WS_Chat_SendReq(const Value& record) { ask(request::WS_Chat_Send(record)); }

void qyWsMsgHandler::send(const UnsentRequest& request, Cover cover) {
    if (request.id == MessageId::None) return;
    lastCalls_[request.id] = request.arguments.isRecord() ? request.arguments : Value::record();
    const Value fields = complete(request);
    if (!fields.isNothing()) wsPackMsg(fields, request.id, cover);
}

Value qyWsMsgHandler::complete(const UnsentRequest& request) const {
    Value fields = request.fields();
    const auto prepare = handlers_->before.find(request.id);
    if (prepare != handlers_->before.end() && !prepare->second(fields, request.arguments)) return {};
    if (prepare == handlers_->before.end() && lacksItsFilling(request.id, fields))
        platform::logWarning("{} goes without the step that fills it in", messageName(request.id));
    if (requestInfo(request.id).isSigned && handlers_->sign) fields.set("Sign", handlers_->sign(fields));
    return fields;
}

const Value& qyWsMsgHandler::lastCall(MessageId request) const {
    return answered_ && answered_->request == request ? answered_->call : newestCall(request);
}

const Value& qyWsMsgHandler::newestCall(MessageId request) const {
    static const Value none;
    const auto found = lastCalls_.find(request);
    return found == lastCalls_.end() ? none : found->second;
}

void qyWsMsgHandler::wsPackMsg(const Value& record, MessageId id, Cover cover) {
    std::string text = writeFrame(id, record.isRecord() ? record : Value::record());
    const bool letIn = connection_->isOpen() && (signedIn_ || id == MSG_ID::WS_Login_Game_Req);
    const bool isAwaited =
        requestInfo(id).isQuiet ? leadsSomewhere(newestCall(id)) : isAskedByTap() || !onlyReads(id);
    const bool covers = cover == Cover::Screen && isAwaited;
    const auto inTheWay =
        covers ? findInTheWay(waiting_, id, text, newestCall(id), handlers_->waitsFor) : waiting_.end();
    if (inTheWay != waiting_.end()) {
        circle.end(std::exchange(inTheWay->circle, circle.begin()));
        if (inTheWay->text == text) notePlace(*inTheWay);
        // Only the result of a battle, which the server takes once, goes out until it is answered.
        if (letIn && requestInfo(id).isSigned) connection_->send(std::move(text));
        return;
    }
    // Who asks for news while the line is broken gets them when it is back.
    const bool isNews =
        isPlaying() && !isHeartBeat(id) && !std::ranges::count(waiting_, text, &Waiting::text);
    if (!letIn && !covers && !isNews)
        return platform::logInfo("{} is dropped: not connected", messageName(id));

    Value call = newestCall(id);
    call.set(kMoment, moment);
    // The game login belongs to the way in, which covers the screen already.
    const bool isWayIn = id == MSG_ID::WS_Login_Game_Req && wayIn_ != 0;
    const int wait = !covers ? kUncovered : isWayIn ? wayIn_ : circle.begin();
    waiting_.push_back({id, wait, text, letIn, std::move(call)});
    notePlace(waiting_.back());
    waiting_.back().isUnawaited = cover == Cover::Nothing || (onlyReads(id) && !isAskedByTap());
    if (letIn) connection_->send(std::move(text));
}

void qyWsMsgHandler::notePlace(Waiting& request) const {
    if (handlers_->place) request.call.set(kPlace, handlers_->place());
    request.isOfThisFrame = true;
}

/// Who waited for an answer also waits for what its steps ask for.
bool qyWsMsgHandler::isAskedByTap() const {
    return isHearing_ || answered_ ? answered_ && !isAnswerLate() : !movesByItself();
}

void qyWsMsgHandler::wsConnect() {
    if (!isPlaying() && !circle.isWaiting(wayIn_)) wayIn_ = circle.begin();
    // Who taps again while it takes long waits on for the same.
    if (std::exchange(headingFor_, wsUrl) == wsUrl) return;
    signedIn_ = false;
    hasLeft_ = false;
    untilReconnect_ = 0;
    connection_->connect(wsUrl);
}

void qyWsMsgHandler::disconnect() {
    for (const Waiting& request : std::exchange(waiting_, {})) circle.end(request.circle);
    endWayIn();
    signedIn_ = false;
    hasLeft_ = true;
    untilReconnect_ = 0;
    connection_->close();
}

void qyWsMsgHandler::endWayIn() {
    headingFor_.reset();
    circle.end(std::exchange(wayIn_, 0));
}

bool qyWsMsgHandler::isUndecided(MessageId request) const {
    return !signedIn_ || std::ranges::count(waiting_, request, &Waiting::request) > 0;
}

bool qyWsMsgHandler::isConnected() const { return connection_->isOpen(); }

void qyWsMsgHandler::popReconnectWnd() {
    if (handlers_->reconnectWindow) handlers_->reconnectWindow();
}

bool qyWsMsgHandler::isPlaying() const { return handlers_->isPlaying && handlers_->isPlaying(); }

void qyWsMsgHandler::onOpened() {
    heartPackCheckback = true;
    sinceHeartBeat_ = 0;
    if (std::exchange(needLoginReq, false)) {
        ask({MSG_ID::WS_Login_Game_Req});
    } else {
        onSignedIn();
    }
}

void qyWsMsgHandler::onSignedIn() {
    signedIn_ = true;
    needLoginReq = false;
    endWayIn();
    reconnects_ = 0;
    for (Waiting& request : waiting_) {
        if (!std::exchange(request.isSent, true)) connection_->send(request.text);
    }
}

void qyWsMsgHandler::onReceived(const std::string& text) {
    auto frame = readFrame(text);
    if (!frame || hasLeft_) return;
    tidy(*frame);
    heartPackCheckback = true;  // a refusal is a sign of life, too
    answered_ = release(frame->id);
    isHearing_ = true;
    engine::survives([&] { handle(*frame); });
    isHearing_ = false;
    answered_.reset();
    takeInHand({});
}

void qyWsMsgHandler::handle(const Frame& frame) {
    if (frame.id == MSG_ID::WS_Login_Game_Ack) endWayIn();  // whatever it says
    lastRecvMsgId = frame.id;
    if (frame.body["RetCode"].truth()) {  // some servers tell of each success, too: 0
        fail(frame.id);
        if (handlers_->error) handlers_->error(frame.body);
        return;
    }
    if (frame.id == MSG_ID::WS_Login_Game_Ack) onSignedIn();
    if (!signedIn_) return platform::logWarning("{} comes before the game login", messageName(frame.id));
    if (answered_ && isOutdated(waiting_, *answered_))
        return platform::logDebug("{} comes too late", messageName(frame.id));
    const auto handler = handlers_->answers.find(frame.id);
    if (handler == handlers_->answers.end()) {
        platform::logWarning("Nobody handles {}", messageName(frame.id));
        return;
    }
    platform::logDebug("{}", messageName(frame.id));
    handler->second(frame.body);
}

std::optional<qyWsMsgHandler::Waiting> qyWsMsgHandler::release(MessageId answer) {
    const auto found = std::ranges::find_if(
        waiting_, [=](const Waiting& request) { return request.isSent && answers(answer, request.request); });
    if (found == waiting_.end()) return std::nullopt;
    const Waiting request = std::move(*found);
    waiting_.erase(found);
    takeInHand(AnswerInHand{request.call, !circle.isWaiting(request.circle), request.isUnawaited});
    circle.end(request.circle);
    return request;
}

bool qyWsMsgHandler::hasGivenUp(const Waiting& request) const {
    return request.circle != kUncovered && !circle.isWaiting(request.circle);
}

void qyWsMsgHandler::tellUnanswered() {
    if (handlers_->unanswered) handlers_->unanswered();
}

void qyWsMsgHandler::fail(MessageId answer) {
    if (const auto failed = handlers_->failed.find(answer); failed != handlers_->failed.end())
        failed->second();
}

bool qyWsMsgHandler::giveUp(const std::function<bool(const Waiting&)>& isLost) {
    std::vector<Waiting> lost;
    std::ranges::copy_if(waiting_, std::back_inserter(lost), isLost);
    std::erase_if(waiting_, isLost);
    for (const Waiting& request : lost) {
        circle.end(request.circle);
        answered_ = request;
        takeInHand(AnswerInHand{request.call, true});
        fail(answerOf(request.request));
        if (handlers_->lost) handlers_->lost(answerOf(request.request));
    }
    answered_.reset();
    takeInHand({});
    return !lost.empty();
}

void qyWsMsgHandler::onClosed(const std::string& reason) {
    if (hasLeft_) return;
    platform::logInfo("The game server's connection closed: {}", reason);
    const bool wasSignedIn = std::exchange(signedIn_, false);
    endWayIn();
    // What only reads goes out again. Of all else nobody knows whether the server saw it; signing in again
    // brings the effects.
    std::erase_if(waiting_, [](const Waiting& request) {
        return request.isSent && request.circle == kUncovered && !onlyReads(request.request);
    });
    for (Waiting& request : waiting_) {
        if (!isPlaying() || !request.isSent || !onlyReads(request.request)) continue;
        if (hasGivenUp(request)) request.circle = kUncovered;
        request.isSent = false;
    }
    giveUp([](const Waiting& request) { return request.isSent; });
    if (isPlaying()) {
        reconnect();
    } else if (!wasSignedIn) {
        popReconnectWnd();
    }
}

void qyWsMsgHandler::reconnect() {
    const int quietTries = std::ssize(kReconnectPauses);
    untilReconnect_ = kReconnectPauses[std::min(reconnects_, quietTries - 1)];
    if (reconnects_++ >= quietTries) popReconnectWnd();
}

void qyWsMsgHandler::update(double dt) {
    // A late answer counts whenever it comes, but is the line still alive?
    if (circle.update(dt) && heartPackCheckback)
        sinceHeartBeat_ = std::max(sinceHeartBeat_, kHeartBeatSeconds);
    const bool isOnItsWay = headingFor_.has_value();
    if (!isOnItsWay &&
        giveUp([this](const Waiting& request) { return !request.isSent && hasGivenUp(request); }))
        tellUnanswered();
    ++moment;
    for (Waiting& request : waiting_) {
        request.seconds += dt;
        // What the same tap opened after the request belongs to the place, too.
        if (request.isOfThisFrame) notePlace(request);
        request.isOfThisFrame = false;
    }
    const auto isOverdue = [](const Waiting& request) {
        return request.isSent && request.seconds > kLongestAnswer;
    };
    std::erase_if(waiting_,
                  [&](const Waiting& request) { return request.circle == kUncovered && isOverdue(request); });
    if (std::ranges::any_of(waiting_, isOverdue) && connection_->isOpen()) connection_->close();
    if (isPlaying()) keepAlive(dt);
}

void qyWsMsgHandler::keepAlive(double dt) {
    if (untilReconnect_ > 0) {
        untilReconnect_ -= dt;
        if (untilReconnect_ > 0) return;
        needLoginReq = true;
        wsConnect();
    }
    if (!connection_->isOpen() || !signedIn_) return;
    if (needLoginReq) return connection_->close();  // Servers let players in on a new line.
    sinceHeartBeat_ += dt;
    if (!heartPackCheckback) {
        if (sinceHeartBeat_ >= kDeadSeconds) connection_->close();
        return;
    }
    if (sinceHeartBeat_ < kHeartBeatSeconds) return;
    sinceHeartBeat_ = 0;
    heartPackCheckback = false;
    ask({MSG_ID::WS_Common_HeartBeat_Req});
}
