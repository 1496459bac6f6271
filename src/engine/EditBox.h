#pragma once
#include "engine/Control.h"
#include "engine/Label.h"
#include "engine/Stage.h"

namespace engine {

/// Capitals only asks the phone's keyboard to offer them; what is typed stays as it is.
enum class InputMode { Any, Numeric, Password, Capitals };

/// A line that the player types into. A tap focuses it; a touch beside it, the return key or leaving the
/// scene ends the typing.
class EditBox : public Control, private TextInput {
public:
    explicit EditBox(Size size = {});
    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void setPlaceholder(std::string_view text, Color color = {150, 150, 150});
    void setStyle(TextStyle style);
    void setInputMode(InputMode mode);
    void setAlignment(HAlign alignment);
    void setMaximumLength(int characters) { maximum_ = characters; }  ///< of what is typed; 0: any
    /// After the player changed the text; `setText` doesn't call it.
    void onChange(std::function<void()> handler) { changed_ = std::move(handler); }
    void onReturn(std::function<void()> handler) { returned_ = std::move(handler); }
    void setContentSize(Size size) override;
    void focus();
    void blur();
    bool isFocused() const;

protected:
    void onExit() override { blur(); }

private:
    void type(std::string_view utf8) override;
    void compose(std::string_view utf8) override;
    bool isComposing() const override { return !composed_.empty(); }
    void press(Key key) override;
    void touched(Vec2 world) override;
    void inputEnded() override;
    Rect inputArea() const override;
    void erase();
    void change(const std::string& text);
    void showText();

    std::string shownText() const;

    std::string text_;
    std::string composed_;  ///< shown behind the text until the input method types it
    std::string placeholder_;
    TextStyle style_;
    Color placeholderColor_{150, 150, 150};
    Node* line_;  ///< shows the part of the text that fits
    Label* label_;
    Node* caret_;
    Node* composedLine_;
    InputMode mode_ = InputMode::Any;
    HAlign alignment_ = HAlign::Left;
    int maximum_ = 0;
    std::function<void()> changed_;
    std::function<void()> returned_;
};

}  // namespace engine
