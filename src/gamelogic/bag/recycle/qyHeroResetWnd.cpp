/*
 * Lets the player choose a hero, previews what a reset would return and asks the server to carry
 * it out. heroSelectBack is the hub: it stores the id, clears the old preview, draws the hero and
 * asks for the calculation, whose answer arrives later through showReturns. Answers can come after
 * another choice, so the preview and the success event are both checked against heroId_.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/recycle/pages.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"

namespace {

enum Text { NoResetItem = 10169 };
/// The requests can offer diamonds for a better return; the page never does.
constexpr int kDiamonds = 0;

/// Takes a hero back to its first level, and what raised it back into the bag.
class qyHeroResetWnd : public Page {
public:
    explicit qyHeroResetWnd(qyBaseWnd& centre) : Page(centre, "reset") {}

    void build() override {
        qyUIEffect::runFadeToAction(part("spAdd"));
        onTap("btnHero", [this] { onHero(); });
        onTapUnless(
            part<Button>("btnReset"), [this] { return tellIf(heroId_ == 0, texts::ChooseHeroFirst); },
            [this] { onReset(); });
        wnd.on(qyGameEvent::Event_HeroResetSuccess, [this] {
            const Value& asked = askedWith();
            // The player may have chosen the next one already.
            if (!asked.has("TemplateId") || asked["TemplateId"].integer() == heroId_) refresh();
        });
    }

    // No hero has the id 0, so this empties the page: the returns go, the figure hides and the add
    // sign comes back.
    void refresh() override { heroSelectBack(0); }

    void showReturnsOf(int heroId, const std::vector<Award>& returns) {
        // If hero 12 was asked about and 15 has been chosen since, the answer for 12 would show
        // the wrong returns, so it is dropped.
        if (heroId != heroId_) return;
        const auto show = [](Row& cell, const Award& award) {
            // Equipment is shown without a count, other awards with theirs.
            const bool isPiece =
                award.awardType == ECommonAwardType::Item && g_ItemTable.isEquip(award.awardId);
            cell.part<qyItem>("icon").refreshAward(award, {.name = false, .count = !isPiece, .tip = false});
        };
        list("returns").fill(returns, show);
    }

private:
    void onHero() {
        selectHeroToReset([this, alive = wnd.weak()](int templateId) {
            // The selection may answer after the page is gone, so the handle is tested first.
            if (!alive.expired()) heroSelectBack(templateId);
        });
    }

    void heroSelectBack(int templateId) {
        // Has to come before showReturnsOf, which ignores any id but the current one. The empty
        // list then clears the last hero's preview while the new one is on its way.
        heroId_ = templateId;
        showReturnsOf(heroId_, {});
        const auto hero = findOwnedHero(templateId);
        auto& figure = part<Pedestal>("figure");
        setShown("spAdd", !hero);
        setShown("lbName", hero.has_value());
        figure.avatar().setVisible(hero.has_value());
        // Without a hero there is nothing to draw, and no calculation is requested.
        if (!hero) return;
        ask::WS_Hero_CalcReset_Req(templateId, kDiamonds);
        figure.show(templateId, hero->base.isAwake());
        setHeroName(hero->base, part<Label>("lbName"));
    }

    void onReset() {
        // A reset needs at least one reset item in the bag; without it the player gets a bubble
        // and no request goes out.
        if (g_Self->kBagItemHandler->getItemCount(EMaterialType::HeroReset) < 1)
            return g_Bubble.bubbleInfo(NoResetItem);
        ask::WS_Hero_ConfirmReset_Req(heroId_, kDiamonds);
    }

    int heroId_ = 0;
};

}  // namespace

std::unique_ptr<Page> createHeroResetWnd(qyBaseWnd& centre) {
    return std::make_unique<qyHeroResetWnd>(centre);
}

void showReturns(Page& resetPage, const std::vector<Award>& returns) {
    // The page's class is local to this source, so the centre holds it only as a Page. The cast to
    // a reference throws on any other page, hence callers must pass the reset page. The hero's id
    // is taken from the request being answered.
    dynamic_cast<qyHeroResetWnd&>(resetPage).showReturnsOf(askedWith()["TemplateId"].integer(), returns);
}
