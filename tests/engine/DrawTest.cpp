#include <gmock/gmock.h>

#include <filesystem>
#include <regex>
#include <set>
#include <thread>

#include "art/PlaceArt.h"
#include "art/StandInArt.h"
#include "engine/CellList.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Preload.h"
#include "engine/Progress.h"
#include "engine/Skins.h"
#include "engine/Spotlight.h"
#include "engine/Sprite.h"
#include "engine/Stage.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/GraphicsMemory.h"
#include "engine/draw/PictureSource.h"
#include "platform/Files.h"
#include "platform/Utf8.h"

using namespace engine;

namespace {

constexpr Color kRed{255, 0, 0}, kGreen{0, 255, 0};

class DrawTest : public testing::Test {
protected:
    /// The colour at a scene point of the picture drawn last.
    Color at(int x, int y) const {
        // Rows of the picture run downwards and the scene's y upwards: y 0 is row 99 of 100.
        const std::uint32_t pixel = picture_.at(x, picture_.height - 1 - y);
        return {static_cast<std::uint8_t>(redOf(pixel)), static_cast<std::uint8_t>(greenOf(pixel)),
                static_cast<std::uint8_t>(blueOf(pixel))};
    }
    void draw(const std::function<void(Renderer&)>& content) { picture_ = canvas_.draw(content); }
    /// Where pictures are painted beside the game.
    void drawUntilNothingLacks(const std::function<void(Renderer&)>& content) {
        // Painting takes an unknown time, so frames are repeated until one lacks nothing. The
        // limit makes a painter that never finishes fail the test instead of hanging it.
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        do {
            draw(content);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        } while (graphicsMemory()->isLacking() && std::chrono::steady_clock::now() < end);
        EXPECT_FALSE(graphicsMemory()->isLacking());
    }

    Canvas canvas_{{100, 100}};
    Pixels picture_;
};

bool isGrey(Color color) { return color.r == color.g && color.g == color.b; }

Pixels paint(const std::string& path) { return art::paintStandIn(path, {{}, art::standInSize(path)}, 1); }

// The largest difference of the three channels. Subtracting bytes gives an int, so a negative
// result doesn't wrap around.
int differenceOf(Color one, Color other) {
    return std::max({std::abs(one.r - other.r), std::abs(one.g - other.g), std::abs(one.b - other.b)});
}

}  // namespace

TEST_F(DrawTest, PlacesTintsAndClips) {
    draw([](Renderer& renderer) {
        // Doubles and then shifts by (10, 20), so the first square covers 10 to 30 across and 20
        // to 40 upwards. The checks take its first and last pixel and the one just beyond.
        renderer.pushTransform({2, 0, 0, 2, 10, 20});
        renderer.drawRect({{0, 0}, {10, 10}}, kRed);
        renderer.pushTint({128, kWhite, false});
        renderer.drawRect({{20, 0}, {10, 10}}, kRed);
        // Lies on top of the half-shown tint, so the third square has to be both grey and faint.
        renderer.pushTint({255, kWhite, true});
        renderer.drawRect({{30, 0}, {10, 10}}, kRed);
        renderer.popTint();
        renderer.popTint();
        renderer.popTransform();
        renderer.pushClip({{0, 60}, {30, 20}});
        // Clips narrow each other: what remains is 20 to 30 across and 60 to 80 upwards. The four
        // black points below lie to each side of that.
        renderer.pushClip({{20, 0}, {80, 100}});
        EXPECT_TRUE(renderer.isOutside({{0, 60}, {19, 20}}));
        renderer.drawRect({{0, 50}, {100, 50}}, kGreen);
        renderer.popClip();
        renderer.popClip();
    });
    EXPECT_EQ(at(10, 20), kRed) << "y runs upwards";
    EXPECT_EQ(at(29, 39), kRed);
    EXPECT_EQ(at(30, 40), kBlack);
    EXPECT_NEAR(at(55, 30).r, 128, 2) << "half shown";
    EXPECT_TRUE(isGrey(at(75, 30)) && at(75, 30).r > 0) << "tints add up";
    EXPECT_EQ(at(25, 70), kGreen);
    for (const auto& [x, y] : {std::pair{15, 70}, {35, 70}, {25, 55}, {25, 85}})
        EXPECT_EQ(at(x, y), kBlack) << x << ", " << y;
}

TEST_F(DrawTest, LooksOfPicturesComeFromTheSameOne) {
    const auto picture = TextureCache::instance().get("image/icon/hero/1.jpg");
    draw([&](Renderer& renderer) {
        renderer.drawPicture(*picture, {}, {{0, 0}, {50, 50}});
        renderer.drawPicture(*picture, {true, ""}, {{50, 0}, {50, 50}});
        renderer.drawPicture(*picture, {false, "image/icon/round_mask.jpg"}, {{0, 50}, {50, 50}});
    });
    EXPECT_FALSE(isGrey(at(25, 25)));
    EXPECT_TRUE(isGrey(at(75, 25)));
    // The middle of the mask is white, so this point must match the plain picture exactly, while
    // the corner at (1, 51) is cut away.
    EXPECT_EQ(at(25, 75), at(25, 25)) << "white shows";
    EXPECT_NE(at(1, 1), kBlack);
    EXPECT_EQ(at(1, 51), kBlack) << "black hides";
}

TEST_F(DrawTest, StretchedSkinsKeepTheirEdges) {
    const Skin& skin = *findSkin("panel");
    const auto picture = TextureCache::instance().get("skin/panel.png");
    draw([&](Renderer& renderer) { renderer.drawPicture(*picture, {}, {{0, 0}, skin.size}); });
    // The diagonal of the lower left corner in the skin's own size, to compare with the stretched
    // one. Stretching the skin as a whole would smear it.
    std::vector<Color> corner;
    for (int i = 0; i < 30; ++i) corner.push_back(at(i, i));
    // Much larger than the canvas, of which just the lower left corner gets drawn.
    draw([&](Renderer& renderer) { renderer.drawSliced(*picture, {}, {{0, 0}, {400, 300}}, skin.edges); });
    for (int i = 0; i < 30; ++i) EXPECT_NEAR(at(i, i).r, corner[static_cast<std::size_t>(i)].r, 12) << i;
}

TEST_F(DrawTest, BarsShowTheirPart) {
    struct Case {
        Progress::Grow grow;
        Vec2 full, empty;
    };
    // At 30 percent a straight bar fills 30 of 100 from its side, so 10 is full and 60 is empty.
    // The round one fills 108 degrees: seen from the middle, (75, 65) lies 59 degrees clockwise
    // from the top and (25, 65) lies 301.
    for (const auto& [grow, full, empty] : {Case{Progress::Grow::FromLeft, {10, 50}, {60, 50}},
                                            Case{Progress::Grow::FromRight, {90, 50}, {40, 50}},
                                            Case{Progress::Grow::FromBottom, {50, 10}, {50, 60}},
                                            Case{Progress::Grow::Radial, {75, 65}, {25, 65}}}) {
        // Makes the drawing callable from here, without a stage.
        struct Shown : Progress {
            using Progress::draw;
            using Progress::Progress;
        } bar("image/progress/progress50x50_1.png", grow);
        bar.setContentSize({100, 100});
        bar.setPercent(30);
        draw([&](Renderer& renderer) { bar.draw(renderer); });
        EXPECT_NE(at(static_cast<int>(full.x), static_cast<int>(full.y)), kBlack) << static_cast<int>(grow);
        EXPECT_EQ(at(static_cast<int>(empty.x), static_cast<int>(empty.y)), kBlack) << static_cast<int>(grow);
    }
}

TEST_F(DrawTest, WhatIsPaintedBesideTheGameShowsInALaterFrame) {
    std::vector<TexturePtr> pictures;
    for (int id = 1; id <= 40; ++id)
        pictures.push_back(TextureCache::instance().get(fmt::format("image/icon/hero/{}.jpg", id)));
    bool scrolls = false;
    const auto drawAll = [&](Renderer& renderer) {
        renderer.drawRect({{0, 0}, {50, 100}}, kRed);
        for (const TexturePtr& picture : pictures) renderer.drawPicture(*picture, {}, {{50, 0}, {50, 99}});
        // Called while drawing, this lets the frame appear although pictures are missing.
        if (scrolls) showLacking();
    };
    GraphicsMemory& memory = *graphicsMemory();
    memory.paintBeside();
    draw(drawAll);
    EXPECT_TRUE(memory.isWaiting());
    // Even the red rectangle, which needs no picture, is held back with the rest of the frame.
    EXPECT_EQ(at(25, 50), kBlack) << "it comes up whole";
    // A picture not asked for before, so that the next frame has something new to lack.
    pictures.push_back(TextureCache::instance().get("image/world/map.jpg"));
    scrolls = true;
    draw(drawAll);
    EXPECT_EQ(at(25, 50), kRed) << "but a list never stands still for a card";
    scrolls = false;
    draw(drawAll);
    // Pictures may still be missing here, but a frame has been shown without them, so they no
    // longer hold up others.
    EXPECT_FALSE(memory.isWaiting()) << "nor afterwards, for what it did without";
    drawUntilNothingLacks(drawAll);
    EXPECT_NE(at(75, 50), kBlack);

    // What is still being painted when the memory goes does no harm.
    for (int id = 1; id <= 40; ++id) preloadPicture(fmt::format("image/herocard/{}.jpg", id), {}, 1);
}

TEST_F(DrawTest, ManyNewLettersAreDrawnBesideTheGameAsItWouldDrawThem) {
    std::u32string letters;
    // 600 neighbouring Chinese characters, all different, so that each needs a picture of its own.
    for (char32_t letter = U'一'; letter < U'一' + 600; ++letter) letters += letter;
    struct Shown : Label {
        using Label::draw;
        using Label::Label;
    } text(platform::encodeUtf8(letters), {.size = 5, .outline = 0.5F});
    text.setBox({100, 100});
    const auto drawText = [&](Renderer& renderer) { text.draw(renderer); };
    // The same text from a canvas that paints during the frame serves as the pattern.
    const Pixels alone = Canvas({100, 100}).draw(drawText);

    graphicsMemory()->paintBeside();
    draw(drawText);
    EXPECT_TRUE(graphicsMemory()->isWaiting());
    // Opaque black all over: not even some of the letters may show early.
    EXPECT_TRUE(std::ranges::all_of(picture_.argb, [](auto pixel) { return pixel == 0xFF000000; }));
    drawUntilNothingLacks(drawText);
    // Equal to the last bit, so it makes no difference where the letters were painted.
    EXPECT_EQ(picture_.argb, alone.argb);
}

TEST_F(DrawTest, AListThatAFingerMovesIsShownWithoutItsNewCards) {
    const auto list = make<CellList>(Size{100, 100});
    for (int id = 50; id < 90; ++id) {
        const auto cell = make<Sprite>(fmt::format("image/icon/hero/{}.jpg", id));
        list->addCell(cell);
    }
    list->refresh();
    Stage::instance().runScene(list);
    graphicsMemory()->paintBeside();
    const auto drawScene = [](Renderer& renderer) { Stage::instance().draw(renderer); };
    // The first cards have to be there already, or the frame after the drag could be waiting for
    // them.
    drawUntilNothingLacks(drawScene);
    Stage::instance().touch(TouchPhase::Began, {50, 10});
    // The first move makes the list take the touch, and the last goes far enough to bring in cards
    // that were never drawn.
    for (const float y : {50.0F, 90.0F, 900.0F}) Stage::instance().touch(TouchPhase::Moved, {50, y});
    draw(drawScene);
    EXPECT_TRUE(graphicsMemory()->isLacking());
    // Something is missing and yet the frame is shown, since a finger is moving the list.
    EXPECT_FALSE(graphicsMemory()->isWaiting());
    Stage::instance().touch(TouchPhase::Ended, {50, 900});
    Stage::instance().runScene(nullptr);
}

TEST_F(DrawTest, NothingIsDrawnBeneathAScreen) {
    const auto picture = TextureCache::instance().get("image/background/hero.jpg");
    const auto trianglesUnder = [&](Rect area, int opacity) {
        int triangles = 0;
        const auto content = [&](Renderer& renderer) {
            // Read before anything of this frame is drawn, so the number is that of an earlier
            // frame. That is why the content is drawn three times.
            triangles = renderer.statistics().triangles;
            // A hundred strips of two triangles each. If they are drawn, the count is above 200
            // with the picture and the square; if they are left out, few remain.
            for (float x = 0; x < 100; ++x) renderer.drawRect({{x, 0}, {1, 100}}, kRed);
            renderer.pushTint({.opacity = opacity});
            renderer.drawPicture(*picture, {}, area);
            renderer.popTint();
            renderer.drawRect({{40, 40}, {20, 20}}, kGreen);
        };
        for (int frame = 0; frame < 3; ++frame) draw(content);
        EXPECT_EQ(at(50, 50), kGreen) << "what lies over it stays";
        return triangles;
    };
    const Rect whole{{0, 0}, {100, 100}};
    EXPECT_LT(trianglesUnder(whole, 255), 100);
    EXPECT_GT(trianglesUnder(whole, 200), 200) << "it shines through";
    // The picture leaves the upper 10 free, where the strips can be seen, so they have to be
    // drawn.
    EXPECT_GT(trianglesUnder({{0, 0}, {100, 90}}, 255), 200) << "a strip stays free";
}

TEST(PictureSource, FindsNothingOutsideOfItsFolder) {
    EXPECT_TRUE(pictureSource().hasFile("styles.xml"));
    // Leads out of the folder by "..", so the answer is no, whether or not the file exists.
    EXPECT_FALSE(pictureSource().hasFile("skin/../../README.md"));
    // Longer than the 255 that file systems commonly allow for a name. This has to be a plain no
    // and not an exception.
    EXPECT_FALSE(pictureSource().hasFile(std::string(300, 'x'))) << "servers name pictures, too";
}

TEST_F(DrawTest, PicturesThatNobodySeesAreDroppedAndComeBack) {
    auto& cache = TextureCache::instance();
    EXPECT_EQ(cache.get("ui/skin/blue.png"), cache.get("skin/blue.png")) << "one picture, one texture";
    const auto seen = cache.get("skin/blue.png"), hidden = cache.get("image/background/large.jpg");
    const auto drawBoth = [&](Renderer& renderer) {
        renderer.drawPicture(*seen, {}, {{0, 0}, {50, 50}});
        renderer.drawPicture(*hidden, {}, {{50, 0}, {50, 50}});
    };
    draw(drawBoth);
    const Color before = at(75, 25);
    EXPECT_EQ(cache.loadedCount(), 2u);
    cache.dropUnused();
    EXPECT_EQ(cache.loadedCount(), 2u) << "both show at present";
    draw([&](Renderer& renderer) { renderer.drawPicture(*seen, {}, {{0, 0}, {50, 50}}); });
    // The picture was left out of one frame just now, so a drop that asks for 60 spares it.
    cache.dropUnused(60);
    EXPECT_EQ(cache.loadedCount(), 2u) << "not unused for long enough";
    cache.dropUnused();
    // The test still holds the texture. What goes is its loaded picture, which the next drawing
    // brings back with the same colours.
    EXPECT_EQ(cache.loadedCount(), 1u);
    draw(drawBoth);
    EXPECT_EQ(at(75, 25), before);

    keepPicture("image/city/pub.png");
    draw([](Renderer&) {});
    draw([](Renderer&) {});
    cache.dropUnused();
    // The one left is the kept picture; the other two were not in the last frames and went.
    EXPECT_EQ(cache.loadedCount(), 1u) << "what is kept stays, seen or not";
}

/// A damaged file has no size, and who scales it to fit divides by that.
TEST_F(DrawTest, APictureIsFoundAfterLoadingThoughItsScaleIsNoNumber) {
    const auto picture = TextureCache::instance().get("skin/blue.png");
    // No number equals itself when it is NaN, so a search by plain comparison would never find the
    // entry again.
    const PictureWish wish{picture.get(), {}, std::nanf("")};
    graphicsMemory()->preload(wish);
    EXPECT_TRUE(graphicsMemory()->find(wish));
}

TEST_F(DrawTest, ASpotlightCoversAllButItsHole) {
    // Goes by way of the layout, so that the element and its size and place are checked as well.
    const auto layout = Layout::parse(
        R"(<layout><spotlight name="shadow" size="90,100" at="left,bottom"/></layout>)", "spot");
    const NodePtr scene = layout->build();
    scene->find<Spotlight>("shadow")->setHole({20, 70}, 15);
    Stage::instance().runScene(scene);
    // Draws over red, so whatever the layer leaves free is red.
    picture_ = canvas_.draw([](Renderer& renderer) { Stage::instance().draw(renderer); }, kRed);
    Stage::instance().runScene(nullptr);
    EXPECT_EQ(at(20, 70), kRed);
    // 8 across and 8 down from the middle of the hole is about 11 away, within the radius of 15.
    // (50, 70) is 30 away and covered.
    EXPECT_EQ(at(28, 62), kRed);
    for (const auto& [x, y] : {std::pair{1, 1}, {88, 1}, {88, 98}, {50, 70}})
        EXPECT_EQ(at(x, y), kBlack) << x << ", " << y;
    EXPECT_EQ(at(95, 50), kRed) << "beside the layer";
}

TEST_F(DrawTest, LargePicturesConsistOfPiecesWithoutSeams) {
    const std::string path = "image/world/map.jpg";
    const auto picture = TextureCache::instance().get(path);
    const Size size = picture->size();
    const std::size_t before = TextureCache::instance().loadedCount();
    // Places where four pieces meet come to the middle of the screen, somewhat beside the pixels.
    for (const Vec2 corner : {Vec2{512, 512}, {1024, 512}, {1536, 1024}, {2560, 1536}}) {
        draw([&](Renderer& renderer) {
            // Corners count from the top of the picture and the scene from the bottom, hence the
            // height. The corner lands at (50.3, 50.3), and the fraction makes the drawing blend
            // neighbouring pixels, where a seam would show.
            renderer.drawPicture(*picture, {}, {{50.3F - corner.x, 50.3F + corner.y - size.height}, size});
        });
        // True for the first corner alone, before other pieces are loaded. Four pieces meet there,
        // and no more than these may be loaded.
        if (corner.x == 512) EXPECT_EQ(TextureCache::instance().loadedCount(), before + 4) << "what shows";
        // The same 100 by 100 part, painted in one go and therefore without any seam.
        const Pixels expected = art::paintStandIn(path, {corner - Vec2{50, 50}, {100, 100}}, 1);
        int difference = 0;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 100; ++x)
                difference += differenceOf(at(x, 99 - y), Color::hex(expected.at(x, y) & 0xFFFFFF));
        // On average less than 8 per pixel, which leaves room for the blending at the fraction.
        EXPECT_LT(difference, 100 * 100 * 8) << corner.x << ", " << corner.y;
    }
}

TEST(StandInArt, DrawsSomethingForEveryPathAndAlwaysTheSame) {
    // Covers known kinds of paths as well as names that no rule can know, which get a picture,
    // too.
    for (const std::string path :
         {"image/frame/frame_3.png", "image/icon/hero/1011.jpg", "image/common/money_gold.png",
          "image/progress/progress380x30_1.png", "image/language/chinese/canup.png",
          "effect/shouji_01/ring.png", "figure/zhaoyun/head.png", "image/nobody/knows.png", "nothing"}) {
        const Size size = art::standInSize(path);
        const Pixels once = paint(path);
        EXPECT_EQ((Size{static_cast<float>(once.width), static_cast<float>(once.height)}), size) << path;
        EXPECT_TRUE(std::ranges::any_of(once.argb, [](std::uint32_t pixel) { return alphaOf(pixel) > 200; }))
            << path;
        EXPECT_EQ(once.argb, paint(path).argb) << path;
    }
    EXPECT_EQ(art::standInSize("image/progress/progress380x30_1.png"), (Size{380, 30})) << "as the name says";
}

TEST(StandInArt, TakesTheLongestPatternOfAFeatureBeforeTheSharedOnes) {
    // Several patterns can fit one path, so the order in which they are tried decides the size.
    EXPECT_EQ(art::standInSize("image/combat/hud_fg_hp.png"), (Size{7, 17})) << "also fits *hud_*";
    EXPECT_EQ(art::standInSize("image/combat/console/energy_caopi_halo.png"), (Size{96, 96}));
    EXPECT_EQ(art::standInSize("image/combat/portrait_mask.png"), (Size{200, 320})) << "also fits *_mask.*";
}

TEST(StandInArt, EveryMaskOfALayoutLetsTheMiddleThroughAndCutsTheCorners) {
    std::set<std::string> masks;
    const std::regex naming("mask=\"([^\"]+)\"");
    // The path is relative, so the tests have to run in the folder that contains ui.
    for (const auto& file : std::filesystem::recursive_directory_iterator("ui/layout")) {
        // Folders turn up here as well and count as empty text. The text needs a name of its own,
        // since the matches point into it.
        const std::string xml = platform::readFile(file.path().string()).value_or("");
        for (std::sregex_iterator found(xml.begin(), xml.end(), naming), end; found != end; ++found)
            masks.insert((*found)[1]);
    }
    // Without this, the test would pass if no mask were found at all.
    EXPECT_GT(masks.size(), 5u);
    for (const std::string& path : masks) {
        const Pixels mask = paint(path);
        // Masks show their picture where they are white and hide it where they are black, so the
        // middle must be open and the corner closed.
        EXPECT_EQ(mask.at(mask.width / 2, mask.height / 2), 0xFFFFFFFF) << path;
        EXPECT_EQ(mask.at(0, 0), 0xFF000000) << path;
    }
}

TEST(StandInArt, StatesDifferInBrightness) {
    const auto brightness = [](const std::string& path) {
        const Pixels picture = paint(path);
        const std::uint32_t middle = picture.at(picture.width / 4, picture.height * 2 / 3);
        return brightnessOf(redOf(middle), greenOf(middle), blueOf(middle));
    };
    EXPECT_GT(std::abs(brightness("image/star/star_1.png") - brightness("image/common/stardummy.png")), 20);
    for (const Skin& skin : skins()) {
        // These are left out of the comparison.
        if (!skin.hasStates || skin.name == "checkbox" || skin.name.starts_with("arrow")) continue;
        const std::string path = "skin/" + std::string(skin.name);
        EXPECT_NE(paint(path + ".png").argb, paint(path + "_selected.png").argb) << path;
    }
}

TEST(StandInArt, PaintsEverythingThatStandsInTheCity) {
    int pictures = 0;
    // Needs the type of a function object and not auto, because it calls itself for the children.
    const std::function<void(const Node&)> check = [&](const Node& node) {
        const auto* sprite = dynamic_cast<const Sprite*>(&node);
        if (sprite && sprite->path().starts_with("image/city/")) {
            ++pictures;
            EXPECT_TRUE(art::hasPlaceArt(sprite->path())) << sprite->path();
        }
        for (const NodePtr& child : node.children()) check(*child);
    };
    check(*Layout::load("city/city")->build());
    // Makes sure that the search really went through a full city.
    EXPECT_GT(pictures, 50);
}

TEST_F(DrawTest, ALargeMirroredPictureShowsItsOwnPixels) {
    const TexturePtr disc = TextureCache::instance().get("image/icon/round_mask_big.png");
    draw([&](Renderer& renderer) {
        // Flips left and right around x 50. The picture is centred there and 2000 wide, so the
        // canvas shows just the white middle of the disc.
        renderer.pushTransform({-1, 0, 0, 1, 50, 50});
        renderer.drawPicture(*disc, {}, {{-1000, -1000}, {2000, 2000}});
        renderer.popTransform();
    });
    for (const int x : {10, 35, 65, 90}) EXPECT_EQ(at(x, 30), kWhite) << x;
}

TEST(LargePicture, LooksTheSameMirrored) {
    const auto picture = TextureCache::instance().get("image/background/city.jpg");
    const Rect area{{0, 0}, {900, 600}};
    Canvas canvas(area.size);
    const Pixels plain = canvas.draw([&](Renderer& renderer) { renderer.drawPicture(*picture, {}, area); });
    const Pixels mirrored = canvas.draw([&](Renderer& renderer) {
        // Sends x to 900 - x, so the flipped picture covers the same area again.
        renderer.pushTransform({-1, 0, 0, 1, area.size.width, 0});
        renderer.drawPicture(*picture, {}, area);
    });
    double difference = 0;
    for (int y = 0; y < plain.height; ++y)
        for (int x = 0; x < plain.width; ++x)
            difference += std::abs(redOf(plain.at(x, y)) - redOf(mirrored.at(plain.width - 1 - x, y)));
    EXPECT_LT(difference / (plain.width * plain.height), 3);
}

TEST_F(DrawTest, LettersAndPicturesComeBackAfterTheirPagesWereGivenUp) {
    const NodePtr scene = make<Node>();
    Stage::instance().runScene(scene);
    const auto drawScene = [&] {
        draw([](Renderer& renderer) { Stage::instance().draw(renderer); });
        return picture_.argb;
    };
    addNew<Sprite>(*scene, "skin/blue.png")->setPosition({20, 20});
    addNew<Sprite>(*scene, "skin/red.png")->setPosition({20, 70});
    addNew<Label>(*scene, "桃", TextStyle{.size = 20})->setPosition({60, 60});
    const auto before = drawScene();
    graphicsMemory()->paintBeside();  // what has shown already doesn't wait

    Node* many = addNew<Node>(*scene);
    // Each size needs a picture of its own for the same letter, so a hundred of them crowd the
    // earlier ones out of the pages.
    for (float size = 60; size < 160; ++size) addNew<Label>(*many, "园", TextStyle{.size = size});
    drawUntilNothingLacks([](Renderer& renderer) { Stage::instance().draw(renderer); });
    EXPECT_NE(picture_.argb, before);
    many->detach();
    // Draws without the large letters, so that they and the given-up pictures no longer count as
    // seen.
    for (int frame = 0; frame < 2; ++frame) drawScene();
    TextureCache::instance().dropUnused();
    // A single frame has to be complete at once: it would be black if it waited for what had to be
    // painted again.
    EXPECT_EQ(drawScene(), before);
    Stage::instance().runScene(nullptr);
}

TEST_F(DrawTest, FullPagesGiveUpWhatShowsLeast) {
    constexpr int kAlwaysSeen = 100, kFrames = 60, kNewLetters = 20;  // twice as many as there is room for
    std::vector<TexturePtr> icons;
    for (int id = 1; id <= kAlwaysSeen; ++id)
        icons.push_back(TextureCache::instance().get(fmt::format("image/icon/hero/{}.jpg", id)));
    char32_t letter = U'一';
    // Starts at the most there can be and keeps the lowest count of any frame, since a loss in
    // between might be made good again by the end.
    std::size_t least = kAlwaysSeen;
    for (int frame = 0; frame < kFrames; ++frame) {
        draw([&](Renderer& renderer) {
            for (const TexturePtr& icon : icons) renderer.drawPicture(*icon, {}, {{0, 0}, {50, 50}});
            for (int more = 0; more < kNewLetters; ++more)
                graphicsMemory()->glyph({.character = letter++, .pixelSize = 240 * 4});
        });
        least = std::min(least, graphicsMemory()->pictureCount());
    }
    // At least half of the icons have to stay in the memory at any time.
    EXPECT_GE(least, kAlwaysSeen / 2);
}

TEST_F(DrawTest, AFrameWithMoreLettersThanTheMemoryHoldsShowsThemAll) {
    constexpr char32_t kFirst = U'一';
    constexpr int kMoreThanAll = 480;
    int missing = 0;
    draw([&](Renderer&) {
        // Asks for all letters within one frame, where none can be given up as unseen. Each still
        // has to get a texture.
        for (char32_t letter = kFirst; letter < kFirst + kMoreThanAll; ++letter)
            missing += graphicsMemory()->glyph({.character = letter, .pixelSize = 240 * 4}).upload.texture ==
                       nullptr;
    });
    EXPECT_EQ(missing, 0);
}
