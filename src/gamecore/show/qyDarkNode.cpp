/*
 * Fades a black layer in and out over the field and keeps track of the units lifted above it. The
 * list of lit units also serves as the state: it is filled by showDarkNode, extended by pushTarget
 * and emptied as soon as hiding begins.
 */
#include "gamecore/show/qyDarkNode.h"

#include "engine/Action.h"
#include "engine/ColorLayer.h"
#include "gamecore/show/ZOrder.h"
#include "gamecore/show/qyHeroView.h"

using namespace engine;

constexpr int kDarkOpacity = 180;

qyDarkNode::qyDarkNode(Node& field)
    : field_(field), layer_(make<ColorLayer>(kBlack, 0, Size{10'000, 10'000})) {
    // Centres the layer on the field's origin, so it reaches 5000 points every way.
    layer_->setPosition(-5000, -5000);
}

void qyDarkNode::standAllBack() {
    for (const auto& each : lit_) {
        if (const auto unit = each.lock()) unit->standBack();
    }
    lit_.clear();
}

void qyDarkNode::showDarkNode(const std::shared_ptr<qyHeroView>& caster) {
    // Units lit for an earlier caster go back first, or they would stay in front when the list
    // starts anew.
    standAllBack();
    lit_.push_back(caster);
    caster->standInFront();
    // A fade-out may still be running, and its last step would remove the layer under the new
    // caster.
    layer_->stopActions();
    field_.addChild(layer_, ZORDER_DARK);
    layer_->run(fadeTo(0.08, kDarkOpacity));
}

void qyDarkNode::pushTarget(const std::shared_ptr<qyHeroView>& target) {
    // The caster already stands in front, and without darkness nobody would put the target back.
    if (!isDarking() || lit_.front().lock() == target) return;
    target->standLit();
    lit_.push_back(target);
}

void qyDarkNode::hideDarkNode() {
    standAllBack();
    layer_->stopActions();
    layer_->run(sequence(fadeOut(0.12), removeNode()));
}
