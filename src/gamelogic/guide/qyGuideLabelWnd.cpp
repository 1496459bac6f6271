/*
 * Types the captions one after another, each frame driving the printer and the pause between them.
 * A tap hurries the captions on, or closes the window once all of them are told. Closing it by
 * whatever way leads to the creation of the role.
 */
#include "gamebase/widget/qyPrinterLabel.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// After the first battle: three captions type themselves on a dark screen, and the player gets a name.
class qyGuideLabelWnd : public qyBaseWnd {
public:
    qyGuideLabelWnd() : qyBaseWnd("guide/story_label") {}

    void refresh() {
        index_ = 0;
        for (int i = 1; i <= kLabels; ++i) label(i).setVisible(false);
        setShown("lbGoOn", false);
    }

private:
    static constexpr int kLabels = 3;
    static constexpr double kPause = 2;

    Label& label(int number) { return part<Label>(fmt::format("lbLabel.{}", number)); }

    void build() override {
        // The texts are taken once, before the printer is given any of the labels.
        for (int i = 1; i <= kLabels; ++i) texts_.push_back(label(i).text());
        onTap("btnTouch", [this] { onTouch(); });
    }

    void onFrame(double seconds) override {
        if (printMachine_.isEnd()) waitTime_ += seconds;
        // The pause counts only while nothing is being typed. With kPause at 2, the next caption
        // begins in the first frame that brings the wait above 2 seconds.
        if (printMachine_.isEnd() && index_ < kLabels && waitTime_ > delayTime_) startNext();
        printMachine_.update(seconds);
        setShown("lbGoOn", isToldWhole());
    }

    bool isToldWhole() const { return index_ == kLabels && printMachine_.isEnd(); }

    void startNext() {
        const std::string& text = texts_[static_cast<std::size_t>(index_)];
        // Texts count from 0 and labels from 1: at `index_` 0, the text 0 goes to lbLabel.1 and
        // `index_` becomes 1.
        Label& next = label(++index_);
        next.setVisible(true);
        printMachine_.start(next, text);
        waitTime_ = 0;
        delayTime_ = kPause;
    }

    void onTouch() {
        if (isToldWhole()) return hide();
        printMachine_.addSpeed();
        // Drops the pause before the next caption only, as `startNext` sets it back to kPause.
        delayTime_ = 0;
    }

    void onHidden() override { showRoleCreateWnd(); }

    std::vector<std::string> texts_;
    qyPrinterLabel printMachine_;
    /// How many captions have begun.
    int index_ = 0;
    double delayTime_ = kPause;
    double waitTime_ = 0;
};

const RegisterWnd<qyGuideLabelWnd> registered(showGuideLabelWnd);

}  // namespace
