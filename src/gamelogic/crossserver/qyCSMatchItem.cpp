/*
 * Handles a card that turns over to show an opponent. A tap means one of two things, depending on
 * contestant_: without an opponent it calls the function given by the owner, with one it asks
 * whether to fight.
 */
#include "gamelogic/crossserver/qyCSMatchItem.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/Action.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamelogic/crossserver/contestant.h"
#include "protocol/crossserver/Messages.h"

using namespace engine;

namespace {

constexpr double kHalfATurn = 0.5;

}  // namespace

qyCSMatchItem::qyCSMatchItem(Node& card, std::function<void()> ask) : Parts(card) {
    onTap("btnFight", [this, ask = std::move(ask)] { contestant_ ? onFight() : ask(); });
}

void qyCSMatchItem::refresh(const std::optional<Contestant>& contestant) {
    contestant_ = contestant;
    Node& turning = part("turning");
    // A turn still running from an earlier refresh would otherwise reach showFace(), which needs
    // contestant_ to hold somebody.
    turning.stopActions();
    // A turn stopped halfway leaves the card narrowed.
    turning.setScale(1);
    setPicture("spCard", "image/crossserver/crossserver_matchitem.png");
    setShown("player", false);
    if (!contestant_) return;
    turning.run(sequence(scaleTo(kHalfATurn, 0, 1), call([this] { showFace(); }), scaleTo(kHalfATurn, 1, 1)));
}

void qyCSMatchItem::showFace() {
    setPicture("spCard", "image/arena/arena_cellbg.png");
    setShown("player", true);
    showContestant(part("player"), *contestant_);
}

void qyCSMatchItem::onFight() const {
    if (!contestant_->PlayerBaseInfo) return;
    const PlayerInfo& player = *contestant_->PlayerBaseInfo;
    // The answer comes later, when contestant_ may have changed, so the lambda keeps its own copy
    // of the player.
    g_MessageBox.showYesNo(formatText(texts::AskToChallenge, player.RoleName), [player] {
        ask::WS_CrossServer_CombatFightStart_Req(player.PlayerId, player.ServerId);
    });
}
