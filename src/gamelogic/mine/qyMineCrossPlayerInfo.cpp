/*
 * Shows one place of a point from a copy of its slot. refresh takes a new slot and updateState
 * works out the marks for fight and protection from its times, so it can be repeated without news
 * from the server.
 */
#include "gamelogic/mine/qyMineCrossPlayerInfo.h"

#include "base/text/TimeText.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/mine/qyMineCrossDefine.h"

using namespace qyMineCrossDefine;

qyMineCrossPlayerInfo::qyMineCrossPlayerInfo(Node& place) : Parts(place) {
    part("fight").addChild(createMindeNodeEffect(EFFECT_TYPE::E_FIGHT));
    part("protection").addChild(createMindeNodeEffect(EFFECT_TYPE::E_PRETECT));
    refresh(nullptr);
}

void qyMineCrossPlayerInfo::refresh(const MinePointDetail::Slot* slot) {
    // Null becomes an empty slot, so slot() can be read at any time and the caller's pointer isn't
    // kept.
    slot_ = slot ? *slot : MinePointDetail::Slot{};
    setShown("holder", slot_.isHeld());
    setShown("nobody", !slot_.isHeld());
    showPlayer(part("holder"), slot_.PlayerBaseInfo);
    updateState();
}

double qyMineCrossPlayerInfo::protectionLeft() const {
    // Never negative: a time that has passed gives 0.
    return std::max(secondsUntil(slot_.OccupyProtectTm), 0.0);
}
double qyMineCrossPlayerInfo::fightLeft() const { return std::max(secondsUntil(slot_.FightingTm), 0.0); }

bool qyMineCrossPlayerInfo::canBeFought() const {
    return slot_.isHeld() && protectionLeft() <= 0 && fightLeft() <= 0;
}

void qyMineCrossPlayerInfo::updateState() {
    // A fight hides the protection, so the two marks are never shown together.
    const bool isFought = fightLeft() > 0;
    // At home the button tells it.
    const bool isProtected = !isFought && !g_Self->kMineCrossHandler->isAtHome() && protectionLeft() > 0;
    setShown("fight", isFought);
    setShown("protection", isProtected);
    setShown("lbProtect", isProtected);
    setText("lbProtect", qyUtil::SprintfMMSS(protectionLeft()));
}
