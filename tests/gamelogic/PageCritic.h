/*
 * Walks a window's node tree and reports layout faults as test failures, each prefixed with the
 * name of the sight. One walk goes through everything visible and picks the judgements by a node's
 * dynamic type; a second one looks only for grounds that end too high. Both measure free room
 * against the same list of content rectangles, in screen coordinates where y grows upwards.
 * Findings are expectations, not assertions, so a single walk can report several.
 */
#pragma once
#include <gtest/gtest.h>

#include <regex>

#include "gamebase/window/RowList.h"
#include "gamelogic/common/qyItem.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/gamelogic/places.h"

/// Sprites keep their mask to themselves.
const engine::TextureLook& lookOf(const Sprite& sprite);
// The friend is defined when the template is instantiated, and then serves as the plain function
// declared above. `Look` is a pointer to the member to be read.
template <auto Look>
struct OpenSprite {
    friend const engine::TextureLook& lookOf(const Sprite& sprite) { return sprite.*Look; }
};
// Access isn't checked for the names in an explicit instantiation, so the private member can be
// named here, and nowhere else outside the class.
template struct OpenSprite<&Sprite::look_>;

/// How windows use their room, and whether each hero that can be chosen or looked up has a name.
class PageCritic {
    using Rect = engine::Rect;

public:
    /// `content` is what stands in the window, but for the grounds beneath.
    PageCritic(std::string_view sight, const std::vector<Rect>& content) : sight_(sight), content_(content) {}

    // A hidden node ends the descent, so nothing beneath it is judged, even if it is visible by
    // itself.
    void look(const Node& node) {
        if (!node.isVisible()) return;
        if (const auto* view = dynamic_cast<const ScrollView*>(&node)) judgeRoomBelow(*view);
        if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) {
            judgeSmallIcon(*sprite);
            judgeShape(*sprite);
        }
        if (const auto* button = dynamic_cast<const Button*>(&node)) judgeRepeat(*button);
        if (const auto* list = dynamic_cast<const RowList*>(&node))
            for (const NodePtr& cell : list->container()->children()) judgeName(*cell);
        for (const NodePtr& child : node.children()) look(*child);
    }

    /// Pages keep their height: a wide frame doesn't end far above the lower edge with nothing beneath.
    void findHangingFrames(const Node& node) const {
        constexpr Size kFrame{600, 140};
        constexpr float kMost = 200;
        if (!node.isVisible()) return;
        // The descent ends at the first ground on each branch: frames within a frame aren't
        // measured. One whose lower edge is at 300 fails with nothing beneath, but passes with a
        // thing whose top is at 120, as 180 is left.
        if (isGround(node)) {
            const Size size = node.contentSize();
            EXPECT_FALSE(size.width >= kFrame.width && size.height >= kFrame.height &&
                         roomBelow(onScreen(node), 0) >= kMost)
                << sight_ << ": " << node.name() << " of " << size.height << " hangs over an empty screen";
            return;
        }
        for (const NodePtr& child : node.children()) findHangingFrames(*child);
    }

    static bool isGround(const Node& node) {
        constexpr std::string_view kGrounds[] = {"skin/panel", "skin/popup", "skin/paper"};
        const auto* sprite = dynamic_cast<const Sprite*>(&node);
        return sprite && std::ranges::any_of(kGrounds, [&](std::string_view ground) {
                   return sprite->path().starts_with(ground);
               });
    }

private:
    /// What happens again at a price tells it: without one it looks free beside others.
    void judgeRepeat(const Button& button) const {
        // The whole title has to match and needs a digit: "再抽10次" is judged, "再来一次" isn't.
        static const std::regex kAgain(R"(再.*\d+次)");
        if (!std::regex_match(button.title(), kAgain)) return;
        const Node& around = *button.parent();
        const auto isButton = [](const NodePtr& node) {
            return dynamic_cast<const Button*>(node.get()) != nullptr;
        };
        // A price beside the button counts only if no sibling is a button too, since it couldn't
        // be told whose it is. Hidden siblings count as well.
        const bool isAlone = std::ranges::count_if(around.children(), isButton) == 1;
        EXPECT_TRUE(tellsPrice(button) || (isAlone && tellsPrice(around)))
            << sight_ << ": " << button.title() << " has no price";
    }
    static bool tellsPrice(const Node& node) {
        // Either a number, with or without an x before it and with anything after it, such as
        // "x10" or "200/300", or the words for "free this time".
        static const std::regex kPrice(R"([xX]?\d+.*|本次免费)");
        if (!node.isVisible()) return false;
        return std::regex_match(node.words(), kPrice) ||
               std::ranges::any_of(node.children(), [](const NodePtr& child) { return tellsPrice(*child); });
    }

    /// No picture is squashed but for plates, bars and the ground.
    void judgeShape(const Sprite& sprite) const {
        constexpr std::string_view kMadeToStretch[] = {"skin/",          "/progress/", "city/street",
                                                       "bubble/backing", "main_hitme", "cue_band"};
        const std::string& path = sprite.path();
        // The parts are sought anywhere in the path, not just at its beginning.
        const auto isPartOfPath = [&](std::string_view part) { return path.find(part) != path.npos; };
        if (path.empty() || std::ranges::any_of(kMadeToStretch, isPartOfPath)) return;
        // A fresh sprite of the same path tells the picture's own size.
        const Size whole = Sprite(path).contentSize(), shown = sprite.contentSize();
        // Compares the two proportions, so even scaling gives 1. A picture of 100 by 100 shown at
        // 120 by 90 gives 1.33 and fails; at 110 by 100 it gives 1.1 and passes.
        const float stretch = (shown.width * whole.height) / (shown.height * whole.width);
        constexpr float kMost = 1.2F;
        EXPECT_TRUE(stretch < kMost && stretch > 1 / kMost)
            << sight_ << ": " << path << " is shown at " << shown.width << " by " << shown.height << " of "
            << whole.width << " by " << whole.height;
    }

    /// Down to the next thing, or to `bottom`.
    float roomBelow(const Rect& place, float bottom) const {
        constexpr float kEdge = 2;
        // The highest top among the things beneath wins. They have to begin no more than `kEdge`
        // above the lower edge of `place` and share some of its width; what begins higher and
        // reaches past that edge doesn't count.
        for (const Rect& part : content_) {
            const bool isBeneath = part.size.height > 0 && part.top() <= place.bottom() + kEdge &&
                                   part.left() < place.right() && part.right() > place.left();
            if (isBeneath) bottom = std::max(bottom, part.top());
        }
        return place.bottom() - bottom;
    }

    /// Nobody has to scroll while there is room.
    void judgeRoomBelow(const ScrollView& view) const {
        constexpr float kMost = 40;
        const Rect place = onScreen(view);
        const bool isDown = view.direction() == engine::Direction::Vertical;
        // A list whose content is less than one unit taller than its view doesn't really scroll,
        // and may leave room.
        if (!isDown || onScreen(*view.container()).size.height < place.size.height + 1) return;
        // The nearest ground around the list sets the floor; a list without one isn't judged. With
        // the list's lower edge at 300 and the frame's at 250, the 50 between are too much, unless
        // something's top is at 270.
        const Node* frame = view.parent();
        while (frame && !isGround(*frame)) frame = frame->parent();
        if (frame)
            EXPECT_LT(roomBelow(place, onScreen(*frame).bottom()), kMost)
                << sight_ << ": " << view.name() << " scrolls, and has room below";
    }

    /// Beside words and coins things are round, too (gamelogic/common/smallIcon.h).
    void judgeSmallIcon(const Sprite& sprite) const {
        constexpr float kSmall = 60;
        const bool isThing = sprite.path().starts_with("image/icon/item/");
        EXPECT_FALSE(isThing && sprite.contentSize().width <= kSmall && lookOf(sprite).mask.empty())
            << sight_ << ": " << sprite.path() << " is a bare square, " << sprite.name();
    }

    using Names = std::set<std::string>;
    /// Of the heroes who have that face.
    static const std::map<std::string, Names, std::less<>>& namesByFace() {
        // Built at the first call and kept, so the hero table has to be loaded by then. Heroes who
        // share a picture share an entry with all their names.
        static const auto names = [] {
            std::map<std::string, Names, std::less<>> found;
            for (const qyHeroRecord& hero : g_HeroTable.records()) {
                found[qyIconHelper::getHeroIconPath(hero.id)].insert(hero.name.text);
                found[qyIconHelper::getPlayerHeadIconPath(hero.avatarId)].insert(hero.name.text);
            }
            return found;
        }();
        return names;
    }

    struct Seen {
        // They point into the map of `namesByFace`, which stays as it is until the program ends.
        std::vector<const Names*> faces;
        std::string words;
    };
    /// An award's icon brings its tip.
    static void gather(const Node& node, Seen& seen) {
        const auto* icon = dynamic_cast<const qyItem*>(&node);
        // An item whose level label is empty is skipped with all that is in it, its words
        // included. Each item is expected to have that label, as the result is used unchecked.
        if (!node.isVisible() || (icon && icon->find<DigitLabel>("lbLv")->text().empty())) return;
        if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) {
            const auto names = namesByFace().find(sprite->path());
            if (names != namesByFace().end()) seen.faces.push_back(&names->second);
        }
        // The line break keeps the words of two nodes from forming a name together.
        seen.words += node.words() + '\n';
        for (const NodePtr& child : node.children()) gather(*child, seen);
    }

    /// Rows that are wider tell of players, or of what a line-up did.
    void judgeName(const Node& cell) const {
        constexpr float kWidest = 200;
        if (cell.contentSize().width > kWidest) return;
        Seen seen;
        gather(cell, seen);
        // With several faces it's unclear whose name to expect; the same face shown twice counts
        // as two. A hidden cell gathers none and passes. Any one name of those who share the face
        // will do.
        if (seen.faces.size() == 1)
            EXPECT_TRUE(std::ranges::any_of(
                *seen.faces.front(),
                [&](const std::string& name) { return seen.words.find(name) != seen.words.npos; }))
                << sight_ << ": nobody reads that this is " << *seen.faces.front()->begin() << " in "
                << cell.parent()->parent()->name();
    }

    // Both are borrowed: the text and the rectangles have to outlive the critic.
    std::string_view sight_;
    const std::vector<Rect>& content_;
};
