/*
 * Shows the ladder in pages of ten places, beside a sliding panel with the player's own state and
 * line-up. refresh is the centre: it runs on opening and whenever new contest data is told, sends
 * the player to the hall when the phase is no longer the ladder race, and otherwise redraws the
 * parts. The places themselves are qyCSLadderHero objects, which look after their own buttons.
 * Each second the season's time is written anew, and once it is over fresh data is asked for. The
 * terms for buying more fights stand at the end.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "engine/Action.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/GameData.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/askWhenOver.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/crossserver/ECSRuleTab.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/crossserver/qyCSLadderHero.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onceMore.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/crossserver/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/rank/RankEnums.h"

using namespace engine;

namespace {

using namespace qyGameEvent;

enum Text { FightsAreFull = 10148, SeasonEndsIn = 10594, Unfold = 25202, MayFight = 11118 };

// Both the size of a page and the number of "place." nodes that the layout must have.
constexpr int kPlaces = 10;
/// How far the three best of the first page stand above the others' places.
constexpr float kSteps[] = {30, 115, 35};
constexpr double kSlide = 0.2;

const qyCrossServerHandler& contest() { return *g_Self->kCrossServerHandler; }

/// The ladder of the contest between servers, ten places a page, and how the player stands in the race up.
class qyCSLadderWnd : public qyBaseWnd {
public:
    qyCSLadderWnd() : qyBaseWnd("crossserver/ladder") {}

    void refresh() {
        // Contest data may also arrive while the window is hidden; then it must neither open the
        // hall nor use up a waiting result.
        if (!isShow()) return;
        const bool isKnown = contest().crossServerSelfDetail.has_value();
        if (isKnown && contest().detail().SelfBaseInfo.FightType != ECrossServerFightType::LadderRace)
            return goToHall();
        showCSWarHallWnd.hide();
        // Before the first answer there is nothing to show in the panel.
        // Event_Update_CrossServerDetail brings the window back here once the detail is known.
        setShown("panel", isKnown);
        if (!isKnown) return;
        showOwnState(contest().detail());
        showPage();
        showLineUp();
        showTimes();
        // Takes the result out while reading it, so that it is shown once although refresh runs at
        // each update.
        const ECSResult result = std::exchange(g_Self->kCrossServerHandler->showResult, ECSResult::None);
        if (result != ECSResult::None) showCSResultWnd(result);
    }

private:
    /// The season has ended, and the next one begins there.
    void goToHall() {
        hide();
        showCSWarHallWnd();
    }

    void build() override {
        for (int number = 1; number <= kPlaces; ++number) {
            // Held by pointer because the tap handlers of a place keep its address, which must not
            // change as the vector grows.
            places_.push_back(std::make_unique<qyCSLadderHero>(part(fmt::format("place.{}", number))));
            places_.back()->root().setVisible(false);
        }
        // Remembers where the layout puts the three best. showPage works from these heights and
        // never from the current ones.
        for (std::size_t place = 0; place < std::size(kSteps); ++place)
            heights_.push_back(places_[place]->root().position().y);
        // Read before any slide, as the fixed point from which slidePanel reckons.
        panelPlace_ = part("panel").position();

        on(Event_Update_Formation, [this] { showLineUp(); });
        on(Event_Update_CrossServerDetail, [this] { refresh(); });
        // The battle takes over the screen, and its way back opens this window again.
        on(Event_CSFightStart_Ack, [this] { hide(); });

        onTap("btnLeft", [this] { leaf(-1); });
        onTap("btnRight", [this] { leaf(1); });
        onTap("btnOpen", [this] { slidePanel(!isPanelShown_); });
        // What forbids a reset, and the question before it, come from the terms at the end.
        onTapSend(part<Button>("btnReset"), [] { return request::WS_CrossServer_LadderNumReset(); });
        onTap("btnSelf", [] { showCSPlayerWnd(); });
        onTap("btnFormation", [] { showFormationWnd(); });
        onTap("btnRules", [] { showCSRuleWnd(ECSRuleTab::Ladder); });
        onTap("btnLog", [] { ask::WS_CrossServer_GetLogData_Req(ECrossServerLogType::Ladder); });
        onTap("btnFame", [] { showCSWorshipWnd(); });
        redDot("btnFame", mayWorshipContest);
        onTap("btnRankAward", [] { showRankAwardWnd(ERankAwardType::Crossserver); });
    }

    // Each showing begins with the panel out, even if it was folded when the window was left.
    void onShown() override { slidePanel(true); }

    // --- the ladder ---------------------------------------------------------------------------------------

    void showPage() {
        // Page 3 begins at (3 - 1) * 10 + 1 = 21 and reads "21-30".
        const int first = (page_ - 1) * kPlaces + 1;
        setText("lbRange", fmt::format("{}-{}", first, first + kPlaces - 1));
        setPicture("spLadder", page_ == 1 ? "image/crossserver/crossserver_bg.jpg"
                                          : "image/crossserver/crossserver_bg1.jpg");
        for (std::size_t place = 0; place < heights_.size(); ++place) {
            Node& root = places_[place]->root();
            // The first page keeps the layout's steps and the others take them away: the second
            // place goes down by 115. Since this starts from the stored height, leafing to and fro
            // doesn't add up.
            root.setPosition(root.position().x, heights_[place] - (page_ == 1 ? 0 : kSteps[place]));
        }
        const auto& ladder = contest().crossServerLadderList.LadderList;
        if (!ladder) return;
        // All places hide first, so that a last page with few entries shows nobody from the page
        // before.
        for (const auto& place : places_) place->root().setVisible(false);
        for (const Contestant& contestant : *ladder) {
            // The rank decides the place, not the position in the list: on page 3, rank 23 gives
            // 23 - 21 = 2, the third place. Ranks of other pages fall outside 0 to 9 and are
            // skipped.
            const int place = contestant.Rank - first;
            if (place < 0 || place >= kPlaces) continue;
            places_[static_cast<std::size_t>(place)]->refresh(contestant, page_ == 1 && place < 3);
            places_[static_cast<std::size_t>(place)]->root().setVisible(true);
        }
    }

    void leaf(int by) {
        const auto& ladder = contest().crossServerLadderList.LadderList;
        const int entries = ladder ? static_cast<int>(ladder->size()) : 0;
        // Rounds up: 23 entries give (23 + 9) / 10 = 3 pages, and an empty ladder gives none.
        const int pages = (entries + kPlaces - 1) / kPlaces;
        // Only leafing forward is held to the number of pages. Should the ladder shrink while a
        // late page is open, the player can still leaf back.
        if (page_ + by < 1 || (by > 0 && page_ + by > pages)) return;
        page_ += by;
        showPage();
    }

    // --- the player ---------------------------------------------------------------------------------------

    void showOwnState(const CrossServerDetail& detail) {
        const auto& own = detail.SelfBaseInfo;
        const int rank = detail.SelfAchieveInfo.LadderRank;
        setText("lbFights", fmt::format("{}/{}", own.LadderNum, own.LadderMaxNum));
        // Rank 0 means no place on the ladder, so words take the place of the digits.
        setShown("dgRank", rank != 0);
        setShown("lbNoRank", rank == 0);
        setDigits("dgRank", rank);
        setPicture("spHero", qyIconHelper::getHeroCardIconPath(g_GameData.BaseInfo.HeadId));

        auto& coolDown = qyTimeLabel::create(part("lbCoolDown"));
        const double left = secondsUntil(own.LadderFightTm);
        // With no fights left the text is empty, so that the end of the cool-down doesn't promise
        // a fight.
        const std::string mayFight = own.LadderNum > 0 ? getStringTable(MayFight) : "";
        // Set before the start, so that a running label can change to it at the end. Without a
        // cool-down the same text is shown at once.
        coolDown.setEndText(mayFight);
        left > 0 ? coolDown.start(left) : coolDown.setSpecialString(mayFight);
    }

    void showLineUp() {
        fillPlaces<qyItem>("hero.", g_Self->kFormation->getWorkingHeroIds(), [](qyItem& icon, int hero) {
            // Each working hero is taken to be in HeroList, as the result of find is used
            // directly; the two must be kept in step.
            icon.refreshHero(g_GameData.HeroList.find(hero)->HeroBaseInfo);
        });
        // No record for the current god gives null: the icon hides and its picture is left alone.
        const qyGodBaseRecord* god = g_GodBaseTable.getRecord(g_GameData.GodInfo.GodId);
        setShown("god", god != nullptr);
        if (god) setPicture("spGod", god->iconPath);
        setDigits("dgGodLevel", g_GameData.GodInfo.Level);
        setDigits("dgPower", g_Self->kFormation->getCombatPower());
    }

    // --- the panel and the season -------------------------------------------------------------------------

    void slidePanel(bool isShown) {
        // Changes at once and not after the slide, so that a tap in the middle of a slide turns
        // the panel round.
        isPanelShown_ = isShown;
        Node& panel = part("panel");
        // Folded, the panel moves aside by the width of its content, and whatever is wider than
        // that stays in reach.
        const float away = isShown ? 0 : part("content").contentSize().width;
        // A slide still under way is stopped, or two would pull at the panel. The new target is
        // reckoned from panelPlace_, so a broken-off slide leaves no offset behind.
        panel.stopActions();
        panel.run(sequence(moveTo(kSlide, panelPlace_ + Vec2{away, 0}), call([this, isShown] {
                               part<Button>("btnOpen").setTitle(
                                   getStringTable(isShown ? texts::Fold : Unfold));
                           })));
    }

    void onSecond() override {
        // Comes before the question, so that the label already says the season is over while the
        // answer is on its way.
        showTimes();
        if (contest().isSeasonOpen())
            askWhenOver(contest().season()->EndTm, MSG_ID::WS_CrossServer_GetData_Req);
    }

    void showTimes() {
        if (!contest().isSeasonOpen()) return;
        // Rounded up, so that 0.4 seconds still count as 1 and the season is called over only when
        // its end has been reached.
        const double left = std::ceil(secondsUntil(contest().season()->EndTm));
        // More than a day left is told as an expiry time, exactly a day or less as the time left,
        // and zero or less as over.
        setText("lbSeason", left > kDay ? formatText(texts::SeasonEndsIn, qyUtil::getExpireTime(left))
                            : left > 0  ? formatText(SeasonEndsIn, qyUtil::timeLeftText(left))
                                        : getStringTable(texts::SeasonIsOver));
    }

    std::vector<std::unique_ptr<qyCSLadderHero>> places_;
    /// Of the three best.
    std::vector<float> heights_;
    Vec2 panelPlace_;
    bool isPanelShown_ = true;
    // Counted from 1. A refresh leaves it alone, so new data doesn't throw the player back to the
    // first page.
    int page_ = 1;
};

const RegisterWnd<qyCSLadderWnd> registered(showCSLadderWnd);

// Read anew at each question, because a reset changes the own counts and the VIP level may rise in
// between.
OnceMore moreFights(const Value&) {
    return moreLadderFights(contest().detail().SelfBaseInfo, g_Self->getVipLevel());
}
// Refuses a reset that would bring nothing: 5 of 5 fights give FightsAreFull, while 4 of 5 raise
// no objection.
std::string fightsAtHand(const Value&) {
    const auto own = contest().detail().SelfBaseInfo;
    return tellIf(own.LadderNum >= own.LadderMaxNum, FightsAreFull);
}
const AskFirst terms = {{MSG_ID::WS_CrossServer_LadderNumReset_Req,
                         onceMore(moreFights, texts::AskToReset, texts::NoResetsLeft, fightsAtHand)}};

}  // namespace
