/*
 * Keeps the player's choices and the marks of what was seen in the configuration of qyGameCore,
 * under keys made by ofAccount or ofRole. Plain switches go through isOn and turn. Reminders build
 * on those switches and add a JSON list of what was agreed to for good. Badges compare a stored id
 * or day with the present one. Only the hero tags live in memory, and the daily counts use bare
 * keys that the whole device shares.
 */
#include "gamecore/player/role/qySetHandler.h"

#include "base/data/Json.h"
#include "base/text/TimeText.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/serverNow.h"

namespace {

/// The switches that are on until the player turns them off.
constexpr std::string_view kOnAtFirst[] = {
    CONFIG_KEY_SETTING_CHOUKA_EFFECT, CONFIG_KEY_DESIRE_EFFECT_STATE,      CONFIG_KEY_SETTING_CHOUKA_NOTIFY,
    CONFIG_KEY_SETTING_XILIAN_NOTIFY, CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, CONFIG_KEY_DECOMPOSE_SET_GREEN,
    CONFIG_KEY_DECOMPOSE_SET_BLUE,
};

// A quality missing here has no switch: setting it does nothing and reading it answers false.
// Green and Blue start on through kOnAtFirst, the others start off.
const std::map<EItemQuality, std::string_view> kDecomposeKeys = {
    {EItemQuality::Green, CONFIG_KEY_DECOMPOSE_SET_GREEN},
    {EItemQuality::Blue, CONFIG_KEY_DECOMPOSE_SET_BLUE},
    {EItemQuality::Purple, CONFIG_KEY_DECOMPOSE_SET_PURPLE},
    {EItemQuality::Golden, CONFIG_KEY_DECOMPOSE_SET_GOLDEN},
    {EItemQuality::Red, CONFIG_KEY_DECOMPOSE_SET_RED},
    {EItemQuality::Black, CONFIG_KEY_DECOMPOSE_SET_BLACK},
};

/// The operator activities that have a badge.
const std::map<EGmActivityType, std::string_view> kGmKeys = {
    {EGmActivityType::LimitTimeShop, "gmFirstRed_LimitTimeShop"},
    {EGmActivityType::RechargeDaily, "gmFirstRed_RechargeDaily"},
    {EGmActivityType::RechargeDailySum, "gmFirstRed_RechargeDailySum"},
    {EGmActivityType::RechargeDailySingle, "gmFirstRed_RechargeDailySingle"},
    {EGmActivityType::RechargeSingle, "gmFirstRed_RechargeSingle"},
    {EGmActivityType::RechargeSum, "gmFirstRed_RechargeSum"},
    {EGmActivityType::ConsumSum, "gmFirstRed_ConsumSum"},
    {EGmActivityType::ConsumDailySum, "gmFirstRed_ConsumDailySum"},
};

const std::map<ECSType, std::string_view> kCrossServerKeys = {
    {ECSType::Minecross, "csFirstRed_Minecross"},
    {ECSType::Crossserver, "csFirstRed_Crossserver"},
};

std::string read(std::string_view key) { return qyGameCore::Instance().getConfigValue(key); }
void write(std::string_view key, const Value& value) { qyGameCore::Instance().setConfigValue(key, value); }

/// What was agreed to for good, question by question.
std::string agreedKey(std::string_view reminder) { return ofAccount(fmt::format("{}_agreed", reminder)); }
// Stored text that is no JSON list counts as an empty list, so nothing is taken as agreed.
Value readList(std::string_view key) {
    const auto stored = readJson(read(key));
    return stored && stored->isList() ? *stored : Value::list();
}
// With 100 gold and 1 ticket named, taking 50 gold is within; 150 gold is not, nor is a thing that
// wasn't named. Taking nothing is within any agreement.
bool isWithin(const Value& taken, const Value& named) {
    return std::ranges::all_of(taken.members(), [&](const auto& thing) {
        return named.has(thing.first) && thing.second.number() <= named[thing.first].number();
    });
}

// The day by the server's time, as month and day. Marks are only tested for being equal to it.
std::string today() { return qyUtil::SprintfMMDD(serverNow()); }

}  // namespace

bool qySetHandler::isOn(std::string_view key) const {
    const std::string stored = read(ofAccount(key));
    // Empty text means never turned and gives the default. Otherwise only 1 is on, so a stored 0
    // also overrides a default of on.
    return stored.empty() ? std::ranges::count(kOnAtFirst, key) > 0 : toNumber(stored) == 1;
}
void qySetHandler::turn(std::string_view key, bool on) { write(ofAccount(key), on ? 1 : 0); }

// This one says the opposite.
bool qySetHandler::reminds(std::string_view reminder) const {
    // For the king road key, a switch that is on means "don't ask". Never turned, it is off, so
    // the player is asked.
    return isOn(reminder) != (reminder == CONFIG_KEY_KINGROAD_UNASKED);
}
void qySetHandler::remind(std::string_view reminder, bool on) {
    turn(reminder, on != (reminder == CONFIG_KEY_KINGROAD_UNASKED));
    // Only turning the reminder on clears the list. Turning it off must leave it alone, because
    // agreeForGood calls this right after writing its entry.
    if (on) write(agreedKey(reminder), "");
}

void qySetHandler::agreeForGood(std::string_view reminder, const Value& named) {
    Value agreed = readList(agreedKey(reminder));
    // Earlier agreements that the new one covers are dropped: 100 gold replaces 50 gold. A larger
    // earlier one stays beside the new one.
    std::erase_if(agreed.changeItems(), [&](const Value& earlier) { return isWithin(earlier, named); });
    agreed.push(named);
    write(agreedKey(reminder), writeJson(agreed));
    remind(reminder, false);
}
bool qySetHandler::isAgreedForGood(std::string_view reminder, const Value& taken) const {
    // One single agreement must cover all that is taken. With 10 of one thing and 10 of another
    // agreed separately, a question that takes 5 of each is still asked.
    return std::ranges::any_of(readList(agreedKey(reminder)).items(),
                               [&](const Value& named) { return isWithin(taken, named); });
}
bool qySetHandler::isTickedAhead(std::string_view reminder) const {
    // agreeForGood leaves at least one entry, so a reminder that is off with an empty list was
    // turned off without naming anything.
    return !reminds(reminder) && readList(agreedKey(reminder)).items().empty();
}

void qySetHandler::setDecomposeQuality(EItemQuality quality, bool selected) {
    const auto key = kDecomposeKeys.find(quality);
    if (key != kDecomposeKeys.end()) turn(key->second, selected);
}
bool qySetHandler::getDecomposeQuality(EItemQuality quality) const {
    const auto key = kDecomposeKeys.find(quality);
    return key != kDecomposeKeys.end() && isOn(key->second);
}

void qySetHandler::setGemLevel(int level) { write(ofAccount(CONFIG_KEY_DECOMPOSE_GEM_NOTIFY), level); }
int qySetHandler::getGemLevel() const {
    return Value(read(ofAccount(CONFIG_KEY_DECOMPOSE_GEM_NOTIFY))).integer();
}

void qySetHandler::setGmFirstRedType(EGmActivityType kind, const Value& actId) {
    const auto key = kGmKeys.find(kind);
    // Only the latest id is kept for each kind, so another id makes the badge due again.
    if (key != kGmKeys.end()) write(ofRole(key->second), actId);
}
bool qySetHandler::getGmFirstRedType(EGmActivityType kind, const Value& actId) const {
    const auto key = kGmKeys.find(kind);
    // A kind without a key has no badge at all, rather than one that is due for ever.
    return key != kGmKeys.end() && read(ofRole(key->second)) != actId.text();
}

void qySetHandler::setCSFirstRedType(ECSType kind) {
    const auto key = kCrossServerKeys.find(kind);
    // Stores the day of the visit; getCSFirstRedType reports the badge as due once today's text
    // differs.
    if (key != kCrossServerKeys.end()) write(ofRole(key->second), today());
}
bool qySetHandler::getCSFirstRedType(ECSType kind) const {
    const auto key = kCrossServerKeys.find(kind);
    return key != kCrossServerKeys.end() && read(ofRole(key->second)) != today();
}

void qySetHandler::setBarCountryFirstRed() { write(ofRole("barCountry"), today()); }
bool qySetHandler::getBarCountryFirstRed() const { return read(ofRole("barCountry")) != today(); }

void qySetHandler::setFacebookFirstFollow(bool followed) { write(ofRole("Facebook"), followed ? 1 : 0); }
// Never stored and stored as 0 both answer false.
bool qySetHandler::getFacebookFirstFollow() const { return read(ofRole("Facebook")) == "1"; }

void qySetHandler::setHeroTagSelect(int tag, bool selected) {
    if (selected)
        heroTags_.insert(tag);
    else
        heroTags_.erase(tag);
}

void qySetHandler::refreshEveryDay() {
    const std::string day = qyUtil::SprintfYYYYMMDD(serverNow());
    // Calls on the same day end here, so the counts survive them.
    if (read("currTime") == day) return;
    write("DiamondSingleTime", 0);
    write("DiamondTenTime", 0);
    // Written last: until the new day is stored, another call would set the counts to zero again.
    write("currTime", day);
}
