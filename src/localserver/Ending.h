#pragma once
#include <set>

#include "localserver/Hook.h"
#include "localserver/Role.h"
#include "tables/common/Award.h"

/// Puts them in a mail that names what they are for. Equal things are added up.
void mailWhatIsLeft(Role& role, const Value& source, const std::vector<Award>& left);
/// Where it comes from in the player's language: the data text "mailList.left.NAME".
Value leftFrom(std::string_view name);

/// Those of all endings. A test leaves something for each of them.
inline std::set<std::string, std::less<>>& endingNames() {
    static std::set<std::string, std::less<>> names;
    return names;
}

/// Something ends for a player: a day, an activity, their time in a legion, a friendship. The steps run
/// before anything is cleared, with all as it was. What a step adds to its list comes by mail:
///
///     const OnLegionLeft paidBack{"luckyCat", [](Role& role, std::vector<Award>& left) { … }};
///
/// Whoever ends it calls `OnLegionLeft::run(role)` before clearing it.
///
/// One rule for everything that ends: what the player has paid for or earned by deeds is kept or comes by
/// mail; what is given for being there on that day ends with the day.
template <class Moment, class... Which>
class Ending : public Hook<Moment, Role&, Which...> {
    using Base = Hook<Moment, Role&, Which...>;

public:
    using Collect = std::function<void(Role&, Which..., std::vector<Award>&)>;

    /// For what needs no mail, or one of its own.
    using Base::Base;
    Ending(std::string_view name, Collect collect, Turn turn = Turn::Usual)
        : Base(
              [name, collect = std::move(collect)](Role& role, Which... which) {
                  std::vector<Award> left;
                  collect(role, which..., left);
                  mailWhatIsLeft(role, leftFrom(name), left);
              },
              turn) {
        endingNames().emplace(name);
    }
};
