#pragma once
#include "gamebase/Ui.h"

/// Types a text into a label, character by character. Its owner steps it.
class qyPrinterLabel {
public:
    void start(Label& label, std::string_view text);
    void update(double seconds);
    /// Types faster until the next text; what would have stood by now stands at once.
    void addSpeed();
    bool isEnd() const { return shown_ >= text_.size(); }

private:
    std::weak_ptr<Node> label_;
    std::u32string text_;
    std::size_t shown_ = 0;
    double time_ = 0;
    double secondsEach_ = 0;
};
