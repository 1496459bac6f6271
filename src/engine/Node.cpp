/*
 * Maintains the scene tree: the links between nodes, their entering and leaving of the scene,
 * their drawing and their jobs, which are actions and timers. A parent owns its children through
 * shared handles, while a child points back with a plain pointer that is cleared when the two
 * part. Callbacks may change the tree or the jobs under way, so entering and leaving walk over
 * copies, and a job that ends during an advance is only marked until the round is over.
 */
#include "engine/Node.h"

#include <numbers>

#include "engine/Faults.h"
#include "engine/Renderer.h"
#include "engine/Scheduler.h"
#include "engine/Stage.h"
#include "platform/Log.h"

namespace engine {

// `started` parts the one call of `start` from the advances that follow. `firstFrame` is the
// earliest frame in which `step` may touch the job, and `ended` marks it for removal.
struct Node::Job {
    int id = 0;
    ActionPtr action;
    bool timer = false;
    bool started = false;
    bool ended = false;
    std::uint64_t firstFrame = 0;
};

struct Node::Acting {
    Jobs jobs;
    Job* present = nullptr;  ///< whose callbacks may be on the call stack
};

Node::Node() = default;

Node::~Node() {
    // Others may hold handles to the children, which would be left with a dangling parent.
    for (const NodePtr& child : children_) child->parent_ = nullptr;
}

// --- the tree ---------------------------------------------------------------------------------------------

const std::vector<NodePtr>& Node::children() const {
    if (childrenUnsorted_) {
        // Sorted only when someone asks. Among equal z-orders the later arrival comes last and so
        // is drawn on top.
        std::ranges::sort(children_, {},
                          [](const NodePtr& child) { return std::pair(child->zOrder_, child->arrival_); });
        childrenUnsorted_ = false;
    }
    return children_;
}

void Node::addChild(NodePtr child) {
    // Refuses nothing at all, a child that is this node or one of its ancestors, and a running
    // node without a parent.
    if (!child || child->holds(*this) || (child->running_ && !child->parent_)) {
        platform::logError("\"{}\" can't take \"{}\" as a child", name_, child ? child->name_ : "nothing");
        return;
    }
    // `takeOut` only unlinks. A running child that moves to a running parent therefore gets
    // neither `onExit` nor `onEnter`, and its jobs go on.
    if (child->parent_) child->parent_->takeOut(*child);

    static std::uint64_t arrivals = 0;
    child->arrival_ = ++arrivals;
    child->parent_ = this;
    // Appending keeps the order unless the last child has a higher z-order: a 3 behind a 5 needs
    // sorting, another 5 doesn't.
    childrenUnsorted_ |= !children_.empty() && children_.back()->zOrder_ > child->zOrder_;
    children_.push_back(child);

    if (running_ && !child->running_ && !child->frozen_) child->enterScene();
    if (!running_ && child->running_) child->leaveScene();
}

void Node::addChild(NodePtr child, int zOrder) {
    // Set before adding, since `addChild` compares the z-order with that of the last child.
    if (child) child->setZOrder(zOrder);
    addChild(std::move(child));
}

NodePtr Node::detach() {
    // The parent may hold the only other handle. The jobs stay, so a detached node can go on with
    // them once it is added again; `remove` ends them.
    NodePtr self = shared_from_this();
    if (parent_) {
        parent_->takeOut(*this);
        if (running_) leaveScene();
    }
    return self;
}

// The child must be in the list, as the place found is used unchecked. `held` keeps it alive until
// its parent is cleared.
void Node::takeOut(Node& child) {
    const auto place = std::ranges::find(children_, &child, &NodePtr::get);
    const NodePtr held = std::move(*place);
    children_.erase(place);
    child.parent_ = nullptr;
}

void Node::remove() {
    const NodePtr self = detach();
    // Declared after `self` and so destroyed before it: the callbacks go first, then perhaps the
    // node.
    Jobs ended;
    endSubtreeJobs(ended);
}

void Node::removeAllChildren() {
    // Leaving the scene runs `onExit`, which may take out or move siblings. The copy keeps the
    // loop valid, and the check passes over those already gone.
    for (const NodePtr& child : std::vector(children_)) {
        if (child->parent_ == this) child->remove();
    }
}

// With equal tags, the child that comes first in drawing order is found.
Node* Node::child(int tag) const {
    const auto found = std::ranges::find(children(), tag, &Node::tag_);
    return found == children_.end() ? nullptr : found->get();
}

Node* Node::find(std::string_view path) const {
    if (path.empty()) return nullptr;
    // Level by level. The list keeps its room for the next search.
    static std::vector<const Node*> parents;
    // The static list is shared by nested calls. That works because this search is finished with
    // it before the recursion below fills it anew.
    parents.assign({this});
    for (std::size_t i = 0; i < parents.size(); ++i) {
        for (const NodePtr& child : parents[i]->children()) {
            if (child->name_ == path) return child.get();
            if (!child->children_.empty()) parents.push_back(child.get());
        }
    }
    // The whole path was tried as one name above. "a.b.c" is now split from the right: "c" within
    // "a.b", then "b.c" within "a". A dot at the very start splits nothing, which also keeps `dot
    // - 1` from wrapping round.
    for (auto dot = path.rfind('.'); dot != path.npos && dot > 0; dot = path.rfind('.', dot - 1)) {
        const Node* outer = find(path.substr(0, dot));
        if (Node* inner = outer ? outer->find(path.substr(dot + 1)) : nullptr) return inner;
    }
    return nullptr;
}

// A node holds itself too.
bool Node::holds(const Node& other) const {
    const Node* node = &other;
    while (node && node != this) node = node->parent_;
    return node;
}

void Node::enterScene() {
    // Keeps the node alive should `onEnter` drop its last other handle.
    const NodePtr self = shared_from_this();
    Scheduler& scheduler = Stage::instance().scheduler();
    running_ = true;
    if (needsSteps()) scheduler.add(*this);
    if (acting_) {
        for (const auto& job : acting_->jobs) {
            // Jobs given before the node came into the scene count their first frame from now.
            if (!job->started) job->firstFrame = scheduler.firstFrameFromNow();
        }
        if (scheduler.isInFrame()) scheduler.startAtFrameEnd(*this);
    }
    onEnter();
    for (const NodePtr& child : std::vector(children())) {
        // `onEnter` may have removed this node, moved a child or added one that has entered
        // already, so each child is checked again just before its turn.
        if (running_ && child->parent_ == this && !child->running_ && !child->frozen_) child->enterScene();
    }
}

void Node::leaveScene() {
    const NodePtr self = shared_from_this();
    running_ = false;
    Stage::instance().scheduler().remove(*this);
    // The node is already out of the scheduler and no longer running when this is called, and its
    // children follow afterwards.
    onExit();
    for (const NodePtr& child : std::vector(children())) {
        if (!running_ && child->parent_ == this && child->running_) child->leaveScene();
    }
}

void Node::setFrozen(bool frozen) {
    frozen_ = frozen;
    if (frozen && running_) leaveScene();
    // A frozen node stays in the tree but is passed over when its parent enters, so thawing makes
    // up for that.
    if (!frozen && !running_ && parent_ && parent_->running_) enterScene();
}

// --- look and place ---------------------------------------------------------------------------------------

void Node::setZOrder(int zOrder) {
    if (zOrder == zOrder_) return;
    zOrder_ = zOrder;
    if (parent_) parent_->childrenUnsorted_ = true;
}

bool Node::isVisibleInTree() const {
    const Node* node = this;
    while (node && node->visible_) node = node->parent_;
    return !node;
}

void Node::setOpacity(int opacity) { opacity_ = std::clamp(opacity, 0, 255); }

void Node::setCascadesOpacity(bool cascades, bool wholeSubtree) {
    cascadesOpacity_ = cascades;
    if (!wholeSubtree) return;
    for (const NodePtr& child : children_) child->setCascadesOpacity(cascades, true);
}

Transform Node::transformToParent() const {
    float a = mirrored_ ? -scaleX_ : scaleX_;
    float b = 0;
    float c = 0;
    float d = scaleY_;
    if (rotation_ != 0) {
        // Degrees run clockwise while y points upwards, hence the minus. At 90 the x axis turns to
        // point down.
        const float angle = -rotation_ * std::numbers::pi_v<float> / 180;
        const float cosine = std::cos(angle);
        const float sine = std::sin(angle);
        // `b` and `c` come before the lines that overwrite `a` and `d`, as they need the unrotated
        // scales.
        b = a * sine;
        a *= cosine;
        c = -d * sine;
        d *= cosine;
    }
    const Vec2 pivot{anchor_.x * contentSize_.width, anchor_.y * contentSize_.height};
    // Puts the anchor's point at the position. A node of 100 x 50, anchored in its middle and
    // scaled by 2 at (200, 200), gets tx = 200 - 2 * 50 = 100 and ty = 200 - 2 * 25 = 150.
    return {a, b, c, d, position_.x - a * pivot.x - c * pivot.y, position_.y - b * pivot.x - d * pivot.y};
}

Transform Node::transformToWorld() const {
    Transform transform = transformToParent();
    for (const Node* node = parent_; node; node = node->parent_)
        transform = node->transformToParent() * transform;
    return transform;
}

Rect Node::boundingBox() const {
    const Transform transform = transformToParent();
    const Vec2 across{transform.a * contentSize_.width, transform.b * contentSize_.width};
    const Vec2 up{transform.c * contentSize_.height, transform.d * contentSize_.height};
    // The corners lie at the origin plus `across`, `up` or both, so only negative parts move the
    // lower left one. A mirrored node 100 wide has across.x = -100 and reaches from tx - 100 to
    // tx.
    const Vec2 origin{transform.tx + std::min(across.x, 0.0F) + std::min(up.x, 0.0F),
                      transform.ty + std::min(across.y, 0.0F) + std::min(up.y, 0.0F)};
    return {origin, {std::abs(across.x) + std::abs(up.x), std::abs(across.y) + std::abs(up.y)}};
}

bool Node::containsWorld(Vec2 world) const {
    // The box is in the parent's coordinates, so the point is taken there and not into the node's
    // own.
    return boundingBox().contains(parent_ ? parent_->toLocal(world) : world);
}

// Keeps the middle in place: for a width of 100 and a scale of 0.9 the shift is 5, and 50 goes to
// 45 + 5 = 50.
static Transform aboutMiddle(Size size, float scale) {
    return {scale, 0, 0, scale, size.width / 2 * (1 - scale), size.height / 2 * (1 - scale)};
}

void Node::drawTree(Renderer& renderer) {
    // Full transparency hides the subtree only if it cascades; otherwise the children still have
    // to be drawn.
    if (!visible_ || (cascadesOpacity_ && opacity_ == 0)) return;
    beforeDraw();
    renderer.pushTransform(transformToParent() * aboutMiddle(contentSize_, drawnScale_));
    if (clipsChildren_) renderer.pushClip({{}, contentSize_});
    // The opacity goes either into this tint, for the whole subtree, or into the inner one, for
    // the node's own drawing, and so is applied just once.
    renderer.pushTint({.opacity = cascadesOpacity_ ? opacity_ : 255, .color = kWhite, .grey = grey_});

    // The iterator lives until the last child is drawn, so `draw` must not add or take out
    // children of this node.
    auto child = children().begin();
    // Children with a negative z-order lie behind what the node itself draws.
    for (; child != children_.end() && (*child)->zOrder_ < 0; ++child) (*child)->drawTree(renderer);
    renderer.pushTint({.opacity = cascadesOpacity_ ? 255 : opacity_, .color = color_});
    draw(renderer);
    renderer.popTint();
    for (; child != children_.end(); ++child) (*child)->drawTree(renderer);

    renderer.popTint();
    if (clipsChildren_) renderer.popClip();
    renderer.popTransform();
}

// --- actions and timers -----------------------------------------------------------------------------------

int Node::run(ActionPtr action) { return addJob(std::move(action), false); }

int Node::every(double seconds, std::function<void()> callback) {
    // The wait comes first, so the first call is after `seconds` and not at once.
    return addJob(forever(sequence(wait(seconds), call(std::move(callback)))), true);
}

int Node::addJob(ActionPtr action, bool timer) {
    if (!action) {
        platform::logError("\"{}\" was given no action to run", name_);
        return 0;
    }
    static int lastId = 0;
    Scheduler& scheduler = Stage::instance().scheduler();
    if (!acting_) acting_ = std::make_unique<Acting>();
    acting_->jobs.push_back(std::make_unique<Job>(Job{.id = ++lastId,
                                                      .action = std::move(action),
                                                      .timer = timer,
                                                      .firstFrame = scheduler.firstFrameFromNow()}));
    // Outside the scene the job just lies in the list until `enterScene` registers the node.
    if (running_) {
        scheduler.add(*this);
        if (scheduler.isInFrame()) scheduler.startAtFrameEnd(*this);
    }
    return lastId;
}

void Node::stopAction(int id) {
    Jobs ended;
    endJobs(ended, [id](const Job& job) { return job.id == id; });
}

void Node::stopActions() {
    Jobs ended;
    endJobs(ended, [](const Job& job) { return !job.timer; });
}

/// Hands over what ends, so that nothing is destroyed before the lists are in order again: a callback may
/// hold the last handle to something that calls back into this node.
template <class Which>
void Node::endJobs(Jobs& ended, Which which) {
    if (!acting_) return;
    // A job is being advanced, and erasing could destroy the very callback that is running.
    // Marking is enough, as `advanceJobs` clears up at its end.
    if (acting_->present) {
        for (const auto& job : acting_->jobs) job->ended |= which(*job);
        return;
    }
    Jobs& jobs = acting_->jobs;
    // Stable, so that the remaining jobs keep running in the order in which they were added.
    const auto first =
        std::stable_partition(jobs.begin(), jobs.end(), [&which](const auto& job) { return !which(*job); });
    ended.insert(ended.end(), std::move_iterator(first), std::move_iterator(jobs.end()));
    jobs.erase(first, jobs.end());
}

void Node::endSubtreeJobs(Jobs& ended) {
    endJobs(ended, [](const Job&) { return true; });
    // One list gathers the jobs of the whole subtree, so no callback is destroyed while the walk
    // goes on.
    for (const NodePtr& child : children_) child->endSubtreeJobs(ended);
}

int Node::runningActions() const {
    if (!acting_) return 0;
    return static_cast<int>(
        std::ranges::count_if(acting_->jobs, [](const auto& job) { return !job->timer && !job->ended; }));
}

// Asked between starting and advancing, because `start` may have stopped the job, paused the node
// or taken it out of the scene.
bool Node::keepsActing() const {
    return running_ && !paused_ && acting_ && acting_->present && !acting_->present->ended;
}

void Node::setTicking(bool ticking) {
    ticking_ = ticking;
    // Switching off needs no call here; the next `step` takes the node out of the scheduler if
    // nothing else needs it.
    if (running_ && ticking) Stage::instance().scheduler().add(*this);
}

bool Node::needsSteps() const { return ticking_ || (acting_ && !acting_->jobs.empty()); }

void Node::step(double seconds) {
    const std::uint64_t frame = Stage::instance().scheduler().frame();
    advanceJobs([&](Job& job) {
        if (job.firstFrame > frame) return;
        if (!std::exchange(job.started, true)) job.action->start(*this);
        // A negative result means that the action goes on. `|=` keeps a mark that its own callback
        // has set meanwhile.
        if (keepsActing()) job.ended |= job.action->advance(*this, seconds) >= 0;
    });
    if (ticking_ && running_ && !paused_) survives([&] { update(seconds); });
    if (!needsSteps()) Stage::instance().scheduler().remove(*this);
}

void Node::startNewJobs() {
    advanceJobs([&](Job& job) {
        if (!std::exchange(job.started, true)) job.action->start(*this);
    });
}

template <class Advance>
void Node::advanceJobs(Advance advance) {
    if (!acting_) return;
    // Jobs that callbacks add lie beyond this count and wait for a later round. They may move the
    // vector's storage, but the jobs are held by pointer, so `job` stays valid.
    const std::size_t count = acting_->jobs.size();
    for (std::size_t i = 0; i < count && running_ && !paused_; ++i) {
        Job& job = *(acting_->present = acting_->jobs[i].get());
        // One that has failed would fail again in every frame.
        if (!job.ended && !survives([&] { advance(job); })) job.ended = true;
    }
    // Must be cleared first, or `endJobs` would only mark the jobs again instead of taking them
    // out.
    acting_->present = nullptr;
    Jobs ended;
    endJobs(ended, [](const Job& job) { return job.ended; });
}

// --- touches ----------------------------------------------------------------------------------------------

void Node::setTouchHandler(TouchHandler handler, TouchOptions options) {
    // An empty handler takes the options away as well, and `touchOptions` then gives the defaults.
    touching_ = handler ? std::make_shared<Touching>(Touching{std::move(handler), options}) : nullptr;
}

TouchOptions Node::touchOptions() const { return touching_ ? touching_->options : TouchOptions(); }

void Node::setTouchOptions(TouchOptions options) {
    // Without a handler the options aren't kept, so they have to be set after it or with it.
    if (touching_) touching_->options = options;
}

}  // namespace engine
