/*
 * Shows the card of a hero just gained, with its country, stars and first skill, and hands over to
 * the window with its figure. Touches count only after the card has popped in and a further pause
 * has passed. Closing leads to `onHidden`, which either runs the skip callback alone or passes
 * `onEnd_` on to the figure's window.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/StarRow.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/hero/heroPoster.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/common/Award.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroSkillTable.h"

namespace {

/// Reveals a hero: first its card, then, when this closes, its figure.
class qyPubGetHeroWnd : public qyBaseWnd {
public:
    qyPubGetHeroWnd() : qyBaseWnd("tavern/got_hero") {}

    void refresh(Award hero, std::function<void()> onEnd, bool showBottom, bool showScroll,
                 std::function<void()> onSkip) {
        // The callback of a hero who is replaced before closing is taken out here and run at the
        // very end. Whoever waited for that hero can go on, and by then this window's state is
        // complete.
        const auto replaced = std::exchange(onEnd_, std::move(onEnd));
        onSkip_ = std::move(onSkip);
        setShown("btnSkip", onSkip_ != nullptr);
        hero_ = hero;
        showBottom_ = showBottom;
        showScroll_ = showScroll;
        // Heroes who weren't drawn come with their story only once.
        setShown("lbQuicker", showScroll && g_Self->kSetHandler->getChoukaEffectState());
        // A hero missing from the table leaves the old labels, but the window still appears and
        // can be closed, so the callbacks get their turn.
        if (const qyHeroRecord* record = g_HeroTable.getRecord(hero.awardId)) showHero(*record);
        appear();
        if (replaced) replaced();
    }

private:
    void build() override {
        onTap("btnTouch", [this] { requestClose(CloseReason::OutsideTouch); });
        onTap("btnSkip", [this] {
            // Only marks the way out; `onHidden` acts on it once the window has gone.
            isSkipped_ = true;
            requestClose(CloseReason::Button);
        });
    }

    void showHero(const qyHeroRecord& hero) {
        const auto country = qyIconHelper::getHeroCountryBgAndText(hero.country);
        setPicture("spCountry1", country.background);
        setPicture("spCountry2", country.background2);
        setText("lbCountry", country.name);
        showHeroPoster(*this, hero);
        setText("lbDescription", hero.description0.text);
        part<StarRow>("stars").show(hero.star);

        const qyHeroSkillRecord& skill = g_HeroSkillTable.getOrEmpty(hero.skills.number(1).skillId);
        setPicture("spSkill", qyIconHelper::getSkillIconPath(skill.id));
        setText("lbSkillName", skill.name.text);
        part<RichLabel>("txtSkill").setRichString(skill.descBase.text);
    }

    void appear() {
        auto& touch = part<Control>("btnTouch");
        // A wait left from an earlier hero would enable the touch before this card's own pause is
        // over.
        touch.stopActions();
        touch.setEnabled(false);
        g_Audio.playSound(AudioDefine::UI_NEWHERO);
        popIn(part("card"), [this, &touch] {
            playHeroVoice(hero_.awardId);
            touch.run(sequence(engine::wait(1), engine::call([&touch] { touch.setEnabled(true); })));
        });
    }

    void onHidden() override {
        // The members are emptied before a callback runs or a window opens, because either may
        // lead to a new `refresh` here. `skip` needs no test: its button is shown only when a
        // callback was given.
        const auto skip = std::exchange(onSkip_, {});
        if (std::exchange(isSkipped_, false)) {
            onEnd_ = {};
            return skip();
        }
        showPubGetNewHeroWnd(hero_, std::exchange(onEnd_, {}), showBottom_, showScroll_);
    }

    Award hero_;
    std::function<void()> onEnd_;
    std::function<void()> onSkip_;  ///< in place of `onEnd_`, and of the figure
    bool isSkipped_ = false;
    bool showBottom_ = false;
    bool showScroll_ = false;
};

const RegisterWnd<qyPubGetHeroWnd> registered(showPubGetHeroWnd);

}  // namespace
