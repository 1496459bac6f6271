#include "engine/Text.h"

namespace engine {

TextBlock layOutText(std::string_view utf8, const TextStyle& style, float /*wrapWidth*/) {
    TextBlock block;
    block.fontSize = style.size;
    block.size = {style.size * static_cast<float>(utf8.size()) / 3, style.size * 1.25f};
    return block;
}

}  // namespace engine
