#pragma once
#include "gamelogic/city/qyMainWnd_Building.h"

/// The city: a picture in layers, wider than the screen, that the player drags sideways. It gets the touches
/// that no panel above it has taken, and follows those of its own buildings.
class qyMainWnd_Scene : public Node {
public:
    static constexpr float kLeastOffset = -2270;
    static constexpr float kGreatestOffset = 1250;
    static constexpr double kGlideSeconds = 0.5;

    explicit qyMainWnd_Scene(std::string_view layoutName = "city/city");

    /// Scrolls until the ground lies that far to the right of its place in the layout.
    void rotateScene(float offset, bool animate = false, double seconds = kGlideSeconds);
    float offset() const { return offset_; }
    void onSecond() { buildingHandler->onSecond(); }

    std::unique_ptr<qyMainWnd_Building> buildingHandler;

private:
    struct Layer {
        Node* node = nullptr;
        Vec2 place;
        float speed = 1;
    };
    struct Sample {
        double time = 0;
        float offset = 0;
    };

    bool handleTouch(const engine::Touch& touch);
    void touchBegan();
    void touchMoved(float fingerWay);
    void touchEnded();
    void placeLayers(float offset);

    std::vector<Layer> layers_;
    float offset_ = 0;
    float offsetAtTouch_ = 0;
    Sample latest_;
    Sample previous_;
};

/// The city in winter, for the home screen to put in place of the other.
class qyMainWnd_CitySnow : public qyMainWnd_Scene {
public:
    qyMainWnd_CitySnow() : qyMainWnd_Scene("city/citysnow") {}
};
