/*
 * Shows a question with a yellow and a red button, whose captions and handlers come from the
 * caller. Both go through answer(), which puts the usual word where a caption is empty and closes
 * the window whichever button is tapped.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// A question with two answers of the caller's own.
class qyMessageNewBoxWnd : public qyBaseWnd {
public:
    qyMessageNewBoxWnd() : qyBaseWnd("common/message") {}

    void refresh(std::string text, std::string title, std::function<void()> onYellow,
                 std::string yellowCaption, std::function<void()> onRed, std::string redCaption) {
        setText("lbTxt", text);
        setText("lbTitle", title.empty() ? getStringTable(texts::Ok) : title);
        answer("btnRightYellow", yellowCaption, texts::Ok, std::move(onYellow));
        answer("btnLeftRed", redCaption, texts::Cancel, std::move(onRed));
    }

private:
    void answer(std::string_view button, const std::string& caption, int usualCaption,
                std::function<void()> handler) {
        part<Button>(button).setTitle(caption.empty() ? getStringTable(usualCaption) : caption);
        onTap(button, [this, handler = std::move(handler)] {
            const auto chosen = handler;
            // Hidden before the handler runs, so a handler that asks the next question in this
            // window doesn't have it closed again.
            hide();
            if (chosen) chosen();
        });
    }
};

const RegisterWnd<qyMessageNewBoxWnd> registered(showMessageNewBoxWnd);

}  // namespace
