/*
 * Checks that the simulated player reaches rows out of sight and can zoom with two fingers. The
 * fixture lays a widget over the main scene, and the tests then drive it through the player alone.
 */
#include "engine/MapView.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tests/gamelogic/InGame.h"

namespace {

struct TravellerTest : InGame {
    template <class T, class... Args>
    T& addOnTop(const char* name, Args... args) {
        T* added = addNew<T>(*g_MainScene, args...);
        added->setName(name);
        // Above the scene's own nodes, which could otherwise catch the taps.
        added->setZOrder(100000);
        added->setAnchor({0, 0});
        added->setPosition(200, 100);
        return *added;
    }
};

TEST_F(TravellerTest, ScrollsToARowByItsPlaceOrItsText) {
    // Thirty rows of 80 make 2400, of which 200 show, so rows 29, 12 and 0 each need scrolling.
    auto& list = addOnTop<engine::CellList>("list", Size{300, 200});
    std::vector<int> tapped;
    for (int index = 0; index < 30; ++index) {
        const auto cell = make<Button>("", fmt::format("<{}>", index));
        cell->setContentSize({300, 80});
        cell->onTap([&tapped, index] { tapped.push_back(index); });
        list.addCell(cell);
    }
    list.refresh();

    player.tapRow(29);
    player.tapRow("<12>");
    player.tapText("<0>");
    EXPECT_THAT(tapped, testing::ElementsAre(29, 12, 0));
    // Rows count from 0, so 30 is the first that is missing.
    EXPECT_THROW(player.tapRow(30), Lost);
    EXPECT_THROW(player.tapRow("<30>"), Lost);
    EXPECT_THROW(player.tapRow(1, "btnMissing"), Lost);
}

TEST_F(TravellerTest, ZoomsAMapWithTwoFingers) {
    auto& map = addOnTop<engine::MapView>("atlas", Size{600, 400}, Size{3000, 3000}, 0.5F, 3.0F);
    player.pinch("atlas", 2);
    EXPECT_GT(map.zoom(), 1.5) << "but for the first points, in which they might both tap";
}

}  // namespace
