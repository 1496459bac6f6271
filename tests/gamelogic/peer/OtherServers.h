#pragma once
#include <boost/json/value.hpp>
#include <deque>
#include <map>

#include "gamelogic/state/Client.h"

/// An account platform, a login, an area, a report and a game server as somebody else would write them. They
/// share nothing with the local ones: texts come in and go out. What they tell stands in told.json, where
/// "id:1001" is an id, "now" the time, "asked:LevelId" what the request has there and "won" the levels that
/// were won.
class OtherServers {
public:
    enum class Ids { Numbers, LongNumbers, LongTexts, Words };
    struct Ways {
        Ids ids{};
        /// What this operator has numbers of its own for. Messages without one go by their names.
        std::map<std::string, int> numbers = {};
        /// Files with answers that go before those of told.json, the first one first.
        std::vector<std::string> tells = {};
        /// Each answer has a code, 0 where nothing is refused.
        bool tellsSuccess = false;
    };
    explicit OtherServers(Ways ways);

    /// For one client, which mustn't outlive this.
    Lines connect();

    /// The whole body of the next answer to a request; the answer may have a name of its own.
    struct Answer {
        boost::json::value body;
        std::string name = {};
    };
    std::map<std::string, Answer> next;
    /// As if the game server had thought of it.
    void tell(std::string_view name, const boost::json::value& body);
    void breakLine();

    /// What stands for a message on the wire.
    boost::json::value idOf(std::string_view name) const;
    int numberOf(std::string_view name, int usual) const;

    /// Paths and messages, in order.
    std::vector<std::string> heard;
    /// What was asked in a way that no server would take.
    std::vector<std::string> refused;
    /// The body of the latest request of that name.
    boost::json::object asked(const std::string& request) const { return asked_.at(request).as_object(); }
    /// As answers have it.
    boost::json::value told(std::string_view name) const;
    std::size_t levelsWon() const { return won_.size(); }
    int logins() const { return static_cast<int>(std::ranges::count(heard, "WS_Login_Game_Req")); }

private:
    class Line;
    using Json = boost::json::value;

    std::string account(std::string_view path, const std::string& form);
    std::string message(std::string_view query);
    std::string envelope(std::string_view answer, const Json& msg) const;
    void serve(std::string_view frame);
    Json answerTo(const std::string& request, const boost::json::object& body);
    void fillIn(Json& answer, const boost::json::object& asked) const;
    std::string frame(std::string_view name, const Json& body) const;
    std::string nameOf(const Json& id) const;
    void check(std::string_view what, bool isRight);
    void checkWhoComes(const boost::json::object& body);
    void checkSignature(const std::string& request, const boost::json::object& body);

    Ways ways_;
    std::vector<std::string> told_;
    std::map<std::string, Json> asked_;
    boost::json::array won_;
    Line* line_ = nullptr;
    std::deque<std::function<void()>> underWay_;
};
