/*
 * Places the player and the opponent on a layer of the tower and moves the player up to the next
 * one. The positions come from side_, which enter and climbTo set by whether the layer is odd or
 * even, so one of them has to run for a layer before its opponent or stop sign is placed. Both
 * first stop the actions of player and storeys, so that an earlier walk cannot pull them away
 * again.
 */
#include "gamelogic/tower/TowerScene.h"

#include "gamecore/GameData.h"
#include "gamelogic/common/qyHeroAvatar.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroTable.h"

using namespace engine;

/// Figures look to the left by nature.
struct TowerScene::Side {
    Vec2 player;
    // A player on the left has to be mirrored to face an opponent on the right.
    bool isPlayerMirrored;
    Vec2 opponent;
    /// Where the storeys stand, and whence the player comes up to this side.
    float storeys;
    Vec2 entrance;
    /// Where the storeys stand when the player has just come up: a whole turn of the stairs further down.
    float climbed;

    static const Side& of(int layer);
};

namespace {

constexpr float kMiddle = 740;
constexpr double kSecondsOut = 0.8, kSecondsIn = 0.2, kSecondsToOpponent = 0.4;

}  // namespace

const TowerScene::Side& TowerScene::Side::of(int layer) {
    // Going up to an odd layer, the storeys slide from 0 to -370 and then jump to 335, which is
    // 705 higher and one whole turn. Going up to an even one they slide from 335 to 0 and need no
    // jump.
    static const Side odd{{300, 150}, true, {1100, 150}, 335, {-250, 100}, -370};
    static const Side even{{1100, 150}, false, {300, 150}, 0, {1600, 100}, 0};
    return layer % 2 ? odd : even;
}

TowerScene::TowerScene(Parts& wnd)
    : wnd_(wnd),
      side_(&Side::of(1)),
      storeys_(wnd.part("storeys")),
      player_(wnd.part("player")),
      figure_(*addNew<qyHeroAvatar>(player_)),
      opponent_(*addNew<qyHeroAvatar>(wnd.part("opponentFigure"))) {}

void TowerScene::stop() {
    storeys_.stopActions();
    player_.stopActions();
}

void TowerScene::enter(int layer) {
    stop();
    side_ = &Side::of(layer);
    storeys_.setPosition(kMiddle, side_->storeys);
    player_.setPosition(side_->player);
    player_.setMirrored(side_->isPlayerMirrored);
    figure_.refreshAvatar(g_GameData.BaseInfo.HeadId);
    wnd_.setShown("stopSign", false);
}

void TowerScene::placeOpponent(int heroId, bool isBeaten) {
    const qyHeroRecord& hero = g_HeroTable.getOrEmpty(heroId);
    opponent_.refresh(heroId);
    if (isBeaten) opponent_.body().setAnimation("die", false);
    opponent_.setMirrored(!side_->isPlayerMirrored);
    wnd_.part("opponent").setPosition(side_->opponent);
    // The offset is scaled with the body, so that the label stays over the head of a smaller or
    // larger figure: 200 at a scale of 0.5 lifts it by 100.
    const double height = g_AvatarTable.getOrEmpty(hero.avatarId).hudOffsetY() * opponent_.body().scaleY();
    wnd_.part("opponentInfo").setPosition(side_->opponent + Vec2{0, static_cast<float>(height)});
}

void TowerScene::walkToOpponent(std::function<void()> then) {
    // The walk ends 100 short of the opponent, on the player's side. On an odd layer that is 1100
    // - 100 = 1000, on an even one 300 + 100 = 400.
    const float before = side_->isPlayerMirrored ? -100 : 100;
    figure_.playMoveAnimation();
    player_.run(
        sequence(moveTo(kSecondsToOpponent, side_->opponent + Vec2{before, -20}), call(std::move(then))));
}

void TowerScene::climbTo(int layer, std::function<void()> then) {
    stop();
    // The new side is set before the walk, as the way out already leads to its entrance. From
    // layer 1 to 2 the player goes from 300 out to 1600, turns round there and comes back in to
    // 1100.
    side_ = &Side::of(layer);
    figure_.playMoveAnimation();
    player_.run(sequence(moveTo(kSecondsOut, side_->entrance),
                         call([this] { player_.setMirrored(side_->isPlayerMirrored); }),
                         moveTo(kSecondsIn, side_->player), call([this, then = std::move(then)] {
                             figure_.playIdleAnimation();
                             then();
                         })));
    // The storeys take 0.8 + 0.2 = 1 second, as long as the player's two walks together, so both
    // arrive at the same time.
    storeys_.run(sequence(moveTo(kSecondsOut + kSecondsIn, {kMiddle, side_->climbed}),
                          call([this] { storeys_.setPosition(kMiddle, side_->storeys); })));
}

void TowerScene::showStopSign() {
    // The sign stands beyond the opponent, as seen from the player: at 1290 on an odd layer, at
    // 110 on an even one.
    const float beside = side_->isPlayerMirrored ? 190 : -190;
    wnd_.part("stopSign").setPosition(side_->opponent + Vec2{beside, 100});
    wnd_.setShown("stopSign", true);
}
