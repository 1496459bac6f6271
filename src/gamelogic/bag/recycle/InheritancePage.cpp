/*
 * Runs a page on which two sides are chosen and, for a price in diamonds or for nothing, exchange
 * what they have grown. Subclasses know what the sides are, what speaks against the exchange and
 * how to ask the server for it. Nearly every change passes through showSuccess(), which switches
 * between the middle part and the success part and draws both sides anew.
 */
#include "gamelogic/bag/recycle/InheritancePage.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/onTheseTerms.h"
#include "protocol/bag/recycle/RecycleRules.h"

void InheritancePage::build() {
    qyUIEffect::runFadeToAction(partsOf(Left).part("spAdd"), 50, 1);
    qyUIEffect::runFadeToAction(partsOf(Right).part("spAdd"));
    for (const Side side : {Left, Right}) {
        partsOf(side).onTap("btnChoose", [this, side] {
            // Ends the display of an earlier success first, so that isOffered() can hold again for
            // the next pair.
            showSuccess(false);
            choose(side);
        });
    }
    // objection() is both the test and the text to show; 0 lets the tap through.
    onTapUnless(
        part<Button>("btnChuangong"), [this] { return tellIf(objection() != 0, objection()); },
        [this] { onChuangong(); });
    // If another pair was chosen before the answer came, no success is shown for it, but the sides
    // are still redrawn.
    wnd.on(kind_.success, [this] { showSuccess(isForChosen(askedWith())); });
}

void InheritancePage::refresh() {
    needMoney_ = inheritanceCost(g_Self->getVipLevel());
    setShown("price", needMoney_ > 0);
    part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, needMoney_});
    // Before showSuccess(), which draws the sides and would otherwise still show the old pair.
    forgetSides();
    showSuccess(false);
}

void InheritancePage::showSides() {
    for (const Side side : {Left, Right}) {
        Parts parts = partsOf(side);
        const bool isChosen = show(side, parts);
        parts.setShown("chosen", isChosen);
        parts.setShown("spAdd", !isChosen);
    }
}

Parts InheritancePage::partsOf(Side side) { return Parts(part(side == Left ? "left" : "right")); }

void InheritancePage::showGrowth(Parts& parts, std::string_view name, double now, double after) {
    Parts growth(parts.part(name));
    growth.setText("lbNow", numberText(now));
    // A value that stays, such as 7 and 7, shows no arrow and no second number; 7 and 3 show both,
    // the 3 in red.
    for (const char* control : {"arrow", "lbAfter"}) growth.setShown(control, after != now);
    growth.setText("lbAfter", numberText(after));
    growth.part<Label>("lbAfter").setColor(styleColor(after < now ? "red" : "green"));
}

void InheritancePage::showSuccess(bool succeeded) {
    // Stored before the sides are drawn, since isOffered() depends on it.
    succeeded_ = succeeded;
    setShown("middle", !succeeded);
    setShown("success", succeeded);
    showSides();
}

void InheritancePage::onChuangong() {
    if (!canPayOrOffer(inDiamonds(needMoney_))) return;
    constexpr int kForNothing = 23130;
    // request() is called as the question is put, so it describes the pair chosen at that moment.
    g_MessageBox.showYesNo(
        needMoney_ > 0 ? formatText(kind_.question, needMoney_) : getStringTable(kForNothing),
        onTheseTerms(request(), {inDiamonds(needMoney_), {}}));
}
