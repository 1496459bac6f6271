#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The choice between the handbooks. That of fashions doesn't exist, so its button only closes the menu.
class qyHandBookListWnd : public qyBaseWnd {
public:
    qyHandBookListWnd() : qyBaseWnd("hero/handbook_menu") {}

private:
    void build() override {
        onTap("btnFashion", [this] { hide(); });
        onTap("btnHero", [this] {
            hide();
            showHeroHandbookWnd();
        });
    }
};

const RegisterWnd<qyHandBookListWnd> registered(showHandBookListWnd);

}  // namespace
