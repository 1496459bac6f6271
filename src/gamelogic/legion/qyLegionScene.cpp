/*
 * Shows the legion's town and keeps it in step with the data the legion handler holds. Opening it
 * draws the held members at once and requests what is lacking; the answers come back as two
 * events, one for the legion's detail and one for its members, whose handlers redraw. legionId_
 * and offices_ remember what the figures were drawn from, so that a new detail moves them only
 * when the offices differ. Frames drive the walkers, seconds the buildings and the line of free
 * offers.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/freestPlace.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/qyLegionBuilding.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/legion/qyLegionMemberHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/legion/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/shop/ShopEnums.h"

namespace {

constexpr int kFreeToday = 26352;
constexpr double kSignatureSeconds = 2;
/// Of the members without a place of their own.
constexpr std::size_t norMemViewCount = 8;
constexpr Vec2 kLeaderSpot{300, 180};
// Their number also limits how many advisers stand; a further one walks with the others.
constexpr std::array<Vec2, 2> kAdviserSpots = {{{120, 90}, {480, 90}}};

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

// Keeps the walkers to the right of the fixed spots, the furthest of which lies at x 480.
Vec2 getRandPos() {
    return {static_cast<float>(qyUtil::random(600, 1280)), static_cast<float>(qyUtil::random(40, 190))};
}

// Rests on the order of ELegionOffice: whatever ranks above Member may change the icon and the
// signature.
bool isManager() { return legion().getOfficeById(g_Self->getPlayerId()) > ELegionOffice::Member; }

/// The legion's town: its members and a building for each of its features.
class qyLegionScene : public qyBaseWnd {
public:
    qyLegionScene() : qyBaseWnd("legion/scene") {}

    void refresh() {
        // Who was expelled during a battle comes back to no legion.
        if (!legion().isInLegion()) return hide();
        // The detail's event calls refresh again, and only then is anything drawn.
        if (!legion().legionDetail) return ask::WS_Legion_GetData_Req();
        if (legion().isUnlocked(ELegionTechType::DinnerGain)) ask::WS_LegionGame_GetDinner_Req();
        showBaseInfo(legion().detail().LegionBaseInfo);
        part("btnRed").setGrey(!legion().isUnlocked(ELegionTechType::Hongbao));
        // The exchange gives the old flag and sets it, so the hiding starts once, until the flag
        // is cleared again; other refreshes leave the signature alone.
        if (!std::exchange(legion().firstOpenLegion, true)) hideSignatureSoon();
    }

private:
    void build() override {
        using namespace qyGameEvent;
        // While hidden it has nothing to show: every opening looks again. Without a legion in it the answer
        // would only be asked for again, without end.
        on(Event_LegionDetailAck, [this] {
            if (!isShow() || heldLegionId() == 0) return;
            refresh();
            if (areMembersOutdated()) ask::WS_Legion_GetMembers_Req();
            // Placing draws new random spots for the walkers, so it is done only when the offices
            // have changed; otherwise they would jump at every answer.
            if (!(toValue(legion().detail().ManagerInfo) == offices_)) setMemberPos();
        });
        on(Event_LegionMemberDetailAck, [this] {
            if (!isShow()) return;
            // Marks the members as belonging to this legion. An answer that comes while hidden is
            // not marked, so onShown still finds them outdated if the legion has changed.
            legionId_ = heldLegionId();
            setMemberPos();
        });

        onTap("btnIcon", [] {
            if (isManager()) showChangeLegionIconWnd();
        });
        part<Control>("btnSign").on(ControlEvent::Down, [this] { onSignChange(); });
        onTap("btnShop", [] { showShopWnd(EShopTab::Legion); });
        onTap("btnRed", [] { onRed(); });
        redDot("btnRed", [] { return legion().hasNotifyHongbao(); });
        RedDot::on(part("btnRed")).takeTurns("buildings");

        part<ScrollView>("map").setBounces(false);
        buildings_ = createLegionBuildings(*this);
    }

    /// Who leads is in the legion's detail: the members are asked for when it is there.
    void onShown() override {
        setMemberPos();
        if (areMembersOutdated() && heldLegionId() != 0) ask::WS_Legion_GetMembers_Req();
    }

    void onHidden() override {
        // The pointers stay in randHero_ and place() hands them out again at the next showing, so
        // doDestroy must leave the objects alive.
        for (qyLegionMemberHero* walker : randHero_) walker->doDestroy();
    }

    void onFrame(double) override {
        for (qyLegionMemberHero* walker : randHero_) {
            if (walker->isVisible()) walker->onFrame();
        }
    }

    void onSecond() override {
        for (qyLegionBuilding& building : buildings_) building.onSecond();
        showFreeOffers();
    }

    // --- what stands written ----------------------------------------------------------------------------

    void showBaseInfo(const LegionDetail::Base& info) {
        const int maxExp = qyLegionHelp::getLegionMaxExp(info.Level);
        const int exp = legion().getTechExp(ELegionTechType::Legion);
        setPicture("spIcon", qyIconHelper::getLegionIconPath(info.IconId));
        setText("lbLegionName", info.LegionName);
        qyLegionHelp::setLegionLvTexture(part<Label>("lbLevel"), info.Level);
        part<Progress>("barExp").setPercent(percentOf(exp, maxExp));
        setText("lbExp", fmt::format("{}/{}", exp, maxExp));
        setText("lbSignature", info.Signature);
    }

    /// Newcomers don't know which of the ten buildings want nothing of them.
    void showFreeOffers() {
        std::string names;
        for (qyLegionBuilding& building : buildings_) {
            const std::string name = building.freeOffer();
            if (!name.empty()) names += (names.empty() ? "" : "、") + name;
        }
        setShown("free", !names.empty());
        setText("lbFree", formatText(kFreeToday, names));
    }

    void hideSignatureSoon() {
        part("signature").run(engine::sequence(engine::wait(kSignatureSeconds), engine::hideNode()));
    }

    void onSignChange() {
        if (isManager()) {
            showChangeLegionSignWnd();
        } else {
            // A hiding still waiting would undo the tap: a signature hidden at 0.5 seconds and
            // shown again at 1 would vanish at 2.
            part("signature").stopActions();
            setShown("signature", !part("signature").isVisible());
        }
    }

    static void onRed() {
        const int unlock = g_LegionTechTable.getUnlocak(ELegionTechType::Hongbao);
        if (legion().legionDetail && legion().getLegionLevel() < unlock)
            return g_Bubble.bubbleInfo(texts::OpensAtLegionLevel, unlock);
        showLegionRed();
    }

    // --- who stands about -------------------------------------------------------------------------------

    using Avatars = std::vector<qyLegionMemberHero*>;

    static ToldId heldLegionId() { return legion().detail().LegionBaseInfo.LegionId; }
    bool areMembersOutdated() const {
        return !legion().legionMemberDetail || heldLegionId() != legionId_ || !showsOwnName();
    }
    /// The player may have taken another one since.
    static bool showsOwnName() {
        // A list without the player counts as up to date, since only an entry with the same id and
        // another name fails.
        return std::ranges::none_of(legion().members(), [](const LegionPeople::Member& member) {
            const PlayerInfo& player = member.PlayerBaseInfo;
            return player.PlayerId == g_GameData.BaseInfo.PlayerId &&
                   player.RoleName != g_GameData.BaseInfo.RoleName;
        });
    }

    // Hides all figures, then takes them into use from the front of each list, so those beyond the
    // present roster stay hidden. The leader and advisers share one counter: with a leader and
    // three advisers, figures 0 to 2 stand and the third adviser takes a walker's place if one of
    // the eight is left. Whoever comes later in the list is not shown.
    void setMemberPos() {
        offices_ = toValue(legion().detail().ManagerInfo);
        for (const Avatars* avatars : {&adviserHero_, &randHero_})
            for (qyLegionMemberHero* avatar : *avatars) avatar->setVisible(false);
        std::size_t standing = 0, advisers = 0, walking = 0;
        for (const LegionPeople::Member& each : legion().members()) {
            const PlayerInfo& member = each.PlayerBaseInfo;
            const ELegionOffice office = legion().getOfficeById(member.PlayerId);
            if (office == ELegionOffice::Leader)
                place(adviserHero_, standing++, member, office, kLeaderSpot);
            else if (office == ELegionOffice::Adviser && advisers < kAdviserSpots.size())
                place(adviserHero_, standing++, member, office, kAdviserSpots[advisers++]);
            else if (walking < norMemViewCount)
                place(randHero_, walking++, member, office);
        }
    }

    void place(Avatars& avatars, std::size_t number, const PlayerInfo& member, ELegionOffice office,
               std::optional<Vec2> spot = {}) {
        // The counters rise by one from 0, so number is at most the size and one new figure is
        // enough. Comparing the addresses tells the new figure whether it is one of the walkers.
        if (number == avatars.size())
            avatars.push_back(addNew<qyLegionMemberHero>(part("memberLayer"), &avatars == &randHero_));
        qyLegionMemberHero& avatar = *avatars[number];
        avatar.setVisible(true);
        avatar.setPosition(spot ? *spot : freestPlace(avatar, qyLegionMemberHero::kRoom, getRandPos));
        // Lower ones come in front: an adviser at y 90 gets -90, the leader at 180 gets -180.
        avatar.setZOrder(static_cast<int>(-avatar.position().y));
        avatar.refresh(member, office);
    }

    std::deque<qyLegionBuilding> buildings_;
    /// The leader and two advisers; the others, who walk.
    Avatars adviserHero_, randHero_;
    /// By which they stand there.
    Value offices_;
    /// Whose members are held.
    ToldId legionId_ = -1;
};

const RegisterWnd<qyLegionScene> registered(showLegionSceneWnd);

}  // namespace
