/*
 * Offers the contests against other servers, driven by one table whose rows join a button, the
 * function that locks it, the type behind its red dot and the link it follows. build wires the
 * buttons, and refresh redraws their locks.
 */
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"

namespace {

/// What can be played against other servers.
class qyCrossServerListWnd : public qyBaseWnd {
public:
    qyCrossServerListWnd() : qyBaseWnd("crossserver/list") {}

    void refresh() {
        for (const Feature& feature : kFeatures) showLock(Parts(part(feature.button)), feature.function);
    }

private:
    struct Feature {
        const char* button;
        EFuncType function;
        ECSType visit;
        const char* link;
    };
    // The button names have to match nodes of the layout, as both build and refresh look them up
    // there.
    static constexpr Feature kFeatures[] = {
        {"btnContest", EFuncType::CrossServer, ECSType::Crossserver, "kuafuzhan"},
        {"btnMineWar", EFuncType::MineWar, ECSType::Minecross, "minecross"},
    };

    void build() override {
        // The lambdas keep references into kFeatures, which stay valid because the array is
        // static.
        for (const Feature& feature : kFeatures) {
            redDot(feature.button, [&feature] {
                // The lock is checked without a tip, since nobody has tapped; a locked feature
                // shows no dot, whatever the handler reports.
                return !qyFunHelper::isLockNoTip(feature.function) &&
                       g_Self->kSetHandler->getCSFirstRedType(feature.visit);
            });
            // The link tells what opens a locked feature.
            onTap(feature.button, [this, &feature] {
                hide();
                qyLinkHelper::execLink(feature.link);
            });
        }
    }
};

const RegisterWnd<qyCrossServerListWnd> registered(showCrossServerList);

}  // namespace
