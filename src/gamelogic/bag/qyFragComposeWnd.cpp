/*
 * Shows how many fragments are held and needed, and asks the server to join them into a hero or a
 * piece of equipment. refresh stores the fragments and their kind, which every later step reads,
 * from the needed count to the choice of request. When an answer arrives, refreshUpdate either
 * closes the window or shows the remaining fragments. For equipment, the gold that the request
 * costs is declared at the end, apart from the window.
 */
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemTexts.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/bag/Messages.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyHeroTable.h"

namespace {

using enum ECommonAwardType;

/// Turns fragments into a hero or a piece of equipment.
class qyFragComposeWnd : public qyBaseWnd {
public:
    qyFragComposeWnd() : qyBaseWnd("bag/frag_compose") {}

    void refresh(FragEntry fragments, ELinkType kind) {
        fragments_ = fragments;
        isHero_ = kind == ELinkType::Hero;
        isHero_ ? refreshHero() : refreshEquip();
    }

private:
    void build() override {
        onTap("btnCompose", [this] { onCompose(); });
        // Both answers lead to the same method, which tells the kinds apart by isHero_.
        on({qyGameEvent::Event_WS_HeroFrag_Compose_Ack, qyGameEvent::Event_WS_Equip_Compose_Ack},
           [this] { refreshUpdate(); });
    }

    void refreshHero() {
        const qyHeroRecord* hero = g_HeroTable.getRecord(fragments_.TemplateId);
        if (!hero) return;
        setText("lbResult", hero->name.text);
        part<Label>("lbResult").setColor(qyColor::getHeroNameColor(hero->quality));
        showWay(HeroFrag, Hero);
    }

    void refreshEquip() {
        const qyItemRecord* item = g_ItemTable.getRecord(fragments_.TemplateId);
        if (!item) return;
        showItemName(part<Label>("lbResult"), *item);
        setNumber("lbGold", qyEquipFragHandler::getEquipComposeNeeds(item->id).gold);
        showWay(EquipFrag, Item);
    }

    void showWay(ECommonAwardType from, ECommonAwardType to) {
        const ItemShows bare{.name = false, .count = false};
        // Fragment and result share one template id; only the award type tells them apart.
        part<qyItem>("fragment").refreshAward({from, fragments_.TemplateId}, bare);
        part<qyItem>("result").refreshAward({to, fragments_.TemplateId}, bare);
        setText("lbCount", fmt::format("{}/{}", fragments_.Count, needed()));
        part<Label>("lbCount").setColor(fragments_.Count < needed() ? FONT_COLOR_RED : FONT_COLOR_GREEN);
        // Gold is shown only for equipment, and refreshHero accordingly sets no amount.
        setShown("money", !isHero_);
    }

    // Heroes and equipment keep their needs in different handlers, so isHero_ must be set before
    // this is called.
    int needed() const {
        if (!isHero_) return qyEquipFragHandler::getEquipComposeNeeds(fragments_.TemplateId).frags;
        return static_cast<int>(
            g_Self->kHeroFragHandler->getHeroComposeNeeds(fragments_.TemplateId).needFrag);
    }

    void onCompose() {
        // A tap with too few fragments does nothing; the red count already shows why.
        if (fragments_.Count < needed()) return;
        if (isHero_)
            ask::WS_HeroFrag_Compose_Req(fragments_.TemplateId);
        else
            ask::WS_Equip_Compose_Req(fragments_.TemplateId);
    }

    void refreshUpdate() {
        const FragEntry* left = g_Self->kEquipFragHandler->getEquipFragData(fragments_.TemplateId);
        // A hero closes the window after one answer, and so does equipment once no fragments are
        // left. Otherwise it stays open for the next piece: if 25 were held and 10 used, it shows
        // 15/10.
        if (isHero_ || !left) return hide();
        refresh(*left, ELinkType::Equip);
    }

    FragEntry fragments_;
    bool isHero_ = false;
};

const RegisterWnd<qyFragComposeWnd> registered(showFragComposeWnd);

// Reads the piece from the request itself, so the price fits what is being composed and does not
// depend on the window's state.
std::vector<Award> goldFor(const Value& request) {
    const int piece = request["TemplateId"].integer();
    return {{ECommonAwardType::Gold, 0, qyEquipFragHandler::getEquipComposeNeeds(piece).gold}};
}
// Ties the price to the equipment request by its message id; the hero request has no entry here.
const AskFirst terms = {{MSG_ID::WS_Equip_Compose_Req, {.price = goldFor}}};

}  // namespace
