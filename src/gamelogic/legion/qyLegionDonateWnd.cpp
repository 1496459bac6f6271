/*
 * Shows how far donations have brought the legion and its buildings, and leads to donating more.
 * The header holds the legion's level and two bars; the list below has a row for each building
 * that takes donations. Both are read from the legion handler while drawing, and new legion
 * details redraw the whole window. A tap on a row opens the donation choice and the star
 * recommends the building, both after isOpenOrTell has agreed.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/legion/qyLegionTechUpgradeTable.h"

namespace {

enum Text { OpensAt = 10233, DonationsLeft = 11422 };

const qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

// Besides answering, it shows a bubble when the building is still locked, so call it in reply to a
// tap and not while drawing.
bool isOpenOrTell(const qyLegionTechRecord& tech) {
    if (legion().isUnlocked(tech.id)) return true;
    g_Bubble.bubbleInfo(formatText(OpensAt, tech.unlock));
    return false;
}

void recommend(const qyLegionTechRecord& tech) {
    // The lock is tested first, so a locked building explains itself. One that is already
    // recommended sends no request.
    if (isOpenOrTell(tech) && legion().getRecommendTech() != tech.id)
        ask::WS_Legion_RecommendTech_Req(tech.id);
}

// The tap functions keep the pointer after this call ends, so it must point to a lasting table
// record and not to a local copy.
void showTech(Row& row, const qyLegionTechRecord* tech) {
    const LegionDetail::Tech built = legion().detail().LegionTechInfo.of(tech->id);
    const bool isHighest = built.isHighest();
    const bool isRecommended = legion().getRecommendTech() == tech->id;
    qyLegionHelp::setLegionDonateTypeTexture(&row.part<Sprite>("spPicture"), nullptr, tech->id);
    row.setText("lbTitle", tech->title.text);
    row.setText("lbLevel", levelText(built.Level));
    row.setText("lbNext", levelText(built.Level + 1));
    row.setShown("next", !isHighest);
    row.setShown("lbHighest", isHighest);
    // The highest level has no next one to measure against, so the bar is simply full there and
    // expNeeded is not asked.
    row.part<Progress>("barExp").setPercent(isHighest ? 100 : percentOf(built.Exp, built.expNeeded()));
    row.setText("lbDesc", g_LegionTechUpgradeTable.getdescByIdAndLv(tech->upgradeId, built.Level));
    // Grey is only the look of a locked row. Its taps stay tied, and they tell the player at which
    // level it opens.
    row.root().setGrey(!legion().isUnlocked(tech->id));
    row.onTap([tech] {
        if (isOpenOrTell(*tech)) showLegionDonateOpe(tech->id);
    });

    row.setShown("spRecommended", isRecommended);
    row.setShown("btnRecommend", legion().getOfficeById(g_Self->getPlayerId()) != ELegionOffice::Member);
    row.part<Button>("btnRecommend")
        .setPicture(fmt::format("image/legion/donate/donate_star{}.png", isRecommended ? 2 : 1));
    row.onTap("btnRecommend", [tech] { recommend(*tech); });
}

/// What the members' donations have made of the legion and its buildings.
class qyLegionDonateWnd : public qyBaseWnd {
public:
    qyLegionDonateWnd() : qyBaseWnd("legion/donate") {}

    void refresh() {
        // The check guards the header alone: without details its controls keep what they had,
        // while the list is filled in either case.
        if (legion().legionDetail) showLegion();
        list().fill(qyLegionHelp::getLegionDonateList(), showTech);
    }

private:
    void build() override {
        on(qyGameEvent::Event_LegionDetailAck, [this] { refresh(); });
    }

    void showLegion() {
        const LegionDetail::Base& base = legion().detail().LegionBaseInfo;
        const LegionDetail::Donations& donated = legion().detail().DonateBaseInfo;
        const LegionInfo own = legion().info();
        setPicture("spIcon", qyIconHelper::getLegionIconPath(base.IconId));
        setText("lbName", base.LegionName);
        qyLegionHelp::setLegionLvTexture(part<Label>("lbLevel"), legion().getLegionLevel());
        showBar("barLegion", "lbLegionExp", legion().getTechExp(ELegionTechType::Legion),
                qyLegionHelp::getLegionMaxExp(legion().getLegionLevel()));
        // Has to follow showBar, as it replaces the numbers just written to the same label.
        if (legion().isTechHighest(ELegionTechType::Legion))
            setText("lbLegionExp", getStringTable(texts::HighestLevel));
        showBar("barDonated", "lbDonated", donated.DailyDonate, donated.MaxDonate);
        setText("lbLeft",
                fmt::format("{}{}/{}", getStringTable(DonationsLeft), own.donationsLeft(), own.MaxDonate));
    }

    void showBar(std::string_view bar, std::string_view label, int have, int need) {
        // The bar gets a share and the label the bare numbers, so a surplus stays readable: 130 of
        // 100 reads 130/100.
        part<Progress>(bar).setPercent(percentOf(have, need));
        setText(label, fmt::format("{}/{}", have, need));
    }
};

const RegisterWnd<qyLegionDonateWnd> registered(showLegionDonateWnd);

}  // namespace
