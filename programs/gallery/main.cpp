// Shows what the engine draws by itself: `./run gallery OUT.png skins`, `text`, or the paths of pictures,
// each with the name of what it shows if that matters: `image/icon/item/1.png=飞刀`.
#include <cstdlib>

#include "art/StandInName.h"
#include "engine/Application.h"
#include "engine/ColorLayer.h"
#include "engine/DigitLabel.h"
#include "engine/Label.h"
#include "engine/Skins.h"
#include "engine/Sprite.h"
#include "engine/Stage.h"

using namespace engine;

namespace {

constexpr Size kFrame{1480, 720};

/// Puts things side by side, row by row from the top.
class Sheet {
public:
    explicit Sheet(Node& root) : root_(root) {}
    // The anchor moves to the lower left corner, so the position is that corner. A first thing of
    // 100 by 50 lies at 12, 658, its caption is placed at 62, 648, and the next thing starts at x
    // 128. The size is read first, because the thing is moved into the root.
    void add(NodePtr thing, std::string_view caption) {
        const Size size = thing->contentSize();
        // A thing that would end less than 10 short of the right edge opens a new row: at x 1400,
        // one 80 wide comes to 1490 and wraps. The 34 below the tallest thing leaves room for the
        // captions, and the row's height is then measured afresh.
        if (x_ + size.width + 10 > kFrame.width) x_ = 12, top_ -= row_ + 34, row_ = 0;
        // Narrow things get a slot of 60 and stand in its middle, which gives their captions some
        // room.
        const float width = std::max(size.width, 60.0f);
        thing->setAnchor({0, 0});
        thing->setPosition(x_ + (width - size.width) / 2, top_ - size.height);
        root_.addChild(std::move(thing));
        auto* label = addNew<Label>(root_, caption, TextStyle{.size = 13, .color = {60, 50, 40}});
        label->setPosition(x_ + width / 2, top_ - size.height - 10);
        x_ += width + 16;
        row_ = std::max(row_, size.height);
    }

private:
    Node& root_;
    // Heights count upwards, so the top edge of the row starts at 708 and falls with each new row.
    float x_ = 12, top_ = kFrame.height - 12, row_ = 0;
};

void showSkins(Sheet& sheet) {
    for (const Skin& skin : skins()) {
        for (const char* state : {"", "_pressed", "_disabled", "_selected"}) {
            // A skin without states is shown once, by its plain picture.
            if (*state && !skin.hasStates) continue;
            auto sprite = make<Sprite>(fmt::format("skin/{}{}.png", skin.name, state));
            // Skips the underscore, so "_pressed" is captioned "pressed".
            sheet.add(std::move(sprite), *state ? state + 1 : skin.name);
        }
    }
}

void showText(Sheet& sheet) {
    constexpr std::string_view kText = "桃园结义 Lv.99 攻击+1280";
    for (const float size : {13.f, 16.f, 20.f, 22.f, 24.f, 26.f, 28.f, 36.f, 44.f})
        sheet.add(make<Label>(kText, TextStyle{.size = size, .outline = 1.1f}), fmt::format("{}", size));
    for (const float outline : {0.f, 1.2f, 2.f, 3.f})
        sheet.add(make<Label>(kText, TextStyle{.size = 26, .outline = outline}),
                  fmt::format("outline {}", outline));
    const Gradient gold{{255, 248, 213}, {255, 192, 0}}, blue{{169, 212, 255}, {43, 87, 217}};
    sheet.add(make<Label>(kText, TextStyle{.size = 36, .outline = 2, .gradient = gold}), "gradient");
    sheet.add(make<Label>(kText, TextStyle{.size = 24, .outline = 1.1f, .gradient = blue}), "gradient");
    sheet.add(make<Label>(kText, TextStyle{.size = 24, .color = {61, 58, 41}}), "plain");
    sheet.add(make<Label>(kText, TextStyle{.size = 24, .color = {61, 58, 41}, .bold = true}), "bold");
    auto wrapped = make<Label>(
        "曹操（155年－220年），字孟德，东汉末年杰出的政治家、军事家、文学家。“宁教我负天下人，休教天下人负我"
        "！”"
        " The quick brown fox jumps over the lazy dog.",
        TextStyle{.size = 20, .color = {61, 58, 41}});
    // Must come before the label is added, since the sheet places it by the size it has then.
    wrapped->setBox({300, 0});
    sheet.add(std::move(wrapped), "wrapped at 300");
    for (const auto font : {DigitLabel::Font::White, DigitLabel::Font::Yellow})
        sheet.add(make<DigitLabel>("+-./0123456789:;<=", font), "digits");
}

void showPicture(Sheet& sheet, std::string_view path) {
    const auto sign = path.find('=');
    const std::string_view name = sign == path.npos ? "" : path.substr(sign + 1);
    if (!name.empty()) art::nameStandIn(path = path.substr(0, sign), {.name = std::string(name)});
    sheet.add(make<Sprite>(path), name.empty() ? path : name);
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        fmt::print(stderr, "gallery OUT.png skins | text | PATH[=NAME]...\n");
        return EXIT_FAILURE;
    }
    Application application({.frameSize = kFrame, .offscreen = true});
    auto scene = make<Node>();
    addNew<ColorLayer>(*scene, Color{196, 180, 150}, 255, kFrame);
    Stage::instance().runScene(scene);
    Sheet sheet(*scene);
    const std::string_view page = arguments[2];
    // These two words are tested before anything is taken for a path, and what follows them is
    // ignored.
    if (page == "skins")
        showSkins(sheet);
    else if (page == "text")
        showText(sheet);
    else
        for (int i = 2; i < count; ++i) showPicture(sheet, arguments[i]);
    return application.savePicture(arguments[1]) ? EXIT_SUCCESS : EXIT_FAILURE;
}
