#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/Node.h"

namespace engine {

/// Cells on a ring that the finger turns: one stands in front, the others grow smaller towards the back. It
/// goes around without end.
class CircleScrollView : public Node {
public:
    struct Ring {
        /// Its radii across and into the depth, which shows as height.
        Vec2 radii{250, 65};
        float farthestScale = 0.5F;
        /// With more cells, those at the back wait unseen for a place.
        int places = 6;
    };
    explicit CircleScrollView(Size viewSize = {}) : CircleScrollView(viewSize, Ring()) {}
    CircleScrollView(Size viewSize, Ring ring);

    /// The first one stands in front.
    void setCells(std::vector<NodePtr> cells);
    /// The cell in front, or on its way there, counted from 0; -1 without cells.
    int getCenterCellIdx() const;
    /// Goes the short way around. An index beyond an end wraps.
    void setCenterCellIdx(int index, bool animated = false);
    /// Whenever another cell comes to the front.
    void onRoll(std::function<void()> handler) { rolled_ = std::move(handler); }
    /// A tap on any of the cells.
    void onTap(std::function<void()> handler) { tapped_ = std::move(handler); }
    void setContentSize(Size viewSize) override;

protected:
    void update(double seconds) override;

private:
    int count() const { return static_cast<int>(cells_.size()); }
    int indexAt(double turn) const;
    float anglePerCell() const;
    void turnTo(double turn);
    void place(int index);
    void tellRoll();
    bool handleTouch(const Touch& touch);
    void drag(const Touch& touch);
    void letGo(const Touch& touch);

    Ring ring_;
    std::vector<NodePtr> cells_;
    std::function<void()> rolled_;
    std::function<void()> tapped_;
    double turn_ = 0;             ///< in cells, from the first one on
    std::optional<double> goal_;  ///< while it turns by itself
    int told_ = -1;
    float held_ = 0;    ///< the finger's last place
    double moved_ = 0;  ///< by the finger since the last frame
    double speed_ = 0;  ///< cells per second
    bool dragging_ = false;
};

}  // namespace engine
