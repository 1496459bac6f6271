/*
 * Derives the number of typed characters from the whole time since start(), so a new pace counts
 * backwards too: after 0.7 seconds 10 stand, and with addSpeed() 46.
 */
#include "gamebase/widget/qyPrinterLabel.h"

#include "platform/Utf8.h"

void qyPrinterLabel::start(Label& label, std::string_view text) {
    label_ = label.weak();
    text_ = platform::decodeUtf8(text);
    shown_ = 0;
    time_ = 0;
    secondsEach_ = 0.065;
}

void qyPrinterLabel::addSpeed() { secondsEach_ = 0.015; }

void qyPrinterLabel::update(double seconds) {
    const NodePtr label = label_.lock();
    if (!label || isEnd()) return;
    time_ += seconds;
    shown_ = static_cast<std::size_t>(time_ / secondsEach_);
    // The first step already shows one character.
    const auto typed = std::u32string_view(text_).substr(0, std::max<std::size_t>(shown_, 1));
    static_cast<Label&>(*label).setText(platform::encodeUtf8(typed));
}
