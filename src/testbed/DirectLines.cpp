/*
 * Plays the network between a client and the local server within one process, on a clock that
 * moves only in deliver(). What is to reach the client waits in underWay_ until its due time.
 * Requests are served at once or, after serveLater(), wait in serversWork_, from which deliver()
 * takes one piece a frame. Calls queued for the game connection hold its session weakly, so that
 * they lapse with it.
 */
#include "testbed/DirectLines.h"

#include "gamecore/login/qyLogin.h"
#include "gamecore/net/WaitingCircle.h"
#include "localserver/LocalServer.h"
#include "localserver/Role.h"
#include "platform/Url.h"
#include "protocol/Frame.h"
#include "protocol/login/Messages.h"
#include "testbed/ClientTime.h"
#include "testbed/Traveller.h"
#include "testbed/longTexts.h"
#include "testbed/ownFields.h"

namespace {

/// After which the client's HTTP gives up.
constexpr double kHttpSeconds = 15;

}  // namespace

class DirectLines::Connection : public GameConnection {
public:
    // The lines keep a bare pointer to the connection, which the destructor takes back.
    explicit Connection(DirectLines& lines) : lines_(lines) { lines_.connection_ = this; }
    // Queued calls hold a bare pointer to this connection, so they must go before it does. HTTP
    // answers under way go with them.
    ~Connection() override {
        lines_.connection_ = nullptr;
        lines_.underWay_.clear();
    }

    void connect(const std::string&) override {
        isOpen_ = false;
        lastDue_ = 0;
        session_ = std::make_shared<GameSession>();
        // The session owns the functions below, so a shared pointer in them would keep it alive
        // for ever.
        const std::weak_ptr<GameSession> line = session_;
        session_->send = [this, line](std::string text) {
            if (Abroad::isOn) text = withoutOwnFields(text);
            if (LongTexts::isOn) text = withLongTexts(text);
            later(line, [this, line, text = std::move(text)] {
                if (lines_.beforeAnswer)
                    for (const std::string& other : lines_.beforeAnswer(text)) events.received(other);
                // Receiving a frame may end the connection, so the line is looked at again before
                // each one.
                const auto frames = lines_.insteadOfAnswer ? lines_.insteadOfAnswer(text) : std::vector{text};
                for (const std::string& frame : frames)
                    if (!line.expired()) events.received(frame);
            });
        };
        // Goes through the same queue as the frames, so those sent before the close still arrive
        // first.
        session_->close = [this, line] { later(line, [this] { end(); }); };
        later(line, [this] { lines_.isDown ? end() : open(); });
    }
    bool isOpen() const override { return isOpen_; }
    void send(std::string text) override {
        if (!isOpen_ || !session_ || lines_.isDown) return;
        // Taken out before the frame is recorded, so `sent` holds what the server gets.
        if (LongTexts::isOn) text = withoutFilling(std::move(text));
        lines_.sent.push_back(text);
        if (!lines_.isServedLater_) return serve(text);
        lines_.serversWork_.push_back([this, line = std::weak_ptr(session_), text] {
            if (!line.expired()) serve(text);
        });
    }
    // The client can't send from here on, but hears of the end only when the queued close arrives.
    void close() override {
        isOpen_ = false;
        if (session_) session_->close();
    }
    void tell(std::string frame) {
        if (session_) session_->send(std::move(frame));
    }
    // The session goes before the client is told, since the client may connect again from within
    // that call and the new session must stay.
    void end() {
        isOpen_ = false;
        session_.reset();
        events.closed("the line was cut");
    }

private:
    void serve(const std::string& text) {
        const ServersWork serving;
        if (lines_.beforeRequest)
            for (const std::string& other : lines_.beforeRequest(text))
                lines_.server_.game().receive(session_, other);
        // Taken before the request is served, as isLost() compares it with the role afterwards.
        const Value before = lines_.role();
        lines_.server_.game().receive(session_, text);
        if (!lines_.isLost(before)) return;
        session_.reset();
        // Put off to a later delivery, since this may run inside the client's own send().
        lines_.after(0, [this] { end(); });
    }
    /// In the order of sending. Nothing of an earlier connection arrives.
    void later(const std::weak_ptr<GameSession>& line, std::function<void()> call) {
        // Never due before the frame sent earlier: if one sent at 10 is due at 15, the next with a
        // delay of 0.1 is raised from 10.1 to 15.
        lastDue_ = std::max(lastDue_, lines_.now_ + lines_.newDelay());
        lines_.after(lastDue_ - lines_.now_, [line, call = std::move(call)] {
            if (!line.expired()) call();
        });
    }
    void open() {
        isOpen_ = true;
        events.opened();
    }

    DirectLines& lines_;
    std::shared_ptr<GameSession> session_;
    bool isOpen_ = false;
    double lastDue_ = 0;
};

Lines DirectLines::connect() {
    const auto http = [this](const std::string& address, const std::optional<std::string>& form,
                             const qyHttpMsgHandler::Answered& answered) {
        // Each request draws its own delay, so unlike game frames, HTTP answers may overtake one
        // another.
        after(newDelay(), [=, this] {
            const auto url = platform::parseUrl(address);
            if (isDown || !url) return answered(std::nullopt);
            // Without a question mark the position is npos, and substr(0, question) below still
            // gives the whole path.
            const std::size_t question = url->target.find('?');
            const std::string query = question == std::string::npos ? "" : url->target.substr(question + 1);
            // The block ends the server's share of the time before the client handles the answer.
            const std::string body = [&] {
                const ServersWork serving;
                return server_.http(url->target.substr(0, question), platform::decodeForm(query),
                                    form.value_or(""));
            }();
            // The server has done its work by now; only the answer is lost, and the flag holds for
            // one request.
            if (std::exchange(server_.game().test.dropNext, false))
                return after(kHttpSeconds, [=] { answered(std::nullopt); });
            answered(server_.game().test.spoil(LongTexts::isOn ? withLongTexts(body) : body));
        });
    };
    return {"http://local", http, std::make_unique<Connection>(*this), [this] { deliver(); }};
}

void DirectLines::cut() {
    if (connection_) connection_->close();
}

void DirectLines::tell(std::string frame) {
    if (connection_) connection_->tell(std::move(frame));
}

void DirectLines::setQuality(const LineQuality& quality) {
    quality_ = quality;
    chance_.seed(quality.seed);
}

// Also catches the work that the server itself puts off, and counts its time as the server's.
void DirectLines::serveLater() {
    isServedLater_ = true;
    server_.game().later = [this](std::function<void()> work) {
        serversWork_.push_back([work = std::move(work)] {
            const ServersWork working;
            work();
        });
    };
}

bool DirectLines::isUnderWay() const {
    return !underWay_.empty() || !serversWork_.empty() || (connection_ && !connection_->isOpen());
}

bool DirectLines::isOverdue() const {
    constexpr double kBlink = 0.2;
    return std::ranges::any_of(
        underWay_, [this](const Arrival& arrival) { return now_ - arrival.sent > NET_TIMEOUT - kBlink; });
}

// Without a rule for lost answers the result is nothing, which spares the copying and makes
// isLost() say no at once.
Value DirectLines::role() const {
    const Role* role = quality_.losesAnswerTo ? server_.game().findRole(g_Login->accountId.text()) : nullptr;
    return role ? role->document() : Value();
}

bool DirectLines::isLost(const Value& before) {
    if (before.isNothing() || before == role()) return false;
    const auto frame = readFrame(sent.back());
    return frame && frame->id != MSG_ID::WS_Login_Game_Req && quality_.losesAnswerTo(frame->id);
}

void DirectLines::after(double seconds, std::function<void()> call) {
    underWay_.push_back({now_, now_ + seconds, std::move(call)});
}

// Draws no number for a probability of 0, so unused troubles don't shift the random sequence of a
// seed.
bool DirectLines::happens(double probability) {
    return probability > 0 && std::uniform_real_distribution(0.0, 1.0)(chance_) < probability;
}

// A late answer takes lateSeconds in place of the usual delay. Otherwise a delay of 0.1 with a
// jitter of 0.2 gives 0.1 to 0.3.
double DirectLines::newDelay() {
    if (happens(quality_.lateShare)) return quality_.lateSeconds;
    return quality_.delay + quality_.jitter * std::uniform_real_distribution(0.0, 1.0)(chance_);
}

void DirectLines::deliver() {
    now_ += Traveller::kFrame;
    // Spreads the cuts evenly over time: with frames of 0.05 seconds and 20 seconds between cuts,
    // the chance is 0.0025 a frame, or one in 400 frames.
    const bool isCut = quality_.secondsBetweenCuts > 0 && connection_ && connection_->isOpen() &&
                       happens(Traveller::kFrame / quality_.secondsBetweenCuts);
    if (isCut) connection_->end();
    // Moves what has come due to the back; being stable, it keeps the order of sending.
    const auto due = std::ranges::stable_partition(
        underWay_, [this](const Arrival& arrival) { return arrival.due > now_; });
    // Moved out before any call is made, because the calls may add to underWay_ or clear it.
    std::vector<Arrival> arrived(std::move_iterator(due.begin()), std::move_iterator(due.end()));
    underWay_.erase(due.begin(), due.end());
    for (const Arrival& arrival : arrived) arrival.call();
    if (serversWork_.empty()) return;
    // Taken off the queue before it runs; what it adds waits for a later frame.
    const auto work = std::move(serversWork_.front());
    serversWork_.pop_front();
    work();
}
