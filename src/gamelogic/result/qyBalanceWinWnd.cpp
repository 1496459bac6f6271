/*
 * Shows a won battle's stars, gains and awards, reveals them step by step, and takes the player
 * onward. refreshResultData fills everything from the shared combat data and then decides whether
 * the next level may start by itself; if so, onSecond counts down and calls goOn, just as a tap on
 * btnNext does. onFrame waits for the buttons to appear and then celebrates a new level or
 * announces news, once for each victory. The window is reused, so positions and the button title
 * are saved in build, and every refresh starts from those rather than from what the last one left.
 * Its steps depend on each other: awards come before the outcome, and the animation comes last.
 */
#include <boost/algorithm/string/trim.hpp>

#include "base/text/TextCheck.h"
#include "battle/ECombatType.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/result/Events.h"
#include "gamecore/player/role/experience.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/chapterLock.h"
#include "gamelogic/campaign/qyWarForceWnd.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/result/announceNews.h"
#include "gamelogic/result/qyBalanceHero.h"
#include "gamelogic/result/returnToOwnScreen.h"
#include "gamelogic/result/whatWaits.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/world/Messages.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/common/qyIconHelper.h"
#include "tables/role/qyHeadBorderTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

enum Text {
    TauntEmpty = 10281,
    TauntOffer = 10842,
    UsualTaunt = 10843,
    RoleExp = 10844,
    NoStatistics = 11711
};

constexpr int kAutoNextDuration = 5;
// These must match the numbered parts of the layout: star.1 to star.3, slot.1 to slot.5 and
// award.1 to award.6.
constexpr int kStars = 3, kHeroes = 5, kAwards = 6;

const qyCombatData& combatData() { return *g_CombatSystem->combatData; }

/// The campaign level that was won, as the server tells it.
struct WonLevel {
    // The three fields are read when the object is built, so a WonLevel describes the reply held
    // at that moment and doesn't follow later ones.
    ELevelType type = static_cast<ELevelType>(combatData().balanceAckData["LevelType"].integer());
    int forceId = combatData().balanceAckData["ForceId"].integer();
    int id = combatData().balanceAckData["LevelId"].integer();

    // True for the last level of a normal or elite chapter when the next chapter is visible and
    // has no star yet. Once a star is won there, winning this level again no longer counts as
    // opening it.
    bool opensChapter() const {
        const qyWarPathHandler& campaign = *g_Self->kWarPathHandler;
        return (type == ELevelType::Normal || type == ELevelType::Elite) &&
               id == g_ForceSetTable.getLastLevelId(forceId) && campaign.isVisibleForce(type, forceId + 1) &&
               campaign.getForceStarCount(type, forceId + 1).won == 0;
    }
    /// Whether it is the one before the level that waits for the player.
    bool leadsOn() const {
        constexpr int kEliteStride = 3;
        // With level 12 won and 13 waiting, this is 1 and the way leads on. Replaying level 8 then
        // gives 5, and no next level is offered. Elite levels may also lie 3 apart, and a new
        // chapter is covered by opensChapter, whatever its ids are.
        const int ahead = g_Self->kWarPathHandler->levelMode(type).curLevelId - id;
        return ahead == 1 || (type == ELevelType::Elite && ahead == kEliteStride) || opensChapter();
    }
};

/// After a won battle: its stars, what player and heroes have gained, and the way to the next level.
class qyBalanceWinWnd : public ResultWnd {
public:
    qyBalanceWinWnd() : ResultWnd("result/balance_win") {}

    void refreshResultData(bool showTalk) {
        // A countdown from an earlier victory must not run on; goOnUnlessAwaited may start a new
        // one below.
        stopAutoNextCountdown();
        // The combat type is tested first, so that the reply is read as a level's just when a
        // level was fought.
        const bool hasNext = g_CombatSystem->combatType == COMBAT_TYPE_LEVEL && WonLevel().leadsOn();
        offer("btnNext", hasNext);
        offerTaunt(showTalk);
        showRole();
        showHeros();
        // Must precede showOutcome, which looks at the first award to choose its place.
        showAwards(part("awards"), readAwards(combatData().awardList));
        showOutcome();
        showGrade();
        // Arms celebrate for this victory; onFrame calls it as soon as a button is visible.
        checkedLevelUp_ = false;
        // No star before this battle means that the level has been passed for the first time.
        g_Self->setFirstPassForce(combatData().getLastLevelStar() == 0);
        goOnUnlessAwaited(hasNext && !g_Guide.isGuiding());
        // Stays last, because it picks the awards to reveal by whether they are visible by now.
        animEffect();
    }

    void onNext() { goOn(false); }

    void onReturn() override {
        leave();
        if (!returnToOwnScreen()) {
            returnThroughFormation();
            g_GameEventMgr->sendEvent(qyGameEvent::Event_BalanceOver_Win);
            haveNewBoss();
        }
        // Runs on both ways out, but does nothing if the buttons had already set it off.
        celebrate();
    }

    void onDamageStat() override {
        // Looking at the statistics ends the countdown for this victory; from then on the player
        // has to tap to go on.
        stopAutoNextCountdown();
        if (g_CombatSystem->isSkiped) return g_Bubble.bubbleInfo(NoStatistics);
        ResultWnd::onDamageStat();
    }

private:
    void build() override {
        ResultWnd::build();
        // animEffect keeps references to these elements in its callbacks, so the vector must not
        // grow after this.
        for (int slot = 1; slot <= kHeroes; ++slot) heros_.emplace_back(part(fmt::format("slot.{}", slot)));
        nextTitle_ = part<Button>("btnNext").title();
        buttonsPlace_ = part("buttons").position();
        outcomePlace_ = part("lbOutcome").position();
        onTap("btnNext", [this] { onNext(); });
        onTap("btnTalk", [this] { setShown("input", true); });
        onTap("btnSend", [this] { onSend(); });
    }

    // --- what it shows

    void showRole() {
        const BaseInfo& role = g_GameData.BaseInfo;
        setPicture("spHead", qyIconHelper::getPlayerHeadIconPath(role.HeadId));
        setPicture("spBorder", g_HeadBorderTable.getHeadBorderPath(role.HeadBorderId).path);
        setDigits("dgLevel", role.Level);

        const int exp = combatData().balanceAckData["RoleExp"].integer();
        setText("lbRoleExp", getStringTable(RoleExp) + std::to_string(exp));
        setShown("lbRoleExp", exp > 0);
        setText("lbExp", experienceText());
        // At the highest level there is no next need; the 0 makes the bar below full and avoids
        // dividing by it. Otherwise 150 of 600 gives 25 percent.
        const int need = role.Level < MAX_ROLE_LEVEL ? g_PlayerUpgradeTable.getExpNeed(role.Level) : 0;
        playExpGain(part<Progress>("barRoleExp"), role.Level - combatData().backupRoleLevel,
                    need > 0 ? 100.0 * role.Exp / need : 100, exp > 0 ? 1 : 0.01);
    }

    /// The hindmost first, as they stood on the field.
    void showHeros() {
        // Takes the first list of the result, so resultInfo must not be empty here.
        const auto& fighters = g_CombatSystem->combatResult.resultInfo.front();
        // With fighters A, B and C, slots 1 to 3 get C, B and A, and slots 4 and 5 are hidden.
        // Fighters beyond the fifth from the end get no slot.
        auto fighter = fighters.rbegin();
        for (qyBalanceHero& hero : heros_)
            fighter == fighters.rend() ? hero.hide() : hero.refresh(*fighter++);
    }

    Node& star(int number) { return part(fmt::format("star.{}", number)); }

    bool hasAwards() { return part("award.1").isVisible(); }

    /// Without awards it takes their place, so that no half of the panel stands empty.
    void showOutcome() {
        setText("lbOutcome", combatData().outcome);
        // The position is set in both cases, since an earlier victory may have moved the label.
        part("lbOutcome").setPosition(hasAwards() ? outcomePlace_ : part("awards").position());
    }

    void showGrade() {
        // Keeps the number within the pictures that are named here: a result of 0 still gives one
        // star, and one above 3 gives three.
        const int grade = std::clamp(static_cast<int>(combatData().result), 1, kStars);
        setPicture("spResult", getLanguageImagePath(fmt::format("balance_star{}.png", grade)));
        // The picture shows the grade in any case; the sockets and the stars in them need a battle
        // that earns stars.
        setShown("sockets", earnsStars());
        for (int number = 1; number <= kStars; ++number)
            star(number).setVisible(number <= grade && earnsStars());
        layout()->play("appear", root());
    }

    void animEffect() {
        ResultReveal reveal(part("buttons"));
        for (int number = 1; number <= kStars; ++number)
            reveal.add(star(number), 0.25, [this, number] { stamp(star(number)); });
        // The numbers start with the panel's reveal and not earlier, so the player sees them rise.
        // showHeros must have run before, as it hides what these calls show.
        for (qyBalanceHero& hero : heros_)
            reveal.add(hero.panel(), ResultReveal::kStep, [&hero] {
                hero.animHeroExpUp();
                hero.animSkillExpUp();
            });
        for (const char* always : {"line", "btnStat", "btnReturn"}) setShown(always, true);
        reveal.add(part("line"));
        for (int number = 1; number <= kAwards; ++number) {
            // Places without an award are left out, so they take no step in the reveal.
            auto& icon = part<qyItem>(fmt::format("award.{}", number));
            if (icon.isVisible()) reveal.add(icon.root());
        }
        for (const char* button : {"btnStat", "btnWaits", "btnNext", "btnReturn"}) reveal.add(part(button));
    }

    static void stamp(Node& star) {
        star.setScale(2.4F);
        // The star shrinks from 2.4 times its size, goes slightly below its own size and settles
        // there, which looks like a stamp coming down.
        star.run(easeBackOut(engine::scaleTo(0.22, 1)));
        g_Audio.playSound(AudioDefine::UI_STAR);
    }

    // --- what follows

    void onFrame(double) override {
        // btnReturn is checked too because btnNext isn't offered after every victory.
        if (part("btnNext").isVisible() || part("btnReturn").isVisible()) celebrate();
    }

    /// Once a victory: as the buttons appear, or when the player leaves before that.
    void celebrate() {
        // The flag is set before anything opens, so the next frame can't start this again. If the
        // level-up window opens, the news is left to it: it calls announceNews itself when it
        // closes.
        if (std::exchange(checkedLevelUp_, true) || g_MainScene->checkShowLevelUpWnd()) return;
        announceNews(false);
    }

    // Counts 5, 4, 3, 2, 1 on the button and goes on at the fifth tick. While one of the windows
    // below is open the number stands still, and it continues from there afterwards.
    void onSecond() override {
        // The next level's dialog would bury a notice.
        if (!autoNextCountdown_ || showLevelUpWnd.isShown() || showNewGodWnd.isShown() ||
            showNewFuncWnd.isShown())
            return;
        if (*autoNextCountdown_ > 1) return showCountdown(*autoNextCountdown_ - 1);
        goOn(true);
    }

    void goOn(bool byItself) {
        stopAutoNextCountdown();
        leave();
        returnThroughFormation();
        // A new boss takes precedence: neither the next level nor the event follows then.
        if (haveNewBoss()) return;
        openWhatFollows(WonLevel(), byItself);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_BalanceOver_Win);
    }

    /// No fight begins by itself past what the player has won or has to see to.
    void goOnUnlessAwaited(bool mayGoOn) {
        // What waits is asked for just when the next level could start; otherwise the empty
        // Waiting hides btnWaits.
        const Waiting waiting = mayGoOn ? whatWaits() : Waiting();
        part<Button>("btnWaits").setTitle(waiting.text);
        setShown("btnWaits", waiting.go);
        // The row stays in the middle, however long it is.
        constexpr float kHalfOfFourth = 170;
        // A fourth button makes the row longer, so it moves left by 170. Reckoning from the saved
        // place keeps repeated victories from adding up.
        part("buttons").setPosition(buttonsPlace_ - Vec2{waiting.go ? kHalfOfFourth : 0, 0});
        // Set anew for each victory, as the target differs. The target is copied into the handler,
        // because it is used after onReturn has left the window.
        onTap("btnWaits", [this, go = waiting.go] {
            onReturn();
            go();
        });
        setText("lbClosed", mayGoOn ? "" : closedWay());
        // With something waiting, btnNext stays but needs a tap.
        if (mayGoOn && !waiting.go) showCountdown(kAutoNextDuration);
    }

    /// What opens the next chapter, where the last level of one has been won for the first time.
    static std::string closedWay() {
        const WonLevel won;
        // The order matters: the reply's ids are compared only after the battle is known to be a
        // campaign level and its earlier star count to be 0.
        const bool endsChapter = g_CombatSystem->combatType == COMBAT_TYPE_LEVEL &&
                                 combatData().getLastLevelStar() == 0 &&
                                 won.id == g_ForceSetTable.getLastLevelId(won.forceId);
        return endsChapter ? chapterLock(won.type, won.forceId + 1) : "";
    }

    void showCountdown(int seconds) {
        // An empty value means that no countdown runs, so storing the number is what starts it,
        // and onSecond does the rest.
        autoNextCountdown_ = seconds;
        part<Button>("btnNext").setTitle(fmt::format("{}({})", nextTitle_, seconds));
    }

    void stopAutoNextCountdown() {
        autoNextCountdown_.reset();
        part<Button>("btnNext").setTitle(nextTitle_);
    }

    /// A run of levels ends with its chapter.
    static void openWhatFollows(const WonLevel& won, bool byItself) {
        // Needs the chapter window to be there, since its enterWay is handed on to the next
        // chapter. Without it, the dialog of the waiting level opens instead. Returning here also
        // leaves bAutoNext untouched.
        if (const auto* chapter = g_MainScene->wnd<qyWarForceWnd>(); chapter && won.opensChapter())
            return void(showWarForce(won.type, won.forceId + 1, chapter->enterWay));
        // True when the countdown ran out and false after a tap, which also ends an automatic run.
        // It is set before the dialog opens.
        g_Self->kHeroHandler->bAutoNext = byItself;
        showLevelDialog(won.type, won.forceId, g_Self->kWarPathHandler->levelMode(won.type).curLevelId);
    }

    // --- a word to the beaten

    void offerTaunt(bool isOffered) {
        setShown("btnTalk", isOffered);
        setShown("input", isOffered);
        setText("lbTalk", getStringTable(TauntOffer));
        part<EditBox>("edTalk").setText(getStringTable(UsualTaunt));
    }

    void onSend() {
        const std::string words = boost::trim_copy(part<EditBox>("edTalk").text());
        // The input stays open, so the player can try again.
        if (words.empty()) return g_Bubble.bubbleInfo(TauntEmpty);
        setText("lbTalk", words);
        // The label shows the trimmed words, while the request carries them as repValidText
        // returns them.
        ask::WS_WorldRes_Taunt_Req(combatData().balanceAckData["NodeId"], qyUtil::repValidText(words));
        setShown("input", false);
    }

    std::vector<qyBalanceHero> heros_;
    std::string nextTitle_;
    Vec2 buttonsPlace_;
    Vec2 outcomePlace_;
    std::optional<int> autoNextCountdown_;
    // True until the first refresh, so that onFrame has nothing to celebrate before there is a
    // victory.
    bool checkedLevelUp_ = true;
};

const RegisterWnd<qyBalanceWinWnd> registered(showBalanceWin, balanceWinNext, balanceWinReturn);

}  // namespace
