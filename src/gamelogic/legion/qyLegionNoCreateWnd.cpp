/*
 * Lets the player choose a flag and a name and founds a legion for diamonds. What can be judged
 * without the name (VIP level, level, flag) is the button's obstacle; the payment and the name are
 * checked in onCreate() once it is tapped. The flag is chosen in another window, which leaves its
 * id in the legion handler and reports by an event. refresh() has to run before sending, as it
 * stores the deal that the request is sent with.
 */
#include "base/text/TextCheck.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/LegionSettings.h"

namespace {

enum Text { LevelTooLow = 10246, WrongSigns = 10248, NoName = 11092, NeedsLevel = 11491 };

constexpr int kLowestVip = LegionSettings::kLowestVip;

int price() { return m_kLegionBaseCfg.createDiamond; }
std::string neededVip() { return formatText(texts::NeedsVipInBrackets, kLowestVip); }

/// Founds a legion.
class qyLegionNoCreateWnd : public qyBaseWnd {
public:
    qyLegionNoCreateWnd() : qyBaseWnd("legion/create") {}

    void refresh() {
        choose(0);
        part<EditBox>("edName").setText("");
        setNumber("lbPrice", price());
        // The deal is taken from a request without name or flag, as neither is known yet, and kept
        // until onCreate() sends the real one.
        shown_ = dealOf(request::WS_Legion_Create());
        setText("lbCondition", formatText(NeedsLevel, OPEN_LEGION_LEVEL) + '\n' + neededVip());
    }

private:
    void build() override {
        on(qyGameEvent::Event_LegionIconSelBack, [this] { choose(g_Self->kLegionHandler->selIconId); });
        onTap("btnIcon", [] { showLegionIconSelWnd(); });
        onTapUnless(part<Button>("btnCreate"), [this] { return obstacle(); }, [this] { onCreate(); });
    }

    /// 0 for none yet.
    void choose(int iconId) {
        selHeadId_ = iconId;
        setShown("spAdd", iconId == 0);
        setShown("spIcon", iconId != 0);
        if (iconId != 0) setPicture("spIcon", qyIconHelper::getLegionIconPath(iconId));
    }

    // Names the first condition that fails, so a player short of both VIP level and level hears
    // only of the VIP level.
    std::string obstacle() const {
        if (g_Self->getVipLevel() < kLowestVip) return getStringTable(texts::VipTooLow) + neededVip();
        if (g_Self->getLevel() < OPEN_LEGION_LEVEL) return formatText(LevelTooLow, OPEN_LEGION_LEVEL);
        return tellIf(selHeadId_ <= 0, texts::ChooseFlagFirst);
    }

    // The payment comes first, so nobody is told about a name they can't pay for. Only forbidden
    // words empty the field; after wrong signs the player can go on editing.
    void onCreate() {
        if (!canPayOrOffer(inDiamonds(price()))) return;

        if (name().empty()) return g_Bubble.bubbleInfo(NoName);
        if (filter_spec_chars(name()).changed) return g_Bubble.bubbleInfo(WrongSigns);
        if (!qyUtil::isName(name())) {
            part<EditBox>("edName").setText("");
            return g_Bubble.bubbleInfo(texts::ForbiddenWords);
        }
        send(request::WS_Legion_Create(name(), selHeadId_), shown_);
    }

    // Trimmed on each reading, so a name of nothing but spaces counts as empty.
    std::string name() { return std::string(trimmed(part<EditBox>("edName").text())); }

    int selHeadId_ = 0;
    Deal shown_;
};

const RegisterWnd<qyLegionNoCreateWnd> registered(showLegionCreateWnd);

}  // namespace
