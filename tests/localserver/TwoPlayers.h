#pragma once
#include <gmock/gmock.h>

#include "protocol/common/Messages.h"
#include "protocol/login/Messages.h"
#include "tests/localserver/ServerFixture.h"

/// Somebody who has signed in, and hears what the server tells them.
class Visitor {
public:
    Visitor(FreshServer& at, const std::string& name)
        : Visitor(*at.server, at.ticketFor(at.registerAs(name))["Msg"]) {}
    /// Comes back on the ticket of an earlier visit.
    Visitor(LocalServer& server, const Value& with)
        : ticket(with), userId(with["AccountId"].text()), server_(server) {
        line_->send = [this](const std::string& text) {
            heard_.push_back(*readFrame(text));
            const Value strength = heard_.back().body["RetData"]["Formation"]["FV"];
            if (strength.isNumber()) toldStrength_ = strength.number();
        };
        line_->close = [] {};
        ask(MSG_ID::WS_Login_Game_Req, Value::record({{"AccountId", userId}, {"Ticket", ticket["Ticket"]}}));
        ask(MSG_ID::WS_Common_HeartBeat_Req);
    }
    Visitor(const Visitor&) = delete;

    /// Answers the answer's body; notices are kept. Whoever has grown by it knows the new strength at once.
    Value ask(MessageId request, const Value& body = Value::record()) {
        openTo(request);
        const double before = strength();
        server_.game().receive(line_, writeFrame(request, body));
        if (strength() != before) EXPECT_EQ(toldStrength_, strength()) << messageName(request);
        for (auto frame = heard_.begin(); frame != heard_.end(); ++frame) {
            if (frame->id != answerOf(request)) continue;
            const Value answer = frame->body;
            heard_.erase(frame);
            return answer;
        }
        return {};
    }
    /// The same without the way over the line.
    Value handle(MessageId request, const Value& body) {
        openTo(request);
        return server_.game().handle(line_, messageName(request), body);
    }
    /// The bodies of the notices of one kind since the last call.
    std::vector<Value> hear(MessageId notice) {
        std::vector<Value> bodies;
        std::erase_if(heard_, [&](const Frame& frame) {
            if (frame.id != notice) return false;
            bodies.push_back(frame.body);
            return true;
        });
        return bodies;
    }

    /// Closes the connection.
    void leave() { line_.reset(); }

    Role& role() { return *server_.game().findRole(userId); }
    ToldId id() { return role().game.BaseInfo.PlayerId; }

    /// Whether whatever they ask for is open to them.
    bool growsUp = true;
    const Value ticket;
    const std::string userId;

private:
    void openTo(MessageId request) {
        Role* role = growsUp ? server_.game().findRole(userId) : nullptr;
        if (role) ::openTo(*role, request);
    }

    double strength() {
        const Role* role = server_.game().findRole(userId);
        return role ? role->game.Formation.FV : 0;
    }

    LocalServer& server_;
    std::vector<Frame> heard_;
    double toldStrength_ = 0;
    std::shared_ptr<GameSession> line_ = std::make_shared<GameSession>();
};

class TwoPlayersTest : public testing::Test, public FreshServer {
protected:
    Visitor liubei{*this, "liubei"};
    Visitor caocao{*this, "caocao"};
};
