/*
 * Picks the picture for an award and lays a round mask over whatever isn't money.
 */
#include "gamelogic/common/smallIcon.h"

#include "gamelogic/common/MoneyKind.h"
#include "tables/common/qyIconHelper.h"

void showSmallIcon(Sprite& icon, const Award& award) {
    const bool isMoney = findMoneyKind(award.awardType);
    // An award equal to a default one is sorted out first, so neither the money table nor the
    // award is asked for a path.
    const std::string picture = award == Award{} ? ""
                                : isMoney        ? qyIconHelper::getMoneyPanelIconPath(award.awardType).icon
                                                 : award.icon();
    icon.setPicture(picture);
    icon.setMask(isMoney ? "" : "image/icon/round_mask.png");
}
