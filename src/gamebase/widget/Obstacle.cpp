/*
 * Ties a button's grey look and its tap to the same question. A Lamp, added as the button's child,
 * asks it every frame for the look; the tap asks it afresh and either shows the reason or acts.
 */
#include "gamebase/widget/Obstacle.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"

namespace {

/// Asks every frame, so that the button lights with the last thing that was missing.
class Lamp : public Node {
public:
    explicit Lamp(Button& button) : button_(button) { setTicking(true); }
    void watch(Obstacle obstacle) {
        obstacle_ = std::move(obstacle);
        update(0);
    }

protected:
    void update(double) override {
        // A disabled button keeps the grey it has, and the question isn't asked.
        if (button_.isEnabled()) button_.setGrey(!obstacle_().empty());
    }

private:
    Button& button_;
    Obstacle obstacle_;
};

// Reuses the lamp, so that a second call replaces the question instead of leaving two lamps to
// contradict each other.
Lamp& lampOf(Button& button) {
    for (const NodePtr& child : button.children())
        if (auto* present = dynamic_cast<Lamp*>(child.get())) return *present;
    return *addNew<Lamp>(button, button);
}

}  // namespace

void greyWhile(Button& button, Obstacle obstacle) { lampOf(button).watch(std::move(obstacle)); }

void onTapUnless(Button& button, Obstacle obstacle, std::function<void()> act) {
    // Must get its copy before the tap handler moves the obstacle away.
    greyWhile(button, obstacle);
    button.onTap([obstacle = std::move(obstacle), act = std::move(act)] {
        if (const std::string reason = obstacle(); !reason.empty()) return g_Bubble.bubbleInfo(reason);
        act();
    });
}

std::string tellIf(bool isInTheWay, int textId) { return isInTheWay ? getStringTable(textId) : ""; }
