/*
 * Lists the awards it is given as icons in a window on the top layer, and plays the award sound at
 * each refresh. Registering it ties the class to its opener.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Any number of awards, until the player closes it.
class qyAwardMuchWnd : public qyBaseWnd {
public:
    qyAwardMuchWnd() : qyBaseWnd("common/award_much") { setZOrder(ZORDER_TOP); }

    void refresh(std::vector<Award> awards) {
        list().fill(awards, [](Row& row, const Award& award) {
            // The icons leave out the names.
            row.part<qyItem>("icon").refreshAward(award, {.name = false});
        });
        g_Audio.playSound(AudioDefine::UI_AWARD);
    }
};

const RegisterWnd<qyAwardMuchWnd> registered(showAwardMuchWnd);

}  // namespace
