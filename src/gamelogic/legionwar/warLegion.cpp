/*
 * Fills a layout row with a legion of the war, the name of the own legion in green and that of
 * another in white. The name step can also be used alone.
 */
#include "gamelogic/legionwar/warLegion.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "tables/common/qyIconHelper.h"

void showLegionName(Parts& row, const WarLegion& legion) {
    const bool isOwn = legion.LegionId == g_Self->kLegionHandler->info().LegionId;
    row.setText("lbName", legion.LegionName);
    row.part("lbName").setColor(styleColor(isOwn ? "green" : "white"));
}

void showWarLegion(Parts& row, const WarLegion& legion, int side) {
    // Any side other than 1 gets the blue ground.
    row.setPicture("spGround",
                   side == 1 ? "image/legionwar/war_resultRed.png" : "image/legionwar/war_resultBlue.png");
    row.setPicture("spIcon", qyIconHelper::getLegionIconPath(legion.IconId));
    showLegionName(row, legion);
    qyLegionHelp::setLegionLvTexture(row.part<Label>("lbLevel"), legion.Level);
    row.setDigits("dgPower", legion.FV);
    // A negative LegionDKP hides the merit, while 0 is still shown.
    row.setShown("lbMerit", legion.LegionDKP >= 0);
    row.setText("lbMerit", getStringTable(texts::Merit) + "：" + amountText(legion.LegionDKP));
}
