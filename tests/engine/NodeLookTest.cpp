/*
 * Draws the stage into a frame of 20 by 20 and reads its middle pixel, so that stacking, opacity,
 * grey and clipping are judged by what is seen. The layers are as large as the frame, so whichever
 * lies on top decides the colour.
 */
#include "engine/ColorLayer.h"
#include "engine/draw/Canvas.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;

/// Looks at the middle of a small frame.
class NodeLookTest : public StageTest {
protected:
    ColorLayer* layer(Node& parent, std::uint32_t rgb, int zOrder = 0) {
        auto made = make<ColorLayer>(Color::hex(rgb), 255, Size{20, 20});
        parent.addChild(made, zOrder);
        return made.get();
    }
    std::string middle() {
        const Pixels frame = Canvas({20, 20}).draw([this](Renderer& renderer) { stage.draw(renderer); });
        // The mask drops alpha and leaves six hex digits of red, green and blue.
        return fmt::format("{:06x}", frame.at(10, 10) & 0xFFFFFF);
    }
};

TEST_F(NodeLookTest, ChildrenCoverTheirParentUnlessTheyLieBehind) {
    ColorLayer* parent = layer(*scene, 0xff0000);
    ColorLayer* behind = layer(*parent, 0x00ff00, -1);
    EXPECT_EQ(middle(), "ff0000");
    behind->setZOrder(1);
    EXPECT_EQ(middle(), "00ff00");
    parent->setVisible(false);
    EXPECT_EQ(middle(), "000000");
}

TEST_F(NodeLookTest, OpacityReachesChildrenOnlyWhereItCascades) {
    Node* window = addNew<Node>(*scene);
    ColorLayer* panel = layer(*window, 0x0000ff);
    layer(*panel, 0xffffff);
    panel->setOpacity(0);
    EXPECT_EQ(middle(), "ffffff") << "a transparent panel still shows what it holds";
    window->setOpacity(51);
    EXPECT_EQ(middle(), "ffffff");
    // 51 of 255 is a fifth, and a fifth of white is 0x33. The fade passes through the panel, whose
    // own opacity of 0 still doesn't reach its child.
    window->setCascadesOpacity(true);
    EXPECT_EQ(middle(), "333333") << "a window fades with all that it holds";
}

TEST_F(NodeLookTest, GreyAndClippingHoldForTheSubtree) {
    Node* holder = addNew<Node>(*scene);
    layer(*holder, 0xff0000);
    holder->setGrey(true);
    // Red's usual luma weight, 0.299, makes 76 of 255, which is 0x4c.
    EXPECT_EQ(middle(), "4c4c4c");
    holder->setGrey(false);
    holder->setContentSize({5, 5});
    EXPECT_EQ(middle(), "ff0000");
    // The middle at (10, 10) lies outside the holder's 5 by 5.
    holder->setClipsChildren(true);
    EXPECT_EQ(middle(), "000000");
}

}  // namespace
