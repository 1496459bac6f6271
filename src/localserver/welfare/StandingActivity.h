#pragma once
#include "localserver/OperatorsFile.h"
#include "localserver/Role.h"

/// By the activity's name.
extern const OperatorsFile kWelfareFile;
/// Their names.
std::set<std::string, std::less<>>& standingActivities();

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
    explicit StandingActivity(std::string name) : name_(std::move(name)) {
        standingActivities().insert(name_);
    }

    Record of(const Role& role) const { return readAs<Record>(role.game["ActivityAct"][name_]); }
    /// As the operators have set it today, for what began anew. What their file doesn't say is as it was.
    Record offered(const Role& role) const {
        Record record = of(role);
        if (const Value* offers = kWelfareFile.content()) readInto(record, (*offers)[name_]);
        return record;
    }
    /// Answers what the client stores.
    Value keep(Role& role, const Record& record) const {
        const Value told = toValue(record);
        role.game.store("ActivityAct." + name_, told);
        return Value::record({{name_, told}});
    }

private:
    std::string name_;
};
