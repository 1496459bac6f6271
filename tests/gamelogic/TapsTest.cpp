/*
 * Taps the buttons found at new sights of a walk, in copies of the game, and judges what comes of
 * it. Tapper gathers the buttons and sums up a tap as windows, requests and toast. One kind of
 * player compares a single tap with a double one; the other taps a lit button again and again and
 * reports where it is idle, refuses or takes without giving. A copy hands back text alone, so
 * results travel as JSON. The tests take ordinary walks, and walks of players who have finished
 * everything.
 */
#include <boost/core/demangle.hpp>
#include <regex>

#include "base/data/Json.h"
#include "engine/Stage.h"
#include "gamebase/widget/qyMessageBox.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "protocol/common/Messages.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/FinishedPlayer.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Possessions.h"
#include "tests/gamelogic/inACopy.h"

void PrintTo(const Walk& walk, std::ostream* out);

// At each new sight of a walk, its buttons are tapped in copies of the game.
namespace {

/// What a tap led to.
struct Outcome {
    std::string windows, requests, toast;
    bool operator==(const Outcome&) const = default;
};
void PrintTo(const Outcome& outcome, std::ostream* out) {
    *out << "windows: " << outcome.windows << "; requests: " << outcome.requests
         << "; toast: " << outcome.toast;
}
BOOST_DESCRIBE_STRUCT(Outcome, (), (windows, requests, toast))

std::string windows() {
    std::string names;
    for (const qyBaseWnd* wnd : visibleWindows()) {
        const qyBaseWnd& shown = *wnd;
        names += boost::core::demangle(typeid(shown).name()) + ' ';
    }
    return names;
}

// Subclasses decide which sights are new and what is done with the buttons; onSight() joins the
// two.
class Tapper : public Sightseer {
protected:
    /// Tries the buttons that can be tapped now.
    virtual void tryOut(const std::string& sight, const std::vector<const Button*>& buttons) = 0;

    static std::vector<const Button*> buttonsOnScreen() {
        std::vector<const Button*> buttons;
        collect(*engine::Stage::instance().scene(), buttons);
        return buttons;
    }
    /// In a copy of the game.
    Outcome tap(const Button& button, bool twice = false) {
        return readAs<Outcome>(*readJson(inACopy([&] {
            return writeJson(toValue(outcomeOf([&] {
                const Vec2 place = Traveller::middleOf(button);
                player().tapAt(place);
                // A single tap has the same rests as a double one, so both outcomes are read
                // equally late.
                player().rest(0.06);
                if (twice) engine::Stage::instance().touch(engine::TouchPhase::Began, place);
                player().rest(0.06);
                if (twice) engine::Stage::instance().touch(engine::TouchPhase::Ended, place);
            })));
        })));
    }
    /// Taps, and says yes to whatever is asked.
    Outcome agree(const Button& button) {
        // Acts in the very game it is called in, as the next tap has to find what this one has
        // changed. After three questions it stops answering, so a box that keeps asking can't hold
        // it forever.
        return outcomeOf([&] {
            player().tapAt(Traveller::middleOf(button));
            player().rest(0.1);
            constexpr int kMostQuestions = 3;
            for (int asked = 0; asked < kMostQuestions && g_MessageBox.isAsking(); ++asked) {
                player().tap("btnYes");
                player().rest(0.1);
            }
        });
    }

private:
    // Notes the requests and the toast as they stand, acts, and reads the toast after 0.4 seconds
    // but the windows and requests only after 1.5, when slower things have come through.
    Outcome outcomeOf(const std::function<void()>& act) {
        platform::setLogSink([](platform::LogLevel, std::string_view) {});
        player().afterEachFrame = nullptr;
        const std::size_t before = player().lines->sent.size();
        const std::string said = player().toast();
        act();
        player().rest(0.4);
        const std::string toast = player().toast();
        player().rest(1.1);
        // A toast that reads the same as before the act counts as none, so one left over isn't put
        // down to the tap.
        return {windows(), requestsSince(before), toast == said ? "" : toast};
    }

    void onSight(const std::string& name) override {
        if (!isNew(name)) return;
        constexpr double kLongestShield = 5;  // a new player's eyes open
        // The buttons are gathered only after this wait, so they are those on screen when it ends.
        // If the shield is still there after five seconds, the trial goes on all the same.
        player().comesTrue([] { return !Traveller::find("btnTransparent"); }, kLongestShield);
        tryOut(name, buttonsOnScreen());
    }
    /// Many walks lead through the same windows.
    virtual bool isNew(const std::string& sight) = 0;

    // A visible barrier drops the buttons met before it, which it covers. This needs parents to
    // come before children and siblings in their order.
    static void collect(const Node& node, std::vector<const Button*>& buttons) {
        if (!node.isVisible()) return;
        if (node.isTouchBarrier()) buttons.clear();
        if (const auto* button = dynamic_cast<const Button*>(&node)) buttons.push_back(button);
        for (const NodePtr& child : node.children()) collect(*child, buttons);
    }
    std::string requestsSince(std::size_t before) const {
        std::string names;
        for (const std::string& text : player().lines->sent | std::views::drop(before)) {
            const auto frame = readFrame(text);
            if (frame && frame->id != MSG_ID::WS_Common_HeartBeat_Req) names += messageName(frame->id);
        }
        return names;
    }
};

/// Taps whatever closes a window or answers it once, and in another copy twice.
class NervousPlayer : public Tapper {
    void tryOut(const std::string& sight, const std::vector<const Button*>& buttons) override {
        constexpr std::string_view kLast[] = {"btnClose", "btnNo",     "btnYes",     "btnSure",  "btnOk",
                                              "btnGoOn",  "btnCancel", "btnConfirm", "btnReturn"};
        for (const Button* button : buttons) {
            if (!std::ranges::count(kLast, button->name())) continue;
            EXPECT_EQ(tap(*button), tap(*button, true)) << sight << ", " << button->name();
        }
    }
    bool isNew(const std::string& sight) override {
        // One set for all players of this kind, so a sight is tried by the first walk that reaches
        // it.
        static std::set<std::string> seen;
        return seen.insert(sight).second;
    }
};

// --- what a tap has changed -------------------------------------------------------------------------------

/// The members that differ, as "Friends/List/0/Friendly".
void findChanges(const Value& before, const Value& now, const std::string& path,
                 std::vector<std::string>& changes) {
    if (before == now) return;
    const bool areRecords = before.isRecord() && now.isRecord();
    // Lists of different length aren't matched item by item, as one removed at the front would
    // make all the rest differ; the path of the whole list is noted instead.
    const bool areLists = before.isList() && now.isList() && before.items().size() == now.items().size();
    if (areRecords) {
        // Takes the names from both sides, so that a member present on only one of them is looked
        // at too.
        std::set<std::string> names;
        for (const Value* each : {&before, &now})
            for (const auto& [name, member] : each->members()) names.insert(name);
        for (const std::string& name : names)
            findChanges(before[name], now[name], path + "/" + name, changes);
    } else if (areLists) {
        for (std::size_t at = 0; at < now.items().size(); ++at)
            findChanges(before.items()[at], now.items()[at], path + "/" + std::to_string(at), changes);
    } else {
        changes.push_back(path);
    }
}

/// Beside the purse, what is counted and what is logged.
bool isOfUse(const std::string& change) {
    // Paths such as "/Game/Wealth/3" and "/Game/Shops/2/Count" are of no use, while
    // "/Notebook/KingRoad/Tasks/5/TaskId" is of use: the lookahead spares a change of task but not
    // its progress. The last alternative matches whole member names at any depth.
    static const std::regex kOfNoUse(
        "^/Game/(Wealth|BagItemList|HeroFragList|EquipFragList|ActivityGm/Consum|ActivityGm/SevenDays/"
        ".*TaskList)"
        "|^/Notebook/(Deeds|RankStandings|LastSeen|MonthTasks|DailyProgress|KingRoad/Tasks/[0-9]+/(?!TaskId))"
        "|/(Count|RefreshCount|RefreshCost|ResetCount|ActionCount|ActionList|Today|Log|FilledAt)(/|$)");
    return !std::regex_search(change, kOfNoUse);
}

std::vector<std::string> changesBetween(const Role& before, const Role& now) {
    std::vector<std::string> changes;
    findChanges(before.changesSince(now), now.changesSince(before), "", changes);
    return changes;
}

/// Beside what the server notes of every request.
bool hasChanged(const Role& before, const Role& now) {
    return std::ranges::any_of(changesBetween(before, now), [](const std::string& change) {
        return !change.starts_with("/Notebook/LastSeen");
    });
}

/// What the player has lost without getting anything for it; "" for nothing.
std::string takenForNothing(const Role& before, const Role& now) {
    // If 100 of a thing have become 80 and nothing else has changed, this gives "20 " and the
    // thing's name. The text ends with a blank, which the message in useUp() counts on.
    const Possessions had = possessionsOf(before), owns = possessionsOf(now);
    const auto countIn = [](const Possessions& all, const std::string& thing) {
        const auto found = all.find(thing);
        return found == all.end() ? 0 : found->second;
    };
    std::string taken;
    for (const auto& [thing, count] : had)
        if (countIn(owns, thing) < count) taken += fmt::format("{} {} ", count - countIn(owns, thing), thing);
    const auto isMore = [&](const auto& owned) { return owned.second > countIn(had, owned.first); };
    // One thing that has grown is enough to make up for the loss, however little it is. Without
    // one, a change elsewhere in the role that is of use counts as the return.
    if (taken.empty() || std::ranges::any_of(owns, isMore)) return "";
    return std::ranges::any_of(changesBetween(before, now), isOfUse) ? "" : taken;
}

/// All that can be seen.
void describe(const Node& node, std::string& into) {
    if (!node.isVisible()) return;
    const Vec2 place = Traveller::middleOf(node);
    // Places are rounded to whole points, so smaller movements don't make two screens differ.
    into += fmt::format("{} {:.0f} {:.0f} {} ", node.name(), place.x, place.y, Traveller::textOf(&node));
    if (const auto* sprite = dynamic_cast<const engine::Sprite*>(&node)) into += sprite->path();
    if (const auto* button = dynamic_cast<const Button*>(&node)) into += button->isGrey() ? "grey" : "";
    for (const NodePtr& child : node.children()) describe(*child, into);
}

/// What came of tapping in a copy.
struct Findings {
    // The sights seen travel back with the faults, so what was tried inside a copy isn't tried
    // again outside it.
    std::vector<std::string> faults, seen;
};
BOOST_DESCRIBE_STRUCT(Findings, (), (faults, seen))

/// Taps whatever looks as if it worked, says yes to what is asked, and goes on until nothing changes or the
/// button no longer looks so. Each tap does something, and what takes something brings something.
class TrustingPlayer : public Tapper {
public:
    /// Looks into so many windows beyond those of the walk, one after the other.
    explicit TrustingPlayer(int curiosity = 0) : curiosity_(curiosity) {}

private:
    void onEntered(LocalGame& game) override { game_ = &game; }
    bool isNew(const std::string& sight) override {
        std::vector<std::string>& seen = findings().seen;
        if (std::ranges::count(seen, sight)) return false;
        seen.push_back(sight);
        return true;
    }
    // One store for all trusting players of the process. A copy starts with what has been found so
    // far, adds to it and hands back the whole, so its answer can simply take the place of this
    // one.
    static Findings& findings() {
        static Findings all;
        return all;
    }

    void tryOut(const std::string& sight, const std::vector<const Button*>& buttons) override {
        tryAll(sight, buttons);
        // Takes the faults out while reporting them, so each is told once; the sights seen stay.
        for (const std::string& fault : std::exchange(findings().faults, {}))
            ADD_FAILURE() << fault << " (gamelogic/net/AskFirst.h)";
    }
    // Runs in the walk's game and, through lookAround(), inside copies too, where further copies
    // are made of the copy.
    void tryAll(const std::string& sight, const std::vector<const Button*>& buttons) {
        std::set<std::string> tried;  // one of many like it in a list
        for (const Button* button : buttons) {
            if (button->title().empty() || !looksFree(*button) || !isInReach(*button)) continue;
            if (button->name().starts_with("tab") || std::ranges::count(kLeadNowhere, button->name()))
                continue;
            // Name and title together make the key, so of ten rows with the same button only the
            // first in reach is tried.
            if (!tried.insert(button->name() + button->title()).second) continue;
            const std::string place = sight + ": " + button->title();
            const auto found = readJson(inACopy([&] {
                // A step that gets lost becomes a fault of this button, and the copy can still
                // hand back its findings.
                try {
                    noteFault(place, useUp(*button));
                } catch (const Lost& lost) {
                    noteFault(place, lost.what());
                }
                return writeJson(toValue(findings()));
            }));
            // Without a readable answer the copy ended before it could write one. What it had
            // found is gone, and the crash is noted instead.
            if (found)
                findings() = readAs<Findings>(*found);
            else
                noteFault(place, "crashes");
        }
    }
    /// Away from the game, and back to where the map stands already.
    static constexpr std::string_view kLeadNowhere[] = {"btnOfficial", "btnOwnPlace"};
    static void noteFault(const std::string& place, const std::string& fault) {
        if (!fault.empty()) findings().faults.push_back(place + " is lit, and " + fault);
    }

    static bool looksFree(const Button& button) {
        return button.isEnabled() && !button.isGrey() && !button.isSelected();
    }
    /// Rows of a list may stand beyond its edge.
    static bool isInReach(const Button& button) {
        const Vec2 place = Traveller::middleOf(button);
        for (const Node* around = button.parent(); around; around = around->parent())
            if (around->clipsChildren() && !around->containsWorld(place)) return false;
        // A button that nothing clips can still lie outside the screen.
        return engine::Rect{{0, 0}, engine::kDesignSize}.contains(place);
    }

    /// Answers what it ends with while the button is still lit.
    std::string useUp(const Button& button) {
        constexpr int kMostTaps = 25;
        // The window may drop the button while it is tapped. Holding it keeps the reference valid,
        // so it can still be asked whether it is running.
        const NodePtr held = const_cast<Button&>(button).shared_from_this();
        const std::string place = windows();
        // Tried in further copies before the first real tap, so this game is as it was.
        if (isIdle(button)) return "does nothing and says nothing";
        for (int tap = 1; tap <= kMostTaps; ++tap) {
            // A full copy of the role, as the game's own goes on changing and the two are compared
            // after the tap.
            const Role before = game_->role();
            ++*game_->switches().seed;  // what is drawn anew is something else
            const Outcome after = agree(button);
            // What a server refuses is followed by its number.
            const bool isRefused = after.toast.ends_with(']');
            // With no request and the same windows, a toast is the client's own refusal. Without a
            // toast the tap has had some other effect on screen, and the loop ends below.
            const bool isIdle = after.requests.empty() && after.windows == place;
            if (isRefused || (isIdle && !after.toast.empty()))
                return fmt::format("refuses: {} at tap {}, after {}", after.toast, tap, after.requests);
            // Requests must have gone out to get this far, since the case without any was settled
            // above. They left the role as it was, so the toast is all that came of the tap.
            if (after.windows == place && !after.toast.empty() && !hasChanged(before, game_->role()))
                return fmt::format("only says: {} at tap {}, after {}", after.toast, tap, after.requests);
            if (const std::string taken = takenForNothing(before, game_->role()); !taken.empty())
                return fmt::format("takes {}for nothing at tap {}: {}", taken, tap, after.requests);
            // Has to happen before going back, while the new window is still open.
            if (after.windows != place) lookAround();
            // The order matters: only after coming back is the button on screen again, and a
            // button that has left the scene isn't asked how it looks.
            if (isIdle || !comesBackTo(place) || !held->isRunning() || !looksFree(button)) break;
        }
        return "";
    }
    void lookAround() {
        const std::string place = windows();
        // Keeps what follows the last colon: "a::First b::Second " gives "Second". With no colon
        // at all, npos + 1 is 0 and the whole text stands.
        const std::string uppermost(trimmed(place.substr(place.rfind(':') + 1)));
        if (curiosity_ == 0 || place.empty() || !isNew(uppermost)) return;
        // Lowered for the search below and raised again after it, so it limits how deep windows
        // are followed and not how many. With 2, a window opened by the walk's button is tried,
        // and one opened from there, but none beyond.
        --curiosity_;
        tryAll(uppermost, buttonsOnScreen());
        ++curiosity_;
    }

    /// Nothing but what changes by itself.
    bool isIdle(const Button& button) {
        // Describes a copy after an act, led by the number of requests sent, so a tap that only
        // sends something isn't idle. Comparing a tapped copy with an untapped one cancels out
        // countdowns and the like.
        const auto look = [&](const std::function<void()>& act) {
            return inACopy([&] {
                player().afterEachFrame = nullptr;
                act();
                std::string screen = fmt::format("{} ", player().lines->sent.size());
                describe(*engine::Stage::instance().scene(), screen);
                return screen;
            });
        };
        const std::string tapped = look([&] {
            player().tapAt(Traveller::middleOf(button));
            player().rest(1);
        });
        // The untapped copy rests two frames longer to make up for the time of the tap; otherwise
        // things that move by themselves would differ.
        return tapped == look([&] { player().rest(1 + 2 * Traveller::kFrame); });
    }
    bool comesBackTo(const std::string& place) {
        constexpr int kMostClosed = 3;
        // Looks before each press, so nothing is pressed when the place is right already, and
        // three presses are the most.
        for (int closed = 0; closed < kMostClosed && windows() != place; ++closed) {
            player().pressBack();
            player().rest(0.5);
        }
        return windows() == place;
    }

    int curiosity_;
    LocalGame* game_ = nullptr;
};

/// COPIES=1 takes all walks.
std::vector<Walk> walksInCopies(std::initializer_list<std::string_view> always) {
    std::vector<Walk> chosen;
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        return walk.from != Walk::From::Icon &&
               (std::getenv("COPIES") || std::ranges::count(always, walk.name));
    });
    return chosen;
}

using Taps = testing::TestWithParam<Walk>;

TEST_P(Taps, ASecondOneDoesNothing) {
    NervousPlayer player;
    GetParam().take(player);
}

TEST_P(Taps, OnALitButtonAreOfUse) {
    TrustingPlayer player;
    GetParam().take(player);
}

INSTANTIATE_TEST_SUITE_P(Every, Taps,
                         testing::ValuesIn(walksInCopies({"arena_challenge", "bag_recycle_gems", "bag_sell",
                                                          "gift_vip_shop", "mine_conquer"})),
                         testing::PrintToStringParamName());

using TapsAtTheEnd = testing::TestWithParam<Walk>;

/// The walk itself may have no next step for who has reached the end of everything; what is lit on the way
/// must hold all the same.
TEST_P(TapsAtTheEnd, OfEverythingAreOfUse) {
    // The walk's preparation is a plain function pointer, so the lambda below can capture nothing
    // and reaches the former one through this static. It is set anew for each walk.
    static void (*prepareRole)(Role& role);
    prepareRole = GetParam().prepareRole;
    Walk walk = GetParam();
    walk.from = Walk::From::Veteran;
    // Finishing comes first and the walk's own preparation after it, so what the walk needs has
    // the last word.
    walk.prepareRole = [](Role& role) {
        finish(role);
        if (prepareRole) prepareRole(role);
    };
    constexpr int kCuriosity = 2;
    TrustingPlayer player(kCuriosity);
    // Faults found on the way count even if the walk then breaks off, as ADD_FAILURE records them
    // at once.
    try {
        walk.take(player);
    } catch (const std::exception&) {
    }
}

/// The story and the lessons are for beginners alone.
std::vector<Walk> walksOfTheFinished() {
    std::vector<Walk> chosen =
        walksInCopies({"artifact_growth", "friends_interact", "legion_boss", "legion_donate", "trial_fight"});
    // Has to look at where the walk itself begins, since the test then starts each one as a
    // veteran.
    std::erase_if(chosen, [](const Walk& walk) { return walk.from == Walk::From::Beginner; });
    return chosen;
}

INSTANTIATE_TEST_SUITE_P(Every, TapsAtTheEnd, testing::ValuesIn(walksOfTheFinished()),
                         testing::PrintToStringParamName());

}  // namespace
