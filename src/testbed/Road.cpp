/*
 * Leads a player from the logo through registration and the city to the first victory and home
 * again, as a table of named steps. Each step starts from the screen the one before it leaves,
 * taps on and waits until its own goal shows; a wait in vain throws `Lost`. travel() picks steps
 * by name and lets callers leave some out, so enterServer() closes a notice or server list only
 * where one is open.
 */
#include "testbed/Road.h"

#include "battle/Battle.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "testbed/Traveller.h"

namespace {

// In seconds, and for one call of watchUntil(): first blow, last enemy and victory each get their
// own 180.
constexpr double kLongestBattle = 180;
/// For what comes with a flourish.
constexpr double kLookingAround = 1;

// With the window already open the control isn't tapped, so a second try doesn't look for a button
// that may lie beneath it.
void goTo(Traveller& player, std::string_view control, std::string_view wndClass) {
    if (!player.seesWindow(wndClass)) player.tap(control);
    player.waitForWindow(wndClass);
    player.rest(kLookingAround);
}

// --- signing in -------------------------------------------------------------------------------------------

void watchLogo(Traveller& player) {
    player.waitForControl("logo");
    player.rest(kLookingAround);
}

void awaitSignIn(Traveller& player) {
    player.waitForControl("btnFastlogin");
    player.rest(kLookingAround);
}

void askForAnAccount(Traveller& player) {
    player.tap("btnFastlogin");
    player.waitForControl("btnReg");
}

// The form is filled in only while `btnReg` shows, so a second try after registering goes on to
// `btnNotNow`. A password already in the field stays as it is.
void takeTheAccount(Traveller& player) {
    if (player.find("btnReg")) {
        const auto* password = dynamic_cast<EditBox*>(player.find("edPwd"));
        if (!password || password->text().empty()) player.type("edPwd", "taoyuan");
        player.tap("btnReg");
    }
    goTo(player, "btnNotNow", "qyServerNoticeWnd");
}

void closeNotice(Traveller& player) {
    if (player.seesWindow("qyServerNoticeWnd")) player.tap("btnClose");
}

void lookAtServers(Traveller& player) {
    closeNotice(player);
    goTo(player, "serverBtn", "qyServerListWnd");
}

void enterServer(Traveller& player) {
    closeNotice(player);
    if (player.seesWindow("qyServerListWnd")) player.tap("btnClose");
    if (!g_Login->bAgreeLoginRule) player.tap("btnAgree");
    player.tap("btnLogin");
    player.waitFor("the game server's welcome", isInGameScene);
    player.rest(0.3);
}

void arriveInCity(Traveller& player) {
    player.waitFor("the city", [] { return g_MainScene && g_MainScene->isOnlyMainVisible(); });
    player.rest(kLookingAround);
}

// --- the first level --------------------------------------------------------------------------------------

/// Taps through whatever is said.
void watchUntil(Traveller& player, std::string_view what, const std::function<bool(const Battle&)>& holds) {
    // The condition itself acts: each poll deals with a pause, talk or boss window before it looks
    // at the battle. Those taps pass frames of their own, which the 180 seconds don't count.
    const auto listensAndSees = [&] {
        if (player.seesWindow("qyCombatPauseWnd")) player.pressBack();
        if (player.seesWindow("qyCombatTalkWnd")) player.tap("btnTalk");
        if (player.seesWindow("qyShowNewBossWnd")) player.tap("btnGoOn");
        // Fetched after the taps, whose frames may have ended the battle. No battle means "not
        // yet".
        const Battle* battle = g_CombatSystem->battle();
        return battle && holds(*battle);
    };
    player.waitFor(what, listensAndSees, kLongestBattle);
}

void beginBattle(Traveller& player) {
    player.tap("btnStart");
    player.waitForWindow("qyCombatTalkWnd");
    player.rest(kLookingAround);
}

void watchFirstBlows(Traveller& player) {
    watchUntil(player, "the first blow", [](const Battle& battle) {
        return std::ranges::any_of(battle.getAllHeros(),
                                   [](const qyHero* hero) { return hero->getHpPercent() < 100; });
    });
    player.rest(0.2);
}

void watchLastEnemy(Traveller& player) {
    // tap() would wait 30 seconds for a missing `btnAuto` and then throw, so find() asks first.
    if (!g_CombatSystem->isAutoCombat() && player.find("btnAuto")) player.tap("btnAuto");
    watchUntil(player, "the enemy's end",
               [](const Battle& battle) { return battle.getLivedHeroCount(ForceType::Right) == 0; });
    player.rest(kLookingAround);
}

void seeAwards(Traveller& player) {
    watchUntil(player, "the victory", [&](const Battle&) { return player.seesWindow("qyBalanceWinWnd"); });
    player.rest(2.5);
}

void goHome(Traveller& player) {
    player.tap("btnReturn");
    // Closes at most five windows. The city is checked again after the rest, as it may have come
    // up meanwhile and left no `btnClose` to tap.
    for (int windows = 0; windows < 5 && !g_MainScene->isOnlyMainVisible(); ++windows) {
        player.rest(kLookingAround);
        if (!g_MainScene->isOnlyMainVisible()) player.tap("btnClose");
    }
    arriveInCity(player);
}

constexpr Station kRoad[] = {
    {"logo", watchLogo},
    {"sign-in", awaitSignIn},
    {"registration", askForAnAccount},
    {"notice", takeTheAccount},
    {"server-choice", lookAtServers},
    {"loading", enterServer},
    {"city", arriveInCity},
    {"campaign", [](Traveller& player) { goTo(player, "btnFight", "qyWarPathWnd"); }},
    {"chapter", [](Traveller& player) { goTo(player, "chapter.1", "qyWarForceWnd"); }},
    {"level", [](Traveller& player) { goTo(player, "level.1", "qyLevelWnd"); }},
    {"formation", [](Traveller& player) { goTo(player, "btnAttack", "qyEmbattleWnd"); }},
    {"battle-talk", beginBattle},
    {"battle-blows", watchFirstBlows},
    {"battle-end", watchLastEnemy},
    {"result", seeAwards},
    {"city-again", goHome},
};

}  // namespace

std::span<const Station> road() { return kRoad; }

void travel(Traveller& player, std::initializer_list<std::string_view> stations) {
    // Names are looked up one at a time: with an unknown second name, the first station has
    // already been reached when `Lost` is thrown.
    for (const std::string_view name : stations) {
        const auto* station = std::ranges::find(kRoad, name, &Station::name);
        if (station == std::end(kRoad)) throw Lost(fmt::format("There is no station '{}'", name));
        station->reach(player);
    }
}
