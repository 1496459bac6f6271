#pragma once
#include "engine/Button.h"

namespace engine {

enum class InputMode { Any, Numeric, Password, Capitals };

/// A line that the player types into.
class EditBox : public Control {
public:
    explicit EditBox(Size size = {});
    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void setPlaceholder(std::string_view text, Color color = {150, 150, 150});
    void setStyle(TextStyle style);
    void setInputMode(InputMode mode);
    void setMaximumLength(int characters);  ///< 0: any
    void onChange(std::function<void()> handler) { changed_ = std::move(handler); }
    void onReturn(std::function<void()> handler) { returned_ = std::move(handler); }
    void setContentSize(Size size) override;
    void focus();
    void blur();
    bool isFocused() const;

private:
    friend class Stage;
    void type(std::string_view utf8);
    void erase();
    void finish();
    void showText();

    std::string text_;
    std::string placeholder_;
    Color placeholderColor_;
    Label* label_ = nullptr;
    Node* caret_ = nullptr;
    InputMode mode_ = InputMode::Any;
    int maximum_ = 0;
    std::function<void()> changed_;
    std::function<void()> returned_;
};

}  // namespace engine
