/*
 * Turns the operators' written activities into the form that the rest of the server reads, and
 * logs what is wrong with them. Short awards are written out first, then progress is removed, and
 * the checks come last because they look for whole awards. A fault is a warning and no more: the
 * activity stays listed. Both forms of activitiesIn let callers walk a kind without asking whether
 * it is one activity or a list.
 */
#include "localserver/activity/ActivitiesFile.h"

#include "localserver/activity/Progress.h"
#include "platform/Log.h"
#include "protocol/activity/prizeRates.h"
#include "tables/common/Rows.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

// --- whole awards ---------------------------------------------------------------------------------------

bool isShortAward(const Value& written) {
    return written.isList() && written.size() == 3 &&
           std::ranges::all_of(written.items(), std::mem_fn(&Value::isNumber));
}

// The order is type, id, count: [1, 0, 50] becomes Type 1, Id 0, Count 50.
Value fullAward(const Value& written) {
    return Value::record({{"Type", written[0]}, {"Id", written[1]}, {"Count", written[2]}});
}

/// What is sold for money brings what its row of the table of paid goods says.
void describeGoods(Value& entry) {
    // An AwardList that the operators have written themselves wins over the table.
    if (entry.has("GoodsId") && !entry.has("AwardList"))
        entry.set("AwardList", awardList(g_VipShopTable.getOrEmpty(entry["GoodsId"].integer()).awardList));
}

/// Three numbers are an award where they stand in a list of such, or are an `Item`.
Value withFullAwards(Value written) {
    // The names decide as much as the numbers do: "AwardList": [[1, 0, 50]] gets one whole award,
    // but "Days": [1, 2, 3] stays as it is, since it is neither inside a list nor called Item.
    if (written.isList()) {
        for (Value& item : written.changeItems())
            item = isShortAward(item) ? fullAward(item) : withFullAwards(item);
    } else if (written.isRecord()) {
        for (auto& [name, member] : written.changeMembers())
            member = name == "Item" && isShortAward(member) ? fullAward(member) : withFullAwards(member);
        // Comes after the members, so a list taken from the table isn't walked again.
        describeGoods(written);
    }
    return written;
}

// --- faults ---------------------------------------------------------------------------------------------

std::string faultOfAward(const Value& written) {
    const Award award = readAward(written);
    // A count has to be at least 1 and come through readAward unchanged; otherwise the text names
    // the count as it was written.
    const bool isGiven = award.awardCount >= 1 && award.awardCount == written["Count"].number();
    return isGiven ? faultOf(award) : "it gives " + written["Count"].text();
}

void checkAwards(const Value& written, std::vector<std::string>& faults) {
    for (const Value& item : written.items()) checkAwards(item, faults);
    for (const auto& [name, member] : written.members()) checkAwards(member, faults);
    // A record counts as an award once it has both Type and Count, at whatever depth it stands.
    if (!written.has("Type") || !written.has("Count")) return;
    if (std::string fault = faultOfAward(written); !fault.empty()) faults.push_back(std::move(fault));
}

/// Clients name the chance of each place of these wheels.
void checkPrizes(std::string_view kind, const Value& activity, std::vector<std::string>& faults) {
    const PrizeRates* rates = prizeRates(kind);
    if (!rates) return;
    // Places count from 1. With eight rates and prizes at 1 to 7, the fault reads "no prize 8 of
    // 8".
    for (std::size_t place = 1; place <= rates->size(); ++place)
        if (activity["ItemList"].entryWith("Index", place).isNothing())
            faults.push_back(fmt::format("no prize {} of {}", place, rates->size()));
    if (activity["ItemList"].size() > rates->size()) faults.emplace_back("more prizes than places");
}

void check(std::string_view kind, const Value& activities) {
    // Begun anew for each kind, so two kinds may use the same id.
    std::set<std::string> ids;
    for (const Value& activity : activitiesIn(activities)) {
        const std::string id = activity["ActId"].text();
        std::vector<std::string> faults;
        if (!ids.insert(id).second) faults.emplace_back("another one has this id");
        checkAwards(activity, faults);
        checkPrizes(kind, activity, faults);
        for (const std::string& fault : faults)
            platform::logWarning("activities.json: {} {}: {}", kind, id, fault);
    }
}

/// Files of earlier versions hide what a fight against the boss brings.
void showFightAward(Value& force) {
    // A list found there replaces a FightAward that already stands in the open.
    if (const Value award = force["Hidden"]["FightAward"]; award.isList()) force.set("FightAward", award);
}

/// What players would miss or find untrue is told as the server starts.
Value prepared(const Value& written) {
    Value listed = withFullAwards(written);
    if (listed.has("LimitTimeForce"))
        for (Value& force : activitiesIn(listed.member("LimitTimeForce"))) showFightAward(force);
    for (auto& [kind, activities] : listed.changeMembers()) {
        // What a player has reached belongs to the role, so the file's activities must not bring
        // any of it along.
        for (Value& activity : activitiesIn(activities)) removeProgress(kind, activity);
        check(kind, activities);
    }
    return listed;
}

}  // namespace

const OperatorsFile kActivitiesFile{"activities", isKindOfActivity, prepared};

// The span points into the value itself, which must outlive it and keep its items in place
// meanwhile.
std::span<const Value> activitiesIn(const Value& kind) {
    return kind.isRecord() ? std::span(&kind, 1) : std::span(kind.items());
}

// What is neither a record nor a list gives an empty span, and changeItems isn't called on it.
std::span<Value> activitiesIn(Value& kind) {
    if (kind.isRecord()) return {&kind, 1};
    return kind.isList() ? std::span(kind.changeItems()) : std::span<Value>();
}
