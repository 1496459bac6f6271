/*
 * Exercises the node tree on a running stage: order and lookup of children, freezing, coordinates,
 * opacity, and nodes that move or leave inside their own hooks. Parents own their children through
 * shared pointers, while a child doesn't keep its parent alive. So the tests use raw pointers for
 * what the scene holds and a NodePtr for what must outlive its place in the tree. Entering and
 * leaving happen within addChild and detach, updates within a step of the stage.
 */
#include "engine/Action.h"
#include "tests/Warnings.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;

class NodeTest : public StageTest {
protected:
    // The scene owns the node once this returns, so the raw pointer is good for as long as the
    // node stays in the tree.
    Node* add(std::string name, int zOrder = 0) {
        auto node = make<Node>();
        node->setName(std::move(name));
        scene->addChild(node, zOrder);
        return node.get();
    }
    std::vector<std::string> names() const {
        std::vector<std::string> all;
        for (const auto& child : scene->children()) all.push_back(child->name());
        return all;
    }
};

TEST_F(NodeTest, ChildrenStandByZOrderThenByAdding) {
    Node* a = add("a");
    add("b");
    add("shadow", -1);
    add("c", 5);
    EXPECT_THAT(names(), ElementsAre("shadow", "a", "b", "c"));

    // Now a and c share 5, and a stands first because it was added earlier. A change of z order
    // doesn't count as adding anew.
    a->setZOrder(5);
    EXPECT_THAT(names(), ElementsAre("shadow", "b", "a", "c"));
    a->setZOrder(0);
    EXPECT_THAT(names(), ElementsAre("shadow", "a", "b", "c"));
}

TEST_F(NodeTest, FindsByNameAndTag) {
    Node* panel = add("panel");
    Node* slot = addNew<Node>(*panel);
    // The dot is part of the name, so a path can't simply be cut at its dots: "panel.slot.1.icon"
    // has three names, not four.
    slot->setName("slot.1");
    Node* icon = addNew<Node>(*slot);
    icon->setName("icon");
    icon->setTag(0);

    EXPECT_EQ(scene->find("icon"), icon);
    EXPECT_EQ(scene->find("panel.slot.1.icon"), icon);
    EXPECT_EQ(scene->find("panel.slot.2"), nullptr);
    EXPECT_EQ(scene->find(""), nullptr);
    EXPECT_EQ(slot->child(0), icon);
    // The slot is a direct child but was given no tag, so an untagged node must not answer to 0
    // either.
    EXPECT_EQ(panel->child(0), nullptr) << "only direct children have tags";
    EXPECT_EQ(scene->child(1), nullptr);
}

TEST_F(NodeTest, StandsStillWhileFrozen) {
    Node* field = add("field");
    Node* unit = addNew<Node>(*field);
    const auto run = [](Node& node) { node.run(moveBy(1, {10, 0})); };
    run(*unit);
    stage.step(0.5);
    field->setFrozen(true);
    Node* late = addNew<Node>(*field);
    // An action begun under a frozen parent waits as well, and it starts from its beginning after
    // the thaw.
    run(*late);
    stage.step(0.5);
    EXPECT_FLOAT_EQ(unit->position().x, 5);
    EXPECT_FLOAT_EQ(late->position().x, 0);

    // Detaching takes the field from its owner, so this pointer alone keeps it and its children
    // alive until it is added again.
    const NodePtr kept = field->detach();
    scene->addChild(kept);
    stage.step(0.5);
    EXPECT_FLOAT_EQ(unit->position().x, 5) << "frozen wherever it goes";
    field->setFrozen(false);
    // The frozen second is not made up for: both nodes move a quarter of 10, from 5 to 7.5 and
    // from 0 to 2.5.
    stage.step(0.25);
    EXPECT_FLOAT_EQ(unit->position().x, 7.5F);
    EXPECT_FLOAT_EQ(late->position().x, 2.5F);
}

TEST_F(NodeTest, RefusesToBecomeItsOwnDescendant) {
    expectWarning("as a child");
    Node* outer = add("outer");
    Node* inner = addNew<Node>(*outer);
    // A ring of parents would keep itself alive through its shared pointers, and a walk down the
    // tree would not end.
    inner->addChild(outer->shared_from_this());
    inner->addChild(scene);
    inner->addChild(nullptr);
    EXPECT_EQ(outer->parent(), scene.get());
    EXPECT_TRUE(inner->children().empty());
}

TEST_F(NodeTest, Geometry) {
    Node* field = add("field");
    field->setContentSize({200, 100});
    field->setPosition(100, 50);
    field->setScale(2);
    Node* unit = addNew<Node>(*field);
    unit->setContentSize({20, 10});
    unit->setAnchor({0.5F, 0});
    unit->setPosition(30, 40);

    // The anchor is half the width, so the left edge is at 30 - 10 = 20. In the world the corner
    // is at (100 + 2 * 20, 50 + 2 * 40) = (140, 130), and the doubled size reaches to (180, 150).
    EXPECT_EQ(unit->boundingBox(), (Rect{{20, 40}, {20, 10}}));
    EXPECT_EQ(unit->toWorld({0, 0}), (Vec2{140, 130}));
    EXPECT_EQ(unit->toLocal({140, 130}), (Vec2{0, 0}));
    EXPECT_TRUE(unit->containsWorld({180, 150})) << "edges belong to it";
    EXPECT_FALSE(unit->containsWorld({181, 150}));

    // Mirroring swaps left and right within the same box, so the local origin moves from 140 to
    // the right edge at 180.
    unit->setMirrored(true);
    EXPECT_EQ(unit->toWorld({0, 0}), (Vec2{180, 130}));
    EXPECT_EQ(unit->boundingBox(), (Rect{{20, 40}, {20, 10}}));

    unit->setMirrored(false);
    unit->setRotation(90);  // clockwise: what pointed up points right
    // The top middle is 10 above the anchor at (30, 40). Turned, it is 10 to the right, at (40,
    // 40), which is (180, 130) in the world.
    const Vec2 top = unit->toWorld({10, 10});
    EXPECT_NEAR(top.x, 180, 1e-3);
    EXPECT_NEAR(top.y, 130, 1e-3);

    field->setScale(0);
    EXPECT_EQ(field->toLocal({7, 8}), (Vec2{7, 8})) << "no way back, but no nonsense either";
}

TEST_F(NodeTest, OpacityIsClampedAndCascadesOnRequest) {
    Node* node = add("node");
    Node* child = addNew<Node>(*node);
    node->setOpacity(300);
    EXPECT_EQ(node->opacity(), 255);
    node->setOpacity(-1);
    EXPECT_EQ(node->opacity(), 0);
    EXPECT_FALSE(node->cascadesOpacity());
    // The second argument passes the setting on to the children.
    node->setCascadesOpacity(true, true);
    EXPECT_TRUE(child->cascadesOpacity());
}

/// Does something odd in one of its own hooks.
class Restless : public Node {
public:
    std::function<void(Restless&)> entering, exiting, updating;
    Restless() { setTicking(true); }
    ~Restless() override { ended = true; }
    // Shared by every Restless, so a test must clear it just before the death it wants to see.
    static inline bool ended = false;
    int updates = 0;

protected:
    void onEnter() override {
        if (entering) entering(*this);
    }
    void onExit() override {
        if (exiting) exiting(*this);
    }
    void update(double) override {
        ++updates;
        if (updating) updating(*this);
    }
};

TEST_F(NodeTest, SurvivesLeavingInItsOwnHooks) {
    auto node = make<Restless>();
    Node* child = addNew<Node>(*node);
    // The node leaves while addChild is still bringing it in. Its child must not be left running
    // without it.
    node->entering = [](Restless& self) { self.remove(); };
    scene->addChild(node);
    EXPECT_FALSE(node->isRunning());
    EXPECT_FALSE(child->isRunning());

    node->entering = nullptr;
    node->updating = [](Restless& self) { self.remove(); };
    scene->addChild(node);
    EXPECT_TRUE(child->isRunning());
    Restless::ended = false;
    // Now the scene is the sole owner, so remove() in the update drops the last lasting reference.
    // The node has to live until its update returns, yet be gone when the step is over.
    node.reset();
    stage.step(1);
    EXPECT_TRUE(Restless::ended);
    EXPECT_TRUE(scene->children().empty());
}

TEST_F(NodeTest, ComesBackFromItsOwnExit) {
    auto node = make<Restless>();
    scene->addChild(node);
    node->exiting = [this](Restless& self) {
        self.exiting = nullptr;
        scene->addChild(self.shared_from_this());
    };
    // The exit hook adds the node again before detach returns. It must end up running and be
    // updated once in the next step, neither forgotten nor counted twice.
    node->detach();
    EXPECT_TRUE(node->isRunning());
    stage.step(1);
    EXPECT_EQ(node->updates, 1);
}

TEST_F(NodeTest, MovingBetweenParentsIsNoLeaving) {
    auto node = make<Restless>();
    int entered = 0;
    node->entering = [&entered](Restless&) { ++entered; };
    add("one")->addChild(node);
    // Adding a node that already has a parent moves it: the old parent lets go, and onEnter isn't
    // called a second time.
    add("two")->addChild(node);
    EXPECT_EQ(entered, 1);
    EXPECT_TRUE(scene->find("one")->children().empty());
}

TEST_F(NodeTest, ParentsMayGoBeforeTheirChildren) {
    auto parent = make<Node>();
    auto child = make<Node>();
    parent->addChild(child);
    parent.reset();
    // The back reference must read as null once the parent is gone, or adding the child elsewhere
    // would reach for a dead node.
    EXPECT_EQ(child->parent(), nullptr);
    scene->addChild(child);
    EXPECT_TRUE(child->isRunning());
}

TEST_F(NodeTest, ALeftSceneStandsStillButLivesToTheEndOfTheFrame) {
    auto next = make<Node>();
    auto leaving = make<Restless>();
    auto other = make<Restless>();
    int otherSteps = 0;
    scene->addChild(leaving);
    scene->addChild(other);
    other->updating = [&](Restless&) { ++otherSteps; };
    std::weak_ptr<Node> old = scene;
    leaving->updating = [&](Restless& self) {
        // With the fixture's pointer dropped, the stage alone decides how long the old scene
        // lives. It must last while its own update is still on the call stack.
        scene.reset();
        stage.runScene(next);
        EXPECT_FALSE(old.expired());
        EXPECT_FALSE(self.isRunning());
    };
    stage.step(1);
    EXPECT_EQ(stage.scene(), next.get());
    EXPECT_TRUE(next->isRunning());
    // It stands after the leaving node, so its turn would come after the change of scene. Nodes of
    // a scene that was left are passed over.
    EXPECT_EQ(otherSteps, 0);
    leaving.reset();
    other.reset();
    EXPECT_TRUE(old.expired());
}

}  // namespace
