/*
 * Builds a place of the map from its table record and a layout template, and carries the behaviour
 * that all kinds share. Hiding works on the root of the layer and not on the node itself, so a
 * place the server no longer lists is told apart from one that is merely out of view.
 */
#include "gamelogic/world/map/qyMapNodeBase.h"

#include "base/text/TimeText.h"

namespace {

NodePtr buildLook(std::string_view name, Size size) {
    // The layout is loaded at the first place and shared by all later ones.
    static const auto looks = engine::Layout::load("world/map_nodes");
    return looks->buildTemplate(name, size);
}

}  // namespace

qyMapNodeBase::qyMapNodeBase(const qyWorldNodeRecord& place, const Look& look)
    : record(place),
      layer(buildLook(look.layout, look.tapArea), "world place"),
      resBg(layer.part<Sprite>("resBg")),
      canHide_(look.canHide) {
    setName(fmt::format("place.{}", record.id));
    setContentSize(look.tapArea);
    // The table counts pixelY downwards and the scene upwards: a pixelY of 300 ends at 1800 - 300
    // = 1500.
    setPosition(static_cast<float>(record.pixelX), WORLD_SCENE_HEIGHT - static_cast<float>(record.pixelY));
    layer.root().setAnchor({});
    layer.root().setPosition({});
    addChild(layer.root().shared_from_this());
    if (!record.texPath.empty()) resBg.setPicture("image/world/" + record.texPath);
    if (layer.hasPart("nodeName")) layer.setText("nodeName", record.name.text);
}

// A hidden place takes no taps. The point must be in the parent's coordinates, as position() is.
bool qyMapNodeBase::pickTest(Vec2 point) const {
    return layer.root().isVisible() && Rect{position(), contentSize()}.contains(point);
}

void qyMapNodeBase::doClickAction() {
    constexpr double kStep = 0.05;
    // A second tap during the animation drops the first one's pending call, so onClick runs once,
    // 0.1 seconds after the last tap.
    stopActions();
    run(engine::sequence(engine::scaleTo(kStep, 1.1F), engine::scaleTo(kStep, 1),
                         engine::call([this] { onClick(); })));
}

void qyMapNodeBase::forgetTap() {
    stopActions();
    // A stopped animation would leave the place at whatever size it had reached.
    setScale(1);
}

void qyMapNodeBase::setlayerVisible(bool shown) {
    // For a place that cannot hide, the call does nothing in either direction.
    if (canHide_) layer.root().setVisible(shown);
}

void qyMapNodeBase::showTimeLeft(std::optional<double> seconds) {
    layer.setShown("shopLeftTm", seconds.has_value());
    if (seconds) layer.setText("shopLeftTm", qyUtil::SprintfHHMMSS(*seconds));
}
