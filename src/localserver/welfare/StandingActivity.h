#pragma once
#include "localserver/Role.h"

/// An activity that never ends, as its player is told of it: a member of `ActivityAct`. The client hears of
/// it on the way in, on every new day and in the answers of its own services.
///
///     const StandingActivity<SignIn> kSignIn{"DailySign"};
///     SignIn round = kSignIn.of(role);
///     ++round.SignCount;
///     return kSignIn.keep(role, round);
template <class Record>
class StandingActivity {
public:
    explicit StandingActivity(std::string name) : name_(std::move(name)) {}

    Record of(const Role& role) const { return readAs<Record>(role.game["ActivityAct"][name_]); }
    /// Answers what the client stores.
    Value keep(Role& role, const Record& record) const {
        const Value told = toValue(record);
        role.game.store("ActivityAct." + name_, told);
        return Value::record({{name_, told}});
    }

private:
    std::string name_;
};

/// What the server's operator has set up for an activity: config/localserver/welfare.json.
const Value& welfareOffer(std::string_view name);
