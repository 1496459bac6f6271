#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// For whom the game is suited.
class qyAgePopWnd : public qyBaseWnd {
public:
    qyAgePopWnd() : qyBaseWnd("login/agepop") {}

protected:
    void onShown() override { part<ScrollView>("scroll").scrollToTop(); }
};

const RegisterWnd<qyAgePopWnd> registered(showAgePop);

}  // namespace
