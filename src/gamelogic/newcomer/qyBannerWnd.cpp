/*
 * Shows the picture and login awards of one newcomer day and leads on to the task window. refresh
 * keeps the day, so that the button can later open that day's tab.
 */
#include "base/text/qyLanguage.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/newcomer/qyNewerTaskTable.h"

namespace {

/// Advertises what newcomers get for coming back on the second, third or seventh day.
class qyBannerWnd : public qyBaseWnd {
public:
    qyBannerWnd() : qyBaseWnd("newcomer/banner") {}

    void refresh(int day) {
        day_ = day;
        constexpr int kDayWithoutVerse = 2;
        // Day 3 takes newer_login3.png, in the folder of the player's language.
        setPicture("spPicture", getLanguageImagePath(fmt::format("newer_login{}.png", day)));
        setShown("spVerse", day != kDayWithoutVerse);
        if (day != kDayWithoutVerse)
            setPicture("spVerse", getLanguageImagePath(fmt::format("newer_verse{}.png", day)));
        showAwards(part("awards"), g_NewerTaskTable.getLoginAwardList(day), {});
    }

private:
    void build() override {
        onTap("btnKnow", [this] {
            showNewerTaskWnd();
            // Has to follow the opener, whose refresh selects day 1 and would undo this choice.
            selectNewerTaskDay(day_);
            hide();
        });
    }

    int day_ = 0;
};

const RegisterWnd<qyBannerWnd> registered(showBannerWnd);

}  // namespace
