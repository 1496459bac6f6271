/*
 * Shows the single award of a draw together with the offer of another, and enables the bar's
 * buttons again when it closes.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/DrawOffer.h"
#include "gamelogic/tavern/Openers.h"

namespace {

/// What a single draw brought when it was no hero.
class qyPubGetItemWnd : public qyBaseWnd {
public:
    qyPubGetItemWnd() : qyBaseWnd("tavern/got_item") {}

    void refresh(Award award) {
        g_Audio.playSound(AudioDefine::UI_ITEM_GET);
        part<qyItem>("icon").refreshAward(award);
        DrawOffer::afterOne().show(*this);
        // Marks the single draw as dealt with, so that `takeSingleDraw` doesn't offer it again
        // with a hero who comes from elsewhere.
        g_Self->kPubHandler->lastbarCount = 10;
    }

private:
    void build() override { DrawOffer::bindAfterOne(*this); }

    void onHidden() override { setBarButtonEnabled(true); }
};

const RegisterWnd<qyPubGetItemWnd> registered(showPubGetItemWnd);

}  // namespace
