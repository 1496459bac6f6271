#include "gamecore/show/qyCombatScene.h"

#include "gamecore/show/ZOrder.h"
#include "platform/Log.h"
#include "tables/combat/CombatSettings.h"

using namespace engine;

constexpr Vec2 kMiddle{740, 360};

qyCombatScene::qyCombatScene() { setContentSize({1480, 720}); }

static const Value& sceneRecord(int sceneId) {
    static const Value none;
    const auto& scenes = kSceneTable.items();
    const auto found = std::ranges::find_if(
        scenes, [sceneId](const Value& scene) { return scene["id"].integer() == sceneId; });
    return found == scenes.end() ? none : *found;
}

std::string qyCombatScene::backgroundOf(int sceneId) { return sceneRecord(sceneId)["bg"].text(); }

void qyCombatScene::load(int sceneId) {
    for (const NodePtr& each : std::exchange(scenery_, {})) each->remove();
    shakeList_.clear();
    pictureScale_ = 1;
    const Value& scene = sceneRecord(sceneId);
    if (!scene.isRecord()) return platform::logWarning("invalid sceneId: {}", sceneId);

    if (const std::string picture = scene["bg"].text(); !picture.empty()) {
        constexpr int kTallScene = 6;
        // Stands still behind the one that shakes, so that no edge of the field ever opens.
        Sprite* still = addPicture(picture, kMiddle, ZORDER_BOTTOM - 1);
        pictureScale_ = contentSize().width / still->contentSize().width;
        still->setScale(pictureScale_);
        shakeList_.clear();
        const float height = still->contentSize().height;
        addPicture(picture, sceneId == kTallScene ? Vec2{kMiddle.x, 710 - height / 2} : kMiddle,
                   ZORDER_BOTTOM);
    }
    for (const std::string name : {"fg", "fg1", "fg2"}) {
        if (const std::string picture = scene[name].text(); !picture.empty()) {
            const Vec2 place{static_cast<float>(scene[name + "PosX"].number()),
                             static_cast<float>(scene[name + "PosY"].number())};
            addPicture(picture, place, ZORDER_FIELD_TOP - 100);
        }
    }
    for (const Value& layer : scene["layerList"].items()) addLayer(layer);
}

Sprite* qyCombatScene::addPicture(const std::string& path, Vec2 place, int zOrder) {
    auto picture = make<Sprite>(path);
    picture->setPosition(place);
    picture->setScale(pictureScale_);
    addChild(picture, zOrder);
    scenery_.push_back(picture);
    shakeList_.push_back({picture, place});
    return picture.get();
}

void qyCombatScene::addLayer(const Value& layer) {
    const int zOrder = layer["zorder"].text() == "front" ? ZORDER_FIELD_TOP - 100 : ZORDER_BOTTOM + 1;
    const std::string animation = layer["sequenceName"].text();
    if (!layer["json"].text().empty() && !layer["atlas"].text().empty() && !animation.empty()) {
        auto skeleton = make<Skeleton>(layer["json"].text());
        const bool isPlaced = layer.has("posX") && layer.has("posY");
        skeleton->setPosition(isPlaced ? Vec2{static_cast<float>(layer["posX"].number()),
                                              static_cast<float>(layer["posY"].number())}
                                       : kMiddle);
        skeleton->setScale(pictureScale_ *
                           (layer.has("scale") ? static_cast<float>(layer["scale"].number()) : 1));
        skeleton->play(animation, true);
        addChild(skeleton, zOrder);
        scenery_.push_back(skeleton);
    } else if (const std::string picture = layer["sprite"].text(); !picture.empty()) {
        addPicture(picture, kMiddle, zOrder)->setMask(layer["spriteMask"].text());
    }
}
