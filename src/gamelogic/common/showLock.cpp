#include "gamelogic/common/showLock.h"

#include "gamecore/player/city/qyFunHelper.h"

void showLock(Parts card, EFuncType function) {
    const std::string lock = qyFunHelper::lockOf(function);
    card.part("spPicture").setGrey(!lock.empty());
    card.setShown("lock", !lock.empty());
    card.setText("lbLock", lock);
}
