/*
 * Runs the tavern page for heroes that can be drawn while their event lasts, showing one and
 * letting the player switch when several run. `shown_` is a copy of that hero's event, taken again
 * at each refresh and each answer, and the labels are filled from it. A draw only sends a request;
 * the answer arrives in `onTimeHeroAck`, which puts the awards into `drawn_` and either plays an
 * animation or goes straight to `endDraw`. `endDraw` empties `drawn_`, gives the controls back and
 * opens the result.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/tavern/BarPage.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/activity/Messages.h"
#include "protocol/tavern/TimeHeroRates.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kHero = 11480;
constexpr int kNextFree = 10430;

// Both moments count from the start of the animation. `riseAt` must not lie after `resultAt`,
// because `play` waits for the difference between them.
struct DrawShow {
    std::string_view animation;
    double riseAt;
    double resultAt;
};
constexpr DrawShow kFragmentsShow{"animation2", 2, 3};
constexpr DrawShow kHeroShow{"animation3", 95.0 / 30, 4};
constexpr DrawShow kGreatHeroShow{"animation4", 119.0 / 30, 122.0 / 30};

/// The last hero decides.
const DrawShow& showOf(const std::vector<Award>& awards) {
    // Searching backwards finds the hero nearest the end of the list, so a great hero followed by
    // a lesser one gets the lesser one's animation. A list without heroes, even an empty one,
    // falls back to the fragments' show.
    const auto heroes = std::views::reverse(awards);
    const auto last = std::ranges::find(heroes, ECommonAwardType::Hero, &Award::awardType);
    if (last == heroes.end()) return kFragmentsShow;
    const bool isGreat = g_HeroTable.getHeroRarity(last->awardId) >= static_cast<int>(ERarityType::S);
    return isGreat ? kGreatHeroShow : kHeroShow;
}

// Shows the first award alone, however many there are. Its type picks the window, whereas `showOf`
// picks the animation by the last hero.
void showResult(const std::vector<Award>& awards) {
    if (awards.empty()) return;
    if (awards.front().awardType != ECommonAwardType::Hero) {
        showAwardWnd({awards.front()});
    } else {
        // Nothing waits for the end of this reveal, hence the empty function. The final `true` is
        // `showScroll`, which lets a new hero of rarity S be announced.
        showPubGetHeroWnd(awards.front(), std::function<void()>(), false, true);
    }
}

const qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

/// The limited-time hero, or one of several.
class qyBarWnd_Time : public BarPage {
public:
    explicit qyBarWnd_Time(qyBarWnd& window) : BarPage(window, "tavern/bar_time") {}

    // The current hero must be settled before the heads are filled, since `showHead` marks the one
    // whose id equals that in `shown_`. A single hero needs no heads to choose from.
    void refresh() override {
        refreshCurHero(shown_.ActId);
        const auto heroes = activities().getTimeHeroes();
        setShown("heads", heroes.size() > 1);
        fillPlaces("head", heroes, [this](Parts& head, const TimeHero& hero) { showHead(head, hero); });
    }

    // An empty `ActId` means that no event was running at the last look, so the page looks again
    // each second until one has begun.
    void onSecond() override {
        if (!shown_.ActId) refresh();
        showFragments();
        showTimes();
    }

    void onRate() override {
        if (!shown_.ActId) return;
        Value rates = Value::list();
        // Each row becomes type, hero, count and percent. A table row with 0 fragments stands for
        // the whole hero, and its count is raised to 1.
        for (const auto& [fragments, percent] : kTimeHeroRates) {
            const auto type = fragments > 0 ? ECommonAwardType::HeroFrag : ECommonAwardType::Hero;
            rates.push(
                Value::List{static_cast<int>(type), shown_.TemplateId, std::max(fragments, 1), percent});
        }
        showRateWnd(rates);
    }

    // The event's copy is renewed first, so that the score and the next free time already count
    // this draw when the labels come back.
    void onTimeHeroAck() override {
        refreshCurHero(shown_.ActId);
        drawn_ = activities().TimeHeroAwardList;
        // The animation needs the window open on this very tab. Otherwise the result is opened at
        // once, so the awards are shown either way.
        const bool isSeen = parentWnd.isShow() && parentWnd.currTab<EBarTab>() == EBarTab::Time;
        if (parentWnd.effect_state && isSeen)
            play(showOf(*drawn_));
        else
            endDraw();
    }

    // May be called while the animation still plays or when no draw is pending. Taking the awards
    // out of `drawn_` makes a second call return at once, so one draw opens one result.
    void endDraw() override {
        const auto awards = std::exchange(drawn_, std::nullopt);
        if (!awards) return;
        auto& effect = part<Skeleton>("effectDabo");
        // Drops what is left of the sequence from `play`; without this, a show ended early would
        // still sound its `rise_normal.mp3`.
        effect.stopActions();
        effect.play("animation", true);
        setNodeVisible(true);
        showResult(*awards);
    }

private:
    void build() override {
        part<Skeleton>("effectDabo").play("animation", true);
        onTap("btnBar", [this] { onDraw(); });
        onTap("btnScore", [this] { showBarScoreWnd(shown_.ActId); });
        onTap("btnCompose", [this] {
            // Looked up at the tap, because the shown hero can change after the button was bound.
            // Without an entry for its fragments nothing opens.
            const FragEntry* held = g_GameData.HeroFragList.find(shown_.TemplateId);
            if (held) showFragComposeWnd(*held, ELinkType::Hero);
        });
        redDot("btnBar", [this] { return shown_.isFree(serverNow()); });
        redDot("btnScore", [this] { return shown_.canExchange(); });
    }

    void showHead(Parts& head, const TimeHero& hero) {
        head.setPicture("spHead", qyIconHelper::getHeroIconPath(hero.TemplateId));
        // Keeps the id by value and asks the handler each time, since `hero` is only lent for this
        // call. An event that has ended shows no dot.
        head.redDot("btnHead", [actId = hero.ActId] {
            const auto now = activities().getTimeHeroInfoByActId(actId);
            return now && now->hasGift(serverNow());
        });
        // Changing the id is enough: `refresh` passes it to `refreshCurHero`, which fills the rest
        // of `shown_`.
        head.onTap("btnHead", [this, actId = hero.ActId] {
            shown_.ActId = actId;
            refresh();
        });
        head.setShown("selected", hero.ActId == shown_.ActId);
    }

    /// One that is gone makes way for the first that runs.
    void refreshCurHero(const ToldId& actId) {
        const auto running = activities().getTimeHeroes();
        // `actId` may refer to `shown_.ActId` itself, so it has to be read before `shown_` is
        // assigned below.
        auto hero = activities().getTimeHeroInfoByActId(actId);
        if (!hero && !running.empty()) hero = running.front();
        // With no event running this leaves a default `TimeHero`, whose empty `ActId` is what
        // `onSecond` and `onRate` test for.
        shown_ = hero.value_or(TimeHero{});
        setShown("hero", hero.has_value());
        if (hero) showHero();
    }

    void showHero() {
        const int id = shown_.TemplateId;
        setText("lbHeroName", getStringTable(kHero) + g_HeroTable.getOrEmpty(id).name.text);
        part<qyItem>("timeHero")
            .refreshAward({ECommonAwardType::Hero, id, 1}, {.name = false, .count = false});
        showFragments();
        setText("lbLeftScore", getStringTable(texts::PointsNow) + std::to_string(shown_.LeftScore));
        showTimes();
    }

    /// Who has enough of them comes to the hero from here.
    void showFragments() {
        // A player without the hero sees the held count against the needed one, such as 12/60, and
        // gets the button once it is enough. An owner sees the count alone and no button.
        const qyHeroFragHandler& fragments = *g_Self->kHeroFragHandler;
        const int id = shown_.TemplateId, count = fragments.getHeroFragCount(id);
        const bool isOwned = g_Self->kHeroHandler->hasHeroByTemplateId(id);
        const double needed = fragments.getHeroComposeNeeds(id).needFrag;
        setText("lbCount", getStringTable(texts::OwnedCount) +
                               (isOwned ? std::to_string(count) : fmt::format("{}/{}", count, needed)));
        setShown("btnCompose", !isOwned && fragments.isEnough({id, count}));
        arrange(part("fragments"));
    }

    // A negative `FreeTm` means that no free draw is due, so the label stays empty unless the draw
    // is free now. Otherwise the rest is counted: a `FreeTm` of 1000 at time 940 leaves 60
    // seconds.
    void showTimes() {
        const double now = serverNow();
        const auto free = static_cast<double>(shown_.FreeTm);
        setShown("price", !shown_.isFree(now));
        setText("lbNextTime", shown_.isFree(now) ? getStringTable(texts::FreeNow)
                              : free < 0         ? ""
                                         : getStringTable(kNextFree) + qyUtil::timeLeftText(free - now));
        setText("lbLeftTime", gmTimeText(shown_.GmBaseInfo, texts::EventEndsIn));
    }

    // The event may have ended since `shown_` was copied, so the handler's list is asked first. A
    // free draw then needs no TigerTally; any other needs one, and without it the purchase is
    // offered instead of sending.
    void onDraw() {
        if (std::ranges::count(activities().getTimeHeroes(), shown_.ActId, &TimeHero::ActId) == 0)
            return g_Bubble.bubbleInfo(texts::NotAtThisHour);
        if (!shown_.isFree(serverNow()) && g_GameData.Wealth[ECommonAwardType::TigerTally] < 1) {
            showItemBatchWnd(EBatchType::E_TIGERTALLY, 1);
            return;
        }
        ask::WS_ActivityGm_LimitTimeHero_Req(shown_.ActId);
    }

    /// Nobody leaves in the middle.
    void setNodeVisible(bool visible) {
        // `play` takes the controls away and `endDraw` gives them back, so every way out of the
        // animation has to pass `endDraw`, or the buttons stay disabled.
        parentWnd.setDrawNodeVisible(visible);
        parentWnd.setButtonEnabled(visible);
        setShown("drawNode", visible);
        setShown("alphaLayer", !visible);
    }

    void play(const DrawShow& show) {
        using namespace engine;
        auto& effect = part<Skeleton>("effectDabo");
        effect.play(show.animation, false);
        g_Audio.playSound("audio/sound/pub.mp3");
        setNodeVisible(false);
        // A sequence from an earlier draw would otherwise reach its `endDraw` in the middle of
        // this show.
        effect.stopActions();
        // For `kHeroShow` the sound comes at 95/30 and the end another 25/30 later, at 4.
        effect.run(sequence(wait(show.riseAt), call([] { g_Audio.playSound("audio/sound/rise_normal.mp3"); }),
                            wait(show.resultAt - show.riseAt), call([this] { endDraw(); })));
    }

    TimeHero shown_;
    /// What a draw has brought while its animation plays.
    std::optional<std::vector<Award>> drawn_;
};

}  // namespace

std::unique_ptr<Page> createBarTime(qyBarWnd& window) { return std::make_unique<qyBarWnd_Time>(window); }
