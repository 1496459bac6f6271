/*
 * Shows one atlas entry with a single button that serves two purposes. While the entry can be
 * activated, the button asks the server to do so; otherwise it leads to the ways of getting the
 * hero. refresh picks the record, showAction draws button and award from the handler's present
 * state, and the server's answer runs showAction again.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/qyGetWayNewHeroSkill.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyHeroAtlasTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { TakeAward = 11357 };

/// One hero of the atlas, and the award for activating its entry.
class qyHeroAtlasDetailWnd : public qyBaseWnd {
public:
    qyHeroAtlasDetailWnd() : qyBaseWnd("hero/atlas_detail") {}

    void refresh(int atlasId) {
        // Points into the table, and stays null until the first refresh; isRed checks for that
        // because the atlas event may come earlier.
        record_ = &g_HeroAtlasTable.getOrEmpty(atlasId);
        const qyHeroRecord& hero = g_HeroTable.getOrEmpty(record_->tid);
        // The map window uses the same test for a hero that is in the game. Any other hero,
        // including the empty record of an unknown id, closes the window.
        if (hero.preShow != 1) return hide();
        setText("lbName", hero.name.text);
        setText("lbDescription", hero.description.text);
        part<Pedestal>("figure").show(hero.id);
        showHeroSkills(*this, hero.id);
        showAction();
    }

private:
    void build() override {
        onTap("btnAction", [this] { touchOnItem(); });
        on(qyGameEvent::Event_HeroAtlas_Ack, [this] { showAction(); });
    }

    bool isRed() const { return record_ && g_Self->kHeroSoulHallHandler->canActivate(*record_); }

    void showAction() {
        // The award goes away once the entry can no longer be activated. Only the first of the
        // list is shown.
        const bool hasAward = isRed() && !record_->awardList.empty();
        part<Button>("btnAction").setTitle(getStringTable(isRed() ? TakeAward : texts::WhereToGet));
        setShown("award", hasAward);
        if (hasAward) part<qyItem>("award").refreshAward(record_->awardList.front(), {.name = false});
    }

    void touchOnItem() {
        // Asked again at the tap, not remembered from the drawing. This branch keeps the window
        // open, so that the answer can redraw it.
        if (isRed()) return ask::WS_HeroAtlas_Active_Req(record_->id);
        showHeroGetWay(record_->tid);
        hide();
    }

    const qyHeroAtlasRecord* record_ = nullptr;
};

const RegisterWnd<qyHeroAtlasDetailWnd> registered(showHeroAtlasDetailWnd);

}  // namespace
