#include "gamebase/widget/qyBubble.h"

#include "engine/Stage.h"
#include "gamebase/Ui.h"
#include "gamebase/window/Parts.h"
#include "gamebase/window/messagePlace.h"
#include "gamebase/window/qyLayout.h"
#include "platform/CodePage.h"

namespace {

/// Of the band on either side of the text, where it fades.
constexpr float kMargin = 80;
constexpr double kLongestDelay = 2;

std::weak_ptr<Node> g_shown;

/// As wide as its text needs; what is wider than the screen is drawn smaller.
void fitBand(Parts& toast) {
    auto& text = toast.part<Label>("lbContent");
    const float width = text.contentSize().width;
    text.setScale(std::min(1.0F, (kWidestMessage - 2 * kMargin) / std::max(width, 1.0F)));
    Node& band = toast.part("spriteBg");
    band.setContentSize({width * text.scaleX() + 2 * kMargin, band.contentSize().height});
    band.setPosition(-band.contentSize().width / 2, band.position().y);
}

}  // namespace

bool isToastShown() { return !g_shown.expired(); }

void qyBubble::bubbleInfo(std::string_view text, double delay, double hold) {
    if (const NodePtr last = g_shown.lock()) last->remove();
    Node* scene = engine::Stage::instance().scene();
    if (!scene) return;

    const NodePtr root = engine::Layout::load("common/toast")->build();
    Parts parts(root, "common/toast");
    parts.setText("lbContent", a2u(text));
    fitBand(parts);
    Node& toast = parts.part("layerInfo");
    toast.setCascadesOpacity(true);
    toast.setOpacity(0);
    const auto appear = [&toast] { putInPlace(toast); };
    // Gone at once, for two texts on each other can't be read.
    toast.run(sequence(engine::wait(delay < kLongestDelay ? delay : 0), engine::call(appear),
                       engine::fadeIn(0.2), engine::wait(hold + 0.3), engine::call([weak = root->weak()] {
                           if (const NodePtr done = weak.lock()) done->remove();
                       })));
    screenLayout().fit(*root);
    scene->addChild(root, ZORDER_TOP + 1);
    g_shown = root;
}
