#include "gamelogic/home/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

// Windows for the operators' announcements, which have yet to be written.
namespace {

enum Text { UpdateAward = 21300, LvbuSubject };

template <Text title>
class AnnouncementWnd : public qyBaseWnd {
public:
    AnnouncementWnd() : qyBaseWnd("home/announcement") {}
    void refresh() { setText("lbTitle", getStringTable(title)); }
};

using qyUpdateAwardWnd = AnnouncementWnd<UpdateAward>;
using qyMainLvbuSubWnd = AnnouncementWnd<LvbuSubject>;

/// Opens at every login: without anything to tell it stands in nobody's way.
class qySubjectWnd : public qyBaseWnd {
public:
    qySubjectWnd() : qyBaseWnd("home/announcement") {}
    void refresh() { hide(false); }
};

const RegisterWnd<qyUpdateAwardWnd> updateAward(showUpdateAward);
const RegisterWnd<qyMainLvbuSubWnd> lvbuSubject(showMainLvbuSubWnd);
const RegisterWnd<qySubjectWnd> subject(showSubjectWnd);

}  // namespace
