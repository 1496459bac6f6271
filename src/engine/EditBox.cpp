/*
 * Edits one line of text, shown by a label, a caret and an underline within a clipped node. After
 * focus() has made the box the stage's text input, type() and erase() work out a new text and pass
 * it to change(), which stores it and calls the handler if it differs. compose() keeps unfinished
 * input apart in composed_. showText() derives the whole display from these, so whatever alters
 * them has to end there.
 */
#include "engine/EditBox.h"

#include "engine/ColorLayer.h"
#include "engine/EditPictures.h"
#include "platform/Utf8.h"

namespace engine {
namespace {

constexpr float kMargin = 16;
constexpr float kCaretWidth = 2;
constexpr double kBlinkSeconds = 0.5;

bool fits(char32_t character, InputMode mode) {
    // Filters typed characters only; setText() takes its text as it comes.
    if (character < U' ' || character == 0x7F) return false;
    return mode != InputMode::Numeric || (character >= U'0' && character <= U'9');
}

// Looks among the children at each use, so pictures may be added at any time; null means plain
// text.
const EditPictures* picturesOf(const EditBox& box) {
    for (const NodePtr& child : box.children())
        if (const auto* pictures = dynamic_cast<const EditPictures*>(child.get())) return pictures;
    return nullptr;
}

std::string masked(std::string_view text) {
    // One dot for each code point, not each byte: "a万" gives two.
    return platform::encodeUtf8(std::u32string(platform::decodeUtf8(text).size(), U'●'));
}

}  // namespace

EditBox::EditBox(Size size)
    : line_(addNew<Node>(*this)),
      label_(addNew<Label>(*line_)),
      caret_(addNew<ColorLayer>(*line_, kWhite)),
      composedLine_(addNew<ColorLayer>(*line_, kWhite)) {
    line_->setClipsChildren(true);
    label_->setAnchor({0, 0.5F});
    caret_->setAnchor({0, 0.5F});
    caret_->setVisible(false);
    // Runs showText(), so the children have to exist by now.
    setContentSize(size);
    onTap([this] { focus(); });
}

void EditBox::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    showText();
}

void EditBox::setPlaceholder(std::string_view text, Color color) {
    placeholder_ = text;
    placeholderColor_ = color;
    showText();
}

void EditBox::setStyle(TextStyle style) {
    style_ = style;
    showText();
}

void EditBox::setInputMode(InputMode mode) {
    mode_ = mode;
    showText();
}

void EditBox::setAlignment(HAlign alignment) {
    alignment_ = alignment;
    showText();
}

void EditBox::setContentSize(Size size) {
    Control::setContentSize(size);
    showText();
}

void EditBox::focus() {
    // Shares ownership with the box but points to its TextInput side. The box must therefore
    // already be held by a shared pointer.
    Stage::instance().setTextInput({shared_from_this(), static_cast<TextInput*>(this)});
    // Focusing twice would otherwise leave two blinks running against each other.
    caret_->stopActions();
    caret_->run(forever(sequence(showNode(), wait(kBlinkSeconds), hideNode(), wait(kBlinkSeconds))));
    showText();
}

void EditBox::blur() {
    // The check keeps this box from ending the input of another.
    if (isFocused()) Stage::instance().setTextInput(nullptr);
}

bool EditBox::isFocused() const { return Stage::instance().textInput().get() == this; }

void EditBox::inputEnded() {
    // Unfinished input is dropped, not added to the text.
    composed_.clear();
    caret_->stopActions();
    caret_->setVisible(false);
    showText();
}

void EditBox::touched(Vec2 world) {
    if (!containsWorld(world)) blur();
}

Rect EditBox::inputArea() const {
    const Vec2 low = toWorld({0, 0});
    const Vec2 high = toWorld({contentSize().width, contentSize().height});
    return {low, {high.x - low.x, high.y - low.y}};
}

void EditBox::compose(std::string_view utf8) {
    composed_ = utf8;
    showText();
}

void EditBox::type(std::string_view utf8) {
    if (isComposing()) compose("");
    std::u32string characters = platform::decodeUtf8(text_);
    for (const char32_t character : platform::decodeUtf8(utf8)) {
        // Counts code points, and a maximum of 0 sets no limit. With 5, typing "defg" after "abc"
        // gives "abcde".
        if (maximum_ > 0 && std::ssize(characters) >= maximum_) break;
        if (fits(character, mode_)) characters += character;
    }
    change(platform::encodeUtf8(characters));
}

void EditBox::erase() {
    const EditPictures* pictures = picturesOf(*this);
    // A picture's code goes as a whole, measured in bytes from the end of the text; otherwise one
    // code point goes, so no character is cut apart.
    if (const std::size_t code = pictures ? pictures->lengthOfLast(text_) : 0)
        return change(text_.substr(0, text_.size() - code));
    std::u32string characters = platform::decodeUtf8(text_);
    if (!characters.empty()) characters.pop_back();
    change(platform::encodeUtf8(characters));
}

void EditBox::change(const std::string& text) {
    if (text == text_) return;
    setText(text);
    // The text is stored by now, so the handler can read it. The copy lets the handler replace
    // itself while it runs.
    if (const auto handler = changed_) handler();
}

void EditBox::press(Key key) {
    if (key == Key::Backspace) return erase();
    if (key != Key::Enter) return;
    // Comes first, so that the handler may give the focus to this box or another and keep it
    // there.
    blur();
    if (const auto handler = returned_) handler();
}

std::string EditBox::shownText() const {
    const std::string typed = text_ + composed_;
    if (typed.empty()) return placeholder_;
    return mode_ == InputMode::Password ? masked(typed) : typed;
}

void EditBox::showText() {
    const bool empty = text_.empty() && composed_.empty();
    TextStyle style = style_;
    if (empty) style.color = placeholderColor_;
    // Style and text go in before the label's width is read below.
    label_->setStyle(style);
    if (const EditPictures* pictures = picturesOf(*this))
        pictures->write(*label_, shownText());
    else
        label_->setText(shownText());

    const Size room{contentSize().width - 2 * kMargin, contentSize().height};
    line_->setPosition(kMargin, 0);
    line_->setContentSize(room);
    // The caret stands before a placeholder, but after typed text.
    const float end = empty ? 0 : label_->contentSize().width;
    // Negative once the text is wider than the room.
    const float free = room.width - label_->contentSize().width - kCaretWidth;
    // Alignment values of 0, 1 and 2 put none, half or all of the free width before the text.
    float start = std::max(0.0F, free) * static_cast<float>(alignment_) / 2;
    // With a room of 200 and a text of 250, free is -52: the text moves left by that and the caret
    // stands at 198, just inside the right edge.
    if (isFocused() && !empty) start = std::min(start, free);  // shows where one types
    label_->setPosition(start, room.height / 2);
    caret_->setPosition(start + end, room.height / 2);
    caret_->setContentSize({kCaretWidth, style_.size * 1.1F});
    caret_->setColor(style_.color);

    // Measured in the form in which it is shown, so the underline reaches back from the caret over
    // just the unfinished part.
    const float composed =
        Label::measure(mode_ == InputMode::Password ? masked(composed_) : composed_, style_).width;
    composedLine_->setPosition(start + end - composed, (room.height - style_.size * 1.2F) / 2);
    composedLine_->setContentSize({composed, kCaretWidth});
    composedLine_->setColor(style_.color);
}

}  // namespace engine
