#include <boost/core/demangle.hpp>

#include "base/data/Json.h"
#include "engine/Stage.h"
#include "gamebase/widget/qyMessageBox.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "protocol/common/Messages.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"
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

class Tapper : public Sightseer {
protected:
    /// Tries the buttons that can be tapped now.
    virtual void tryOut(const std::string& sight, const std::vector<const Button*>& buttons) = 0;

    /// In a copy of the game.
    Outcome tap(const Button& button, bool twice = false) {
        return readAs<Outcome>(*readJson(inACopy([&] {
            return writeJson(toValue(outcomeOf([&] {
                const Vec2 place = Traveller::middleOf(button);
                player().tapAt(place);
                player().rest(0.06);
                if (twice) engine::Stage::instance().touch(engine::TouchPhase::Began, place);
                player().rest(0.06);
                if (twice) engine::Stage::instance().touch(engine::TouchPhase::Ended, place);
            })));
        })));
    }
    /// Taps, and says yes to whatever is asked.
    Outcome agree(const Button& button) {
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
    Outcome outcomeOf(const std::function<void()>& act) {
        platform::setLogSink([](platform::LogLevel, std::string_view) {});
        player().afterEachFrame = nullptr;
        const std::size_t before = player().lines->sent.size();
        const std::string said = player().toast();
        act();
        player().rest(0.4);
        const std::string toast = player().toast();
        player().rest(1.1);
        return {windows(), requestsSince(before), toast == said ? "" : toast};
    }

    void onSight(const std::string& name) override {
        if (!seen().insert(name).second) return;
        std::vector<const Button*> buttons;
        collect(*engine::Stage::instance().scene(), buttons);
        tryOut(name, buttons);
    }
    /// Many walks lead through the same windows.
    virtual std::set<std::string>& seen() = 0;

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
    std::set<std::string>& seen() override {
        static std::set<std::string> names;
        return names;
    }
};

/// Taps whatever looks as if it worked, says yes to what is asked, and goes on until nothing changes or the
/// button no longer looks so.
class TrustingPlayer : public Tapper {
    void tryOut(const std::string& sight, const std::vector<const Button*>& buttons) override {
        std::set<std::string> tried;  // one of many like it in a list
        for (const Button* button : buttons) {
            if (button->title().empty() || !looksFree(*button) || button->name().starts_with("tab")) continue;
            if (!tried.insert(button->name() + button->title()).second) continue;
            const std::string refusal = inACopy([&] { return useUp(*button); });
            EXPECT_EQ(refusal, "") << sight << ": " << button->title()
                                   << " is lit, and refuses (gamelogic/net/AskFirst.h)";
        }
    }
    std::set<std::string>& seen() override {
        static std::set<std::string> names;
        return names;
    }

    static bool looksFree(const Button& button) { return button.isEnabled() && !button.isGrey(); }

    /// Answers what it ends with while the button is still lit.
    std::string useUp(const Button& button) {
        constexpr int kMostTaps = 25;
        const NodePtr held = const_cast<Button&>(button).shared_from_this();
        const std::string place = windows();
        for (int tap = 1; tap <= kMostTaps; ++tap) {
            const Outcome after = agree(button);
            // What a server refuses is followed by its number.
            const bool isRefused = after.toast.ends_with(']');
            const bool isIdle = after.requests.empty() && after.windows == place;
            if (isRefused || (isIdle && !after.toast.empty()))
                return fmt::format("{} at tap {}, after {}", after.toast, tap, after.requests);
            if (isIdle || !comesBackTo(place) || !held->isRunning() || !looksFree(button)) break;
        }
        return "";
    }
    bool comesBackTo(const std::string& place) {
        constexpr int kMostClosed = 3;
        for (int closed = 0; closed < kMostClosed && windows() != place; ++closed) {
            player().pressBack();
            player().rest(0.5);
        }
        return windows() == place;
    }
};

/// COPIES=1 takes all walks.
std::vector<Walk> walksInCopies() {
    constexpr std::string_view kAlways[] = {"arena_challenge", "bag_recycle_gems", "bag_sell",
                                            "gift_vip_shop", "mine_conquer"};
    std::vector<Walk> chosen;
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        return walk.from != Walk::From::Icon &&
               (std::getenv("COPIES") || std::ranges::count(kAlways, walk.name));
    });
    return chosen;
}

using Taps = testing::TestWithParam<Walk>;

TEST_P(Taps, ASecondOneDoesNothing) {
    NervousPlayer player;
    GetParam().take(player);
}

TEST_P(Taps, OnALitButtonAreNotRefused) {
    TrustingPlayer player;
    GetParam().take(player);
}

INSTANTIATE_TEST_SUITE_P(Every, Taps, testing::ValuesIn(walksInCopies()), testing::PrintToStringParamName());

}  // namespace
