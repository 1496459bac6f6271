/*
 * Fills the tab of a boss fight in the activity window. show() puts the activity record's
 * headline, talk, awards and boss on the page and starts with the speech bubble hidden. The bubble
 * comes up by itself after three seconds or at a tap on the boss, both through speak(). The go
 * button hands the record to the fight window and hides the activity window.
 */
#include "engine/Action.h"
#include "gamebase/widget/serverWords.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/records/TimeForce.h"

using namespace engine;

namespace {

enum Text { Title = 14030, Words = 14059 };

constexpr double kBubbleSeconds = 3;

/// The operators' boss and what it guards, with the way to its field.
class GmTimeForcePage : public GmPageOf<TimeForce> {
public:
    GmTimeForcePage(qyBaseWnd& window, const GmTab& tab)
        : GmPageOf(window, tab, "page", "activity/time_force_page") {}

    void build() override {
        part<Pedestal>("boss").onTap([this] { speak(); });
        onTapWhileOn("btnGo", [this] { go(); });
    }

private:
    void show() override {
        showHead();
        setText("lbTitle", headingOf(info().Title, Title));
        setText("lbTalk", wordsOf(activity().BossTalk));
        showAwards(part("awards"), activity().AwardList, {.name = false, .glow = true});
        part<Pedestal>("boss").show(activity().BossId);
        // A repeated show() would otherwise leave the earlier sequence running, and its end could
        // hide a bubble that has just come up.
        part("bubble").stopActions();
        setShown("bubble", false);
        part("bubble").run(sequence(wait(kBubbleSeconds), call([this] { speak(); })));
    }

    void speak() {
        part("bubble").stopActions();
        setShown("bubble", true);
        part("bubble").run(sequence(wait(kBubbleSeconds), hideNode()));
    }

    void go() {
        showGmTimeForceFightWnd(toValue(activity()));
        showGmActivityWnd.hide();
    }
};

const GmPages registered = {gmPage<GmTimeForcePage>(Title, Words)};

}  // namespace
