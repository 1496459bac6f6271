/*
 * Fills the widgets that describe a boss and decides whether it can still be fought. canFight and
 * canFightOrTell both rest on obstacle, which gives the text id of the first reason it finds, so
 * the check and the message follow the same rules.
 */
#include "gamelogic/friends/showFriendBoss.h"

#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/barPercent.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { Gone = 26101 };

double secondsLeft(const FriendBoss& boss) { return secondsUntil(boss.EndTm); }

/// What keeps it from being fought; 0 for nothing.
int obstacle(const FriendBoss& boss) {
    // The order picks the message: a beaten boss whose time is over too is reported as beaten, not
    // as gone.
    if (boss.Killed == 1) return texts::ThisBossIsBeaten;
    if (boss.fightsLeft() <= 0) return texts::NoFightsLeft;
    return secondsLeft(boss) <= 0 ? Gone : 0;
}

}  // namespace

void showFriendBoss(Parts& card, const FriendBoss& boss) {
    if (const auto* hero = g_HeroTable.getRecord(boss.BossTid)) card.setText("lbName", hero->name.text);
    card.setText("lbLevel", levelText(boss.Level));
    card.setShown("spStrong", boss.isStrong());
    card.setText("lbHp", percentLeftText(boss.HpPercent));
    // The label gets the real percentage, but the bar stops at kNeverQuiteFull.
    card.part<Progress>("barHp").setPercent(std::min(boss.HpPercent, kNeverQuiteFull));
    card.setText("lbFights", fmt::format("{}/{}", boss.fightsLeft(), boss.TotalFightCount));
    // Kept from going negative: a boss that ended 5 seconds ago starts its countdown at 0.
    card.countDown("lbTime", std::max(secondsLeft(boss), 0.0));
    showPlayer(card.part("player"), Value::record({{"RoleName", boss.RoleName},
                                                   {"Level", boss.RoleLevel},
                                                   {"HeadId", boss.RoleHeadIcon},
                                                   {"HeadBorderId", boss.HeadBorderId}}));
}

bool canFight(const FriendBoss& boss) { return obstacle(boss) == 0; }

bool canFightOrTell(const FriendBoss& boss) {
    if (const int reason = obstacle(boss)) g_Bubble.bubbleInfo(reason);
    return canFight(boss);
}
