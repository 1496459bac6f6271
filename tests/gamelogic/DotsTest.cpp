/*
 * Runs through the home screen as a player would and collects complaints as text, so that a
 * passing test is an empty list. Buildings come first, picked by asking their own functions, then
 * the marked buttons, picked by reading the node tree. Both ways end in the same judgement of the
 * window on top, and the screen is cleared of windows before the next one. A last look at home
 * finds the dots that outlived their visit.
 */
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamelogic/city/BuildingUse.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "testbed/city/visitBuilding.h"
#include "tests/gamelogic/InGame.h"

namespace {

/// Follows every red dot of the home screen.
class DotFollower {
public:
    explicit DotFollower(Traveller& player) : player_(player) {}

    /// Those that lead to a lock, nowhere, or into a window in which nothing calls, and those that still call
    /// when the player has been there.
    std::vector<std::string> deadEnds() {
        for (const Building& building : buildings()) {
            const BuildingUse& use = useOf(building.type);
            // Either function may be unset for a building, so each is tested before it is called.
            // The answer is taken before the visit, which may change it.
            const bool calls = (use.hasNews && use.hasNews()) || (use.canGrow && use.canGrow());
            if (!calls || qyFunHelper::isBuildingLockNoTip(building.type)) continue;
            goHome();
            visitBuilding(player_, building.type);
            judge(getStringTable(building.name));
        }
        goHome();
        player_.tap("btnMore");
        player_.rest(kLook);
        // The marks are read afresh on each turn, since a visit can clear some and bring others.
        // It ends because no name is handed out twice.
        while (const auto button = nextAtHome()) {
            player_.tap(*button);
            judge(*button);
            goHome();
        }
        goHome();
        std::vector<const Node*> calling;
        // Only dots count here; an arrow may stay after the visit.
        collectMarked(home(), calling, kDot);
        for (const Node* node : calling)
            deadEnds_.push_back(fmt::format("{} of {} still calls", node->name(), node->parent()->name()));
        return deadEnds_;
    }
    int followed = 0;

private:
    /// Time for the marks to look anew.
    static constexpr double kLook = 1.5;
    // Compared with the end of a picture's path. The empty default of collectMarked ends every
    // path, so there any visible RedDot counts.
    static constexpr std::string_view kDot = "reddot.png";
    /// Windows that are there for the one thing for which they call.
    static constexpr std::string_view kOneThing[] = {
        "qyArenaWnd",     "qyAwardWnd",          "qyBar50Wnd",
        "qyFormationWnd", "qyFriendBossListWnd", "qyMailWnd",
        "qyTurntableWnd", "qyGmInfiniteGiftWnd", "qyGmTimeForceFightWnd",
        "qyWawajiWnd",    "qyPubGetHeroWnd"};

    static Node& home() { return *g_MainScene->wnd<qyMainWnd>(); }
    /// With a dot or an arrow, or only with that picture.
    static bool isMarked(const Node& node, std::string_view picture) {
        return std::ranges::any_of(node.children(), [&](const NodePtr& child) {
            const auto* mark = dynamic_cast<const RedDot*>(child.get());
            return mark && mark->isVisible() && mark->path().ends_with(picture);
        });
    }
    static void collectMarked(const Node& node, std::vector<const Node*>& marked,
                              std::string_view picture = "") {
        // A hidden node hides its whole branch, whatever its children say of themselves.
        if (!node.isVisible()) return;
        if (isMarked(node, picture)) marked.push_back(&node);
        for (const NodePtr& child : node.children()) collectMarked(*child, marked, picture);
    }

    /// The buttons around the marked pictures; the buildings have been visited.
    static std::vector<std::string> callingAtHome() {
        std::vector<const Node*> marked;
        collectMarked(home(), marked);
        std::vector<std::string> names;
        for (const Node* node : marked) {
            if (node->name() == "spriteBanner") continue;
            // The marked node may itself be the button. The climb ends only at such a name, so
            // each mark must have one at or above it.
            while (!node->name().starts_with("btn") && !node->name().starts_with("menu"))
                node = node->parent();
            names.emplace_back(node->name());
        }
        return names;
    }

    /// They take turns.
    std::optional<std::string> nextAtHome() {
        const auto calling = callingAtHome();
        // insert tells whether the name is new, and the search stops there: with btnA been and
        // btnA, btnB, btnC calling, btnB is noted and returned, while btnC waits for the next
        // turn.
        const auto next =
            std::ranges::find_if(calling, [&](const auto& button) { return been_.insert(button).second; });
        return next == calling.end() ? std::nullopt : std::optional(*next);
    }

    void goHome() {
        while (!visibleWindows().empty()) visibleWindows().back()->hide(false);
        player_.rest(kLook);
    }

    void judge(const std::string& from) {
        // Counted before the verdict, so dead ends are included.
        ++followed;
        player_.rest(kLook);
        if (visibleWindows().empty()) return deadEnds_.push_back(from + " leads nowhere");
        const qyBaseWnd* opened = visibleWindows().back();
        // Windows are told apart by address, as the opened one is known only by its pointer.
        const auto isOpened = [&](std::string_view wnd) { return g_MainScene->wnd(wnd) == opened; };
        std::vector<const Node*> marked;
        collectMarked(*opened, marked);
        const auto names = wndCatalogue();
        if (marked.empty() && std::ranges::none_of(kOneThing, isOpened))
            deadEnds_.push_back(fmt::format("{} leads to {}, where nothing calls", from,
                                            *std::ranges::find_if(names, isOpened)));
    }

    Traveller& player_;
    std::vector<std::string> deadEnds_;
    std::set<std::string> been_;
};

TEST_F(InGame, ARedDotLeadsToSomethingThatCanBeDone) {
    DotFollower follower(player);
    EXPECT_THAT(follower.deadEnds(), testing::IsEmpty());
    // Without this, a home screen where nothing calls would pass too.
    EXPECT_GT(follower.followed, 10);
}

TEST_F(AsVeteran, ARedDotLeadsToSomethingThatCanBeDone) {
    DotFollower follower(player);
    EXPECT_THAT(follower.deadEnds(), testing::IsEmpty());
    EXPECT_GT(follower.followed, 30);
}

}  // namespace
