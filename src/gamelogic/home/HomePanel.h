#pragma once
#include "gamebase/window/Parts.h"

/// One of the panels over the main city: a node as large as the design, built from a layout of its own.
class HomePanel : public Node, public Parts {
public:
    /// Its window calls this while the city can be seen.
    virtual void onSecond() = 0;
    /// Whether a point of the screen lies on something of the panel that keeps touches from the city.
    virtual bool isContained(Vec2 point) const;

protected:
    explicit HomePanel(std::string_view layoutName);
    const engine::Layout& layout() const { return *layout_; }

private:
    HomePanel(std::shared_ptr<const engine::Layout> layout, std::string_view layoutName);

    std::shared_ptr<const engine::Layout> layout_;
};
