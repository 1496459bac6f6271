/*
 * Shows a hero's figure after the card and, for a hero whom the player had already, the fragments
 * as a second step. The first touch then swaps the figure for the fragments and the next one
 * closes; a new hero closes at the first touch. Another draw is offered only after a single one,
 * which is read from `lastbarCount` and cleared in the same step. Closing enables the bar's
 * buttons and then calls `onEnd_`, which can lead on to the next award.
 */
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/chat/qyBroadcast.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/hero/HeroPortrait.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/DrawOffer.h"
#include "gamelogic/tavern/Openers.h"

namespace {

/// The figure of a hero that was just revealed, and the fragments that it turns into when the player had it.
class qyPubGetNewHeroWnd : public qyBaseWnd {
public:
    qyPubGetNewHeroWnd() : qyBaseWnd("tavern/got_figure") {}

    void refresh(Award hero, std::function<void()> onEnd, bool showBottom, bool showScroll) {
        // Run last, when this hero is fully shown, because the callback may open further windows.
        const auto replaced = std::exchange(onEnd_, std::move(onEnd));
        hero_ = hero;
        // The order of the operands matters: without `showScroll` the count isn't touched, so such
        // a hero doesn't use up the offer.
        const bool offersDraw = showScroll && takeSingleDraw();
        setShown("btnAgain", offersDraw);
        DrawOffer::afterOne().show(*this);
        // For a hero already owned the bottom normally waits until `onTouch` shows the fragments,
        // unless the caller asks for it now.
        setShown("bottom", showBottom || (offersDraw && !hero.bHave));
        showAlone(part("hero"));
        setShown("lbGoOn", true);
        if (const qyHeroRecord* record = g_HeroTable.getRecord(hero.awardId)) {
            showHero(*record);
            const bool isGreat = !hero_.bHave && record->rarity == ERarityType::S;
            if (showScroll && isGreat) sendScrollBroadcast(*record);
        }
        takeTouchesAfter(1);
        if (replaced) replaced();
    }

private:
    void build() override {
        onTap("btnTouch", [this] { onTouch(); });
        DrawOffer::bindAfterOne(*this);
    }

    /// Only once for each draw, so that no hero from elsewhere offers it.
    static bool takeSingleDraw() {
        // The count is replaced even while the guide runs, since that test comes second. The offer
        // is then dropped and not kept for later.
        return std::exchange(g_Self->kPubHandler->lastbarCount, 10) == 1 && !g_Guide.isGuiding();
    }

    void showHero(const qyHeroRecord& hero) {
        showPortrait(part("hero"), {.TemplateId = hero.id, .Quality = hero.quality, .Star = hero.star});
        showTypeAndCountry(*this, hero);
        setText("lbDescription", hero.description0.text);
        // Filled in for every hero, though `onTouch` brings the fragments up only when `bHave` is
        // set.
        const int fragments = g_HeroTable.getHeroStarRate(hero.id, hero.star);
        part<qyItem>("fragments").refreshAward({ECommonAwardType::HeroFrag, hero.id, fragments});
    }

    /// Runs over every window: only for a new hero of the highest rarity.
    static void sendScrollBroadcast(const qyHeroRecord& hero) {
        constexpr int kHasRecruited = 11170;
        g_Broadcast->refresh({.Content = formatText(kHasRecruited, g_Self->getName(),
                                                    qyColor::getItemColorHex(hero.quality), hero.name.text),
                              .Tm = std::ceil(serverNow())});
    }

    void takeTouchesAfter(double seconds) {
        auto& touch = part<Control>("btnTouch");
        // Stops the wait of an earlier hero, which would let touches through too soon.
        touch.stopActions();
        touch.setEnabled(false);
        touch.run(sequence(engine::wait(seconds), engine::call([&touch] { touch.setEnabled(true); })));
    }

    void onTouch() {
        // A visible `fragments` part is what tells the second touch from the first, so `refresh`
        // has to start with the figure alone.
        if (!hero_.bHave || part("fragments").isVisible()) return requestClose(CloseReason::OutsideTouch);
        showAlone(part("fragments"));
        setShown("bottom", true);
        setShown("lbGoOn", false);
    }

    void onHidden() override {
        setBarButtonEnabled(true);
        // Emptied before the call, as the callback may bring this window back with an `onEnd_` of
        // its own.
        if (const auto waiting = std::exchange(onEnd_, {})) waiting();
    }

    Award hero_;
    std::function<void()> onEnd_;
};

const RegisterWnd<qyPubGetNewHeroWnd> registered(showPubGetNewHeroWnd);

}  // namespace
