/*
 * Plays a chapter's title animation, closes at a tap, and then runs the callback it was given so
 * that the caller can go on.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/campaign/qyForceTable.h"

namespace {

/// A chapter's title, before its first battle.
class qyShowNewChapterWnd : public qyBaseWnd {
public:
    qyShowNewChapterWnd() : qyBaseWnd("campaign/new_chapter") {}

    void refresh(int chapter, std::function<void()> onClosed) {
        constexpr int kChapter = 24002;
        onClosed_ = std::move(onClosed);
        setText("lbChapter", formatText(kChapter, chapter));
        setText("lbName", g_ForceTable.getOrEmpty(chapter).name.text);
        layout()->play("appear", root());
    }

private:
    void build() override {
        onTap("btnTouch", [this] { hide(); });
    }

    void onHidden() override {
        // The callback is moved out before it runs, so it runs once for each refresh and may
        // itself open this window with a new one without having that one wiped.
        if (const auto closed = std::exchange(onClosed_, {})) closed();
    }

    std::function<void()> onClosed_;
};

const RegisterWnd<qyShowNewChapterWnd> registered(showNewChapterWnd);

}  // namespace
