/*
 * Draws the expedition as a path of levels and turns taps into requests for an opponent, a chest,
 * a sweep or a reset. The window works on run_, a copy of the handler's run that refresh takes, so
 * the screen follows the handler only when an event brings another refresh. A tap on the current
 * level stores it in the handler and asks for its holder, and the answer's event opens the
 * opponent's window. The tables at the end put conditions before the reset and sweep requests.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/expedition/Events.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/ownVip.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamelogic/campaign/MapMarks.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onceMore.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/expedition/Messages.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/expedition/ExpeditionSettings.h"
#include "tables/vip/qyVipTable.h"

namespace {

enum Text {
    LevelNumber = 24300,
    PowerAndScore = 24301,
    LevelLocked = 24302,
    LevelDone = 24303,
    FightsLeft = 24304,
    AskReset = 24305,
    ResetNeedsVip = 24306,
    DoneForNow = 24309,
    DoneToday = 24310,
    ResetFromVip = 24312,
    Reset = 24313
};

std::vector<Award> chestOf(const ExpeditionSettings::Level& level) {
    std::vector<Award> contents;
    // The first number of a box is its key in the item box table; the others aren't used here, and
    // an empty box would make at() throw. The contents of all boxes are joined without merging, so
    // an item found in two of them is listed twice.
    for (const std::vector<int>& box : level.boxAward) {
        for (const auto* content : g_ItemBoxTable.getRecord(box.at(0)))
            contents.push_back({content->awardType, content->templateId, content->count});
    }
    return contents;
}

/// The way through the eight levels of the expedition. Each is held by another player, and has a chest for
/// whoever beats them.
class qyYuanZhengWnd : public qyBaseWnd {
public:
    qyYuanZhengWnd() : qyBaseWnd("expedition/expedition") {}

    void refresh() {
        // Has to come first, as the methods below read run_ and not the handler.
        run_ = g_Self->kYuanzhengHandler->info();
        setDigits("dgScore", run_.TotalScore);
        for (int level = 1; level <= BgzInfo::kLevels; ++level) showStage(level);
        showLevel();
        showChoices();
    }

    // Reached from the task button and, through expeditionToWorld, from outside. If the world is
    // locked the player gets a tip and this window stays.
    void onWorld() {
        if (qyFunHelper::isBuildingLockAndTip(EBuildingType::World)) return;
        giveWayTo(showWorld());
    }

private:
    void build() override {
        // The backdrop is that of the expedition's combat scene. The mode's scene function takes a
        // challenge, so it gets one that holds nothing but the mode.
        const Challenge challenge{.battleMode = EMBATTLE_TYPE_YUANZHENG};
        setPicture("field",
                   qyCombatScene::backgroundOf(embattleMode(EMBATTLE_TYPE_YUANZHENG).scene(challenge)));
        for (int level = 1; level <= BgzInfo::kLevels; ++level) {
            onTap(stage(level), [this, level] { onStage(level); });
            // A trail starts at the stage before, which level 1 doesn't have; eight levels get
            // seven trails.
            if (level > 1) trailTo(level);
        }
        // The fight and chest buttons go through onStage like a tap on the stage itself, so the
        // same checks apply. CurLevel is read at the tap, not when the window is built.
        onTapUnless(
            part<Button>("btnFight"), [this] { return whyNoFight(); }, [this] { onStage(run_.CurLevel); });
        onTap("btnChest", [this] { onStage(run_.CurLevel); });
        // No condition is checked at these two buttons; those for both requests are registered in
        // the terms at the end.
        onTapSend(part<Button>("btnSweep"), [] { return request::WS_Bgz_SaoDang(); });
        onTapSend(part<Button>("btnReset"), [] { return request::WS_Bgz_Reset(); });
        onTap("btnTask", [this] { onWorld(); });
        onTap("btnScore", [] { showYuanzhengScoreAwardWnd(); });
        redDot("btnScore", [] { return g_Self->kYuanzhengHandler->getJiFenNotify(); });

        on(qyGameEvent::Event_Bgz_RefreshInfo_Ack, [this] { refresh(); });
        // The day's counts can be outdated after midnight or a broken connection, without any
        // request from this window.
        on({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected}, [this] { refresh(); });
        on(qyGameEvent::Event_Bgz_GetBossInfo_Ack, [this] { showOpponent(); });
    }

    /// Its answer opens the window again.
    void onShown() override {
        if (!isTold<BgzInfo>()) ask::WS_Bgz_GetInfo_Req();
    }

    static std::string stage(int level) { return fmt::format("stage.{}", level); }

    // --- what it shows ----------------------------------------------------------------------------------

    void trailTo(int level) {
        addTrail(part("trail"), part(stage(level - 1)).position(), part(stage(level)).position(), true);
    }

    void showStage(int level) {
        // With CurLevel 4, stages 1 to 3 are marked as won, those from 5 on are grey and locked,
        // and stage 4 carries either the chest or the next mark, never both.
        const bool isNext = level == run_.CurLevel;
        Parts place(part(stage(level)));
        place.setText("lbStage", formatText(LevelNumber, level));
        place.part("spTomb").setGrey(level > run_.CurLevel);
        place.setShown("spriteLock", level > run_.CurLevel);
        place.setShown("spWon", level < run_.CurLevel);
        place.setShown("spChest", isNext && run_.hasChest());
        place.setShown("next", isNext && !run_.hasChest());
    }

    /// The one that awaits the player.
    void showLevel() {
        setShown("level", !run_.isDone());
        setShown("lbDone", run_.isDone());
        // DoneForNow is used while a reset can still open another run today, DoneToday otherwise.
        setText("lbDone", getStringTable(canReset() ? DoneForNow : DoneToday));
        // The lookup below needs a level that is still to be beaten, so a finished run must end
        // here.
        if (run_.isDone()) return;
        const ExpeditionSettings::Level level = kBgzCommonTable.at(run_.CurLevel);
        setText("lbLevel", formatText(LevelNumber, run_.CurLevel));
        setText("lbPower", formatText(PowerAndScore, level.difficultyPower, level.score));
        showAwards(part("awards"), level.awards());
        showAwards(part("chestAwards"), chestOf(level));
    }

    void showChoices() {
        // Fight and chest exclude each other. A chest that hasn't been collected also hides sweep
        // and reset, so it has to be taken first.
        setShown("btnFight", !run_.isDone() && !run_.hasChest());
        setShown("btnChest", !run_.isDone() && run_.hasChest());
        setShown("btnSweep", !run_.hasChest() && run_.isKnown());
        // A run still at level 1 has no progress to reset.
        setShown("btnReset", !run_.hasChest() && run_.CurLevel > 1);
        // If the player's VIP level allows no resets at all, the title names the level that does.
        part<Button>("btnReset")
            .setTitle(mostResets() > 0 ? getStringTable(Reset)
                                       : formatText(ResetFromVip, g_VipTable.yuanzhengResetOpenViplv));
        // Without a next run they are of no use.
        setShown("lbLeft", !run_.isDone() || canReset());
        setText("lbLeft", formatText(FightsLeft, fightsLeft(), mostFights()));
        arrange(root());
    }

    static int mostResets() { return ownVip().bgzReset; }
    // A reset is useless without a fight to follow it, so both must be left. With 1 of 2 resets
    // used but 5 of 5 fights made, this is false.
    bool canReset() const { return run_.ResetCount < mostResets() && fightsLeft() > 0; }
    static int mostFights() { return kBgzCommonTable.dayFightCnt; }
    // Held at 0 should the count exceed the limit: 5 allowed and 6 made give 0, not -1.
    int fightsLeft() const { return std::max(mostFights() - run_.FightCount, 0); }

    // --- what the player does ---------------------------------------------------------------------------

    std::string whyNoFight() const { return tellIf(fightsLeft() <= 0, texts::NoFightsLeftToday); }

    // The order of the checks matters: a waiting chest comes before the fights left, so it can be
    // collected even when the day's fights are used up. Levels other than the current one merely
    // explain themselves.
    void onStage(int level) {
        if (level != run_.CurLevel)
            return g_Bubble.bubbleInfo(level < run_.CurLevel ? LevelDone : LevelLocked);
        if (run_.hasChest()) return ask::WS_Bgz_GetAward_Req();
        if (const std::string reason = whyNoFight(); !reason.empty()) return g_Bubble.bubbleInfo(reason);
        // Stored before the request, because showOpponent reads it when the answer arrives and the
        // battle's result request takes its level from it.
        g_Self->kYuanzhengHandler->currBtnIndex = level;
        ask::WS_Bgz_GetBossInfo_Req(level);
    }

    void showOpponent() const {
        const qyYuanzhengHandler& expedition = *g_Self->kYuanzhengHandler;
        // The answer may arrive after the window was closed, and then no opponent is opened.
        if (isShow()) showYuanzhengPlayerWnd(expedition.formationInfo, expedition.currBtnIndex);
    }

    BgzInfo run_;
};

const RegisterWnd<qyYuanZhengWnd> registered(showYuanZhengWnd, expeditionToWorld);

// The terms below work outside the window, so they read the handler's run at each call and not the
// window's copy.
BgzInfo run() { return g_Self->kYuanzhengHandler->info(); }
OnceMore moreRuns(const Value&) { return moreExpeditions(run(), g_Self->getVipLevel()); }
std::string noFightsLeft(const Value&) {
    return tellIf(run().FightCount >= kBgzCommonTable.dayFightCnt, texts::NoFightsLeftToday);
}
// If the VIP level allows no resets, the text names the level needed. Otherwise only missing
// fights are an obstacle, and the text is empty while some are left.
std::string whyNoReset(const Value& request) {
    return moreRuns(request).most > 0 ? noFightsLeft(request)
                                      : formatText(ResetNeedsVip, g_VipTable.yuanzhengResetOpenViplv);
}
Terms termsOfReset() {
    Terms terms = onceMore(moreRuns, AskReset, texts::NoResetsLeft, whyNoReset);
    // Replaces the offer set by onceMore, so that the question gives the resets already made
    // beside the price in diamonds.
    terms.offer = [](const Value& request) {
        return formatText(AskReset, moreRuns(request).diamonds, run().ResetCount);
    };
    return terms;
}
// A reset gets the full terms with its question, while a sweep is given just the obstacle of
// having no fights left.
const AskFirst terms = {
    {MSG_ID::WS_Bgz_Reset_Req, termsOfReset()},
    {MSG_ID::WS_Bgz_SaoDang_Req, {.obstacle = noFightsLeft}},
};

}  // namespace

void openYuanzheng() {
    if (!qyFunHelper::isLockAndTip(EFuncType::Bgz)) showYuanZhengWnd();
}
