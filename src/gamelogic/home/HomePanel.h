#pragma once
#include "gamebase/window/Parts.h"

/// One of the panels over the main city: for a layer as large as the screen, built from a layout of its own.
/// The touches that its buttons take never reach the city.
class HomePanel : public Node, public Parts {
public:
    /// Its window calls this while the city can be seen.
    virtual void onSecond() = 0;

protected:
    explicit HomePanel(std::string_view layoutName);
    const engine::Layout& layout() const { return *layout_; }

private:
    HomePanel(std::shared_ptr<const engine::Layout> layout, std::string_view layoutName);

    std::shared_ptr<const engine::Layout> layout_;
};
