/*
 * Keeps one question open at a time, known through a weak pointer. showYesNo hides the last box,
 * shows a new one and then fills it; the buttons and requestClose all end in answer(), which hides
 * the box and runs the callback.
 */
#include "gamebase/widget/qyMessageBox.h"

#include "gamebase/widget/RichLabel.h"
#include "gamebase/window/qyBaseWnd.h"

namespace {

class YesNoBox : public qyBaseWnd {
public:
    YesNoBox() : qyBaseWnd("common/yes_no") {
        setModel();
        canBackspace = true;
    }

    void ask(const std::string& text, std::function<void()> onYes, std::function<void()> onNo) {
        part<RichLabel>("txt").setRichString(text);
        onTap("btnYes", [this, onYes = std::move(onYes)] { answer(onYes); });
        onNo_ = std::move(onNo);
        onTap("btnNo", [this] { requestClose(CloseReason::Button); });
        layout()->play("appear", root());
    }
    void requestClose(CloseReason) override { answer(std::function(onNo_)); }

private:
    /// The answer may ask the next question.
    void answer(const std::function<void()>& then) {
        // hide() may let go of the box, and with it of the function that `then` refers to, so both
        // are held here. Hiding comes before the callback, or it would also close a question asked
        // there.
        const NodePtr hold = shared_from_this();
        const auto last = then;
        hide();
        if (last) last();
    }
    std::function<void()> onNo_;
};

/// Its scene alone keeps it: a question ends with the scene on which it was asked.
std::weak_ptr<YesNoBox> g_box;

}  // namespace

void qyMessageBox::showYesNo(std::string_view text, std::function<void()> onYes, std::function<void()> onNo,
                             bool useColor) {
    hide();
    const auto box = createWnd<YesNoBox>();
    g_box = box;
    box->setZOrder(ZORDER_TOP);
    box->show();
    box->ask(useColor ? RichLabel::plainText(text) : std::string(text), std::move(onYes), std::move(onNo));
}

bool qyMessageBox::isAsking() const { return g_isWndShowOk(g_box.lock().get()); }

void qyMessageBox::hide() {
    if (const auto last = g_box.lock()) last->hide();
}
