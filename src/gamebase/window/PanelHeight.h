#pragma once
#include <map>

#include "engine/Node.h"

/// Pop-ups end where their content ends: where nothing stands across the whole panel, no more than a little
/// room is left of what the layout gives it. That holds below the last row of a list or text that scrolls,
/// between texts and buttons, and for what is hidden now. Screens and windows with tabs keep their height,
/// but for what hangs over a screen, named "sheet", whose upper edge stays in its place. Where the window
/// slides in, it stands in a node named "panel".
class PanelHeight : public engine::Node {
public:
    explicit PanelHeight(engine::Node& content);
    /// Of the window that a node is in, or null.
    static PanelHeight* around(const engine::Node& node);
    /// The window comes up, in the middle of the screen.
    void begin();
    /// Every frame. Once players look at some content, it only grows.
    void fit();

protected:
    void update(double) override { fit(); }
    /// Windows are often filled when they have been shown.
    void beforeDraw() override { fit(); }

private:
    /// Something that can be seen, and the height of what has one of its own.
    struct Part {
        const engine::Node* node;
        float height;
        bool operator==(const Part&) const = default;
    };
    /// From the panel's lower edge.
    struct Span {
        float bottom, top;
        float roomBelow;
    };
    /// What has been done to a node.
    struct Change {
        std::weak_ptr<engine::Node> node;
        float taken, raised;
    };
    bool hasTabs() const;
    bool isThere(const engine::Node& node) const { return node.isVisible() || seen_.contains(&node); }
    void look(const engine::Node& within, std::vector<Part>& found) const;
    void measure(const engine::Node& within, std::vector<Span>& found) const;
    Span spanOf(const engine::Node& node) const;
    /// Takes height out of an empty strip, and out of all that is around it.
    void cut(engine::Node& within, const Span& strip, float height);
    void open();
    void change(engine::Node& node, float taken, float raised);

    engine::Node* panel_;
    const engine::Node* tab_;
    bool keepsTop_;
    std::vector<Part> parts_;
    std::map<const engine::Node*, float> seen_;  ///< since the window came up
    std::vector<Change> changes_;
    float belowTop_ = 0;  ///< of the layout
    double begunAt_ = 0;
};
