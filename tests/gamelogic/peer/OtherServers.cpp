/*
 * Answers the client's HTTP requests and its game line with texts from JSON files. A request is
 * read, noted in heard and checked at once, but its answer waits in underWay_ until the client
 * calls deliver. Checks that fail don't stop anything; they gather in refused, which a test has to
 * look at. Answers are looked up by told(), completed by fillIn() and, for the game server,
 * wrapped by answerTo(), unless a test has planned another in next.
 */
#include "tests/gamelogic/peer/OtherServers.h"

#include <boost/algorithm/string/replace.hpp>
#include <boost/json.hpp>
#include <boost/url.hpp>
#include <regex>

#include "base/util/ClientSettings.h"
#include "platform/Clock.h"
#include "platform/Digest.h"
#include "platform/Files.h"

namespace json = boost::json;

namespace {

/// The digits of a number, or the text.
std::string plain(const json::value& value) {
    // Serialising a text would put quotes around it.
    return value.is_string() ? std::string(value.as_string()) : json::serialize(value);
}

/// As signatures have it.
std::string brief(const json::value& value) {
    // Fourteen significant digits: 0.5 stays 0.5, while the long id 980000000000001001 becomes
    // 9.8e+17. Anything but a text or a number throws.
    return value.is_string() ? plain(value) : fmt::format("{:.14g}", value.to_number<double>());
}

// Nested lists lose their brackets: [1,[2,3]] gives 1,2,3, and an empty list gives nothing.
std::string flat(const json::value& value) {
    if (!value.is_array()) return brief(value);
    std::string text;
    for (const json::value& item : value.as_array()) text += (text.empty() ? "" : ",") + flat(item);
    return text;
}

// Takes the third entry of each attribute, our side first, then waves and heroes in their order.
// Values 10 and 20.5 give "10:20.5:", to which the salt is added before hashing, so another order
// gives another signature.
std::string signatureOf(const json::object& battle) {
    std::string text;
    for (const char* side : {"SelfFormation", "EnemyFormation"})
        for (const json::value& wave : battle.at(side).as_array())
            for (const json::value& hero : wave.at("HeroList").as_array())
                for (const json::value& attribute : hero.at("HeroAttr").as_array())
                    text += brief(attribute.at(2)) + ':';
    return platform::md5(text + clientSetting("battleSalt"));
}

}  // namespace

// The servers' end of the game line. The client owns it, the servers just point to it, hence the
// signing on and off in constructor and destructor.
class OtherServers::Line : public GameConnection {
public:
    explicit Line(OtherServers& servers) : servers_(servers) { servers_.line_ = this; }
    ~Line() override {
        servers_.line_ = nullptr;
        // What is still queued refers to this line or to line_, and would run into a line that is
        // gone.
        servers_.underWay_.clear();
    }
    void connect(const std::string& address) override {
        servers_.check("the address " + address, address == "ws://game.example:9000");
        isOpen_ = false;
        // The client hears of the opening at the next delivery, not from within its own call to
        // connect.
        servers_.underWay_.emplace_back([this] {
            isOpen_ = true;
            events.opened();
        });
    }
    bool isOpen() const override { return isOpen_; }
    void send(std::string text) override { servers_.serve(text); }
    void close() override {
        // A second close finds the line shut and reports nothing. The line counts as closed at
        // once, though the event comes later.
        if (std::exchange(isOpen_, false))
            servers_.underWay_.emplace_back([this] { events.closed("closed"); });
    }

private:
    OtherServers& servers_;
    bool isOpen_ = false;
};

OtherServers::OtherServers(Ways ways) : ways_(std::move(ways)) {
    // In the order of Ids. "id:1001" becomes 1001, 980000000000001001, the same as a text, or
    // "p-1001f". The pattern takes the quotes along, so the first two end up as numbers.
    constexpr const char* kIds[] = {"$1", "98000000000000$1", "\"98000000000000$1\"", "\"p-$1f\""};
    std::vector<std::string> files = ways_.tells;
    // Last, because told() takes the first file that knows a name.
    files.emplace_back("told.json");
    for (const std::string& file : files)
        told_.push_back(std::regex_replace(platform::readFile("tests/gamelogic/peer/" + file).value(),
                                           std::regex(R"x("id:(\d+)")x"), kIds[static_cast<int>(ways_.ids)]));
}

Lines OtherServers::connect() {
    const auto http = [this](const std::string& address, const std::optional<std::string>& form,
                             const qyHttpMsgHandler::Answered& answered) {
        const boost::urls::url_view url(address);
        const std::string path = url.path();
        const std::string query(url.encoded_query());
        // With a form it is for the account platform, without one for the login server, which
        // reads the address's query.
        const std::string body = form ? account(path, *form) : message(query);
        // Copies the callback and the body, since both must outlive this call.
        underWay_.emplace_back([=] { answered(body); });
    };
    const auto deliver = [this] {
        // The queue is emptied before anything runs: what the callbacks add waits for the next
        // delivery and can't disturb this loop.
        for (const auto& arrive : std::exchange(underWay_, {})) arrive();
    };
    return {"http://other.example", http, std::make_unique<Line>(*this), deliver};
}

json::value OtherServers::told(std::string_view name) const {
    const std::string now = fmt::format("{:.0f}", os_timenow());
    for (const std::string& answers : told_) {
        // Parsed afresh for each call, so the time is the current one and callers may change what
        // they get. The quotes go too, which makes "now" a number.
        const json::value all = json::parse(boost::replace_all_copy(answers, R"("now")", now));
        if (const json::value* known = all.as_object().if_contains(name)) return *known;
    }
    // An unknown name isn't an error here, but a caller that reads a field of it with at() will
    // throw.
    return json::object();
}

void OtherServers::check(std::string_view what, bool isRight) {
    if (!isRight) refused.emplace_back(what);
}

// --- over HTTP --------------------------------------------------------------------------------------------

std::string OtherServers::account(std::string_view path, const std::string& form) {
    heard.emplace_back(path);
    const bool isReport = path == "/report_lite/client_report";
    // The signature is the form's last field. For "a=1&b=2&sign=X", X must be the hash of
    // "a=1#b=2#" and the secret. Reports pass without one.
    const std::size_t sign = form.rfind("&sign=");
    std::string signedText = form.substr(0, sign);
    std::ranges::replace(signedText, '&', '#');
    signedText += '#' + clientSetting("appSecret");
    check(path, isReport || platform::md5(signedText) == form.substr(sign + 6));
    return json::serialize(json::object{{"status", 0}, {"data", told(path)}});
}

std::string OtherServers::message(std::string_view query) {
    const boost::urls::params_view fields = *boost::urls::parse_query(query);
    // A token marks the login; other messages come as JSON in the field "data".
    if (const auto token = fields.find("Token"); token != fields.end()) {
        heard.emplace_back("LS_Login");
        check("Token=" + (*token).value,
              (*token).value.starts_with(plain(told("/user/login").at("userid")) + ';'));
        const int channel = numberOf("qy", 1);
        check("the channel", (*fields.find("ChannelId")).value == std::to_string(channel));
        json::value ticket = told("LS_Login_Ack");
        // The ticket names the same channel that the client had to give, be it this operator's
        // number or the usual 1.
        ticket.at("ChannelId") = channel;
        return envelope("LS_Login_Ack", ticket);
    }
    const json::value asked = json::parse((*fields.find("data")).value);
    const std::string name = nameOf(asked.at("Header").at("MsgID"));
    heard.push_back(name);
    // LS_Some_Req is answered by LS_Some_Ack; a name without _Req just gets _Ack added.
    const std::string answer = name.substr(0, name.rfind("_Req")) + "_Ack";
    return envelope(answer, told(answer));
}

std::string OtherServers::envelope(std::string_view answer, const json::value& msg) const {
    return json::serialize(json::object{{"Header", {{"MsgID", idOf(answer)}}}, {"Msg", msg}});
}

// --- the game server --------------------------------------------------------------------------------------

int OtherServers::numberOf(std::string_view name, int usual) const {
    const auto number = ways_.numbers.find(std::string(name));
    return number == ways_.numbers.end() ? usual : number->second;
}

json::value OtherServers::idOf(std::string_view name) const {
    // 0 stands for "no number", so the name itself goes on the wire.
    const int number = numberOf(name, 0);
    return number ? json::value(number) : json::value(name);
}

// The way back from idOf(). Where there are numbers, a text isn't recognised even if it is a right
// name, and what isn't known gives an empty name.
std::string OtherServers::nameOf(const json::value& id) const {
    if (ways_.numbers.empty()) return std::string(id.as_string());
    const auto known = std::ranges::find_if(
        ways_.numbers, [&](const auto& row) { return id.is_int64() && row.second == id.as_int64(); });
    return known == ways_.numbers.end() ? "" : known->first;
}

std::string OtherServers::frame(std::string_view name, const json::value& body) const {
    return json::serialize(json::object{{"Name", idOf(name)}, {"Body", body}});
}

void OtherServers::tell(std::string_view name, const json::value& body) {
    // The text is made now, but whether the line is open is asked on delivery: an answer under way
    // when the line breaks is lost.
    underWay_.emplace_back([this, text = frame(name, body)] {
        if (line_->isOpen()) line_->events.received(text);
    });
}

void OtherServers::breakLine() { line_->close(); }

void OtherServers::serve(std::string_view text) {
    const json::value asked = json::parse(text);
    const std::string request = nameOf(asked.at("Name"));
    heard.push_back(request);
    asked_[request] = asked.at("Body");
    const std::string answer = request.substr(0, request.rfind("_Req")) + "_Ack";
    if (const auto planned = next.find(request); planned != next.end()) {
        // Copied, as erasing the entry destroys it. A planned answer serves once and goes out as
        // it is, with no placeholders filled in and no code added.
        const Answer given = planned->second;
        next.erase(planned);
        return tell(given.name.empty() ? answer : given.name, given.body);
    }
    tell(answer, answerTo(request, asked.at("Body").as_object()));
}

// The order counts: a victory is noted before the answer is filled in, so that "won" includes it,
// and the battle is signed after that, so that the signature covers the final values.
json::value OtherServers::answerTo(const std::string& request, const json::object& body) {
    if (request == "WS_Login_Game_Req") checkWhoComes(body);
    if (body.contains("Sign")) checkSignature(request, body);
    if (request == "WS_GameLevel_FightResult_Req")
        won_.push_back({{"LevelId", body.at("LevelId")}, {"StarCount", 3}});
    json::value data = told(request.substr(0, request.rfind("_Req")) + "_Ack");
    fillIn(data, body);
    json::object* fields = data.if_object();
    if (json::value* battle = fields ? fields->if_contains("BattleInfo") : nullptr)
        battle->as_object()["Sign"] = signatureOf(battle->as_object());
    json::object answer{{"RetData", data}};
    if (ways_.tellsSuccess) answer["RetCode"] = 0;
    return answer;
}

// Goes down through lists and objects and replaces texts in place. "asked:LevelId" becomes the
// request's LevelId with its type kept, and throws if the request has none.
void OtherServers::fillIn(json::value& answer, const json::object& asked) const {
    constexpr std::string_view kAsked = "asked:";
    if (answer.is_array())
        for (json::value& item : answer.as_array()) fillIn(item, asked);
    if (answer.is_object())
        for (auto& member : answer.as_object()) fillIn(member.value(), asked);
    if (!answer.is_string()) return;
    const std::string text = plain(answer);
    if (text == "won") answer = won_;
    if (text.starts_with(kAsked)) answer = asked.at(text.substr(kAsked.size()));
}

void OtherServers::checkWhoComes(const json::object& body) {
    const json::value ticket = told("LS_Login_Ack");
    check("who comes", body.at("AccountId") == ticket.at("AccountId") &&
                           body.at("Ticket") == ticket.at("Ticket") && body.at("ServerId") == 7);
}

void OtherServers::checkSignature(const std::string& request, const json::object& body) {
    // The map sorts the fields by name, which the signature relies on. A body with LevelId 1001
    // gives "LevelId:1001;SignLoginTicket:…;SignPlayerId:…;" and the salt. The last two aren't
    // taken from the request but from what the servers told the client before.
    std::map<std::string, json::value> fields;
    for (const auto& [name, value] : body) fields[name] = value;
    fields.erase("Sign");
    fields["SignPlayerId"] = told("WS_Login_Game_Ack").at("BaseInfo").at("PlayerId");
    fields["SignLoginTicket"] = told("LS_Login_Ack").at("Ticket");
    std::string text;
    for (const auto& [name, value] : fields) text += name + ':' + flat(value) + ';';
    check(request + "'s signature",
          body.at("Sign") == json::value(platform::md5(text + clientSetting("battleSalt"))));
}
