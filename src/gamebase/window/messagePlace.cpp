#include "gamebase/window/messagePlace.h"

#include "engine/Stage.h"
#include "engine/screenPlace.h"
#include "gamebase/Ui.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamebase/window/qyLayout.h"

namespace {

/// What players read or tap. Lists, maps and whole cards are large: what stands on them counts.
bool isMark(const Node& node) {
    constexpr float kLargestButton = 150, kLargestIcon = 60;
    if (!node.words().empty()) return true;
    const Size size = node.contentSize();
    const auto* sprite = dynamic_cast<const Sprite*>(&node);
    if (sprite && sprite->path().starts_with("image/") && std::max(size.width, size.height) <= kLargestIcon)
        return true;
    return dynamic_cast<const Control*>(&node) && std::min(size.width, size.height) <= kLargestButton;
}

/// A screen's backdrop: nobody sees what lies beneath.
bool coversAll(const Node& node) {
    const auto* sprite = dynamic_cast<const Sprite*>(&node);
    if (!sprite || sprite->path().empty() || sprite->opacity() < 255) return false;
    const Rect place = onScreen(node);
    const Size frame = engine::Stage::instance().frameSize();
    return place.left() <= 1 && place.bottom() <= 1 && place.right() >= frame.width - 1 &&
           place.top() >= frame.height - 1;
}

/// In the order in which they are drawn.
void findMarks(const Node& node, Rect seen, std::vector<Rect>& found) {
    if (!node.isVisible()) return;
    if (coversAll(node)) found.clear();
    if (node.clipsChildren()) seen = common(seen, onScreen(node));
    const Rect place = common(seen, onScreen(node));
    if (place.size.width > 0 && place.size.height > 0 && isMark(node)) found.push_back(place);
    for (const NodePtr& child : node.children()) findMarks(*child, seen, found);
}

/// Not what lies in the dark behind a pop-up.
std::vector<Rect> marksBeneathMessages() {
    std::vector<Rect> found;
    const engine::Stage& stage = engine::Stage::instance();
    if (!stage.scene()) return found;
    for (const NodePtr& child : stage.scene()->children()) {
        const auto* window = dynamic_cast<const qyBaseWnd*>(child.get());
        if (child->zOrder() >= ZORDER_TOP || (window && !window->isShow())) continue;
        if (window && window->getWinType() != EWinType::None) found.clear();
        findMarks(*child, {{}, stage.frameSize()}, found);
    }
    return found;
}

const Node* bandOf(const Node& message) {
    const auto* sprite = dynamic_cast<const Sprite*>(&message);
    if (sprite && sprite->path().starts_with("skin/toast")) return sprite;
    for (const NodePtr& child : message.children())
        if (const Node* band = bandOf(*child)) return band;
    return nullptr;
}

/// How much of what is read or tapped a message would cover, wherever its middle stands.
class Coverage {
public:
    explicit Coverage(const Node& message) : marks_(marksBeneathMessages()) {
        constexpr float kFaint = 20;  // on either side, what lies beneath can still be read
        const Node* band = bandOf(message);
        if (!band) return;
        const Rect whole = onScreen(*band);
        const float scale = whole.size.width / band->contentSize().width;
        words_ = {whole.size.width - 2 * kFaint * scale, whole.size.height};
    }
    float at(Vec2 middle) const {
        const Rect place{{middle.x - words_.width / 2, middle.y - words_.height / 2}, words_};
        float area = 0;
        for (const Rect& mark : marks_) {
            const Size both = common(place, mark).size;
            area += both.width * both.height;
        }
        return area;
    }

private:
    std::vector<Rect> marks_;
    Size words_;
};

/// The nearest that covers nothing. But a message rather covers the edge of a word than goes far: a square
/// point of it is as bad as a point of the way.
Vec2 freestPlace(const Coverage& coverage) {
    constexpr float kHeight = 696, kLowest = 440, kFurthest = 424, kStep = 8;
    constexpr float kAside = 0.25F;  // is less far than down
    const qyLayout& screen = screenLayout();
    Vec2 best;
    float least = std::numeric_limits<float>::max();
    for (float down = 0; down <= kHeight - kLowest && down < least; down += kStep) {
        for (float aside = -kFurthest; aside <= kFurthest; aside += kStep) {
            const Vec2 middle{screen.FRAME_WIDTH / 2 + aside * screen.SCALE,
                              screen.fullScreenWndOffsetY() + (kHeight - down) * screen.SCALE};
            const float cost = coverage.at(middle) + down + std::abs(aside) * kAside;
            if (cost < least) least = cost, best = middle;
        }
    }
    return best;
}

/// A window that comes up while a message shows may stand there.
class KeepsClear : public Node {
public:
    static KeepsClear& of(Node& message) {
        for (const NodePtr& child : message.children())
            if (auto* present = dynamic_cast<KeepsClear*>(child.get())) return *present;
        return *addNew<KeepsClear>(message, message);
    }
    explicit KeepsClear(Node& message) : message_(message) { setTicking(true); }
    void begin() {
        goTo(freestPlace(Coverage(message_)));
        since_ = 0;
    }

protected:
    void update(double seconds) override {
        constexpr double kIsThere = 0.3, kStandsStill = 0.8;
        const qyBaseWnd* window = windowBeneath();
        if (std::exchange(window_, window) != window) since_ = windowSince_ = 0;
        const auto reaches = [seconds](double& since, double moment) {
            return std::exchange(since, since + seconds) <= moment && moment < since;
        };
        // Where the window has stood for long, only numbers fly past.
        const bool isThere = reaches(since_, kIsThere), standsStill = reaches(windowSince_, kStandsStill);
        if (!isThere && !standsStill) return;
        const Coverage coverage(message_);
        if (coverage.at(message_.toWorld({})) > 0) goTo(freestPlace(coverage));
    }

private:
    static const qyBaseWnd* windowBeneath() {
        const auto windows = visibleWindows() | std::views::reverse;
        const auto found =
            std::ranges::find_if(windows, [](const qyBaseWnd* each) { return each->zOrder() < ZORDER_TOP; });
        return found == windows.end() ? nullptr : *found;
    }
    void goTo(Vec2 place) { message_.setPosition(message_.parent()->toLocal(place)); }

    Node& message_;
    const qyBaseWnd* window_ = windowBeneath();
    double since_ = 0;
    double windowSince_ = std::numeric_limits<double>::infinity();  ///< until one comes up
};

}  // namespace

void putInPlace(Node& message) { KeepsClear::of(message).begin(); }
