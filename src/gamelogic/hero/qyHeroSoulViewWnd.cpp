/*
 * Shows one soul hall: a card for each position that has a hero, dark or lit, and below them the
 * bonuses its souls add. hallId_ is the only state; refresh sets it, the arrows change it through
 * turnTo, and everything is redrawn from the handler, also after an acknowledgement. Tapping a
 * card leads to the soul's detail if it is lit and to the soul list if not.
 */
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr Color kDark{90, 90, 100}, kLit{255, 255, 255};

const qyHeroSoulHallHandler& halls() { return *g_Self->kHeroSoulHallHandler; }

/// One soul hall: its heroes, dark or lit, and what their souls add.
class qyHeroSoulViewWnd : public qyBaseWnd {
public:
    qyHeroSoulViewWnd() : qyBaseWnd("hero/soul_view") {}

    void refresh(int hallId) {
        hallId_ = hallId;
        refreCurItem();
    }

private:
    void build() override {
        // The arrows are wired once, since they read hallId_ at the time of the tap and so step
        // from whichever hall is on show.
        onTap("btnLeft", [this] { turnTo(hallId_ - 1); });
        onTap("btnRight", [this] { turnTo(hallId_ + 1); });
        for (const auto arrow : {"btnLeft", "btnRight"}) qyUIEffect::runFadeToAction(part(arrow));
        on(qyGameEvent::Event_HeroSoulHall_Ack, [this] { refreCurItem(); });
    }

    Parts numbered(std::string_view name, int number) {
        return Parts(part(fmt::format("{}.{}", name, number)));
    }

    void refreCurItem() {
        const SoulHall hall = halls().getHall(hallId_);
        for (int position = 1; position <= SoulHall::kPositions; ++position) {
            showSlot(position, hall.isLit(position));
            showBonus(position, hall.HeroAddAttrList);
        }
        setShown("lbNothing", hall.HeroAddAttrList.empty());
        setText("lbHallName", g_HeroSoulHallTable.getOrEmpty(hallId_).name.text);
        // Each arrow hides at its end of the id range: if the highest id is 8, hall 8 has no right
        // arrow.
        setShown("btnLeft", hallId_ > g_HeroSoulHallTable.getMinForceId());
        setShown("btnRight", hallId_ < g_HeroSoulHallTable.getMaxForceId());
    }

    void showSlot(int position, bool isLit) {
        Parts slot = numbered("slot", position);
        const int heroId = g_HeroSoulHallTable.getHeroID(hallId_, position);
        slot.root().setVisible(heroId != 0);
        // A position without a hero is hidden and needs nothing more; there is no hero to look up
        // a card or name for.
        if (heroId == 0) return;
        slot.setPicture("spCard", qyIconHelper::getHeroCardIconPath(heroId));
        slot.part("spCard").setColor(isLit ? kLit : kDark);
        slot.setText("lbName", g_HeroTable.getOrEmpty(heroId).name.text);
        slot.setShown("lbActivity", !isLit);
        RedDot::on(slot.root()).setGrowth(halls().hasHeroSoul(hallId_, position));
        // Only the position is captured. The hall is read on the tap, so the handler stays right
        // after the player turns to another hall.
        slot.whole<Control>().onTap([this, position] { onHero(position); });
    }

    void showBonus(int number, const std::vector<SoulHall::Bonus>& bonuses) {
        Parts line = numbered("bonus", number);
        line.root().setVisible(number <= std::ssize(bonuses));
        if (!line.root().isVisible()) return;
        const SoulHall::Bonus& bonus = bonuses[static_cast<std::size_t>(number - 1)];
        line.setText("lbAttribute", getItemPropStr(bonus.AttrType));
        line.setDigits("dgValue", "+" + numberText(bonus.AttrValue));
    }

    void turnTo(int hallId) {
        // An id without a record is ignored and the present hall stays, so a gap in the ids or a
        // tap past either end does no harm.
        if (g_HeroSoulHallTable.getRecord(hallId)) refresh(hallId);
    }

    void onHero(int position) {
        // Asks for the state anew, as a soul may have been lit since the card was drawn. The
        // detail opens without this window giving way, while the soul list takes its place.
        if (halls().getHall(hallId_).isLit(position))
            showHeroSoulDetail(hallId_, position);
        else
            giveWayTo(showHeroSoulList(hallId_, position));
    }

    int hallId_ = 0;
};

const RegisterWnd<qyHeroSoulViewWnd> registered(showHeroSoulView);

}  // namespace
