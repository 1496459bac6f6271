/*
 * Hangs a ticking node in a label and writes the time left into it by the clock, so slow frames
 * don't delay the end. start() sets the end and the ticking; update() stops at the end, shows the
 * end text or zero, and runs the callback.
 */
#include "gamebase/widget/qyTimeLabel.h"

#include "platform/Clock.h"

qyTimeLabel& qyTimeLabel::create(Node& label, std::string prefix, std::string suffix) {
    qyTimeLabel* time = nullptr;
    // A label has one countdown; a second call finds it again.
    for (const NodePtr& child : label.children())
        time = time ? time : dynamic_cast<qyTimeLabel*>(child.get());
    if (!time) time = addNew<qyTimeLabel>(label);
    time->prefix_ = std::move(prefix);
    time->suffix_ = std::move(suffix);
    return *time;
}

void qyTimeLabel::start(double seconds) {
    end_ = os_timenow() + seconds;
    setTicking(true);
    showTime(seconds);
}

void qyTimeLabel::setSpecialString(std::string_view text) {
    clear();
    write(text);
}

void qyTimeLabel::update(double) {
    const double left = end_ - os_timenow();
    if (left > 0) return showTime(left);
    clear();
    if (endText_)
        setSpecialString(*endText_);
    else
        showTime(0);
    // Called through a copy, so the callback may set another one.
    if (const auto callback = atEnd_) callback();
}

/// A second that has begun counts, so 0 shows only at the end.
void qyTimeLabel::showTime(double seconds) { write(prefix_ + format_(std::ceil(seconds)) + suffix_); }

void qyTimeLabel::write(std::string_view text) {
    if (auto* label = dynamic_cast<Label*>(parent())) label->setText(text);
    if (auto* digits = dynamic_cast<DigitLabel*>(parent())) digits->setText(text);
}
