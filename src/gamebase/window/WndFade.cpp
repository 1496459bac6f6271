/*
 * Runs the way in and out as a small state machine that step() feeds with time. startIn() hides
 * the window and parks it; after the parked frames step() calls slideIn(), then moves the layers
 * with the bones and sets the background's opacity. startOut() plays the hiding sequence at once,
 * and its last step hands over to the window's finishHide(). stop() can end either way early and
 * puts the layers and the background back at rest.
 */
#include "gamebase/window/WndFade.h"

#include "gamebase/window/qyBaseWnd.h"

namespace {

constexpr double kFrame = 1.0 / 30;
constexpr int kParkedFrames = 4;
constexpr int kFaintest = 20;
constexpr std::string_view kCloudsCome = "animation1", kCloudsDrift = "animation2", kCloudsGo = "animation3";

struct CloudPlace {
    std::string_view node;
    std::string_view skeleton;
};
constexpr CloudPlace kClouds[] = {{"cloudLeft", "effect/beijingxiaoguo_l/beijingxiaoguo_l"},
                                  {"cloudRight", "effect/beijingxiaoguo_r/beijingxiaoguo_r"}};

struct LayerBone {
    std::string_view node;
    std::string_view bone;
};
constexpr LayerBone kLayerBones[] = {{"panel", "06"},    {"tabs", "02"},      {"title", "03"},
                                     {"subTitle", "05"}, {"subTitle2", "00"}, {"moneyBar", "01"}};

}  // namespace

std::unique_ptr<WndFade> WndFade::make(qyBaseWnd& wnd) {
    Node* background = wnd.root().find("bg0");
    return background ? std::unique_ptr<WndFade>(new WndFade(wnd, *background)) : nullptr;
}

WndFade::WndFade(qyBaseWnd& wnd, Node& background) : wnd_(wnd), background_(background) {
    skeleton_ = engine::make<Skeleton>(kSkeleton);
    for (const auto& [node, bone] : kLayerBones) addLayer(node, bone);
    for (const auto& [node, skeleton] : kClouds) {
        if (Node* place = wnd.root().find(node)) clouds_.push_back(addNew<Skeleton>(*place, skeleton));
    }
}

void WndFade::addLayer(std::string_view name, std::string_view bone) {
    // The place is read once, here: moveLayers() adds the bone's offset to it and stop() restores
    // it, so the layout must be final by now. A layer that the window lacks is left out.
    if (Node* node = wnd_.root().find(name)) layers_.push_back({node, node->position(), std::string(bone)});
}

void WndFade::startIn() {
    phase_ = Phase::Parked;
    hasFadedIn_ = true;
    frames_ = 0;
    time_ = 0;
    halfWay_ = false;
    wnd_.root().setVisible(false);
    touchLock_.emplace("window fades in");
    playClouds(kCloudsCome, kCloudsDrift);
}

void WndFade::startOut() {
    phase_ = Phase::Out;
    time_ = 0;
    halfWay_ = false;
    wnd_.root().setVisible(true);
    skeleton_->play(UI_SEQUENCE_HIDE, false);
    skeleton_->advance(kFrame);
    touchLock_.emplace("window fades out");
    playClouds(kCloudsGo);
    WindowHost::current().onCityUncovered();
}

void WndFade::stop() {
    phase_ = Phase::None;
    touchLock_.reset();
    wnd_.root().setVisible(true);
    background_.setOpacity(255);
    for (const Layer& layer : layers_) layer.node->setPosition(layer.place);
}

void WndFade::driftClouds() {
    for (Skeleton* cloud : clouds_) cloud->play(kCloudsDrift, true);
}

void WndFade::slideIn() {
    phase_ = Phase::In;
    wnd_.root().setVisible(true);
    skeleton_->play(UI_SEQUENCE_SHOW, false);
    skeleton_->advance(kFrame);
    WindowHost::current().onCityCovered();
}

double WndFade::halfTime() const {
    const auto sequence = phase_ == Phase::Out ? UI_SEQUENCE_HIDE : UI_SEQUENCE_SHOW;
    // Only the way out is stretched or shortened by the window's factor. The lower limit of one
    // frame keeps step() from dividing by 0.
    const double factor = phase_ == Phase::Out ? wnd_.hideAnimDurationFactor : 1;
    return std::max(skeleton_->duration(sequence) * factor / 2, kFrame);
}

void WndFade::step(double seconds) {
    if (phase_ == Phase::None) return;
    if (phase_ == Phase::Parked) {
        // The first four calls return here; the fifth slides in and goes on, so that the layers
        // are placed in the same step that makes them visible.
        if (++frames_ <= kParkedFrames) return;
        slideIn();
        seconds = 0;  // it is first seen where its way begins
    }
    time_ += seconds;
    skeleton_->advance(seconds);
    moveLayers();

    const double half = halfTime();
    const double way = std::min(time_ / half, 1.0);
    const double light = phase_ == Phase::In ? way : 1 - way;
    // For a sequence of 1 second, half is 0.5: at 0.25 seconds way and light are 0.5, and the
    // opacity is 20 + 117 = 137.
    background_.setOpacity(kFaintest + static_cast<int>(light * (255 - kFaintest)));

    // The exchange lets this happen once for each way, though way stays at 1 through the second
    // half.
    if (way >= 1 && !std::exchange(halfWay_, true)) {
        touchLock_.reset();
        if (phase_ == Phase::In) WindowHost::current().onWndFadeOver(wnd_);
    }
    if (phase_ == Phase::In && time_ >= 2 * half + kSettleSeconds) {
        stop();
    } else if (phase_ == Phase::Out && time_ >= 2 * half) {
        stop();
        // Comes last, since the window's hooks run in it and may start a new way.
        wnd_.finishHide();
    }
}

void WndFade::moveLayers() {
    for (const Layer& layer : layers_) {
        if (const auto bone = skeleton_->bone(layer.bone)) layer.node->setPosition(layer.place + bone->world);
    }
}

void WndFade::playClouds(std::string_view first, std::string_view then) {
    for (Skeleton* cloud : clouds_) {
        cloud->play(first, false);
        if (!then.empty()) cloud->queue(then, true);
    }
}
