/*
 * Judges the windows that come up on a walk and reports what breaks a rule as a test failure, with
 * the name of the sight in front. onSight judges a window in full the first time its name comes
 * up, onMoment looks at a few things again whenever something happens, and onFrame watches the
 * messages and the cover that waits for an answer. look goes through the tree once, judges what a
 * node shows by itself and fills words_, faces_, content_ and buttons_; the find methods then
 * compare what was collected. These lists point into the window, so they are cleared before each
 * new look.
 */
#pragma once
#include <gtest/gtest.h>

#include <regex>

#include "engine/MapView.h"
#include "engine/Skeleton.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/Widget.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/Frame.h"
#include "protocol/activity/Messages.h"
#include "protocol/login/Messages.h"
#include "testbed/DirectLines.h"
#include "testbed/Sightseer.h"
#include "testbed/longTexts.h"
#include "tests/gamelogic/MessageCritic.h"
#include "tests/gamelogic/NoPixel.h"
#include "tests/gamelogic/PageCritic.h"
#include "tests/gamelogic/places.h"

/// Holds what the house says about the look of windows against each that comes up on a walk: no text lies on
/// another, on a figure's face or over an edge, numbers have their one form, colours mean what they should,
/// and a finger can hit what it taps. And nobody waits for an answer for which no tap has asked.
class Critic : public Sightseer {
    using Rect = engine::Rect;

    struct Words {
        const Label* label;
        Rect letters;
        bool isOnMap;  ///< and moves under what else there is
    };

    // firstWord and endOfWords are places in words_, taken before and after the button's children
    // were walked. With 4 and 6, words 4 and 5 are its own.
    struct Pressed {
        const Button* node;
        Rect place;
        bool isOnMap;
        std::size_t firstWord, endOfWords;  ///< its own
    };

    struct Face {
        const engine::Skeleton* figure;
        Rect place;
        bool isOnMap;
        // How many words had been collected when the figure came up. Words from this place on are
        // drawn over it.
        std::size_t wordsBefore;  ///< that lie beneath
    };

    /// When awards have been taken, or something has come up in a window.
    void onMoment(std::string_view name) override {
        sight_ = name;
        // The home screen is looked at even if no window is open, and before the return below.
        if (const Node* home = g_MainScene ? g_MainScene->wnd("qyMainWnd") : nullptr) findTinyWords(*home);
        if (visibleWindows().empty()) return;
        words_.clear();
        faces_.clear();
        findWordsAndFaces(*visibleWindows().back(), kScreen, false);
        if (!visibleWindows().back()->root().find("formationTip")) findHiddenFaces();  // no battle
        lookAtAwards(*visibleWindows().back());
        findOddClaims(*visibleWindows().back());
        findPlacesNamedTwice();
    }
    /// In the order in which they are drawn. They may be on their way, so nothing else is judged.
    void findWordsAndFaces(const Node& node, Rect seen, bool isOnMap) {
        if (!node.isVisible()) return;
        // Passed by value, so it holds for everything beneath the map and for nothing beside it.
        isOnMap |= dynamic_cast<const engine::MapView*>(&node) != nullptr || node.name() == "map";
        if (node.clipsChildren()) seen = common(seen, onScreen(node));
        const auto* figure = dynamic_cast<const engine::Skeleton*>(&node);
        if (figure && figure->path().find("/hero/") != std::string::npos) lookAtFace(*figure, isOnMap);
        const auto* ground = dynamic_cast<const engine::Sprite*>(&node);
        // Faces that the card covers are dropped, or its own words would be reported as lying on
        // them.
        if (ground && ground->path().starts_with("skin/tip"))  // a card that is put away again
            std::erase_if(faces_, [all = onScreen(node)](const Face& face) {
                return common(face.place, all).size.height > 0;
            });
        const auto* label = dynamic_cast<const Label*>(&node);
        if (label && !label->text().empty())
            words_.push_back({label, common(lettersOf(*label), seen), isOnMap});
        for (const NodePtr& child : node.children()) findWordsAndFaces(*child, seen, isOnMap);
    }
    void onSight(const std::string& name) override {
        // Shared by all critics of the process, so a window is judged once however many walks lead
        // to it, and once more with long texts. A missing window is noticed before the insert,
        // which would otherwise use up the name.
        static std::set<std::string> seen;
        if (visibleWindows().empty() || !seen.insert(name + (LongTexts::isOn ? "+" : "")).second) return;
        NoPixel().draw();  // puts everything into its place
        sight_ = name;
        findTinyWords(*visibleWindows().back());
        words_.clear();
        faces_.clear();
        content_.clear();
        buttons_.clear();
        isOnPage_ = isPage(*visibleWindows().back());
        look(*visibleWindows().back(), {kScreen, kScreen}, false);
        // In a fight the single nodes are still judged by look; only the comparisons between them
        // are left out.
        if (sight_ != "qyCombatWnd") {  // where words fly about
            findOverlaps();
            findHiddenFaces();
            findHalfButtons();
        }
        findPlacesNamedTwice();
        findEmptyStrip(*visibleWindows().back());
        if (visibleWindows().back()->find("title")) findEmptyHalves(*visibleWindows().back());
        // Made after look has filled content_, which it is given.
        PageCritic page(sight_, content_);
        page.look(*visibleWindows().back());
        if (isOnPage_) page.findHangingFrames(*visibleWindows().back());
        lookAtAwards(*visibleWindows().back());
        findOddClaims(*visibleWindows().back());
        lookAtDots(*visibleWindows().back());
    }

    void onFrame(double /*seconds*/) override {
        judgeCover();
        messages_.look();
    }
    void onOpened(const std::string& /*wndClass*/, double /*seconds*/) override { judgeCover(); }

    void judgeCover() {
        const bool isCovered = g_WsMsgHandler && g_WsMsgHandler->circle.isShown();
        // The exchange comes first so that wasCovered_ keeps up on every call, whatever the other
        // conditions say. Only the moment at which the cover comes up is judged, not each frame
        // under it.
        if (std::exchange(wasCovered_, isCovered) || !isCovered || !movesByItself() || !player().lines)
            return;
        // The last request sent is taken for the one that is waited for, so at least one must have
        // gone out.
        const MessageId request = readFrame(player().lines->sent.back())->id;
        const bool isOfFights = requestInfo(request).isSigned || startsFight(request);
        const bool isOfClaw =
            request == MSG_ID::WS_ActivityGm_LimitTimeCatcherGrab_Req;  // it comes down first
        const bool isCutOff = request == MSG_ID::WS_Login_Game_Req;
        EXPECT_TRUE(isOfFights || isOfClaw || isCutOff)
            << messageName(request) << " covers the screen, and nobody has asked for it";
    }

    /// A card's dot sits in its corner, and covers none of its other marks.
    void lookAtDots(const Node& card) {
        constexpr float kSmallestCard = 110;
        if (!card.isVisible()) return;
        judgeCalls(card);
        for (const NodePtr& child : card.children()) {
            const auto* dot = dynamic_cast<const RedDot*>(child.get());
            const Size size = card.contentSize();
            // A dot is judged against the card that holds it directly. A card whose shorter side
            // is below 110 is passed over, but its children are still searched.
            if (dot && dot->isVisible() && std::min(size.width, size.height) >= kSmallestCard)
                judgeDot(*dot, card);
            lookAtDots(*child);
        }
    }
    /// Ways on that stand beside each other take turns: a dot everywhere guides nobody.
    void judgeCalls(const Node& row) {
        // With three calling siblings it fails. One that offers an award isn't counted, nor one
        // whose dot has another picture than reddot.png.
        constexpr int kMost = 2;
        const auto calls = [](const NodePtr& way) {
            const auto isDot = [](const NodePtr& mark) {
                const auto* dot = dynamic_cast<const RedDot*>(mark.get());
                return dot && dot->isVisible() && dot->path().ends_with("reddot.png");
            };
            return way->isVisible() && std::ranges::any_of(way->children(), isDot) && !offersAward(*way);
        };
        EXPECT_LE(std::ranges::count_if(row.children(), calls), kMost)
            << sight_ << ": all of " << row.name() << " call at once";
    }
    // The words may stand anywhere beneath the node, but what is hidden doesn't count, with all
    // that lies under it.
    static bool offersAward(const Node& node) {
        return node.isVisible() && (node.words().ends_with("领取") ||
                                    std::ranges::any_of(node.children(), [](const NodePtr& child) {
                                        return offersAward(*child);
                                    }));
    }
    void judgeDot(const RedDot& dot, const Node& part) {
        constexpr float kLargestMark = 50;
        for (const NodePtr& child : part.children()) {
            const Size size = child->contentSize();
            const bool isMark = dynamic_cast<const engine::Sprite*>(child.get()) && child->isVisible() &&
                                std::max(size.width, size.height) <= kLargestMark && child.get() != &dot;
            if (isMark) {
                const Vec2 way = Traveller::middleOf(*child) - Traveller::middleOf(dot);
                // Both are taken as circles by their width and may overlap by one point: a mark of
                // 40 and a dot of 30 need 20 + 15 - 1 = 34 points between their middles.
                EXPECT_GE(std::hypot(way.x, way.y), size.width / 2 + dot.contentSize().width / 2 - 1)
                    << sight_ << ": the dot of " << dot.parent()->name() << " covers " << child->name();
            }
            if (child->isVisible()) judgeDot(dot, *child);
        }
    }

    void lookAtAwards(const Node& node) {
        if (!node.isVisible()) return;
        if (const auto* button = dynamic_cast<const Button*>(&node)) judgeClaim(*button);
        if (const auto* label = dynamic_cast<const Label*>(&node)) judgeAwardState(*label);
        const auto* glow = dynamic_cast<const engine::Skeleton*>(&node);
        // The message is put together only when the check fails, so glow is there whenever its
        // parent is asked for.
        EXPECT_TRUE(!glow || !glow->path().ends_with("ui_tishiguangquan") || glow->name() == "halo" ||
                    offersAward(*glow->parent()))
            << sight_ << ": " << glow->parent()->name() << " glows, and doesn't say that it can be taken";
        for (const NodePtr& child : node.children()) lookAtAwards(*child);
    }

    /// Who has seen 领取 in one row knows what the next one means that can't be taken: 未达成 or 已领取.
    /// Other words for it, such as 未中奖, once said that an award was lost which could still be won.
    void findOddClaims(const Node& window) const {
        // Buttons of the same name are taken for those of one list, wherever they stand in the
        // window.
        std::map<std::string, std::vector<const Button*>> rows;
        const std::function<void(const Node&)> collect = [&](const Node& node) {
            if (!node.isVisible()) return;
            if (const auto* button = dynamic_cast<const Button*>(&node)) rows[node.name()].push_back(button);
            for (const NodePtr& child : node.children()) collect(*child);
        };
        collect(window);
        // This takes in 可领取 and 已领取, which end the same way.
        const auto isClaim = [](const Button* button) {
            return button->title().ends_with("领取") || button->title() == "未达成";
        };
        for (const auto& [name, buttons] : rows) {
            if (std::ranges::none_of(buttons, isClaim)) continue;
            // Beside a 领取, a grey 未中奖 fails. A button that isn't grey may say what it likes, since
            // it leads somewhere.
            for (const Button* button : buttons)
                EXPECT_TRUE(isClaim(button) || !button->isGrey())
                    << sight_ << ": " << name << " says " << button->title() << " beside 领取";
        }
    }

    // In bytes: one Chinese character in UTF-8, or up to three Latin letters or digits.
    static constexpr std::size_t kOneLetter = 3;
    static constexpr Rect kScreen{{0, 0}, engine::kDesignSize};
    /// What can be seen now, and what by scrolling.
    struct View {
        Rect seen, reached;
    };
    // Narrows the view to a node that clips. An ordinary one cuts off for good, so both parts
    // shrink; a scroll view opens up reached along the way it scrolls.
    static View within(const Node& node, const View& view) {
        constexpr float kEndless = 1e5;
        const Rect place = onScreen(node);
        const auto* scroll = dynamic_cast<const engine::ScrollView*>(&node);
        if (!scroll) return {common(view.seen, place), common(view.reached, place)};
        // A list that is just moving counts as one that scrolls.
        const bool moves = scroll->isScrollable() || scroll->runningActions() > 0;
        const bool isFixedAcross = !moves || scroll->direction() == engine::Direction::Vertical;
        const bool isFixedUp = !moves || scroll->direction() == engine::Direction::Horizontal;
        // For a vertical list that stands between 100 and 500 across, this is 100 to 500 across
        // and -100000 to 100000 up. It starts from the list's own place and not from the outer
        // view.
        const Rect reached{
            {isFixedAcross ? place.left() : -kEndless, isFixedUp ? place.bottom() : -kEndless},
            {isFixedAcross ? place.size.width : 2 * kEndless, isFixedUp ? place.size.height : 2 * kEndless}};
        return {common(view.seen, place), reached};
    }

    void look(const Node& node, View view, bool isOnMap) {
        constexpr int kFaint = 60;
        // Faintness hides the children too only where opacity is handed down. A label that is
        // faint by itself is left out further below.
        if (!node.isVisible() || (node.cascadesOpacity() && node.opacity() < kFaint)) return;
        isOnMap |= dynamic_cast<const engine::MapView*>(&node) != nullptr || node.name() == "map";
        if (node.clipsChildren()) view = within(node, view);
        const Rect& seen = view.seen;
        if (const auto* button = dynamic_cast<const Button*>(&node)) {
            judgeColour(*button);
            judgeSilence(*button);
        }
        if (const auto* control = dynamic_cast<const Control*>(&node)) judgeSize(*control, view);
        const bool isList = isOnPage_ && dynamic_cast<const engine::ScrollView*>(&node);
        if (isList || isContent(node)) content_.push_back(common(seen, onScreen(node)));
        const auto* figure = dynamic_cast<const engine::Skeleton*>(&node);
        if (figure && figure->path().find("/hero/") != std::string::npos) lookAtFace(*figure, isOnMap);
        const auto* label = dynamic_cast<const Label*>(&node);
        if (label && !label->text().empty() && label->opacity() >= kFaint) {
            const Rect letters = lettersOf(*label), shown = common(letters, seen);
            // A sliver of two points or less at the edge of a list isn't read by anyone, so its
            // label is neither judged nor collected.
            if (shown.size.width > 2 && shown.size.height > 2) {
                judgeNumbers(*label);
                judgeEnds(*label, letters, view);
                words_.push_back({label, shown, isOnMap});
            }
        }
        // Noted before the children are walked, so that everything from this place on in words_
        // lies within the node. Both the card and the button below rely on it.
        const std::size_t wordsBefore = words_.size();
        for (const NodePtr& child : node.children()) look(*child, view, isOnMap);
        if (isCard(node)) judgePadding(node, wordsBefore);
        const auto* button = dynamic_cast<const Button*>(&node);
        // Must come after the children, when the end of its own words is known. A button without a
        // picture or a title has no face on which words could lie half.
        if (button && !button->background()->path().empty() && !button->title().empty())
            buttons_.push_back({button, common(seen, onScreen(node)), isOnMap, wordsBefore, words_.size()});
    }

    /// However many things share a place, none shrinks until a phone can't show its name. Maps can be zoomed,
    /// and marks of one letter are pictures.
    void findTinyWords(const Node& node) const {
        constexpr float kLegible = 14;
        if (!node.isVisible() || dynamic_cast<const engine::MapView*>(&node)) return;
        const auto* label = dynamic_cast<const Label*>(&node);
        // Long texts may shrink further than this, so they aren't measured here.
        if (label && label->text().size() > kOneLetter && !LongTexts::isOn) {
            // A strip as high as the font is carried through the scales of all parents. Letters of
            // 20 points in a node at 0.6 are drawn 12 high, and fail.
            const float drawn = onScreen(*label, {}, {0, linesOf(*label).fontSize}).size.height;
            EXPECT_GE(drawn, kLegible) << sight_ << ": " << label->text() << " is drawn " << drawn
                                       << " points high, " << label->name();
        }
        for (const NodePtr& child : node.children()) findTinyWords(*child);
    }

    /// Whatever others have written, all of it can be read.
    void judgeEnds(const Label& label, const Rect& letters, const View& view) {
        constexpr float kEdge = 3;
        const float kLegible = LongTexts::isOn ? 5 : 15;
        const float size = linesOf(label).fontSize;
        // Only shrinking is judged: a label whose style asks for 12 points may have them, but one
        // of 22 that went down to 13 fails.
        EXPECT_TRUE(size >= kLegible || size == label.style().size)
            << sight_ << ": " << label.text() << " shrinks to " << size << " points, " << label.name();
        if (label.parent()->parent() && dynamic_cast<const EditBox*>(label.parent()->parent()))
            return;  // it follows the pen
        // Measured against what can be reached, so a text that has merely been scrolled away isn't
        // cut off. Up to three points may be missing.
        const Size read = common(letters, view.reached).size;
        EXPECT_FALSE(read.width < letters.size.width - kEdge || read.height < letters.size.height - kEdge)
            << sight_ << ": " << label.text() << " is cut off to " << read.width << " by " << read.height
            << " of " << letters.size.width << " by " << letters.size.height << ", " << label.name();
        // A line that has a width but no glyphs marks words that found no room.
        EXPECT_TRUE(std::ranges::none_of(
            linesOf(label).lines, [](const auto& line) { return line.glyphs.empty() && line.width > 0; }))
            << sight_ << ": the end of " << label.text() << " is left out, " << label.name();
    }

    /// Words of others that begin or end on it; marks of one letter sit on its corner.
    void findHalfButtons() {
        constexpr float kTouches = 6;
        for (const Pressed& button : buttons_) {
            for (std::size_t word = 0; word < words_.size(); ++word) {
                const bool isOwn = word >= button.firstWord && word < button.endOfWords;
                if (isOwn || words_[word].label->text().size() <= kOneLetter) continue;
                const Rect& letters = words_[word].letters;
                const Size both = common(letters, button.place).size;
                const bool isOver = both.width > kTouches && both.height > kTouches;
                // Words that lie wholly on the button, give or take a point, are taken for a label
                // that belongs there. Those that overlap by more than 6 points both ways and still
                // stick out are the fault.
                const bool isWhole =
                    both.width > letters.size.width - 1 && both.height > letters.size.height - 1;
                // What is on the map moves under the rest, so a word and a button are compared
                // only if both are on it or neither is.
                EXPECT_FALSE(words_[word].isOnMap == button.isOnMap && isOver && !isWhole)
                    << sight_ << ": " << words_[word].label->text() << " lies half on "
                    << button.node->name();
            }
        }
    }

    static bool isCard(const Node& node) {
        // These are beginnings of paths. The point after the first one keeps it from matching
        // other skins that merely begin with panel.
        constexpr std::string_view kCards[] = {"skin/panel.", "skin/panel_inner", "skin/panel_dark",
                                               "skin/popup",  "skin/row",         "skin/slot"};
        constexpr float kLeast = 100;
        const auto* button = dynamic_cast<const Button*>(&node);
        // A button is judged by its background, since it isn't a sprite itself.
        const auto* sprite = button ? button->background() : dynamic_cast<const engine::Sprite*>(&node);
        return sprite && node.contentSize().height >= kLeast &&
               std::ranges::any_of(kCards,
                                   [&](std::string_view skin) { return sprite->path().starts_with(skin); });
    }
    /// Its heading doesn't stick to the upper border.
    void judgePadding(const Node& card, std::size_t firstWord) {
        constexpr float kPadding = 8;
        const Rect all = onScreen(card);
        for (std::size_t word = firstWord; word < words_.size(); ++word) {
            const Rect& letters = words_[word].letters;
            // With the card's top at 500, letters that reach up to 495 are 5 away and fail, and
            // those up to 490 pass. A negative value means that they rise above the card, which
            // isn't the heading meant here.
            const float padding = all.top() - letters.top();
            EXPECT_FALSE(padding >= 0 && padding < kPadding)
                << sight_ << ": " << words_[word].label->text() << " sticks to the border of its card by "
                << padding;
            const float left = letters.left() - all.left(), right = all.right() - letters.right();
            // Words that stand wholly to one side of the card, though they hang beneath it in the
            // tree, don't count as running out of it.
            const bool isBeside = letters.right() < all.left() || letters.left() > all.right();
            EXPECT_TRUE(isBeside || std::min(left, right) > -1)
                << sight_ << ": " << words_[word].label->text() << " ends outside of its card by "
                << std::min(left, right);
        }
    }

    /// It has one height, whatever it shows.
    static bool isPage(const Node& window) {
        // A tab that is shown makes a page, and so does a title without a way back.
        const Node* tab = window.find("tab1");
        return (tab && tab->isVisibleInTree()) || (window.find("title") && !window.find("btnReturn"));
    }

    /// All but the ground on which it stands. Equal fields in a row are cards.
    static bool isContent(const Node& node) {
        // A ground picture still counts as content if it is laid out in an arrangement. Nodes that
        // are no sprites count if they have words or are widgets.
        if (const auto* sprite = dynamic_cast<const engine::Sprite*>(&node))
            return !sprite->path().empty() &&
                   (dynamic_cast<const engine::Arrangement*>(node.parent()) || !PageCritic::isGround(node));
        return !node.words().empty() || dynamic_cast<const Widget*>(&node);
    }

    /// Windows end where their content ends: across none lies a strip with nothing in it.
    void findEmptyStrip(const Node& window) {
        constexpr float kWidest = 110;
        const Node* panel = window.find("panel");
        if (!panel || !panel->isVisible() || !panel->find("btnClose")) return;
        const Rect all = onScreen(*panel);
        // Sorted from the bottom up, so that one pass can tell where the content so far ends.
        std::ranges::sort(content_, {}, [](const Rect& part) { return part.bottom(); });
        // The highest point reached so far. With parts at 20 to 200, 150 to 260 and 400 to 480, it
        // is 260 when the third comes, and the 140 points between are too many.
        float filled = all.bottom();
        const auto judge = [&](float next) {
            EXPECT_LT(next - filled, kWidest)
                << sight_ << ": nothing stands between " << filled - all.bottom() << " and "
                << next - all.bottom() << " of " << all.size.height;
        };
        for (const Rect& part : content_) {
            if (common(part, all).size.width <= 0 || part.size.height <= 0) continue;
            if (part.bottom() > filled) judge(std::min(part.bottom(), all.top()));
            // A part may end below one that began earlier, so filled must not fall back.
            filled = std::max(filled, part.top());
        }
        // The last strip, between the content and the upper border. In a panel without any content
        // it is the whole height.
        if (filled < all.top()) judge(all.top());
    }

    /// On screens no large panel has more room below its content than that takes. Boards after battles show
    /// theirs bit by bit, and the buttons last.
    void findEmptyHalves(const Node& node) const {
        constexpr Size kLarge{600, 300};
        const Node* wayOut = node.find("btnReturn");
        // As long as the way out is hidden, the board is still being filled, and nothing beneath
        // this node is judged.
        if (!node.isVisible() || (wayOut && !wayOut->isVisible())) return;
        const Size size = node.contentSize();
        if (isCard(node) && size.width >= kLarge.width && size.height >= kLarge.height) {
            const Rect all = onScreen(node);
            // Starts at the top, so a panel with nothing in it fails as well. One of 400 whose
            // content ends 220 above its bottom fails, since 200 is the limit.
            float lowest = all.top();
            for (const Rect& part : content_) {
                // What is as high as the panel is its ground or the panel itself, and would fill
                // any half.
                const bool isBehind = part.size.height >= all.size.height;
                const Size inside = common(part, all).size;
                if (!isBehind && inside.width > 0 && inside.height > 0)
                    lowest = std::min(lowest, part.bottom());
            }
            EXPECT_LT(lowest - all.bottom(), all.size.height / 2)
                << sight_ << ": a panel that is " << all.size.height << " high has nothing in its lower half";
        }
        for (const NodePtr& child : node.children()) findEmptyHalves(*child);
    }

    /// Who looks for the own place among "第4-10名" and "第11-20名" finds it once.
    void findPlacesNamedTwice() const {
        // The whole text must match: "第4-10名" gives 4 and 10, "第21名及以后" gives 21 twice. A bare
        // number matches too, so other columns of figures get in, and isTwice has to pass over
        // them.
        static const std::regex kPlaces(R"(第?(\d+)(?:[-~](\d+))?(名|名及以后)?)");
        struct Places {
            float top;
            int first, last;
            bool isRange() const { return last > first; }
        };
        std::map<std::string, std::vector<Places>> columns;
        for (const Words& words : words_) {
            std::smatch found;
            if (!std::regex_match(words.label->text(), found, kPlaces)) continue;
            const int first = std::atoi(found[1].str().c_str());
            const int last = found[2].matched ? std::atoi(found[2].str().c_str()) : first;
            // Labels of one name make a column, whichever row they stand in.
            columns[words.label->name()].push_back({words.letters.top(), first, last});
        }
        const auto isTwice = [](const Places& above, const Places& below) {
            // At least one of the two must be a range, so equal single numbers may follow each
            // other. 4 to 10 above 10 to 20 fails, because 10 is in both.
            return (above.isRange() || below.isRange()) && below.first <= above.last;
        };
        for (auto& [column, places] : columns) {
            // From the top down, so that only neighbours need to be compared.
            std::ranges::sort(places, std::greater(), &Places::top);
            const auto twice = std::ranges::adjacent_find(places, isTwice);
            EXPECT_TRUE(twice == places.end())
                << sight_ << ": " << column << " names " << twice->last << " twice";
        }
    }

    void findOverlaps() {
        constexpr float kHalfALetter = 10, kBorder = 7;
        for (auto one = words_.begin(); one != words_.end(); ++one) {
            for (auto other = one + 1; other != words_.end(); ++other) {
                const Size both = common(one->letters, other->letters).size;
                // The same words drawn twice over each other are one text to the eye.
                if (one->label->text() == other->label->text()) continue;  // a glow
                EXPECT_FALSE(one->isOnMap == other->isOnMap && both.width > kHalfALetter &&
                             both.height > kBorder)
                    << sight_ << ": " << one->label->text() << " and " << other->label->text()
                    << " lie on each other";
            }
        }
    }

    /// A finger must hit it.
    void judgeSize(const Control& control, const View& view) {
        constexpr float kFingertip = 36;
        const Size size = control.contentSize();
        const Rect place = onScreen(control);
        const Size whole = common(place, view.seen).size, reached = common(place, view.reached).size;
        // What is partly hidden is excused from the first check, since its visible part says
        // nothing about its size.
        const bool isCutOff = whole.width < place.size.width - 1 || whole.height < place.size.height - 1;
        const bool isTapped = control.isEnabled() && control.isTouchable() && size.width > 0;
        EXPECT_TRUE(!isTapped || isCutOff || std::min(whole.width, whole.height) >= kFingertip)
            << sight_ << ": " << control.name() << " of " << control.parent()->name() << " measures "
            << whole.width << " by " << whole.height;
        const float least = std::min(reached.width, reached.height);  // the next pages have none
        // Judged by what scrolling can bring up. A button of which a fixed border leaves 20 points
        // is excused above as cut off, and fails here. One of which nothing can be reached is left
        // alone.
        EXPECT_TRUE(!isTapped || least == 0 || least >= kFingertip)
            << sight_ << ": " << control.name() << " of " << control.parent()->name() << " is out of reach";
    }

    void lookAtFace(const engine::Skeleton& figure, bool isOnMap) {
        constexpr float kAboveNeck = 8, kHeight = 26, kHalf = 13;
        // A square of 26 points that begins 8 above the head bone, in the figure's own measure, so
        // it grows and shrinks with the figure. One without such a bone has no face here.
        if (const auto neck = figure.bone("head"))
            faces_.push_back({&figure,
                              onScreen(figure, neck->world + Vec2{-kHalf, kAboveNeck},
                                       neck->world + Vec2{kHalf, kAboveNeck + kHeight}),
                              isOnMap, words_.size()});
    }

    /// Words that are drawn over one.
    void findHiddenFaces() {
        constexpr float kTouches = 6;
        for (const Face& face : faces_) {
            // Earlier words lie beneath the figure and can't hide it.
            for (std::size_t word = face.wordsBefore; word < words_.size(); ++word) {
                const Size both = common(words_[word].letters, face.place).size;
                EXPECT_FALSE(words_[word].isOnMap == face.isOnMap && both.width > kTouches &&
                             both.height > kTouches)
                    << sight_ << ": " << words_[word].label->text() << " lies on the face of "
                    << face.figure->path();
            }
        }
    }

    /// base/text/AmountText.h
    void judgeNumbers(const Label& label) {
        // Six digits in a row fail unless a Latin letter, 主 or 公 stands before them. The digit in
        // the set matters: without it, the match for 主公1234567 could begin at the second digit,
        // and the name would fail.
        static const std::regex kTooLong(R"((^|[^A-Za-z\d主公])\d{6,})");
        // Numbers that must be read digit by digit, told by the name of their label.
        static const std::set<std::string_view> kIds = {"lbId", "lbAccount", "lblaccount"};
        EXPECT_FALSE(!kIds.contains(label.name()) && std::regex_search(label.text(), kTooLong))
            << sight_ << ": " << label.text() << " is written in full, " << label.name();
    }

    /// Who taps what is closed wants to hear why (gamebase/widget/Obstacle.h). "已领取" says it itself.
    void judgeSilence(const Button& button) {
        const bool tellsItself = button.title().empty() || button.title().starts_with("已");
        // Grey alone is no fault: a button that is enabled can still answer the tap.
        EXPECT_TRUE(button.isEnabled() || tellsItself)
            << sight_ << ": " << button.title() << " doesn't answer a tap, " << button.name();
    }

    /// Parts::setClaim
    void judgeClaim(const Button& button) {
        const std::string& title = button.title();
        // The title must be exactly one of these. 领取 needs its colour and a visible dot, the other
        // two need the grey, and any other title passes.
        const bool waits = title == "领取", isNothingThere = title == "已领取" || title == "未达成";
        const Node* dot = button.find("redDot");
        EXPECT_FALSE((waits && (button.isGrey() || !dot || !dot->isVisible())) ||
                     (isNothingThere && !button.isGrey()))
            << sight_ << ": " << button.name() << " shows " << title << " in a way of its own";
    }

    /// A button tells it, or the mark on the award's icon: showIconClaim.h.
    void judgeAwardState(const Label& label) {
        constexpr std::string_view kStates[] = {"可领取", "已领取", "未领取", "未达成"};
        const Node* around = label.parent();
        while (around && !dynamic_cast<const Button*>(around)) around = around->parent();
        // The climb above ended at a button or at the root, so the cast holds. A state passes as
        // that button's title, or in the label lbTaken.
        const bool isTitle = around && static_cast<const Button*>(around)->title() == label.text();
        EXPECT_FALSE(std::ranges::count(kStates, label.text()) && !isTitle && label.name() != "lbTaken")
            << sight_ << ": " << label.name() << " shows " << label.text() << " in a way of its own";
    }

    /// ui/styles.xml
    void judgeColour(const Button& button) {
        constexpr std::string_view kRed[] = {"挑战", "战斗", "进攻", "出战", "占领", "掠夺",
                                             "退出", "移出", "删除", "切磋", ":",    "点我"};
        const std::string &title = button.title(), &picture = button.background()->path();
        const auto isSkin = [&](std::string_view skin) {
            return picture.starts_with(fmt::format("skin/{}", skin));
        };
        // The deed may be a part of the title, so longer ones that contain it are fine too.
        const bool mayBeRed =
            std::ranges::any_of(kRed, [&](std::string_view deed) { return title.find(deed) != title.npos; });
        EXPECT_FALSE(isSkin("red") && !title.empty() && !mayBeRed) << sight_ << ": " << title << " is red";
        // Goes by the end of the title, so 可领取 and 已领取 mustn't have these skins either.
        EXPECT_FALSE(title.ends_with("领取") && (isSkin("blue") || isSkin("small") || isSkin("plain")))
            << sight_ << ": " << title << " isn't gold";
    }

    std::string sight_;
    // In the order of drawing, which must stay: buttons_ and faces_ refer to it by place.
    std::vector<Words> words_;
    bool wasCovered_ = false;
    bool isOnPage_ = false;  ///< where a list has its place, however short it is
    std::vector<Face> faces_;
    // findEmptyStrip sorts this, so nothing may refer to it by place.
    std::vector<Rect> content_;
    std::vector<Pressed> buttons_;
    MessageCritic messages_;
};
