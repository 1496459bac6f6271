/*
 * Shows a notice's title, period and formatted body, all from the base info, so it has no record
 * to read.
 */
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/serverWords.h"
#include "gamelogic/activity/GmPage.h"

namespace {

/// What the operators want to say.
class GmNoticePage : public GmPage {
public:
    GmNoticePage(qyBaseWnd& window, const GmTab& tab) : GmPage(window, tab, "notice") {}

private:
    void show() override {
        showPeriod();
        setText("lbTitle", headingOf(info().Title));
        part<RichLabel>("txtBody").setRichString(info().Content.marked());
        // Arranged once the new text is in, and scrolled only after that.
        arrange(root());
        part<ScrollView>("scroll").scrollToTop();
    }
};

const GmPages registered = {gmPage<GmNoticePage>("Notice", 14000)};

}  // namespace
