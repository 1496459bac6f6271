/*
 * Builds the signatures of a battle's start and its result. Each function writes chosen values
 * into one text, in a fixed notation, appends the battle salt and takes the MD5. Order, separators
 * and number format all enter the digest, so a change to any of them changes the signature.
 */
#include "base/util/BattleSign.h"

#include "base/util/ClientSettings.h"
#include "platform/Digest.h"

namespace {

/// As many as a hero has attributes.
constexpr std::size_t kAttributes = 14;

/// Both sides sign long numbers in a short form.
std::string signedText(const Value& value) {
    // Fourteen significant digits: 100000 stays "100000", but 1234567890123456 becomes
    // "1.2345678901235e+15".
    return value.isNumber() ? fmt::format("{:.14g}", value.number()) : value.text();
}

void addValue(std::string& text, const Value& value) {
    // A missing value leaves out its colon too, so no gap marks its place.
    if (!value.isNothing()) text += signedText(value) + ':';
}

void addSide(std::string& text, const Value& waves) {
    for (const Value& wave : waves.items()) {
        // For each wave these three come first, then the attributes of its heroes, one hero after
        // another.
        for (const char* field : {"Level", "Energy", "Power"}) addValue(text, wave["BattleGod"][field]);
        for (const Value& hero : wave["HeroList"].items())
            for (std::size_t i = 0; i < kAttributes; ++i) addValue(text, hero["HeroAttr"][i][2]);
    }
}

// Nesting disappears: a list of 1 and the list 2, 3 gives "1,2,3".
std::string flattened(const Value& value) {
    if (!value.isList()) return signedText(value);
    std::string text;
    for (const Value& item : value.items()) {
        if (!text.empty()) text += ',';
        text += flattened(item);
    }
    return text;
}

}  // namespace

std::string qyUtil::fightReqAckSign(const Value& battleInfo) {
    if (!battleInfo.isRecord()) return {};
    std::string text;
    addSide(text, battleInfo["SelfFormation"]);
    addSide(text, battleInfo["EnemyFormation"]);
    // When neither side adds a value, a single colon is signed instead.
    if (text.empty()) text = ":";
    return platform::md5(text + clientSetting("battleSalt"));
}

std::string qyUtil::fightResultReqSign(const Value& request, const Value& playerId,
                                       const Value& loginTicket) {
    if (!request.isRecord()) return {};
    Value fields = request;
    // Both are signed like fields of the request, so the digest also depends on player and login.
    fields.set("SignPlayerId", playerId);
    fields.set("SignLoginTicket", loginTicket);

    std::string text;
    for (const auto& [name, value] : fields.members())
        if (!value.isNothing()) text += name + ':' + flattened(value) + ';';
    return platform::md5(text + clientSetting("battleSalt"));
}
