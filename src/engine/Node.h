#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Action.h"
#include "engine/Geometry.h"
#include "engine/Touch.h"

namespace engine {

class Node;
class Renderer;
using NodePtr = std::shared_ptr<Node>;

/// An element of the scene tree. Made with `make<T>(...)`; a parent keeps its children alive, and whoever
/// else wants to keep a node (a window, a list's cells) holds a NodePtr of its own.
///
/// Nodes survive being detached, moved and dropped from inside their own callbacks.
class Node : public std::enable_shared_from_this<Node> {
public:
    static constexpr int kNoTag = -1;

    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // --- names: code finds controls by name or, where it is agreed, by tag -------------------------------
    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }

    // --- the tree -------------------------------------------------------------------------------------
    Node* parent() const { return parent_; }
    /// In drawing order.
    const std::vector<NodePtr>& children() const;
    /// Adds a child, taking it from its present parent without disturbing its actions.
    void addChild(NodePtr child);
    void addChild(NodePtr child, int zOrder);
    /// Leaves the parent. Actions and timers stand still and go on when the node is attached again.
    NodePtr detach();
    /// Leaves the parent and ends the actions and timers of the whole subtree.
    void remove();
    void removeAllChildren();
    /// A direct child, or null.
    Node* child(int tag) const;
    /// The first node below this one that bears the name, nearest level first. "panel.list" narrows step by
    /// step where no single node is called so.
    Node* find(std::string_view path) const;
    template <class T>
    T* find(std::string_view path) const {
        return dynamic_cast<T*>(find(path));
    }
    template <class T>
    T* child(int tag) const {
        return dynamic_cast<T*>(child(tag));
    }
    /// In the tree of the running scene: only there do actions, timers and skeletons advance.
    bool isRunning() const { return running_; }
    /// A handle for callbacks that may outlive the node.
    std::weak_ptr<Node> weak() { return weak_from_this(); }

    // --- place and look -------------------------------------------------------------------------------
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position) { position_ = position; }
    void setPosition(float x, float y) { position_ = {x, y}; }
    float scaleX() const { return scaleX_; }
    float scaleY() const { return scaleY_; }
    void setScale(float both) { setScale(both, both); }
    void setScale(float x, float y) { scaleX_ = x, scaleY_ = y; }
    /// Degrees, clockwise.
    float rotation() const { return rotation_; }
    void setRotation(float degrees) { rotation_ = degrees; }
    /// Turned about the vertical axis.
    bool isMirrored() const { return mirrored_; }
    void setMirrored(bool mirrored) { mirrored_ = mirrored; }
    Vec2 anchor() const { return anchor_; }
    void setAnchor(Vec2 anchor) { anchor_ = anchor; }
    Size contentSize() const { return contentSize_; }
    virtual void setContentSize(Size size) { contentSize_ = size; }
    /// Siblings draw by z-order, equal ones in the order of adding; below 0 lies behind the parent's own
    /// picture.
    int zOrder() const { return zOrder_; }
    void setZOrder(int zOrder);
    /// Children show and take touches only inside this node's content rectangle.
    void setClipsChildren(bool clips) { clipsChildren_ = clips; }
    bool clipsChildren() const { return clipsChildren_; }

    /// What players read on this node itself: the text of labels and digits, "" on all others.
    virtual std::string words() const { return ""; }

    bool isVisible() const { return visible_; }
    /// Hides the subtree; its actions, timers and skeletons run on.
    virtual void setVisible(bool visible) { visible_ = visible; }
    bool isVisibleInTree() const;
    int opacity() const { return opacity_; }
    virtual void setOpacity(int opacity);
    /// Whether this node's opacity also fades what is below it (off at first). What fades the node itself
    /// from above reaches its children either way.
    bool cascadesOpacity() const { return cascadesOpacity_; }
    void setCascadesOpacity(bool cascades, bool wholeSubtree = false);
    Color color() const { return color_; }
    virtual void setColor(Color color) { color_ = color; }
    bool isGrey() const { return grey_; }
    /// Draws the subtree without colours.
    virtual void setGrey(bool grey) { grey_ = grey; }

    // --- geometry ---------------------------------------------------------------------------------------
    Rect boundingBox() const;  ///< in the parent's space
    Transform transformToParent() const;
    Transform transformToWorld() const;
    Vec2 toWorld(Vec2 local) const { return transformToWorld().apply(local); }
    Vec2 toLocal(Vec2 world) const { return transformToWorld().inverse().apply(world); }
    /// Whether a world point lies in the bounding box, edges included, visible or not.
    bool containsWorld(Vec2 world) const;
    /// Whether the other node is this one or below it.
    bool holds(const Node& other) const;

    // --- actions and timers: game time, standing still outside the running scene ---------------------------
    /// Starts an action and answers a number by which it can be stopped. What starts during a frame's step
    /// moves on with the next frame.
    int run(ActionPtr action);
    void stopAction(int id);  ///< also ends a timer
    void stopActions();       ///< leaves the timers alone
    int runningActions() const;
    /// For actions made of others: whether the action that is advancing may go on, now that a callback may
    /// have stopped it or paused or detached the node.
    bool keepsActing() const;
    /// Freezes this node's own actions, timers and `update`, not its children's.
    void pause() { paused_ = true; }
    void resume() { paused_ = false; }
    bool isPaused() const { return paused_; }
    /// Stands still as a whole: the subtree shows on, but no time passes in it and no touch reaches it.
    void setFrozen(bool frozen);
    /// Calls back every so many seconds until `stopAction` with the answered number or `remove`.
    int every(double seconds, std::function<void()> callback);

    // --- touches ----------------------------------------------------------------------------------------
    /// Offers touches to a handler: it claims one by answering true at "began" and then gets all of it.
    void setTouchHandler(TouchHandler handler, TouchOptions options = {});
    TouchOptions touchOptions() const;
    void setTouchOptions(TouchOptions options);
    /// Touches that nothing inside this subtree claims go no further down.
    void setTouchBarrier(bool barrier) { touchBarrier_ = barrier; }
    bool isTouchBarrier() const { return touchBarrier_; }
    /// Everything below is dead to touches while off.
    void setTouchable(bool touchable) { touchable_ = touchable; }
    bool isTouchable() const { return touchable_; }

protected:
    // Hooks for node classes. They may change the tree as they like.
    virtual void onEnter() {}
    virtual void onExit() {}
    /// Every frame while running, in game time, for classes that ask for it with `setTicking`.
    virtual void update(double /*seconds*/) {}
    void setTicking(bool ticking);
    /// Before anything of this subtree is drawn: the last chance to put its nodes into place.
    virtual void beforeDraw() {}
    /// This node's own picture, in its own space.
    virtual void draw(Renderer&) {}
    /// Enlarges the drawing alone, about the middle; places and touches stay as they are.
    void setDrawnScale(float scale) { drawnScale_ = scale; }
    float drawnScale() const { return drawnScale_; }

private:
    friend class Stage;
    friend class Scheduler;
    friend class TouchDispatcher;
    struct Job;     ///< an action or timer
    struct Acting;  ///< all of them
    using Jobs = std::vector<std::unique_ptr<Job>>;
    struct Touching {
        TouchHandler handler;
        TouchOptions options;
    };

    /// This node and everything below it, in drawing order.
    void drawTree(Renderer& renderer);
    void enterScene();
    void leaveScene();
    void takeOut(Node& child);
    bool needsSteps() const;
    int addJob(ActionPtr action, bool timer);
    template <class Which>
    void endJobs(Jobs& ended, Which which);
    void endSubtreeJobs(Jobs& ended);
    template <class Advance>
    void advanceJobs(Advance advance);
    void startNewJobs();
    void step(double seconds);

    std::string name_;
    Node* parent_ = nullptr;
    mutable std::vector<NodePtr> children_;
    std::unique_ptr<Acting> acting_;
    std::shared_ptr<Touching> touching_;
    std::uint64_t arrival_ = 0;  ///< orders siblings of equal z-order
    int stepSlot_ = -1;          ///< the scheduler's
    Vec2 position_;
    Vec2 anchor_;
    Size contentSize_;
    float scaleX_ = 1;
    float scaleY_ = 1;
    float rotation_ = 0;
    float drawnScale_ = 1;
    int zOrder_ = 0;
    int tag_ = kNoTag;
    int opacity_ = 255;
    Color color_;
    bool visible_ = true;
    bool mirrored_ = false;
    bool cascadesOpacity_ = false;
    bool grey_ = false;
    bool running_ = false;
    bool paused_ = false;
    bool frozen_ = false;
    bool ticking_ = false;
    bool touchBarrier_ = false;
    bool touchable_ = true;
    bool clipsChildren_ = false;
    mutable bool childrenUnsorted_ = false;
};

template <class T, class... Args>
std::shared_ptr<T> make(Args&&... args) {
    return std::make_shared<T>(std::forward<Args>(args)...);
}

/// Makes a child at once in its place: `auto* label = addNew<Label>(panel, "text");`
template <class T, class... Args>
T* addNew(Node& parent, Args&&... args) {
    auto child = make<T>(std::forward<Args>(args)...);
    T* raw = child.get();
    parent.addChild(std::move(child));
    return raw;
}

}  // namespace engine
