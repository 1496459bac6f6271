/*
 * Builds a battlefield's scenery from its row in the scene table. load clears the old scenery,
 * then adds the background, the foreground pictures and the extra layers. Everything added is kept
 * in one list for removal, and whatever goes through addPicture also enters the shake list with
 * its resting place. The background comes first because its width sets the scale of all that
 * follows.
 */
#include "gamecore/show/qyCombatScene.h"

#include "gamecore/show/ZOrder.h"
#include "platform/Log.h"

using namespace engine;

constexpr Vec2 kMiddle{740, 360};

qyCombatScene::qyCombatScene() { setContentSize({1480, 720}); }

static const BattleScene* sceneRecord(int sceneId) {
    return entryWith(kSceneTable, &BattleScene::id, sceneId);
}

std::string qyCombatScene::backgroundOf(int sceneId) {
    const BattleScene* scene = sceneRecord(sceneId);
    return scene ? scene->bg : "";
}

void qyCombatScene::load(int sceneId) {
    for (const NodePtr& each : std::exchange(scenery_, {})) each->remove();
    shakeList_.clear();
    // Without a background the other pictures keep their own size, not the scale of the scene
    // before.
    pictureScale_ = 1;
    const BattleScene* scene = sceneRecord(sceneId);
    if (!scene) return platform::logWarning("invalid sceneId: {}", sceneId);

    if (!scene->bg.empty()) {
        constexpr int kTallScene = 6;
        // Stands still behind the one that shakes, so that no edge of the field ever opens.
        Sprite* still = addPicture(scene->bg, kMiddle, ZORDER_BOTTOM - 1);
        // Fits the background to the field's width: a picture 740 wide is doubled.
        pictureScale_ = contentSize().width / still->contentSize().width;
        still->setScale(pictureScale_);
        // addPicture has just listed the still copy as well; this takes it out, so that only the
        // second copy shakes.
        shakeList_.clear();
        const float height = still->contentSize().height;
        // The tall scene is placed by its height: one 900 high is centred at 260 instead of 360.
        addPicture(scene->bg, sceneId == kTallScene ? Vec2{kMiddle.x, 710 - height / 2} : kMiddle,
                   ZORDER_BOTTOM);
    }
    const std::pair<std::string, Vec2> before[] = {{scene->fg, {scene->fgPosX, scene->fgPosY}},
                                                   {scene->fg1, {scene->fg1PosX, scene->fg1PosY}},
                                                   {scene->fg2, {scene->fg2PosX, scene->fg2PosY}}};
    // This order lies above the units and also above an ultimate's darkness.
    for (const auto& [picture, place] : before)
        if (!picture.empty()) addPicture(picture, place, ZORDER_FIELD_TOP - 100);
    for (const BattleScene::Layer& layer : scene->layerList) addLayer(layer);
}

Sprite* qyCombatScene::addPicture(const std::string& path, Vec2 place, int zOrder) {
    auto picture = make<Sprite>(path);
    picture->setPosition(place);
    picture->setScale(pictureScale_);
    addChild(picture, zOrder);
    scenery_.push_back(picture);
    // The resting place must be the position set above, since a shake ends by putting the picture
    // back there.
    shakeList_.push_back({picture, place});
    return picture.get();
}

void qyCombatScene::addLayer(const BattleScene::Layer& layer) {
    // Any word but "front" puts the layer just above the background, behind the units.
    const int zOrder = layer.zorder == "front" ? ZORDER_FIELD_TOP - 100 : ZORDER_BOTTOM + 1;
    // A skeleton needs all three names; if one is missing, the layer falls back to its sprite.
    if (!layer.json.empty() && !layer.atlas.empty() && !layer.sequenceName.empty()) {
        auto skeleton = make<Skeleton>(layer.json);
        // One coordinate alone doesn't count: the layer then stands in the middle.
        const bool isPlaced = !layer.posX.isNothing() && !layer.posY.isNothing();
        skeleton->setPosition(
            isPlaced ? Vec2{static_cast<float>(layer.posX.number()), static_cast<float>(layer.posY.number())}
                     : kMiddle);
        skeleton->setScale(pictureScale_ * layer.scale);
        skeleton->play(layer.sequenceName, true);
        addChild(skeleton, zOrder);
        // Listed for removal only, so animated layers stand still while the pictures shake.
        scenery_.push_back(skeleton);
    } else if (!layer.sprite.empty()) {
        addPicture(layer.sprite, kMiddle, zOrder)->setMask(layer.spriteMask);
    }
}
