#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/serverWords.h"
#include "gamebase/window/RowList.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// What the operator has to say: titles on the left, the chosen notice on the right.
class qyServerNoticeWnd : public qyBaseWnd {
public:
    qyServerNoticeWnd() : qyBaseWnd("login/servernotice") {}

    void refresh() { choose(0); }

private:
    void choose(std::size_t chosen) {
        const Value& notices = g_Login->noticeData["NoticeList"];
        part<RichLabel>("lbNotice").setRichString(ServerText(notices[chosen]["Content"]).marked());
        part<ScrollView>("scroll").scrollToTop();
        part<RowList>("titles").fill(notices.items(), [this, chosen](Row& row, const Value& notice) {
            auto& title = row.whole<Button>();
            title.setTitle(headingOf(notice["Title"]));
            title.setSelected(row.index() == static_cast<int>(chosen));
            row.onTap([this, &row] { choose(static_cast<std::size_t>(row.index())); });
        });
    }
};

const RegisterWnd<qyServerNoticeWnd> registered(showServerNotice);

}  // namespace
