#include "gamebase/widget/RichLabel.h"
#include "gamelogic/activity/GmPage.h"

namespace {

/// What the operators want to say.
class GmNoticePage : public GmPage {
public:
    GmNoticePage(qyBaseWnd& window, const GmTab& tab) : GmPage(window, tab, "notice") {}

private:
    void show() override {
        showPeriod();
        setText("lbTitle", getLanguageServer(info().Title));
        part<RichLabel>("txtBody").setRichString(getLanguageServer(info().Content));
        arrange(root());
        part<ScrollView>("scroll").scrollToTop();
    }
};

const GmPages registered = {{"Notice", gmPage<GmNoticePage>}};

}  // namespace
