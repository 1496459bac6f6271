/*
 * Keeps the registered walks sorted by name and plays each in a LocalGame of its own. WALK fills
 * the list through registerWalk while statics are initialised; take then sets up role and
 * connection, enters the game unless the walk starts at the icon, runs the steps and lets atEnd
 * look. A failed check throws Lost, which take shows to the sightseer as the moment "lost" and
 * passes on.
 */
#include "testbed/Walk.h"

#include "localserver/TestSwitches.h"
#include "platform/Log.h"
#include "testbed/Sightseer.h"

namespace {

/// Phones get some answers late, and others only after connecting again.
constexpr double kPatience = 15;
/// For what the last tap opens.
constexpr double kLastLook = 1;

// Registrations run before main, so the list makes itself.
std::vector<Walk>& registered() {
    // Made on first use, so a registration in another source file finds it ready whatever order
    // the statics are initialised in.
    static std::vector<Walk> all;
    return all;
}

Start startOf(Walk::From from) {
    if (from == Walk::From::Beginner) return Start::Beginner;
    return from == Walk::From::Veteran ? Start::Veteran : Start::Newcomer;
}

}  // namespace

const std::vector<Walk>& walks() { return registered(); }

bool registerWalk(const Walk& walk) {
    // Gives either the walk of that name or the place where it belongs, so inserting there keeps
    // the order.
    const auto place = std::ranges::lower_bound(registered(), walk.name, {}, &Walk::name);
    if (place != registered().end() && place->name == walk.name) {
        platform::logError("There are two walks named {}", walk.name);
        return false;
    }
    registered().insert(place, walk);
    return true;
}

void Walk::take(Sightseer& sightseer, const LineQuality& line,
                const std::function<void(LocalGame& game)>& atEnd) const {
    LocalGame game(from == From::Icon ? LocalGame::Over::Sockets : LocalGame::Over::DirectLines);
    game.switches().prepareRole = prepareRole;
    if (from != From::Icon) {
        game.lines().setQuality(line);
        game.player.lines = &game.lines();
    }
    try {
        if (from != From::Icon) game.enterGame(startOf(from));
        sightseer.follow(game.player);
        if (from != From::Icon) sightseer.onEntered(game);
        steps(game, sightseer);
        game.player.rest(kLastLook);
        if (atEnd) atEnd(game);
    } catch (const Lost&) {
        sightseer.onMoment("lost");
        throw;
    }
}

void Walker::picture(std::string_view name) { sightseer.onMoment(name); }

void Walker::check(const std::function<bool()>& holds, const std::function<std::string()>& failure) {
    // The failure text is built only once patience has run out, so it shows the values of that
    // moment.
    if (!player.comesTrue(holds, kPatience)) throw Lost(failure());
}
