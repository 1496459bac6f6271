#include "base/event/qyGameEvent.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/diamonds.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"

namespace {

enum Text {
    NeedsVip = 10225,
    AtItsHeight = 10226,
    NotBlessed = 10726,
    Bless = 10727,
    Raise = 10728,
    VipNeeded = 10729,
    Life = 11153,
    AskPrice = 11154,
    Title = 11447
};

/// An attribute's blessing, as the server tells of it.
struct Blessing {
    EAttrType AttrType{};
    int Level = 0;
    int MaxLevel = 0;
    double Addition = 0;
    int Cost = 0;
    double EndTm = 0;
    int VipLevel = 0;

    double secondsLeft() const { return std::max(secondsUntil(EndTm), 0.0); }
    bool isActive() const { return Level > 0 && secondsLeft() > 0; }
    bool isAtItsHeight() const { return isActive() && Level >= MaxLevel; }
    bool needsMoreVip() const { return VipLevel > g_Self->getVipLevel(); }
};
BOOST_DESCRIBE_STRUCT(Blessing, (), (AttrType, Level, MaxLevel, Addition, Cost, EndTm, VipLevel))

void buy(const Blessing& blessing) {
    if (blessing.needsMoreVip()) return g_Bubble.bubbleInfo(NeedsVip, blessing.VipLevel);
    if (blessing.isAtItsHeight()) return g_Bubble.bubbleInfo(AtItsHeight);
    if (!hasDiamondsOrTell(blessing.Cost)) return;
    const std::string& name =
        blessing.AttrType == EAttrType::HP ? getStringTable(Life) : getItemPropStr(blessing.AttrType);
    g_MessageBox.showYesNo(formatText(AskPrice, blessing.Cost, name),
                           [=] { g_WsMsgHandler->WS_LegionGame_BuyBless_Req(blessing.AttrType); });
}

void showTimeLeft(Row& card, const Blessing& blessing) {
    card.setShown("lbTime", blessing.isActive());
    if (blessing.isActive())
        card.countDown("lbTime", blessing.secondsLeft(),
                       [] { g_WsMsgHandler->WS_LegionGame_GetBless_Req(); });
    else
        qyTimeLabel::create(card.part("lbTime")).clear();
}

void showBlessing(Row& card, const Blessing& blessing) {
    const bool isActive = blessing.isActive(), isAtItsHeight = blessing.isAtItsHeight();
    const std::string& attribute = getItemPropStr(blessing.AttrType);
    card.setPicture("spCard",
                    fmt::format("image/legion/bless/bless_type{}.png", static_cast<int>(blessing.AttrType)));
    card.part("spCard").setGrey(!isActive);
    card.setText("lbTitle", formatText(Title, attribute));
    card.part("lbTitle").setGrey(!isActive);
    card.setShown("level", isActive);
    card.setDigits("dgLevel", blessing.Level);
    card.setText("lbDesc", isActive ? fmt::format("{}+{}%", attribute, numberText(blessing.Addition))
                                    : getStringTable(NotBlessed));

    const bool lacksVip = !isAtItsHeight && blessing.needsMoreVip();
    card.setShown("price", !isAtItsHeight);
    card.part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, blessing.Cost});
    card.setShown("lbVip", lacksVip);
    card.setText("lbVip", formatText(VipNeeded, blessing.VipLevel));
    card.part<Button>("btnBless").setTitle(getStringTable(isActive ? Raise : Bless));
    card.part("btnBless").setGrey(isAtItsHeight || lacksVip);
    card.onTap("btnBless", [=] { buy(blessing); });
    showTimeLeft(card, blessing);
}

/// The blessings that make the legion's heroes stronger for some hours.
class qyLegionBlessWnd : public qyBaseWnd {
public:
    qyLegionBlessWnd() : qyBaseWnd("legion/bless") {}

    void refresh() {
        if (blessings().empty()) g_WsMsgHandler->WS_LegionGame_GetBless_Req();
        showBlessings();
    }

private:
    void build() override {
        onTap("btnLog", [] { g_WsMsgHandler->WS_LegionGame_GetBlessLog_Req(); });
        // What the server has told is all there is: asking again here would never end.
        on(qyGameEvent::Event_LegionBless_Ack, [this] { showBlessings(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { showBlessings(); });
        on(qyGameEvent::Event_LegionTickOutAck, [this] { hide(); });
    }

    static const Value& blessings() { return g_Self->kLegionHandler->legionDetail["LegionBless"]; }
    void showBlessings() { list().fill(readAs<std::vector<Blessing>>(blessings()), showBlessing); }
};

const RegisterWnd<qyLegionBlessWnd> registered(showLegionBless);

}  // namespace
