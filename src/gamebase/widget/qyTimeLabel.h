#pragma once
#include "base/text/TimeText.h"
#include "gamebase/Ui.h"

/// Counts down in a label, text or digits, for as long as the label lives:
///
///     qyTimeLabel::create(part("lbTime")).start(endTime - now);
class qyTimeLabel : public Node {
public:
    using Format = std::string (*)(double seconds);

    /// The label's countdown, with these texts around the time.
    static qyTimeLabel& create(Node& label, std::string prefix = "", std::string suffix = "");
    void setFormat(Format format) { format_ = format; }
    /// Shown at the end in place of 00:00:00.
    void setEndText(std::string text) { endText_ = std::move(text); }
    /// Runs once when the time is up.
    void setCustomCallback(std::function<void()> callback) { atEnd_ = std::move(callback); }

    void start(double seconds);
    /// Stops and shows a text instead, with nothing around it.
    void setSpecialString(std::string_view text);
    void clear() { setTicking(false); }

protected:
    void update(double seconds) override;

private:
    void showTime(double seconds);
    void write(std::string_view text);

    Format format_ = qyUtil::timeLeftText;
    std::string prefix_, suffix_;
    std::optional<std::string> endText_;
    std::function<void()> atEnd_;
    double end_ = 0;
};
