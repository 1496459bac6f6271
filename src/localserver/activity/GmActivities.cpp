#include "localserver/activity/GmActivities.h"

#include <fmt/chrono.h>

#include "base/data/Json.h"
#include "base/data/entryWith.h"
#include "localserver/Calendar.h"
#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/role/NewRole.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "protocol/activity/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

constexpr const char* kFile = "config/localserver/activities.json";

// --- the file -------------------------------------------------------------------------------------------

bool isShortAward(const Value& written) {
    return written.isList() && written.size() == 3 &&
           std::ranges::all_of(written.items(), std::mem_fn(&Value::isNumber));
}

Value fullAward(const Value& written) {
    return Value::record({{"Type", written[0]}, {"Id", written[1]}, {"Count", written[2]}});
}

/// What is sold for money brings what its row of the table of paid goods says.
void describeGoods(Value& entry) {
    if (entry.has("GoodsId") && !entry.has("AwardList"))
        entry.set("AwardList", awardList(g_VipShopTable.getOrEmpty(entry["GoodsId"].integer()).awardList));
}

/// Three numbers are an award where they stand in a list of such, or are an `Item`.
Value withFullAwards(Value written) {
    if (written.isList()) {
        for (Value& item : written.changeItems())
            item = isShortAward(item) ? fullAward(item) : withFullAwards(item);
    } else if (written.isRecord()) {
        for (auto& [name, member] : written.changeMembers())
            member = name == "Item" && isShortAward(member) ? fullAward(member) : withFullAwards(member);
        describeGoods(written);
    }
    return written;
}

const Value& listed() {
    static const Value activities = [] {
        const auto read = readJson(platform::readFile(kFile).value_or(""));
        if (!read) platform::logError("{} is missing or no JSON", kFile);
        return read ? withFullAwards(*read) : Value::record();
    }();
    return activities;
}

/// Nothing where none has that id.
const Value& entryOf(const Value& all, const Value& actId) { return all.entryWith("ActId", actId); }

// --- a role's copy --------------------------------------------------------------------------------------

std::string dateOf(std::int64_t stamp) {
    return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::gmtime(static_cast<std::time_t>(stamp + kCalendar.zone)));
}

/// What the file says of an activity in words of its own.
struct Listed {
    Value ActId;
    std::string Title;
    std::string Content;
    std::vector<std::int64_t> Days;
    std::vector<std::int64_t> ShownDays;
    HiddenPart Hidden;
};
BOOST_DESCRIBE_STRUCT(Listed, (), (ActId, Title, Content, Days, ShownDays, Hidden))

GmBaseInfo baseOf(const Listed& listed, std::int64_t made) {
    if (listed.Days.size() != 2) return {listed.Title, listed.Content};
    const auto start = [&](const auto& days) { return startOfDaySince(made, days[0] + 1); };
    const auto end = [&](const auto& days) { return startOfDaySince(made, days[1] + 1) - 1; };
    GmBaseInfo base = describeActivity(listed.Title, listed.Content, start(listed.Days), end(listed.Days));
    if (listed.ShownDays.size() == 2) {
        base.ShowStartTm = start(listed.ShownDays);
        base.ShowEndTm = end(listed.ShownDays);
        base.ShowEnd = dateOf(base.ShowEndTm);
    }
    return base;
}

/// What the player has reached in `known` stays; texts and times follow the file.
Value copyFor(const Value& written, std::string_view kind, const Value& known, std::int64_t made) {
    const auto listed = readAs<Listed>(written);
    const Value base = toValue(baseOf(listed, made));
    if (kind == "Notice") return Value(base).set("ActId", listed.ActId);
    Value activity = written;
    for (const auto& [name, reached] : known.members()) activity.set(name, reached);
    for (const char* ownWords : {"Title", "Content", "Days", "ShownDays", "Hidden"})
        activity.remove(ownWords);
    return activity.set("GmBaseInfo", base);
}

/// The tavern keeps their calendar.
constexpr std::string_view kTimeHeroes = "LimitTimeHero";

void payWhatIsLeft(Role& role, std::string_view kind, Value& activity) {
    std::vector<Award> left;
    OnActivityOver::run(role, kind, activity, left);
    const std::string title = gmBaseInfo(activity).Title;
    mailWhatIsLeft(role, title.empty() ? leftFrom("activity") : Value(title), left);
}

/// Those that the operators have taken away or replaced.
void endWhatIsGone(Role& role) {
    const Value all = role.game["ActivityGm"];
    for (const auto& [kind, known] : all.members()) {
        if (kind == kTimeHeroes || !known.isList()) continue;
        for (Value activity : known.items()) {
            if (entryOf(listed()[kind], gmActId(activity)).isNothing()) payWhatIsLeft(role, kind, activity);
        }
    }
}

void followTheFile(Role& role) {
    endWhatIsGone(role);
    const std::int64_t made = role.game["CreateTime"].whole();
    const Value before = role.game["ActivityGm"];
    Value activities = Value::record();
    if (before.has(kTimeHeroes)) activities.set(kTimeHeroes, before[kTimeHeroes]);
    for (const auto& [kind, written] : listed().members()) {
        const Value& known = before[kind];
        if (written.isRecord()) {
            activities.set(kind, copyFor(written, kind, known, made));
            continue;
        }
        Value all = Value::list();
        for (const Value& one : written.items())
            all.push(copyFor(one, kind, entryOf(known, gmActId(one)), made));
        activities.set(kind, all);
    }
    role.game.store("ActivityGm", activities);
}

const OnNewRole atFirst{followTheFile, Turn::First};
const OnNewDay everyDay{followTheFile, Turn::First};
const OnDayOver ended{[](Role& role) {
    const Value all = role.game["ActivityGm"];
    for (const auto& [kind, known] : all.members()) {
        if (kind == kTimeHeroes) continue;
        changeAll(role, kind, [&](Value& activity) {
            if (gmBaseInfo(activity).isGoneAt(serverTime())) payWhatIsLeft(role, kind, activity);
        });
    }
}};
const OnArrival atLogin{[](Role& role, Players&) { followTheFile(role); }};

// --- what runs ------------------------------------------------------------------------------------------

std::string pathOf(std::string_view kind) { return fmt::format("ActivityGm.{}", kind); }

using IsOn = bool (GmBaseInfo::*)(std::int64_t moment) const;

bool isOnAt(IsOn isOn, const Value& activity, std::int64_t moment = serverTime()) {
    return (gmBaseInfo(activity).*isOn)(moment);
}

Reply changeWhile(IsOn isOn, const Request& request, std::string_view kind, const ActivityChange& change) {
    Value all = request.role.game["ActivityGm"][kind];
    Value* activity = all.isRecord() ? &all : entryWith(all.changeItems(), gmActId, gmActId(request.body));
    if (!activity || !isOnAt(isOn, *activity)) return EErrorCode::ActivityOver;
    if (const auto refusal = change(*activity)) return *refusal;
    request.role.game.store(pathOf(kind), all);
    return Value::record({{std::string(kind), all}});
}

}  // namespace

Reply changeActivity(const Request& request, std::string_view kind, const ActivityChange& change) {
    return changeWhile(&GmBaseInfo::isRunningAt, request, kind, change);
}

Reply changeShownActivity(const Request& request, std::string_view kind, const ActivityChange& change) {
    return changeWhile(&GmBaseInfo::isShownAt, request, kind, change);
}

void changeAll(Role& role, std::string_view kind, const ActivityStep<void>& change) {
    Value all = role.game["ActivityGm"][kind];
    if (!all.isList()) return;
    for (Value& activity : all.changeItems()) change(activity);
    role.game.store(pathOf(kind), all);
}

void changeRunning(Role& role, std::string_view kind, const ActivityStep<bool>& progress) {
    changeAll(role, kind, [&](Value& activity) {
        if (isOnAt(&GmBaseInfo::isRunningAt, activity)) progress(activity);
    });
}

void changeOrdered(Role& role, std::string_view kind, std::int64_t orderedTm,
                   const ActivityStep<void>& change) {
    changeAll(role, kind, [&](Value& activity) {
        const Value before = activity;
        if (isOnAt(&GmBaseInfo::isRunningAt, activity, orderedTm)) change(activity);
        if (activity == before) return;
        if (!isOnAt(&GmBaseInfo::isShownAt, activity)) payWhatIsLeft(role, kind, activity);
    });
}

bool isActivityOn(const Role& role, std::string_view kind) {
    return isActivityOn(role, kind, [](const Value&) { return true; });
}

bool isActivityOn(const Role& role, std::string_view kind, const ActivityStep<bool>& isMeant) {
    return std::ranges::any_of(role.game["ActivityGm"][kind].items(), [&](Value activity) {
        return isOnAt(&GmBaseInfo::isRunningAt, activity) && isMeant(activity);
    });
}

HiddenPart hiddenPartOf(std::string_view kind, const Value& actId) {
    return readAs<Listed>(entryOf(listed()[kind], actId)).Hidden;
}

GmBaseInfo describeActivity(std::string title, std::string content, std::int64_t start, std::int64_t end) {
    return {std::move(title), std::move(content), start,      end, start, end,
            dateOf(start),    dateOf(end),        dateOf(end)};
}
