#pragma once
#include "engine/ScrollView.h"

namespace engine {

/// A scroll view onto a map, which one finger moves in every direction and two fingers or the wheel zoom.
/// Buttons on it work as they do in lists.
class MapView : public ScrollView {
public:
    explicit MapView(Size viewSize = {}, Size mapSize = {}, float leastZoom = 1, float greatestZoom = 1);

    float zoom() const { return container()->scaleX(); }
    /// Within its limits. What lies under the point of the view, by default its middle, stays there.
    void setZoom(float zoom, std::optional<Vec2> around = {});
    /// Brings a point of the map as near to the middle as the map's edges allow.
    void centreOn(Vec2 mapPoint, bool animated = false);
    /// Glides to a zoom, with a point of the map in the middle. Fingers don't zoom meanwhile.
    void flyTo(Vec2 mapPoint, float zoom, double seconds);
    /// Tells the point of the map under a tap that no button took; drags and pinches are no taps.
    void onPick(std::function<void(Vec2 mapPoint)> handler);
    void setContentSize(Size viewSize) override;

private:
    void pinch(const Touch& touch);
    Vec2 middle() const { return Rect{{}, contentSize()}.center(); }

    Node* glass_;  ///< lies over the map and watches the fingers
    float leastZoom_;
    float greatestZoom_;
    float fingerDistance_ = 0;  ///< 0 without a second finger
    bool isTap_ = false;
};

}  // namespace engine
