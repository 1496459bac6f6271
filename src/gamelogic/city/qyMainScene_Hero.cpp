/*
 * Shows one walker and plays its walk as a single chain of timed actions. refresh dresses the
 * figure if it holds no player and asks action_ for a route; actionMove then fades it in, walks
 * the legs, fades it out and hides it. Being hidden is what marks it as free for the next walk. A
 * tap asks for the player's data and pauses the chain, until a timer on the model resumes it.
 */
#include "gamelogic/city/qyMainScene_Hero.h"

#include "gamecore/show/qyUIAnimation.h"
#include "protocol/common/Messages.h"

using namespace engine;

namespace {

constexpr Color kFriendColor{255, 251, 147};
constexpr Color kStrangerColor{194, 255, 114};
constexpr double kFadeInSeconds = 1;
constexpr double kSetsOutAfterSeconds = 0.5;
constexpr double kFadeOutSeconds = 0.5;
constexpr double kIndoorsAfterSeconds = 1;
constexpr double kStandSeconds = 5;

}  // namespace

qyMainScene_Hero::qyMainScene_Hero(std::vector<Vec2> doors)
    : Widget("city/city", "stroller"),
      action_(std::move(doors)),
      avatarHero_(addNew<qyUIAnimation>(part("model"))) {
    setVisible(false);
    part<Control>("btnATouch").setMoveTolerance(MOVE_TEST_DELTA);
    onTap("btnATouch", [this] { onAvatarTouch(); });
}

void qyMainScene_Hero::refresh(const StrollingPlayer& player) {
    if (!playerDetail_) dressAs(player);
    // Without a route the avatar stays hidden but keeps its player.
    if (const auto walk = action_.planStroll()) actionMove(*walk);
}

void qyMainScene_Hero::leave() {
    stopActions();
    setVisible(false);
    playerDetail_.reset();
}

void qyMainScene_Hero::dressAs(const StrollingPlayer& player) {
    playerDetail_ = player;
    setText("lbName", player.player.RoleName);
    part("lbName").setColor(player.isFriend() ? kFriendColor : kStrangerColor);
    avatarHero_->refreshHeroTemplateId(player.player.HeadId);
}

void qyMainScene_Hero::actionMove(const Walk& walk) {
    // Steps left from an earlier walk would otherwise move the node alongside the new ones.
    stopActions();
    setPosition(walk.start);
    setVisible(true);
    setShown("plate", false);
    avatarHero_->setAnimation("move", true);
    part("figure").setOpacity(0);
    part("figure").run(fadeIn(kFadeInSeconds));

    Steps way = steps(wait(kSetsOutAfterSeconds));
    for (const Walk::Leg& leg : walk.legs) {
        // In the doors it would lie on the building's sign.
        const bool isOnStreet = &leg != &walk.legs.front() && &leg != &walk.legs.back();
        way.push_back(call([this, isOnStreet] { setShown("plate", isOnStreet); }));
        // The leg is captured by value, because the walk is a local of refresh and is gone by the
        // time this step runs.
        way.push_back(call([this, leg] { avatarHero_->setMirrored(leg.leadsRight); }));
        way.push_back(moveTo(leg.seconds, leg.end));
    }
    // The fade runs on the figure, so the chain does not wait for it. The one-second wait that
    // follows covers the half second of fading before the node is hidden.
    way.push_back(call([this] { part("figure").run(fadeOut(kFadeOutSeconds)); }));
    way.push_back(sequence(wait(kIndoorsAfterSeconds), hideNode()));
    run(sequence(std::move(way)));
}

void qyMainScene_Hero::onAvatarTouch() {
    if (!playerDetail_) return;
    const StrollingPlayer& player = *playerDetail_;
    ask::WS_Player_Formation_Req(player.id(), player.heroType);
    standStill();
}

/// The model counts the seconds, since no time passes for a paused node.
void qyMainScene_Hero::standStill() {
    pause();
    avatarHero_->setAnimation("idle", true);
    // A second tap while standing drops the first timer, so the five seconds start anew; otherwise
    // the older timer would end the stop early.
    avatarHero_->stopActions();
    avatarHero_->run(sequence(wait(kStandSeconds), call([this] {
                                  resume();
                                  avatarHero_->setAnimation("move", true);
                              })));
}
