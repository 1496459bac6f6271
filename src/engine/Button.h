#pragma once
#include <array>
#include <optional>
#include <string>

#include "engine/Control.h"
#include "engine/Label.h"
#include "engine/Sprite.h"

namespace engine {

enum class ButtonState { Normal, Highlighted, Disabled, Selected };

/// A control with a picture and a title for each state; states without their own show the normal ones. As
/// large as its normal picture, or its title without one, unless a size is set.
class Button : public Control {
public:
    explicit Button(std::string_view picture = "", std::string_view title = "");
    void setPicture(std::string_view path, ButtonState state = ButtonState::Normal);
    void setTitle(std::string_view title, ButtonState state = ButtonState::Normal);
    const std::string& title(ButtonState state = ButtonState::Normal) const;
    void setTitleStyle(TextStyle style, ButtonState state = ButtonState::Normal);
    Label* titleLabel() const { return title_; }
    Sprite* background() const { return background_; }
    void setContentSize(Size size) override;
    void setSelected(bool selected);
    bool isSelected() const { return selected_; }
    void setEnabled(bool enabled) override;
    void setZoomsOnPress(bool zooms) { zooms_ = zooms; }
    ButtonState state() const;

protected:
    void onPressChanged() override;
    void update(double seconds) override;

private:
    struct Look {
        std::string picture;
        std::string title;
        std::optional<TextStyle> style;
    };
    Look& look(ButtonState state) { return looks_[static_cast<std::size_t>(state)]; }
    const Look& look(ButtonState state) const { return looks_[static_cast<std::size_t>(state)]; }
    void showState();
    void arrange();

    std::array<Look, 4> looks_;
    Look shown_;
    Sprite* background_;
    Label* title_;
    bool selected_ = false;
    bool zooms_ = true;
    bool sizeFixed_ = false;
};

}  // namespace engine
