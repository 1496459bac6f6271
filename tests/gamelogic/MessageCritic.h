/*
 * Watches the scene frame by frame and fails the running test when a passing message or a
 * formation board lies on something it must leave free. look() counts for how many frames a thing
 * has stood unchanged, and judges it once, when the count reaches its threshold. The judges walk
 * the node tree with the rectangle still seen through clipping parents and intersect it with that
 * of the message or board. Between frames only the counters and what they were counted for are
 * kept, so a skipped frame delays a judgement.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/Skeleton.h"
#include "engine/Stage.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/qyBaseWnd.h"
#include "tests/gamelogic/places.h"

/// Judges what comes up over a screen and goes by itself: messages cover nothing that is read or tapped, and
/// neither they nor the boards of formations cover somebody's head.
class MessageCritic {
    using Rect = engine::Rect;

public:
    /// At each frame.
    void look() {
        findMessages();
        findBoards();
    }

private:
    // A label's text with the part of its letters that clipping parents and the screen leave
    // visible.
    struct Words {
        std::string text;
        Rect letters;
    };
    // Messages are held to heads alone here, as findCovered looks after the rest; boards must also
    // keep off tabs and badges.
    enum class Marks { Heads, TabsAndBadgesToo };

    /// Each is looked at when it has come up, and again when a window has.
    void findMessages() {
        // An opacity of 240 or less counts as still fading, and such a message is not taken as
        // shown.
        constexpr int kWhole = 240, kSettled = 24;
        const Node* shown = nullptr;
        for (const NodePtr& child : engine::Stage::instance().scene()->children()) {
            for (const char* name : {"layerInfo", "band", "banner", "effectRoot"}) {
                // If several messages are up at once, the last one found is followed.
                const Node* message =
                    child->isVisible() && child->zOrder() >= ZORDER_TOP ? child->find(name) : nullptr;
                if (message && message->isVisible() && message->opacity() > kWhole) shown = message;
            }
        }
        // A change of message or of windows starts the count anew. It is 0 in the first frame and
        // 24 in the twenty-fifth, where the judgement falls; after that it runs on, so the same
        // message is not judged twice.
        const bool isSame = shown == message_ && windows_ == visibleWindows();
        stood_ = isSame ? stood_ + 1 : 0;
        windows_ = visibleWindows();
        message_ = shown;
        if (shown && stood_ == kSettled) judgeMessage(*shown);
    }

    /// All its words stand where the band hides what lies beneath.
    static void judgeMessage(const Node& message) {
        constexpr float kFades = 60, kFaint = 25;
        const Node* band = findBand(message);
        const std::vector<Words> own = wordsOf(message);
        // Returns from this function on failure, so the band and the first words can be used below
        // without another check.
        ASSERT_TRUE(band && !own.empty()) << message.name();
        const Rect whole = onScreen(*band);
        if (whole.size.width == 0) return;  // it begins anew
        const std::string& text = own.front().text;
        // Turns the margins, given in the band's own units, into those of the screen. A band 600
        // wide that is shown 300 wide has a scale of 0.5, so kFades takes 30 from each side and
        // leaves 240.
        const float scale = whole.size.width / band->contentSize().width;  // some come up small
        const auto within = [&whole, scale](float edge) {
            return Rect{{whole.left() + edge * scale, whole.bottom()},
                        {whole.size.width - 2 * edge * scale, whole.size.height}};
        };
        const Rect solid = within(kFades);
        for (const Words& words : own) {
            EXPECT_TRUE(words.letters.left() > solid.left() && words.letters.right() < solid.right())
                << text << " ends where its band fades";
        }
        // A wider strip than the solid one: even where the band is half faded, it would disturb
        // what lies beneath.
        EXPECT_EQ(coveredBy(within(kFaint)), "") << text << " lies on what is read or tapped";
        const auto isRead = [](const qyBaseWnd* window) { return window->zOrder() < ZORDER_TOP; };
        // Searched from the back, so this is the last visible window below the layer of messages.
        // Heads are judged in that window alone, and neither in a battle nor for a banner.
        const auto read = std::ranges::find_if(visibleWindows() | std::views::reverse, isRead);
        const bool isBattle = read != visibleWindows().rend() && (*read)->root().find("formationTip");
        const bool isNews = message.name() == "banner";  // wide, and long on their way
        if (read != visibleWindows().rend() && !isBattle && !isNews)
            judgeCovered(**read, screen(), solid, text, Marks::Heads);
    }
    /// What is read or tapped beneath, but for what lies in the dark behind a pop-up.
    static std::string coveredBy(const Rect& band) {
        std::string covered;
        for (const NodePtr& child : engine::Stage::instance().scene()->children()) {
            const auto* window = dynamic_cast<const qyBaseWnd*>(child.get());
            if (child->zOrder() >= ZORDER_TOP || (window && !window->isShow())) continue;
            // What was gathered up to here lies behind this pop-up and no longer counts.
            if (window && window->getWinType() != EWinType::None) covered.clear();
            findCovered(*child, screen(), band, covered);
        }
        return covered;
    }
    // Adds each thing covered as "|" and its name, so an empty string means that nothing is.
    // Parents come before children, and a hidden node ends the walk for all beneath it.
    static void findCovered(const Node& node, Rect seen, const Rect& band, std::string& covered) {
        constexpr float kLargestButton = 150, kLargestIcon = 60, kTouches = 10;
        if (!node.isVisible()) return;
        if (node.clipsChildren()) seen = common(seen, onScreen(node));
        // A picture that fills the whole screen hides what was gathered before it, so the list
        // begins again.
        const auto* sprite = dynamic_cast<const engine::Sprite*>(&node);
        if (sprite && !sprite->path().empty() && common(onScreen(node), screen()) == screen())
            covered.clear();
        const auto* label = dynamic_cast<const Label*>(&node);
        const Size size = node.contentSize();
        // Controls whose shorter side is above 150 are left out, as are pictures whose longer side
        // is above 60. Both are measured by content size, before any scaling.
        const bool isButton =
            dynamic_cast<const Control*>(&node) && std::min(size.width, size.height) <= kLargestButton;
        const bool isIcon = sprite && sprite->path().starts_with("image/") &&
                            std::max(size.width, size.height) <= kLargestIcon;
        const std::string what = isButton ? node.name() : isIcon ? sprite->path() : node.words();
        // Labels are measured by their letters, as their box may be larger. The overlap must
        // exceed 10 both ways: a strip of 200 by 8 is let pass.
        const Size both = common(common(label ? lettersOf(*label) : onScreen(node), seen), band).size;
        if (!what.empty() && both.width > kTouches && both.height > kTouches) covered += "|" + what;
        for (const NodePtr& child : node.children()) findCovered(*child, seen, band, covered);
    }
    // Depth first, and the first match wins; null if no sprite beneath has such a path.
    static const Node* findBand(const Node& node) {
        const auto* sprite = dynamic_cast<const engine::Sprite*>(&node);
        if (sprite && sprite->path().starts_with("skin/toast")) return sprite;
        for (const NodePtr& child : node.children())
            if (const Node* band = findBand(*child)) return band;
        return nullptr;
    }

    /// As a battle begins, and while a formation's icon is held.
    void findBoards() {
        constexpr int kStamped = 15;  // the tip is there at once
        const qyBaseWnd* battle = nullptr;
        for (const qyBaseWnd* window : visibleWindows())
            if (window->root().find("formationTip")) battle = window;
        for (const char* name : {"nodeLeftShape", "nodeRightShape", "formationTip"}) {
            const Node* board = battle ? battle->root().find(name) : nullptr;
            const Node* emblem = board ? board->find("spBanner") : nullptr;
            // A board that has an emblem counts as there only while the emblem is visible too.
            const bool isThere = board && board->isVisibleInTree() && (!emblem || emblem->isVisible());
            int& stood = boards_[name];
            stood = isThere ? stood + 1 : 0;
            // The first frame counts as 1, so a board with an emblem is judged in its fifteenth
            // frame in a row and one without in its second. Equality makes it once for each
            // appearance. A count above 0 also means that battle is not null.
            if (stood == (emblem ? kStamped : 2)) judgeBoard(*board, emblem ? *emblem : *board, *battle);
        }
    }
    static void judgeBoard(const Node& board, const Node& ground, const Node& battle) {
        // The words are judged apart from the ground, since they may reach beyond it.
        for (const auto& [text, letters] : wordsOf(board))
            judgeCovered(battle, screen(), letters, text, Marks::TabsAndBadgesToo);
        judgeCovered(battle, screen(), onScreen(ground), board.name(), Marks::TabsAndBadgesToo);
    }

    // Goes through the whole tree under the node and reports each mark on its own. Clipping
    // narrows what is seen on the way down, so a head scrolled out of its list is not held against
    // the message.
    static void judgeCovered(const Node& node, Rect seen, const Rect& by, const std::string& message,
                             Marks marks) {
        constexpr float kTouches = 6;
        if (!node.isVisible()) return;
        if (node.clipsChildren()) seen = common(seen, onScreen(node));
        const auto head = headOf(node);
        const Size both = common(common(head ? *head : onScreen(node), seen), by).size;
        const bool isMark = head || (marks == Marks::TabsAndBadgesToo && isTabOrBadge(node));
        EXPECT_FALSE(isMark && both.width > kTouches && both.height > kTouches)
            << message << " lies on " << pictureOf(node) << " " << node.name();
        for (const NodePtr& child : node.children()) judgeCovered(*child, seen, by, message, marks);
    }
    static std::optional<Rect> headOf(const Node& node) {
        const auto* figure = dynamic_cast<const engine::Skeleton*>(&node);
        const bool isHero = figure && figure->path().find("/hero/") != std::string::npos;
        const auto neck = isHero ? figure->bone("head") : std::nullopt;
        if (!neck) return std::nullopt;
        // The head is taken as a box 56 wide and 70 high that stands on the bone: a bone at (100,
        // 200) gives the corners (72, 200) and (128, 270), which are then brought onto the screen.
        return onScreen(node, neck->world + Vec2{-28, 0}, neck->world + Vec2{28, 70});
    }
    static std::string pictureOf(const Node& node) {
        if (const auto* figure = dynamic_cast<const engine::Skeleton*>(&node)) return figure->path();
        const auto* sprite = dynamic_cast<const engine::Sprite*>(&node);
        return sprite ? sprite->path() : "the tab";
    }
    static bool isTabOrBadge(const Node& node) {
        // For a button its background alone decides; the tests for badges below are for sprites.
        if (const auto* button = dynamic_cast<const Button*>(&node))
            return button->background()->path().starts_with("skin/tab");
        const auto* sprite = dynamic_cast<const engine::Sprite*>(&node);
        return sprite &&
               (dynamic_cast<const RedDot*>(sprite) || sprite->path().starts_with("image/office/") ||
                sprite->path().find("/headicon/") != std::string::npos);
    }

    static Rect screen() { return {{}, engine::Stage::instance().frameSize()}; }
    static std::vector<Words> wordsOf(const Node& node) {
        std::vector<Words> words;
        findWords(node, screen(), words);
        return words;
    }
    // Gathers in the order of the tree, and judgeMessage uses the first text found to name the
    // message in its complaints.
    static void findWords(const Node& node, Rect seen, std::vector<Words>& found) {
        if (!node.isVisible()) return;
        if (node.clipsChildren()) seen = common(seen, onScreen(node));
        const auto* label = dynamic_cast<const Label*>(&node);
        if (label && !label->text().empty())
            found.push_back({label->text(), common(lettersOf(*label), seen)});
        for (const NodePtr& child : node.children()) findWords(*child, seen, found);
    }

    // Kept to be compared with the next frame's, not to be followed: the node may be gone by then.
    // The same goes for the windows below.
    const Node* message_ = nullptr;
    std::vector<qyBaseWnd*> windows_;
    int stood_ = 0;  ///< over them for so many frames
    // Frames in a row for each board by its name; a new name starts at 0.
    std::map<std::string, int> boards_;
};
