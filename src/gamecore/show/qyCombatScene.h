#pragma once
#include "engine/Sprite.h"
#include "gamecore/show/qyCameraShake.h"
#include "tables/combat/CombatSettings.h"

/// A battlefield of 1480 by 720 points as `config/combat/scene.json` describes it. Battles are fought on it;
/// windows use it as a backdrop.
class qyCombatScene final : public engine::Node {
public:
    qyCombatScene();
    /// Replaces the scenery; an unknown scene is an empty one.
    void load(int sceneId);
    /// The path of its largest picture; "" for none.
    static std::string backgroundOf(int sceneId);
    /// The pictures that shake when a blow lands.
    const std::vector<qyCameraShake::Watched>& getShakeList() const { return shakeList_; }

private:
    engine::Sprite* addPicture(const std::string& path, engine::Vec2 place, int zOrder);
    void addLayer(const BattleScene::Layer& layer);

    std::vector<engine::NodePtr> scenery_;
    std::vector<qyCameraShake::Watched> shakeList_;
    float pictureScale_ = 1;
};
