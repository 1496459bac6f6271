#pragma once
#include "gamebase/widget/RichLabel.h"

inline constexpr float AttributeText_Height = 30;

/// One line of a list of attributes, with colours. It stands on its lower left corner and is as wide as its
/// text.
class qyAttributeLine : public RichLabel {
public:
    qyAttributeLine() : RichLabel("", textStyle("body")) { setDefaultColor(engine::kWhite); }
    void setDefaultColor(Color color) { setColor(color); }

    /// Answers the width, for placing what follows.
    float refresh(std::string_view marked) {
        setRichString(marked);
        const float width = measure(text(), style()).width;
        setBox({std::ceil(width) + 1, AttributeText_Height}, engine::HAlign::Left, engine::VAlign::Center);
        setAnchor({0, 0});
        setVisible(true);
        return width;
    }
};
