#include "gamebase/widget/qyTimeLabel.h"

#include "platform/Clock.h"

qyTimeLabel& qyTimeLabel::create(Node& label, std::string prefix, std::string suffix) {
    qyTimeLabel* time = nullptr;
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
    write(format_(seconds));
}

void qyTimeLabel::setSpecialString(std::string_view text) {
    clear();
    prefix_.clear(), suffix_.clear();
    write(text);
}

void qyTimeLabel::update(double) {
    const double left = end_ - os_timenow();
    if (left > 0) return write(format_(std::ceil(left)));
    clear();
    if (endText_)
        setSpecialString(*endText_);
    else
        write(format_(0));
    if (const auto callback = atEnd_) callback();
}

void qyTimeLabel::write(std::string_view text) {
    const std::string whole = fmt::format("{}{}{}", prefix_, text, suffix_);
    if (auto* label = dynamic_cast<Label*>(parent())) label->setText(whole);
    if (auto* digits = dynamic_cast<DigitLabel*>(parent())) digits->setText(whole);
}
