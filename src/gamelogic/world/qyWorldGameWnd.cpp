/*
 * Plays a hand game with the server: tapping a hand sends it, and the result arrives through the
 * world handler's data. Nothing is decided here. Every update event leads back to showRound, which
 * reads the game of nodeId_ afresh and paints the whole window from it.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"

namespace {

// The ids count up from Invitation, so Draw is 24415 and Leave 24419. Inserting a name in the
// middle shifts those after it.
enum Text { Invitation = 24414, Draw, Won, Lost, TakeAward, Leave };

constexpr int kHands = 3;

std::string pictureOf(EWorldFace hand) {
    return fmt::format("image/world/hand_{}.png", static_cast<int>(hand));
}

/// Rock, paper and scissors against a traveller.
class qyWorldGameWnd : public qyBaseWnd {
public:
    qyWorldGameWnd() : qyBaseWnd("world/finger_game") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        showRound();
    }

private:
    void build() override {
        // Hands count from 1, since a zero face means that none has been played.
        for (int hand = 1; hand <= kHands; ++hand)
            onTap(fmt::format("hand.{}", hand),
                  [this, hand] { ask::WS_WorldSpe_FaceStart_Req(nodeId_, hand); });
        onTap("btnEnd", [this] { ask::WS_WorldSpe_FaceEnd_Req(nodeId_); });
        onWhileShown({qyGameEvent::Event_UpdateFaceInfo, qyGameEvent::Event_UpdateWorldInfo},
                     [this] { showRound(); });
    }

    void showRound() {
        const WorldInfo::FaceGame* game = g_Self->kWorldHandler->getFaceDataById(nodeId_);
        // The game is gone once it has ended, and the window goes with it.
        if (!game) return hide();
        const bool isPlayed = game->Face != EWorldFace{};
        setPicture("spMine", pictureOf(game->Face));
        setPicture("spOther", pictureOf(game->OtherFace));
        // Not having played is tested first, or an undecided game would read as a draw before the
        // first hand.
        setText("lbSay", getStringTable(!isPlayed            ? Invitation
                                        : !game->isDecided() ? Draw
                                        : game->isWon()      ? Won
                                                             : Lost));
        // After a draw the hands stay, so that the player can try again.
        setShown("hands", !game->isDecided());
        setShown("btnEnd", game->isDecided());
        part<Button>("btnEnd").setTitle(getStringTable(game->isWon() ? TakeAward : Leave));
    }

    int nodeId_ = 0;
};

const RegisterWnd<qyWorldGameWnd> registered(showWorldGameWnd);

}  // namespace
