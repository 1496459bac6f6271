/*
 * Lets the player pick a new flag for the legion and sends the change. The choice is kept in the
 * legion handler and reset at each refresh; a tap on a cell stores it and refills the list, which
 * moves the mark. The confirm button is held back until a flag is chosen.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/LegionSettings.h"

namespace {

constexpr int kNone = -1;

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

/// All flags but the legion's own.
std::vector<int> otherIcons() {
    // A copy, so that erasing the legion's present flag leaves the settings whole.
    std::vector<int> icons = m_kLegionBaseCfg.legionhead;
    std::erase(icons, legion().detail().LegionBaseInfo.IconId);
    return icons;
}

/// Gives the legion another flag.
class qyLegionChangeIcon : public qyBaseWnd {
public:
    qyLegionChangeIcon() : qyBaseWnd("legion/change_icon") {}

    void refresh() {
        legion().selIconId = kNone;
        setNumber("lbCost", m_kLegionBaseCfg.iconChange.costDiamond);
        // Notes the terms while the price is on show. They go along with the request on
        // confirming, so it is sent on what the player saw.
        shown_ = dealOf(request::WS_Legion_IconChange());
        list().fill(otherIcons(), [this](Row& cell, int icon) {
            cell.setPicture("spIcon", qyIconHelper::getLegionIconPath(icon));
            cell.setShown("selected", icon == legion().selIconId);
            cell.onTap([this, icon] {
                legion().selIconId = icon;
                list().refill();
            });
        });
    }

private:
    void build() override {
        const auto change = [this] {
            hide();
            send(request::WS_Legion_IconChange(legion().selIconId), shown_);
        };
        onTapUnless(
            part<Button>("btnSure"),
            [] { return tellIf(legion().selIconId == kNone, texts::ChooseFlagFirst); }, change);
    }

    Deal shown_;
};

const RegisterWnd<qyLegionChangeIcon> registered(showChangeLegionIconWnd);

}  // namespace
