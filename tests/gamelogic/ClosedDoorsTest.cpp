/*
 * Taps the buttons of the home screen and of the windows they open, and records those that turn
 * out closed without looking so. Explorer collects the buttons in reach, and lookBehind taps one
 * in a copy of the game, from which the findings come back as JSON, so the game itself stays as it
 * was. exploreRoom and lookBehind call each other until the depth is used up. The names of doors
 * already tried are carried along in found, and the test asks at the end for no faults and for
 * enough doors.
 */
#include "base/data/Json.h"
#include "engine/Stage.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "platform/Log.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/inACopy.h"

// What isn't open to a player yet looks so, before a tap tells what opens it.
namespace {

/// What lies behind a door.
struct Behind {
    bool isClosed = false;
    std::vector<std::string> faults, seen;
};
// Lets toValue and readAs carry the findings out of the copy as text.
BOOST_DESCRIBE_STRUCT(Behind, (), (isClosed, faults, seen))

/// What a button stands for: itself, or what surrounds it alone, as a building does.
const Node& signOf(const Button& door) {
    // A button without a picture of its own that is the one button among its siblings is judged by
    // its parent, since the grey or the lock shows there.
    const auto isButton = [](const NodePtr& node) {
        return dynamic_cast<const Button*>(node.get()) != nullptr;
    };
    const Node& around = *door.parent();
    const bool isAlone =
        door.background()->path().empty() && std::ranges::count_if(around.children(), isButton) == 1;
    return isAlone ? around : door;
}

bool looksClosed(const Node& sign) {
    // A lock that is hidden, or lies under something hidden, doesn't count.
    if (!sign.isVisible()) return false;
    const auto* sprite = dynamic_cast<const Sprite*>(&sign);
    return sign.isGrey() || (sprite && sprite->path() == "image/common/lock.png") ||
           std::ranges::any_of(sign.children(), [](const NodePtr& child) { return looksClosed(*child); });
}

// The first text found from the node downwards, or "" if there is none.
std::string wordsOn(const Node& sign) {
    if (!sign.isVisible()) return "";
    std::string words = Traveller::textOf(&sign);
    for (const NodePtr& child : sign.children())
        if (words.empty()) words = wordsOn(*child);
    return words;
}

/// Tries every door, and those behind them.
class Explorer {
public:
    explicit Explorer(Traveller& player) : player_(player) {}

    /// Whether all doors here are closed.
    bool exploreRoom(int depth) {
        // A room without new doors counts as open, since nothing in it was found closed.
        bool hasDoor = false, isAnyOpen = false;
        for (const Button* door : doors()) {
            const Node& sign = signOf(*door);
            const std::string name = door->name() + " " + wordsOn(sign);
            // A door of the same name and words that was tried elsewhere is passed over, and
            // counts neither as open nor as closed here.
            if (!isNew(name)) continue;
            const bool isClosed = lookBehind(*door, depth);
            hasDoor = true;
            isAnyOpen |= !isClosed;
            if (isClosed && !looksClosed(sign)) found.faults.push_back(room() + ": " + name);
        }
        return hasDoor && !isAnyOpen;
    }

    Behind found;

private:
    static std::string room() {
        return visibleWindows().empty() ? "home" : visibleWindows().back()->root().name();
    }

    static std::vector<const Button*> doors() {
        std::vector<const Button*> found;
        collect(*engine::Stage::instance().scene(), found);
        std::erase_if(found, [](const Button* button) {
            constexpr std::string_view kNoDoors[] = {"btnClose", "btnRule", "btnATouch", "spriteBg",
                                                     "funTip"};
            return std::ranges::count(kNoDoors, button->name()) > 0 || !isInReach(*button);
        });
        return found;
    }
    static void collect(const Node& node, std::vector<const Button*>& buttons) {
        if (!node.isVisible()) return;
        // Buttons collected so far lie beneath the barrier and get no tap. The barrier itself, if
        // it is a button, is added afterwards.
        if (node.isTouchBarrier()) buttons.clear();
        if (const auto* button = dynamic_cast<const Button*>(&node)) buttons.push_back(button);
        for (const NodePtr& child : node.children()) collect(*child, buttons);
    }
    // The middle is where the tap goes, so that point must lie on the screen and within every
    // parent that clips.
    static bool isInReach(const Button& button) {
        const Vec2 place = Traveller::middleOf(button);
        for (const Node* around = button.parent(); around; around = around->parent())
            if (around->clipsChildren() && !around->containsWorld(place)) return false;
        return engine::Rect{{0, 0}, engine::kDesignSize}.contains(place);
    }

    /// Whether nothing there is open.
    bool lookBehind(const Button& door, int depth) {
        // Runs in the copy up to the return. The text is all that comes back, so found is written
        // there and read again here.
        const std::string told = inACopy([&] {
            platform::setLogSink([](platform::LogLevel, std::string_view) {});
            const std::size_t windows = visibleWindows().size();
            player_.tapAt(Traveller::middleOf(door));
            player_.rest(1);
            found.isClosed = Traveller::seesWindow("qyLockTipWnd");
            // A door that opens a window is tried further while depth is left. If every new door
            // in there is closed, this one counts as closed too.
            if (!found.isClosed && depth > 0 && visibleWindows().size() > windows) {
                found.isClosed = exploreRoom(depth - 1);
            }
            return writeJson(toValue(found));
        });
        // If the text can't be read, found stays as it was and the door counts as open.
        if (const auto read = readJson(told)) found = readAs<Behind>(*read);
        // isClosed just carries one answer out of the copy, and is cleared for the next door.
        return std::exchange(found.isClosed, false);
    }
    /// Many rooms have the same doors.
    bool isNew(const std::string& door) {
        if (std::ranges::count(found.seen, door)) return false;
        found.seen.push_back(door);
        return true;
    }

    Traveller& player_;
};

struct ClosedDoors : InGame {
    // Left empty because the level has to be set before the game starts; explore calls
    // InGame::SetUp itself.
    void SetUp() override {}
    void explore(int level) {
        startAtLevel(level);
        InGame::SetUp();
        player.rest(2);
        g_Guide.stopCurGuideStep();  // it would lead the way
        showGuideTalkWnd.hide();
        showGuideWnd.hide();
        player.rest(1);
        Explorer explorer(player);
        // The doors on the home screen, and those in the windows they open.
        constexpr int kDepth = 1;
        for (const Building& building : buildings()) {
            // Turns each building's side to the front, or its button would be out of reach.
            g_MainScene->wnd<qyMainWnd>()->mainScene->rotateScene(static_cast<float>(building.rotate));
            player.rest(0.1);
            explorer.exploreRoom(kDepth);
        }
        EXPECT_THAT(explorer.found.faults, testing::IsEmpty());
        constexpr std::size_t kMany = 100;
        // Without this, a run that found no doors would pass, since it finds no faults either.
        EXPECT_GT(explorer.found.seen.size(), kMany);
    }
};

TEST_F(ClosedDoors, LookClosedToABeginner) { explore(1); }
TEST_F(ClosedDoors, LookClosedAtLevel20) { explore(20); }

}  // namespace
