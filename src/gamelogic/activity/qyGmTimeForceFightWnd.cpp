/*
 * Shows the field before the boss, with the player, the boss and a crowd of possible allies, and
 * plays the party's march into battle. The fight button opens the team window, whose choice comes
 * back through goToFight; the server is asked for the battle only when the player's figure
 * arrives. One counter of seconds since departure decides whether the window is locked, which in
 * turn governs the buttons, closing and redrawing the crowd. The window hides once the battle is
 * ready, and otherwise unlocks by itself. At the end, the purchase of further fights gets its
 * question beforehand.
 */
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/serverWords.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/activity/qyGmTimeForceHero.h"
#include "gamelogic/activity/timeForceAllies.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onceMore.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/activity/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/records/OfficeInfo.h"

namespace {

using namespace qyGameEvent;

constexpr Vec2 kPlayerPlace{-50, 250}, kBossPlace{320, 230};
/// Where the crowd stands, so far apart that every name can be read. Two places stay free to walk to.
constexpr Vec2 kPlaces[] = {{-465, 60},  {-135, 60},  {-630, 60},  {-300, 60},  {-547, 170},
                            {-217, 170}, {-382, 170}, {-465, 280}, {-630, 280}, {-300, 280},
                            {-547, 390}, {-217, 390}, {-382, 390}};
// Thirteen places less two make eleven figures, so wander finds a free place even when the whole
// crowd is visible.
constexpr std::size_t kCrowd = std::size(kPlaces) - 2;
/// Seconds
constexpr double kMarch = 4, kWalk = 4;
/// What is left of the party's distances when it reaches the boss, so that their names never meet.
constexpr float kClosingUp = 0.6F;
// The march takes 4 of the 10 locked seconds, which leaves about 6 for the battle to begin. A
// stroll of 4 seconds is over before the next one starts after 5, so that strollers don't head for
// the same place.
constexpr int kLocked = 10, kBetweenWalks = 5;

qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

// showPlayer colours the name by OfficeQuality, so it is added here from the office record once
// that has been told.
Value ownCard() {
    Value card = toValue(g_GameData.BaseInfo);
    if (const auto office = ifTold<OfficeInfo>()) card.set("OfficeQuality", office->OfficeQuality);
    return card;
}

/// Friends, and then the members of the legion who are none.
std::vector<Ally> companions() {
    std::vector<Ally> people = friendlyAllies();
    // The search covers everybody added so far, so an id that is both friend and member appears
    // once, as the friend.
    for (const Ally& member : legionAllies())
        if (!std::ranges::count(people, member.id(), &Ally::id)) people.push_back(member);
    return people;
}

/// The field before the operators' boss, where friends and members of the legion wait to be taken along.
class qyGmTimeForceFightWnd : public qyBaseWnd {
public:
    qyGmTimeForceFightWnd() : qyBaseWnd("activity/time_force") {}

    void refresh(const Value& force) {
        force_ = readAs<TimeForce>(force);
        showForce();
        boss_->showBoss(force_.BossId);
        player_->showPlayer(ownCard());
        // Starting at the full count means unlocked: this puts the player in place, draws the
        // crowd from what is known already and enables the buttons. The answers to the requests
        // below redraw the crowd later.
        setSinceDeparture(kLocked);
        ask::WS_Friends_GetData_Req();
        if (g_Self->kLegionHandler->isInLegion()) ask::WS_Legion_GetMembers_Req();
    }

    /// The party sets out; the battle begins when it has reached the boss.
    void goToFight(const Value& allies) {
        activities().timeForceInfo = force_;
        Value team = Value::list();
        for (const Ally& ally : readAs<std::vector<Ally>>(allies)) {
            team.push(ally.PlayerBaseInfo.PlayerId);
            // march marks each figure as fighting before the next ally is looked up, so two allies
            // never get the same figure.
            qyGmTimeForceHero& figure = figureOf(ally);
            figure.setVisible(true);
            figure.showPlayer(ally.PlayerBaseInfo.told);
            // The ally keeps its side of the player but ends up closer. From {-465, 60}, with the
            // player at {-50, 250}, the offset {-415, -190} shrinks to {-249, -114}, and the goal
            // is {71, 116}.
            const Vec2 besidePlayer = (figure.position() - player_->position()) * kClosingUp;
            march(figure, kBossPlace + besidePlayer);
        }
        // Only the player's march carries the request, so it goes out once however many allies
        // walk along. The list of ids is captured by value because it must outlive this call by
        // the length of the march.
        march(*player_, kBossPlace,
              [this, team] { ask::WS_ActivityGm_ForceFightStart_Req(force_.ActId, team); });
        setSinceDeparture(0);
    }

    /// Nobody leaves a party that has set out.
    void requestClose(CloseReason reason) override {
        if (!isLocked()) qyBaseWnd::requestClose(reason);
    }

private:
    void build() override {
        on(Event_GmActivity_Ack, [this] { refreshEvent(); });
        on(Event_TeamForce, [this] { showCrowd(); });
        on(Event_LegionMemberDetailAck, [this] { showCrowd(); });
        on(Event_LevelBattleReady_Ack, [this] { hide(); });
        onTap("btnRule", [] { showRuleWnd("TimeForce"); });
        onTap("btnAward", [this] { showOnlineAwardWnd(force_.AwardList); });
        onTapSend(part<Button>("btnBuy"),
                  [this] { return request::WS_ActivityGm_ForceBuyFight(force_.ActId); });
        onTapUnless(
            part<Button>("btnFight"), [this] { return inTheWay(); },
            [this] { showGmTimeForceTeamWnd(toValue(force_)); });
        onTap("btnBox", [this] { ask::WS_ActivityGm_ForceGetAward_Req(force_.ActId); });

        Node& field = part("field");
        for (std::size_t number = 0; number < kCrowd; ++number)
            crowd_.push_back(addNew<qyGmTimeForceHero>(field));
        player_ = addNew<qyGmTimeForceHero>(field);
        boss_ = addNew<qyGmTimeForceHero>(field);
        boss_->setPosition(kBossPlace);
    }

    void onHidden() override {
        for (qyGmTimeForceHero* figure : crowd_) figure->free();
        player_->free();
        boss_->free();
    }

    void onSecond() override {
        if (isLocked()) setSinceDeparture(sinceDeparture_ + 1);
        showTimeLeft();
        if (++seconds_ % kBetweenWalks == 0) wander();
        for (qyGmTimeForceHero* figure : crowd_) keepDepth(*figure);
        keepDepth(*player_);
    }

    // --- the boss -----------------------------------------------------------------------------------------

    void refreshEvent() {
        // Looks up this window's own activity by its id. If there is no entry for it, the last
        // known state stays on show.
        const Value& now = activities().getInfoByActId("LimitTimeForce", force_.ActId);
        if (!now.isTable()) return;
        force_ = readAs<TimeForce>(now);
        showForce();
    }

    void showForce() {
        part<Progress>("barLife").setPercent(force_.LeftHpPercent);
        setText("lbLife", formatText(texts::LifeLeft, amountText(force_.LeftHpPercent)));
        setText("lbBoss", headingOf(force_.BossTitle));
        setText("lbFights", formatText(texts::FightsLeftOf, force_.LeftCount, force_.FightLimit));
        boss_->setVisible(!force_.isBeaten());
        setShown("box", force_.isBeaten());
        showTimeLeft();
    }

    void showTimeLeft() { setText("lbTime", gmTimeText(force_.GmBaseInfo, texts::EventEndsIn)); }

    // --- who stands about ---------------------------------------------------------------------------------

    void showCrowd() {
        // A redraw during the march would take away the banners and put the marching figures back
        // in their places. Friends or members told of meanwhile appear when setSinceDeparture
        // unlocks the window and calls this again.
        if (!isShow() || isLocked()) return;
        const std::vector<Ally> people = companions();
        for (std::size_t number = 0; number < crowd_.size(); ++number) {
            qyGmTimeForceHero& figure = *crowd_[number];
            figure.setFighting(false);
            figure.setVisible(number < people.size());
            if (!figure.isVisible()) continue;
            // showPlayer also ends a stroll under way, so the place set next is not overridden by
            // an old movement.
            figure.showPlayer(people[number].PlayerBaseInfo.told);
            figure.setPosition(kPlaces[number]);
            keepDepth(figure);
        }
    }

    /// Whoever stands in the crowd leaves it; somebody else makes room for the others.
    qyGmTimeForceHero& figureOf(const Ally& ally) {
        // The index in companions matches the figure, as in showCrowd. An ally at index 14 has no
        // figure and takes the first one not fighting, say figure 0; if the ally at index 0 comes
        // next, that one finds its figure taken and gets figure 1. The last line needs at least
        // one figure that isn't fighting, which holds for the team window's two allies at most
        // among eleven figures.
        const std::vector<Ally> people = companions();
        const auto place =
            static_cast<std::size_t>(std::ranges::find(people, ally.id(), &Ally::id) - people.begin());
        if (place < crowd_.size() && !crowd_[place]->isFighting()) return *crowd_[place];
        return **std::ranges::find_if_not(crowd_, &qyGmTimeForceHero::isFighting);
    }

    /// One at a time, to where nobody stands.
    void wander() {
        qyGmTimeForceHero& figure = *crowd_[static_cast<std::size_t>(qyUtil::random(0, kCrowd - 1))];
        const auto free = std::ranges::find_if(kPlaces, [this](Vec2 place) {
            return std::ranges::none_of(crowd_, [place](const qyGmTimeForceHero* other) {
                return other->isVisible() && other->position() == place;
            });
        });
        // If the figure drawn is hidden or marching, nobody sets out this time. A visible figure
        // occupies its own place, so it is never sent to where it already stands.
        if (figure.isVisible() && !figure.isFighting() && free != std::end(kPlaces))
            figure.goTo(*free, kWalk);
    }

    /// Whoever stands lower is in front.
    static void keepDepth(Node& figure) { figure.setZOrder(static_cast<int>(-figure.position().y)); }

    // --- from the choice to the battle --------------------------------------------------------------------

    static void march(qyGmTimeForceHero& figure, Vec2 goal, std::function<void()> arrived = {}) {
        // The banner has to come first, because goTo chooses between running and walking by it.
        figure.setFighting(true);
        figure.goTo(goal, kMarch, std::move(arrived));
    }

    bool isLocked() const { return sinceDeparture_ < kLocked; }

    /// A party that was refused comes back after a while.
    void setSinceDeparture(int seconds) {
        // onSecond counts this up while the window is locked: 0 to 9 keep it locked, and 10 sends
        // the player back, clears the banner and redraws the crowd. The counter must be set before
        // showCrowd, which does nothing while locked.
        sinceDeparture_ = seconds;
        if (!isLocked()) {
            player_->setPosition(kPlayerPlace);
            player_->setFighting(false);
            showCrowd();
        }
        for (const char* button : {"btnClose", "btnRule", "btnAward", "btnBuy", "btnFight", "btnBox"})
            part<Button>(button).setEnabled(!isLocked());
    }

    std::string inTheWay() const {
        // The first reason that applies is the one told: the activity itself, then a beaten boss,
        // then no fights left. An empty string means that nothing is in the way.
        if (const std::string reason = gmObstacle(toValue(force_)); !reason.empty()) return reason;
        if (force_.isBeaten()) return getStringTable(texts::BossIsBeaten);
        return tellIf(force_.LeftCount <= 0, texts::NoFightsLeft);
    }

    TimeForce force_;
    std::vector<qyGmTimeForceHero*> crowd_;
    qyGmTimeForceHero* player_ = nullptr;
    qyGmTimeForceHero* boss_ = nullptr;
    int sinceDeparture_ = kLocked;
    int seconds_ = 0;
};

// The second opener is the one the team window calls with the chosen allies.
const RegisterWnd<qyGmTimeForceFightWnd> registered(showGmTimeForceFightWnd, goToTimeForceFight);

// The purchase terms work from the request alone, so they find the activity by the id it carries
// and see its present state rather than a window's copy.
const Value& forceOf(const Value& request) {
    return activities().getInfoByActId("LimitTimeForce", request["ActId"]);
}
OnceMore moreFights(const Value& request) { return moreTimeForceFights(readAs<TimeForce>(forceOf(request))); }
std::string whyNoFight(const Value& request) { return gmObstacle(forceOf(request)); }
const AskFirst terms = {{MSG_ID::WS_ActivityGm_ForceBuyFight_Req,
                         onceMore(moreFights, texts::AskToBuyFight, texts::NoFightsLeft, whyNoFight)}};

}  // namespace
