/*
 * Lays out up to ten awards, each call of `revealNext` placing one and arranging for the next.
 * After a plain award a short wait makes the next call; at a revealed hero the window hides and
 * one of two callbacks makes it, either keeping or ending the reveals. `revealed_` holds the
 * progress, and the window refuses to close until it has passed the number of awards.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/DrawOffer.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr std::size_t kPlaces = 10;

/// What comes of a hero that the player has already.
Award fragmentsOf(const Award& hero) {
    // The star is the one in the hero table, not that of the player's own hero.
    const int star = g_HeroTable.getOrEmpty(hero.awardId).star;
    return {ECommonAwardType::HeroFrag, hero.awardId, g_HeroTable.getHeroStarRate(hero.awardId, star)};
}

/// What ten draws brought, one after another. At every hero it gives way to the hero's reveal, unless the
/// player has turned the show off or skips what is left of it.
class qyPubGetTenWnd : public qyBaseWnd {
public:
    qyPubGetTenWnd() : qyBaseWnd("tavern/got_ten") {}

    void refresh(std::vector<Award> awards) {
        // The layout has ten places, so a longer list is cut off. After a shorter one the places
        // left over stay hidden.
        awards.resize(std::min(awards.size(), kPlaces));
        awards_ = std::move(awards);
        revealed_ = 0;
        showsHeroes_ = g_Self->kSetHandler->getChoukaEffectState();
        for (std::size_t place = 0; place < kPlaces; ++place) icon(place).setVisible(false);
        DrawOffer::afterTen().show(*this);
        // A wait left from an earlier list would call `revealNext` as well and place awards twice
        // as fast.
        stopActions();
        revealNext();
    }

    void requestClose(CloseReason reason) override {
        if (isOver()) qyBaseWnd::requestClose(reason);
    }

private:
    void build() override {
        onTap("btnOk", [this] { requestClose(CloseReason::Button); });
        onTap("btnAgain", [this] {
            // `isOver` is tested first, so an early tap doesn't reach `accept`. A refused offer
            // leaves the window open.
            if (isOver() && DrawOffer::afterTen().accept()) requestClose(CloseReason::Button);
        });
        on(qyGameEvent::Event_Update_Wealth, [this] { DrawOffer::afterTen().show(*this); });
    }

    qyItem& icon(std::size_t place) { return part<qyItem>(fmt::format("award{}", place + 1)); }
    // With 3 awards the counter is 3 once the last is placed and 4 only when the next call finds
    // nothing. The window therefore stays open through the last wait or reveal.
    bool isOver() const { return revealed_ > awards_.size(); }

    void revealNext() {
        // Counted up before the award is placed, so a call that comes back from a hero's reveal
        // goes on with the following place.
        const std::size_t place = revealed_++;
        if (place >= awards_.size()) return;
        const Award& award = awards_[place];
        const bool isHero = award.awardType == ECommonAwardType::Hero;
        const bool isRevealed = isHero && showsHeroes_;
        // With reveals off, an owned hero appears directly as fragments. With them on, the icon
        // shows the hero and the reveal tells of the fragments.
        if (isHero && award.bHave && !isRevealed)
            icon(place).refreshAward(fragmentsOf(award), {.rarity = true});
        else
            icon(place).refreshAward(award, {.count = !isHero, .rarity = true, .glow = isHero});
        icon(place).setVisible(true);
        if (isRevealed) return revealHero(award);

        icon(place).setScale(3);
        icon(place).run(engine::scaleTo(0.05, 1));
        g_Audio.playSound(AudioDefine::UI_PUB_AWARD);
        run(sequence(engine::wait(0.17), engine::call([this] { revealNext(); })));
    }

    void revealHero(const Award& hero) {
        setVisible(false);
        // The callbacks live in other windows and may outlast this one, so they hold a weak
        // pointer and do nothing once it is gone. Skipping passes false, which turns off the
        // reveals for the rest of this list; `refresh` reads the setting again.
        const auto goOn = [board = weak()](bool showsHeroes) -> std::function<void()> {
            return [=] {
                const auto self = std::static_pointer_cast<qyPubGetTenWnd>(board.lock());
                if (!self) return;
                self->showsHeroes_ = showsHeroes;
                self->setVisible(true);
                self->revealNext();
            };
        };
        showPubGetHeroWnd(hero, goOn(true), false, true, goOn(false));
    }

    void onHidden() override { setBarButtonEnabled(true); }

    std::vector<Award> awards_;
    bool showsHeroes_ = true;
    std::size_t revealed_ = 0;  ///< one more than there are once all stand
};

const RegisterWnd<qyPubGetTenWnd> registered(showPubGetTenWnd);

}  // namespace
