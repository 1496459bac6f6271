/*
 * Drives the window from which the tower and the expedition are entered. A table holds for each
 * button the function that may lock it, what a tap opens and what lights its red dot. build()
 * wires taps and dots from it, refresh() brings the locks up to date.
 */
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/Openers.h"

namespace {

struct Mountain {
    const char* button;
    EFuncType function;
    void (*enter)();
    bool (*hasNews)();
};
// These lambdas capture nothing, which lets them become the plain function pointers of Mountain.
// g_Self is read when they are called, not when the table is made.
constexpr Mountain kMountains[] = {
    {"btnTower", EFuncType::Pata, [] { openPata(); }, [] { return g_Self->kPataHandler->hasNews(); }},
    {"btnExpedition", EFuncType::Bgz, [] { openYuanzheng(); },
     [] { return g_Self->kYuanzhengHandler->hasNews(); }},
};

/// Where the city's mountain leads: up the tower, or out on the expedition.
class qyShenShanListWnd : public qyBaseWnd {
public:
    qyShenShanListWnd() : qyBaseWnd("tower/mountains") {}

    void refresh() {
        for (const Mountain& mountain : kMountains) showLock(Parts(part(mountain.button)), mountain.function);
    }

private:
    void build() override {
        for (const Mountain& mountain : kMountains) {
            onTap(mountain.button, mountain.enter);
            redDot(mountain.button, mountain.hasNews);
        }
    }
};

const RegisterWnd<qyShenShanListWnd> registered(showShenShanListWnd);

}  // namespace
