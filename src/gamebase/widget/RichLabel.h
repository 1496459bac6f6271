#pragma once
#include "gamebase/Ui.h"

/// A wrapped text with coloured spans and faces:
///
///     "击败了[color=0x61E23E]曹操[/color]！[face=3]"
///
/// Tags that aren't well formed show as text; lines below a box of fixed height are left out. In layouts:
/// <rich name="txt" size="400"/>; `shrinks="true"` keeps one line, as for labels.
class RichLabel : public Label {
public:
    using Label::Label;
    void setRichString(std::string_view marked);

    /// A stretch of text, or a face, whose text is then its number.
    struct Segment {
        std::string text;
        std::optional<Color> color{};  ///< none outside of spans
        bool isFace = false;
        bool operator==(const Segment&) const = default;
    };
    static std::vector<Segment> parseString(std::string_view marked);
    /// The text alone.
    static std::string plainText(std::string_view marked);

protected:
    void onLaidOut(engine::TextBlock& block) override;

private:
    /// How the characters from a place on show.
    struct Look {
        std::optional<Color> color;
        std::shared_ptr<Sprite> face;
    };
    std::map<int, Look> looks_;
};
