/*
 * Plays through the line-up window and the choice of helpers for a campaign fight. Drags and taps
 * go through the player's interface, while the results are mostly read from the saved role, so a
 * change that is only drawn doesn't pass. The second walk also reaches into the running battle,
 * because the helpers enter only in its second section.
 */
#include "battle/Battle.h"
#include "engine/Stage.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/Openers.h"
#include "protocol/campaign/Messages.h"
#include "testbed/Walk.h"

namespace {

// Slots count from 1 and the saved layout from 0, so slot 12 is read at index 11. A result of 0
// means an empty slot.
int savedAt(LocalGame& game, int slot) { return game.role().game.Formation.Layout.at(slot - 1); }

// Sends one phase alone, so that a picture can be taken between `Began` and `Ended`, while the
// control is held.
void touch(engine::TouchPhase phase, const Node& control) {
    engine::Stage::instance().touch(phase, Traveller::middleOf(control));
}

}  // namespace

WALK(formation_field_spare, Veteran) {
    player.tap("menuFormation");
    player.waitForWindow("qyFormationWnd");
    const int benched = savedAt(game, 2);
    const double power = game.role().game.Formation.FV;
    player.dragOnto("slot.2", "heroBand");
    CHECK_EQ(savedAt(game, 2), 0);

    player.drag(Traveller::middleOf(player.row(6, "heroList")), Traveller::middleOf(*player.find("slot.1")));
    CHECK(savedAt(game, 1) != 0 && savedAt(game, 1) != benched);
    CHECK(player.seesWindow("qyFightPowerUpWnd"));
    player.rest(4);

    player.tap("btnAutoFormation");
    CHECK(savedAt(game, 12) != 0 && game.role().game.Formation.FV >= power);
    player.rest(5);
    player.tap("btnShapes");
    for (const auto* held : {"entry.5", "btnSupport"}) {
        touch(engine::TouchPhase::Began, player.waitForControl(held));
        player.rest(1);
        picture(held);
        touch(engine::TouchPhase::Ended, *player.find(held));
    }
    CHECK(!showFormationTip.isShown());
    player.tap("btnBless");
    player.waitForWindow("qyHeroTagTipWnd");
    picture("tags");
}

WALK(formation_helpers, Veteran) {
    player.tapEach({"btnFight", "tab3", "chapter.1", "level.6", "btnAttack", "head.2"});
    player.tapRow(1, "btnChoose");
    player.tapRow(0, "btnChoose");
    player.tapRow(2, "btnChoose");
    // Two helpers fill the team, so the third choice is refused and the first two keep their
    // order.
    CHECK_EQ(player.toast(), "队伍人数已满");
    CHECK_EQ(player.readRow(0, "lbOrder"), "2");
    picture("chosen");
    player.tapEach({"btnOk", "btnFormation"});
    player.waitForWindow("qyFormationWnd");
    player.tap("btnClose");
    player.waitForWindow("qyEmbattleWnd");
    picture("team");
    player.tap("btnStart");
    player.waitForControl("hero.1");
    player.rest(0.5);
    touch(engine::TouchPhase::Began, player.waitForControl("btnMyFormation"));
    player.rest(0.1);
    picture("formation");
    touch(engine::TouchPhase::Ended, *player.find("btnMyFormation"));

    Battle& battle = *g_CombatSystem->battle();
    // Some of them rise once.
    player.waitFor(
        "the first helper",
        [&] {
            // Each poll takes the full health from everybody on the left again, until section 2
            // begins. Once isn't enough, since someone who has risen needs a second blow.
            if (battle.leftPlayer.getCurSection() == 2) return true;
            for (qyHero* hero : battle.getHeros(ForceType::Left)) hero->addHp(nullptr, -hero->maxHp);
            return false;
        },
        60);
    // `damageStat` serves as the condition here: it counts as true as soon as any hero on the left
    // has dealt damage.
    player.waitFor(
        "the first helper's blow",
        [&] { return std::ranges::any_of(battle.getHeros(ForceType::Left), &qyHero::damageStat); }, 60);
    picture("helper");
    player.waitForWindow("qyBalanceWinWnd", 300);
    CHECK_EQ(game.sent(MSG_ID::WS_GameLevel_FightResult_Req).back()["TeamList"].size(), 2U);
}
