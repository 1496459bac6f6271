#pragma once
#include "engine/Node.h"
#include "engine/Texture.h"

namespace engine {

/// Numbers in picture digits: "<" draws as the ten-thousand sign, "=" as a mask glyph, ";" as percent.
class DigitLabel : public Node {
public:
    enum class Font { White, Yellow };
    explicit DigitLabel(std::string_view text = "", Font font = Font::White);
    const std::string& text() const { return text_; }
    std::string words() const override { return text_; }
    void setText(std::string_view text);
    void setFont(Font font);

protected:
    void draw(Renderer& renderer) override;

private:
    std::string text_;
    TexturePtr digits_;
};

}  // namespace engine
