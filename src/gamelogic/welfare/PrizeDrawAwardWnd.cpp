/*
 * Shows what a draw brought, or previews what a box holds, in one window class that two draws
 * share by passing their own layout and PrizeDraw. refresh() picks the source of the awards,
 * settles whether the next draw is a single one or several, and derives price, button title and
 * grey state from that one flag. The again button reads the same flag and price later, so the
 * request carries the terms that were on show.
 */
#include "base/data/entryWith.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/gainedHeroes.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/welfare/PrizeDraw.h"

namespace {

/// What a draw brought, or what a box will bring; and the next draw.
class PrizeDrawAwardWnd : public qyBaseWnd {
public:
    PrizeDrawAwardWnd(const char* layout, const PrizeDraw& draw) : qyBaseWnd(layout), draw_(draw) {}

    void refresh(bool ofBox, int boxIndex) {
        const std::vector<Award> awards = ofBox ? contentsOfBox(boxIndex) : result();
        // The size of the last result decides the next draw: one award leads to a single draw, ten
        // to several. An empty result counts as several too, while a box leaves the flag false.
        drawsSeveral_ = !ofBox && awards.size() != 1;
        show(awards);
        setText("lbTitle", getStringTable(ofBox ? texts::BoxPreview : texts::Gained));
        setShown("lbBox", ofBox);
        setShown("again", !ofBox);
        price_ = {draw_.coin, 0, draw_.price(drawsSeveral_)};
        setText("lbPrice", fmt::format("X{}", price_.awardCount));
        part<Button>("btnAgain")
            .setTitle(getStringTable(drawsSeveral_ ? draw_.againSeveral : draw_.againOnce));
        part("btnAgain").setGrey(!draw_.canPay(drawsSeveral_));
        // A preview stops here, since sound and hero presentation belong to a real gain.
        if (ofBox) return;
        g_Audio.playSound(AudioDefine::UI_ITEM_GET);
        std::vector<Award> heroes = markOwnedHeroes(awards);
        std::erase_if(heroes, [](const Award& award) { return award.awardType != ECommonAwardType::Hero; });
        g_Self->kDataChange->show(heroes);
    }

private:
    void build() override {
        onTap("btnOk", [this] { hide(); });
        onTap("btnAgain", [this] {
            // Without the means, the tap goes to draw() and this window stays open; otherwise it
            // hides before the request is sent.
            if (!draw_.canPay(drawsSeveral_)) return draw_.draw(drawsSeveral_);
            hide();
            send(draw_.next(drawsSeveral_), {{price_}, {}});
        });
    }

    std::vector<Award> contentsOfBox(int index) const {
        const auto told = draw_.told();
        // Matched by the box's own Index, not its position in the list. An unknown index or an
        // activity that isn't told gives an empty list.
        const auto* box = told ? entryWith(told->BoxsState, &GmDraw::Box::Index, index) : nullptr;
        return box ? box->AwardList : std::vector<Award>();
    }
    std::vector<Award> result() const {
        std::vector<Award> awards;
        for (const GmDraw::Prize& prize : draw_.prizes()) awards.push_back(prize.Item);
        return awards;
    }

    /// One alone stands larger where the layout has a place for it.
    void show(const std::vector<Award>& awards) {
        // Both parts are filled on each call, one of them with nothing, so no award is left over
        // from an earlier showing.
        const bool isAlone = awards.size() == 1 && hasPart("alone");
        const ItemShows shows{.name = true};
        showAwards(part("awards"), isAlone ? std::vector<Award>{} : awards, shows);
        if (hasPart("alone")) showAwards(part("alone"), isAlone ? awards : std::vector<Award>{}, shows);
    }

    // Held by reference, so the PrizeDraw must outlive the window.
    const PrizeDraw& draw_;
    bool drawsSeveral_ = false;
    /// Of the next draw, as it is shown.
    Award price_;
};

struct qyPrivilegeDrawAwardWnd : PrizeDrawAwardWnd {
    qyPrivilegeDrawAwardWnd() : PrizeDrawAwardWnd("welfare/privilege_award", kPrivilegeDraw) {}
};
struct qyRobberAwardWnd : PrizeDrawAwardWnd {
    qyRobberAwardWnd() : PrizeDrawAwardWnd("welfare/robber_award", kRobberDraw) {}
};

const RegisterWnd<qyPrivilegeDrawAwardWnd> privilegeAward(showPrivilegeDrawAwardWnd);
const RegisterWnd<qyRobberAwardWnd> robberAward(showRobberAwardWnd);

}  // namespace
