/*
 * Shows the legion's blessings as cards and sells them for diamonds. The cards are drawn from the
 * handler's stored detail, first on opening and again whenever an event reports new data. Tapping
 * a card's button runs through the checks in buy and ends in a question to the player, whose
 * consent leads to the request. Whether a blessing is active is worked out from the server's time
 * at each drawing.
 */
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/legion/qyLegionBlessTable.h"

namespace {

enum Text {
    AtItsHeight = 10226,
    Bless = 10727,
    Raise = 10728,
    Life = 11153,
    AskPrice = 11154,
    Title = 11447,
    Gives = 26353,
    RaisesTo = 26354
};

using Blessing = LegionDetail::Blessing;

// The level counts only while the blessing runs. Example: level 5 of 5 is at its height while
// active, but once expired it can be bought again.
bool isAtItsHeight(const Blessing& blessing) {
    return blessing.isActive(serverNow()) && blessing.Level >= blessing.MaxLevel;
}
bool needsMoreVip(const Blessing& blessing) { return blessing.VipLevel > g_Self->getVipLevel(); }

// Checks rank, then level, then diamonds, and stops at the first that fails, so the price question
// only appears for a purchase that can go through as far as is known here.
void buy(const Blessing& blessing) {
    if (needsMoreVip(blessing)) return g_Bubble.bubbleInfo(texts::NeedsVip, blessing.VipLevel);
    if (isAtItsHeight(blessing)) return g_Bubble.bubbleInfo(AtItsHeight);
    if (!canPayOrOffer(inDiamonds(blessing.Cost))) return;
    // Hit points get a text of their own in the question; other attributes use their usual name.
    const std::string& name =
        blessing.AttrType == EAttrType::HP ? getStringTable(Life) : getItemPropStr(blessing.AttrType);
    g_MessageBox.showYesNo(formatText(AskPrice, blessing.Cost, name),
                           onTheseTerms(request::WS_LegionGame_BuyBless(blessing.AttrType)));
}

// Rounding is needed because a cast cuts off: 100 * 0.29 comes out just below 29 and would be
// shown as 28.
int inPercent(double share) { return static_cast<int>(std::round(100 * share)); }

/// What it gives, and what the next payment makes of it.
void showGains(Row& card, const Blessing& blessing) {
    const bool isActive = blessing.isActive(serverNow());
    const std::string& attribute = getItemPropStr(blessing.AttrType);
    // An active blessing of level 3 looks up row 4. An inactive one looks up row 1, whatever level
    // it still carries, as it starts afresh. At the highest level the row found doesn't matter,
    // because lbNext is hidden then.
    const qyLegionBlessRecord& next = g_LegionBlessTable.getOrEmpty(isActive ? blessing.Level + 1 : 1);
    const int share = inPercent(next.addition);
    // While active, the card shows the Addition the server told; otherwise it shows the table's
    // share for the first level.
    card.setText("lbDesc", isActive ? fmt::format("{}+{}%", attribute, numberText(blessing.Addition))
                                    : formatText(Gives, attribute, share, next.expire));
    card.setShown("lbNext", isActive && !isAtItsHeight(blessing));
    card.setText("lbNext", formatText(RaisesTo, share, next.expire));
}

void showTimeLeft(Row& card, const Blessing& blessing) {
    const bool isActive = blessing.isActive(serverNow());
    card.setShown("lbTime", isActive);
    // When the countdown runs out, the blessings are asked for again, and the answer's event
    // redraws the cards.
    if (isActive)
        card.countDown("lbTime", secondsUntil(blessing.EndTm), [] { ask::WS_LegionGame_GetBless_Req(); });
    else
        qyTimeLabel::create(card.part("lbTime")).clear();
}

void showBlessing(Row& card, const Blessing& blessing) {
    const bool isActive = blessing.isActive(serverNow()), isHighest = isAtItsHeight(blessing);
    card.setPicture("spCard",
                    fmt::format("image/legion/bless/bless_type{}.png", static_cast<int>(blessing.AttrType)));
    card.setText("lbTitle", formatText(Title, getItemPropStr(blessing.AttrType)));
    card.setShown("level", isActive);
    card.setDigits("dgLevel", blessing.Level);
    showGains(card, blessing);

    // At the highest level a missing VIP level is not mentioned, since there is nothing left to
    // buy.
    const bool lacksVip = !isHighest && needsMoreVip(blessing);
    card.setShown("price", !isHighest);
    card.part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, blessing.Cost});
    card.setShown("lbVip", lacksVip);
    card.setText("lbVip", formatText(texts::NeedsVipInBrackets, blessing.VipLevel));
    card.part<Button>("btnBless").setTitle(getStringTable(isActive ? Raise : Bless));
    card.part("btnBless").setGrey(isHighest || lacksVip);
    // The lambda holds its own copy of the blessing, because the list it comes from is a temporary
    // that is gone after fill.
    card.onTap("btnBless", [=] { buy(blessing); });
    showTimeLeft(card, blessing);
}

/// The blessings that make the legion's heroes stronger for some hours.
class qyLegionBlessWnd : public qyBaseWnd {
public:
    qyLegionBlessWnd() : qyBaseWnd("legion/bless") {}

    void refresh() {
        // Asks only when nothing is known, and draws at once without waiting; the answer's event
        // fills the list later.
        if (blessings().empty()) ask::WS_LegionGame_GetBless_Req();
        showBlessings();
    }

private:
    void build() override {
        onTap("btnLog", [] { ask::WS_LegionGame_GetBlessLog_Req(); });
        // What the server has told is all there is: asking again here would never end.
        on(qyGameEvent::Event_LegionBless_Ack, [this] { showBlessings(); });
        // The blessings are part of the legion's detail, so they may change with it as well.
        on(qyGameEvent::Event_LegionDetailAck, [this] { showBlessings(); });
    }

    // Blessings not told yet are treated like an empty list, which makes refresh ask for them.
    static std::vector<Blessing> blessings() {
        return g_Self->kLegionHandler->detail().LegionBless.value_or(std::vector<Blessing>());
    }
    void showBlessings() { list().fill(blessings(), showBlessing); }
};

const RegisterWnd<qyLegionBlessWnd> registered(showLegionBless);

}  // namespace
