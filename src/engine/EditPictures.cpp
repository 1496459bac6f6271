/*
 * Makes room for pictures in a label's text: each code that the finder reports gives way to one
 * wide space, and a sprite is laid over that gap.
 */
#include "engine/EditPictures.h"

#include "engine/Sprite.h"

namespace engine {

void EditPictures::write(Label& label, const std::string& text) const {
    /// As wide as the letters are high.
    constexpr std::string_view kRoom = "　";
    std::string shown;
    std::vector<std::pair<float, std::string>> places;
    std::size_t from = 0;
    for (const Code& code : find_(text)) {
        shown.append(text, from, code.at - from);
        // Measured before the gap is appended, so this x is the gap's left edge.
        places.emplace_back(shown.empty() ? 0 : Label::measure(shown, label.style()).width, code.picture);
        shown += kRoom;
        from = code.at + code.length;
    }
    label.setText(shown.append(text, from));

    label.removeAllChildren();
    const float size = label.style().size;
    for (const auto& [x, picture] : places) {
        auto* sprite = addNew<Sprite>(label, picture);
        sprite->setContentSize({size, size});
        sprite->setPosition(x + size / 2, label.contentSize().height / 2);
    }
}

std::size_t EditPictures::lengthOfLast(const std::string& text) const {
    const std::vector<Code> codes = find_(text);
    // In a text of 10 bytes, a last code at 7 with length 3 ends it, as 7 + 3 = 10.
    const bool isLast = !codes.empty() && codes.back().at + codes.back().length == text.size();
    return isLast ? codes.back().length : 0;
}

}  // namespace engine
