#include "gamelogic/mine/qyMineCrossPlayerInfo.h"

#include "base/text/TimeText.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/mine/qyMineCrossDefine.h"

using namespace qyMineCrossDefine;

namespace {

double secondsUntil(std::int64_t time) { return std::max(static_cast<double>(time) - serverNow(), 0.0); }

}  // namespace

qyMineCrossPlayerInfo::qyMineCrossPlayerInfo(Node& place) : Parts(place) {
    part("fight").addChild(createMindeNodeEffect(EFFECT_TYPE::E_FIGHT));
    part("protection").addChild(createMindeNodeEffect(EFFECT_TYPE::E_PRETECT));
    refresh(nullptr);
}

void qyMineCrossPlayerInfo::refresh(const MinePointDetail::Slot* slot) {
    slot_ = slot ? *slot : MinePointDetail::Slot{};
    setShown("holder", slot_.isHeld());
    setShown("nobody", !slot_.isHeld());
    showPlayer(part("holder"), slot_.PlayerBaseInfo);
    updateState();
}

double qyMineCrossPlayerInfo::protectionLeft() const { return secondsUntil(slot_.OccupyProtectTm); }
double qyMineCrossPlayerInfo::fightLeft() const { return secondsUntil(slot_.FightingTm); }

bool qyMineCrossPlayerInfo::canBeFought() const {
    return slot_.isHeld() && protectionLeft() <= 0 && fightLeft() <= 0;
}

void qyMineCrossPlayerInfo::updateState() {
    const bool isFought = fightLeft() > 0;
    // At home the button tells it.
    const bool isProtected = !isFought && !g_Self->kMineCrossHandler->isAtHome() && protectionLeft() > 0;
    setShown("fight", isFought);
    setShown("protection", isProtected);
    setShown("lbProtect", isProtected);
    setText("lbProtect", qyUtil::SprintfMMSS(protectionLeft()));
}
