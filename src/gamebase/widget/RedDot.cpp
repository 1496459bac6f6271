/*
 * Decides which marks of a window show, and whether as dot or arrow. Each mark keeps two answers,
 * news_ and growth_, which learn stores and lookAnew asks for again; show turns them into
 * visibility and picture. Marks that take turns or may grow also join one shared list, where
 * isItsTurn and isNextStep compare them. A mark's look thus depends on the answers of others, and
 * update has to redraw it even when its own are unchanged.
 */
#include "gamebase/widget/RedDot.h"

#include "base/util/Durations.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamebase/window/FrameClock.h"
#include "gamebase/window/qyBaseWnd.h"

namespace {

constexpr std::string_view kName = "redDot";
constexpr std::string_view kDot = "image/common/reddot.png", kArrow = "image/common/arrow_up.png";
constexpr float kInside = 8, kSize = 28;

/// Those that can become arrows or take turns, the oldest first.
std::vector<const RedDot*>& candidates() {
    static std::vector<const RedDot*> all;
    return all;
}

void join(const RedDot& mark) {
    // Joins once only, since setGrowth may be called again and again; the place in the list stays
    // that of the first call.
    if (!std::ranges::count(candidates(), &mark)) candidates().push_back(&mark);
}

/// "tab2", "subTab1"
bool isTab(const Node& control) {
    return control.name().starts_with("tab") || control.name().starts_with("subTab");
}

bool isOnChosenTab(const Node& mark) {
    const auto* button = dynamic_cast<const Button*>(mark.parent());
    return button && isTab(*button) && button->isSelected();
}

bool isInPage(const Node& mark) {
    const Node* node = mark.parent();
    while (node && node->name() != "page") node = node->parent();
    return node != nullptr;
}

/// The window that a mark stands in, or the scene; null while it is out of sight.
const Node* screenOf(const Node& mark) {
    const Node* screen = nullptr;
    // Starts at the parent, not the mark: a mark hidden because another has the turn must still
    // count, or it could never get the turn back.
    for (const Node* node = mark.parent(); node; node = node->parent()) {
        if (!node->isVisible()) return nullptr;
        screen = node;
        if (dynamic_cast<const qyBaseWnd*>(node)) break;
    }
    if (!screen) return nullptr;
    const Rect seen{{}, screen->contentSize()};
    // The mark's own origin decides; it must lie within the screen's area.
    return seen.contains(screen->toLocal(mark.toWorld({}))) ? screen : nullptr;
}

Vec2 middleOf(const Node& mark) { return mark.toWorld({kSize / 2, kSize / 2}); }

/// Beyond the edge of a list: it gives way to all in sight.
bool isCutOff(const Node& mark) {
    const Vec2 middle = middleOf(mark);
    // Climbs past whatever doesn't clip or still holds the mark's middle, and stops at the first
    // clipping node that leaves it out.
    const Node* node = mark.parent();
    while (node && (!node->clipsChildren() || node->containsWorld(middle))) node = node->parent();
    return node != nullptr;
}

/// In the order in which one reads: by lines, and from the left.
std::pair<int, float> placeOf(const Node& mark) {
    constexpr float kLine = 24;
    const Vec2 place = middleOf(mark);
    return {-static_cast<int>(std::round(place.y / kLine)), place.x};
}

}  // namespace

Urgency Urgency::endingIn(double seconds) {
    // Two days left gives Ends with its seconds; eight days gives Lasts with none, so that long
    // ones tie with each other.
    return seconds < 7 * kDay ? Urgency{Ends, seconds} : Urgency{Lasts};
}

RedDot::RedDot() : Sprite(kDot) {
    setContentSize({kSize, kSize});
    setName(std::string(kName));
    setVisible(false);
    qyUIEffect::createNotifyTagScaleAction(*this);
}

// The list holds plain pointers, so a mark has to leave it before it is gone. For one that never
// joined this does nothing.
RedDot::~RedDot() { std::erase(candidates(), this); }

RedDot& RedDot::on(Node& control) {
    for (const NodePtr& child : control.children()) {
        if (auto* present = dynamic_cast<RedDot*>(child.get())) return *present;
    }
    auto* mark = addNew<RedDot>(control);
    mark->setZOrder(1);
    mark->setPosition(control.contentSize().width - kInside, control.contentSize().height - kInside);
    // "subTab1" doesn't start with "tab", so the two kinds of tabs take turns separately.
    if (isTab(control)) mark->takeTurns(control.name().starts_with("tab") ? "tabs" : "subTabs");
    return *mark;
}

void RedDot::learn(Answer& answer, IsWanted ask, bool isYes) {
    answer = {std::move(ask), isYes};
    show();
    // A fixed dot needs no ticking. A fixed arrow does, because the next step can pass to or from
    // it as other marks change.
    setTicking(news_.ask || growth_.ask || growth_.isYes || !turns_.empty());
}

void RedDot::setWanted(IsWanted isWanted) {
    // Asked before the call, because the question is moved away in its arguments.
    const bool wanted = isWanted && isWanted();
    learn(news_, std::move(isWanted), wanted);
}

void RedDot::setWanted(bool wanted) { learn(news_, {}, wanted); }

void RedDot::setGrowth(IsWanted canGrow) {
    join(*this);
    const bool grows = canGrow && canGrow();
    learn(growth_, std::move(canGrow), grows);
}

void RedDot::setGrowth(bool canGrow) {
    join(*this);
    learn(growth_, {}, canGrow);
}

void RedDot::takeTurns(std::string_view among) {
    join(*this);
    turns_ = among;
    setTicking(true);
}

void RedDot::setUrgency(std::function<Urgency()> urgency) {
    askUrgency_ = std::move(urgency);
    // Doesn't redraw; the new urgency counts when show next runs.
    lookAnew();
}

void RedDot::lookAnew() {
    for (Answer* answer : {&news_, &growth_}) {
        if (answer->ask) answer->isYes = answer->ask();
    }
    // Only a mark with news is asked how much it presses; the rest fall back to Lasts.
    urgency_ = askUrgency_ && news_.isYes ? askUrgency_() : Urgency();
}

void RedDot::update(double) {
    const auto* tab = turns_.empty() ? nullptr : dynamic_cast<const Button*>(parent());
    // Forgets the visit when the mark comes back on stage, but a tab that is still chosen counts
    // as visited again just below.
    if (hasComeBack_) isVisited_ = false;
    const bool isChosen = tab && tab->isSelected();
    if (isChosen) isVisited_ = true;
    // The arrow goes on into the page with the tap, and comes back with the next.
    const bool isLeading = std::exchange(wasChosen_, isChosen) != isChosen && growth_.isYes;
    // The exchange stands first so that it always runs and clears the flag; behind another
    // condition it could be skipped.
    const bool looks = std::exchange(hasComeBack_, false) || g_FrameClock.isOneSecondPassed || isLeading;
    if (looks) lookAnew();
    // Once more when all have looked, for they give way to each other.
    if (std::exchange(hasLooked_, looks) || looks) show();
}

void RedDot::show() {
    // Tests news_ itself rather than calls(), so news at a tab already visited still holds back
    // the arrow.
    const bool isArrow = !news_.isYes && growth_.isYes && isNextStep();
    setVisible((calls() && isItsTurn()) || isArrow);
    if (const auto picture = isArrow ? kArrow : kDot; path() != picture) setPicture(picture);
}

bool RedDot::isItsTurn() const {
    const Node* screen = turns_.empty() ? nullptr : screenOf(*this);
    // A mark without turns may always show; one with turns may not while it is out of sight.
    if (!screen) return turns_.empty();
    // Smaller goes first: in sight before cut off, then by rank, then by seconds left. A call
    // ending in an hour beats one ending in two, and both beat Ready.
    const auto orderOf = [](const RedDot& mark) { return std::pair(isCutOff(mark), mark.urgency_); };
    const RedDot* next = nullptr;
    for (const RedDot* other : candidates()) {
        const bool isAsking = other->turns_ == turns_ && other->calls() && screenOf(*other) == screen;
        // Strictly less, so on a tie the mark that joined first keeps the turn.
        if (isAsking && (!next || orderOf(*other) < orderOf(*next))) next = other;
    }
    return next == this;
}

bool RedDot::isNextStep() const {
    const Node* screen = screenOf(*this);
    if (!screen) return false;
    const auto grows = [screen](const RedDot* mark) {
        return mark->growth_.isYes && !mark->news_.isYes && screenOf(*mark) == screen;
    };
    // The mark on the chosen tab, if it could itself bear an arrow; otherwise the order below is
    // plain reading order.
    const auto tab = std::ranges::find_if(
        candidates(), [&](const RedDot* mark) { return grows(mark) && isOnChosenTab(*mark); });
    // Who is at a tab is led on into its page.
    const auto orderOf = [&](const RedDot& mark) {
        const bool isNext = tab != candidates().end() && isInPage(mark);
        // Marks in the page borrow the tab's place, and !isNext puts them just before it. With the
        // tab at line -20 and a page mark at -10, both compare as -20 and the page mark wins.
        // Among page marks their own places decide.
        return std::tuple(isCutOff(mark), placeOf(isNext ? **tab : mark), !isNext, placeOf(mark));
    };
    const auto goesFirst = [&, own = orderOf(*this)](const RedDot* other) {
        return other != this && grows(other) && orderOf(*other) < own;
    };
    // Bears the arrow when no other growing mark on this screen comes strictly earlier.
    return std::ranges::none_of(candidates(), goesFirst);
}
