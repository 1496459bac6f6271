/*
 * Shows the outcome of a battle against a friends' boss. A refresh copies the handler's current
 * boss into the window, fills the texts and awards from that copy, the handler's hit figure and
 * the combat system's award list, and hands the visible icons and the buttons to a reveal. The
 * button for another fight uses the same copy, so it goes for the boss shown here.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/friends/showFriendBoss.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kAwards = 6;

/// After a battle against a friends' boss: the damage, what it brought, and who has beaten the boss.
class qyFriendBossBalanceWnd : public ResultWnd {
public:
    qyFriendBossBalanceWnd() : ResultWnd("friends/boss_result") {}

    void refreshResultData() {
        // The reference is bound to boss_, not to the handler's record, so it stays good when
        // curBossInfo is replaced.
        const FriendBoss& boss = boss_ = g_Self->kFriendHandler->curBossInfo;
        showBoss(boss);
        showKiller(boss);
        setDigits("dgHurt", g_Self->kFriendHandler->hitStat);
        setText("lbFights", formatText(texts::FightsLeftOf, boss.fightsLeft(), boss.TotalFightCount));
        showAwards(part("awards"), readAwards(g_CombatSystem->combatData->awardList));
        part("btnAgain").setGrey(!canFight(boss));
        revealAll();
    }

private:
    void build() override {
        ResultWnd::build();
        onTap("btnAgain", [this] { onAgain(); });
    }

    void showBoss(const FriendBoss& boss) {
        if (const auto* hero = g_HeroTable.getRecord(boss.BossTid)) setText("lbName", hero->name.text);
        setText("lbLevel", levelText(boss.Level));
        part<PlayerHead>("head").showHero(boss.BossTid, boss.HeadBorderId);
        setShown("spStrong", boss.isStrong());
    }

    void showKiller(const FriendBoss& boss) {
        // With Killed at 0 both nodes are hidden, whoever KillerId names; with 1 exactly one of
        // them shows.
        const bool isOwn = boss.KillerId == g_Self->getPlayerId();
        setShown("killedByPlayer", boss.Killed == 1 && isOwn);
        setShown("killedByOther", boss.Killed == 1 && !isOwn);
        setText("lbKiller", boss.KillerName);
        setShown("lbMailed", boss.Killed == 1 && isOwn);
    }

    void revealAll() {
        layout()->play("appear", root());
        ResultReveal reveal(part("buttons"));
        // Hidden icons are left out, so showAwards has to run before this loop.
        for (int number = 1; number <= kAwards; ++number) {
            Node& icon = part(fmt::format("award.{}", number));
            if (icon.isVisible()) reveal.add(icon);
        }
        for (const char* button : {"btnAgain", "btnReturn"}) {
            setShown(button, true);
            reveal.add(part(button));
        }
    }

    void onAgain() {
        // Checked before leaving: when the fight isn't possible, the result stays open.
        if (!canFightOrTell(boss_)) return;
        leave();
        showEmbattleFriendBoss(boss_);
    }

    FriendBoss boss_;
};

const RegisterWnd<qyFriendBossBalanceWnd> registered(showFriendBossBalance);

}  // namespace
