#pragma once
#include "engine/Node.h"
#include "engine/Text.h"

namespace engine {

/// Text in the game's font, standing on its centre. As wide as its text unless a box is set.
class Label : public Node {
public:
    explicit Label(std::string_view text = "", TextStyle style = {});

    const std::string& text() const { return text_; }
    std::string words() const override { return text_; }
    void setText(std::string_view text);
    void setNumber(double number);  ///< as the game writes numbers, without a fraction when whole

    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);
    void setFontSize(float size);
    /// Of the text without its outline; takes a gradient off.
    void setColor(Color color) override;
    Color color() const { return style_.color; }
    void setOutline(float width, Color color = {90, 70, 50});
    void setGradient(Color top, Color bottom);

    /// A width wraps the text, a height of 0 grows with it.
    void setBox(Size box, HAlign horizontal = HAlign::Left, VAlign vertical = VAlign::Top);
    /// Keeps one line and shrinks it where it would be wider than the box.
    void setShrinksToFit(bool shrinks);

    /// The size of a text without making a label; `wrapWidth` 0 keeps one line.
    static Size measure(std::string_view text, const TextStyle& style, float wrapWidth = 0);

protected:
    void draw(Renderer& renderer) override;
    /// After every change, for labels that treat single characters apart.
    virtual void onLaidOut(TextBlock&) {}
    Vec2 upperLeftOf(std::size_t line) const;

private:
    void layOut();

    std::string text_;
    TextBlock block_;
    float drawnScale_ = 0;  ///< of the last frame
    TextStyle style_;
    Size box_;
    HAlign horizontal_ = HAlign::Left;
    VAlign vertical_ = VAlign::Top;
    bool boxed_ = false;
    bool shrinks_ = false;
};

}  // namespace engine
