#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Announces the race up the ladder.
class qyShowLadderUpWnd : public qyBaseWnd {
public:
    qyShowLadderUpWnd() : qyBaseWnd("crossserver/ladder_up") {}

    void refresh() { layout()->play("appear", root()); }
};

const RegisterWnd<qyShowLadderUpWnd> registered(showLadderUpWnd);

}  // namespace
