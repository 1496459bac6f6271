/*
 * Shows what a lost battle brought and leads the player on from it. refreshResultData asks whyLost
 * once and keeps the answer in why_, which then decides the ending, the advice text, the marked
 * button and where a tap on that button goes. The ways out share one order: leave the window, stop
 * if the player has a screen of their own to return to, and otherwise go back through the
 * formation. Retrying and following advice then reopen the level's dialog, while a plain return
 * sends the event that the lost battle is over.
 */
#include "base/text/qyLanguage.h"
#include "battle/ECombatType.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/result/Events.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/result/returnToOwnScreen.h"
#include "gamelogic/result/whyLost.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/linkSteps.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/tech/Openers.h"
#include "tables/hero/HeroEnums.h"

namespace {

enum Text { FieldMore = 22225, StandBetter = 22226 };

/// Where the player can grow stronger.
struct Advice {
    const char* button;
    void (*follow)();
};
constexpr Advice kAdvice[] = {
    {"btnTech", [] { showTechWnd(); }},
    {"btnFormation", [] { showFormationWnd(); }},
    {"btnRecruit", [] { showBarWnd(); }},
    {"btnPartner", [] { showHeroListWnd(); }},
    {"btnSkill", [] { linkSteps::heroDetail(EHeroDetailTab::Skill)(); }},
    {"btnEquip", [] { linkSteps::heroDetail(EHeroDetailTab::Detail)(); }},
};
/// These share a place.
constexpr const char* kFirstAdvice[] = {"btnTech", "btnFormation", "btnRecruit"};

// Recruiting wins if it is the reason for the loss. Otherwise tech is chosen when something can be
// studied and no further hero can be fielded, and formation in all other cases.
const char* firstAdvice(const WhyLost& why) {
    if (why.button == "btnRecruit") return "btnRecruit";
    // The lock is checked first, so the tech handler isn't asked while the building is locked.
    const bool canStudy =
        !qyFunHelper::isBuildingLockNoTip(EBuildingType::Tech) && g_Self->kTechHandler->hasTechCanUpgrade();
    return canStudy && !canFieldMore() ? "btnTech" : "btnFormation";
}

bool canAnySkillRise() {
    return std::ranges::any_of(g_Self->kHeroHandler->getWorkHeros(), [](const HeroEntry* hero) {
        return g_Self->kHeroHandler->getHeroCanskillUp(*hero);
    });
}

/// After a lost battle: why it was lost, what helps, and another try.
class qyBalanceLoseWnd : public ResultWnd {
public:
    // The layout's own ending is saved here because refreshResultData overwrites the label, and a
    // later loss without a special ending needs it back.
    qyBalanceLoseWnd() : ResultWnd("result/balance_lose"), usualEnding_(part<Label>("lbEnding").text()) {}

    void refreshResultData() {
        showGains(*g_CombatSystem->combatData);
        setShown("sockets", earnsStars());
        why_ = whyLost();
        setText("lbEnding", why_.ending.empty() ? usualEnding_ : why_.ending);
        setText("lbAdvice", why_.advice);
        // All are shown first, which undoes the choice of an earlier loss; the loop below then
        // leaves one of the three that share a place.
        for (const Advice& advice : kAdvice) setShown(advice.button, true);
        // The string_view makes this compare the text; two plain char pointers would be compared
        // by address.
        for (const char* button : kFirstAdvice)
            setShown(button, button == std::string_view(firstAdvice(why_)));
        setShown("skills", canAnySkillRise());
        part<Label>("btnFormation.how").setText(getStringTable(canFieldMore() ? FieldMore : StandBetter));
        offer("btnRetry", g_CombatSystem->combatType == COMBAT_TYPE_LEVEL);
        for (const Advice& advice : kAdvice) markIfBest(advice.button);
        markIfBest("btnRetry");
        layout()->play("appear", root());

        ResultReveal reveal(part("buttons"));
        reveal.add(part("gains"));
        for (const Advice& advice : kAdvice) reveal.add(part(advice.button));
        // These two have no condition, whereas btnRetry keeps what offer decided above.
        for (const char* button : {"btnStat", "btnReturn"}) setShown(button, true);
        for (const char* button : {"btnStat", "btnRetry", "btnReturn"}) reveal.add(part(button));
    }

    void onReturn() override {
        leave();
        if (returnToOwnScreen()) return;
        returnThroughFormation();
        g_GameEventMgr->sendEvent(qyGameEvent::Event_BalanceOver_Lose);
    }

private:
    void build() override {
        ResultWnd::build();
        onTap("btnRetry", [this] { returnToFight(); });
        // Holding the advice by reference is fine here, since kAdvice lives as long as the
        // program.
        for (const Advice& advice : kAdvice) onTap(advice.button, [this, &advice] { follow(advice); });
    }

    void showGains(const qyCombatData& data) {
        // A positive awardRank marks an arena battle: 12 shows as "+12", and the awards get an
        // empty list so that none from an earlier battle remain.
        const bool isArena = data.awardRank > 0;
        setShown("award", isArena);
        setText("lbAward", fmt::format("+{:.0f}", data.awardRank));
        showAwards(part("awards"), isArena ? std::vector<Award>() : readAwards(data.awardList));
        setShown("lbOutcome", !data.outcome.empty());
        setText("lbOutcome", data.outcome);
        setShown("gains", true);
        // Comes after the visibility of the rows is settled, as the arrangement is made from what
        // is there.
        arrange(part("gains"));
    }

    // Sets the mark either way, so a button marked for an earlier loss loses it.
    void markIfBest(const char* button) { RedDot::on(part(button)).setGrowth(why_.button == button); }

    /// Before the fight that was lost, a tap from another try.
    void returnToFight() {
        leave();
        if (returnToOwnScreen()) return;
        returnThroughFormation();
        const qyCombatData& lost = *g_CombatSystem->combatData;
        // Battles outside the campaign have no level dialog to go back to, so they end at the
        // formation.
        if (lost.isLevelType()) showLevelDialog(lost.getLevelType(), lost.getForceId(), lost.getLevelId());
    }

    /// Whoever is through there finds the fight beneath.
    void follow(const Advice& advice) {
        // A way given by whyLost replaces the usual one, but just for the button it names. It is
        // copied before the window leaves, so the step below doesn't depend on why_ staying as it
        // is.
        const auto go = why_.go && why_.button == advice.button ? why_.go : advice.follow;
        // The order matters: the fight's screens open first and the advised one after them, so it
        // ends up on top.
        returnToFight();
        go();
    }

    const std::string usualEnding_;
    WhyLost why_;
};

const RegisterWnd<qyBalanceLoseWnd> registered(showBalanceLose);

}  // namespace
