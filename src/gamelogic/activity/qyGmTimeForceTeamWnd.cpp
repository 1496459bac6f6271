#include "base/event/qyGameEvent.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

enum Tab { Friends = 1, Members, Tabs = Members };

constexpr int kPartyIsFull = 10098;

std::int64_t idOf(const Value& person) { return person["PlayerBaseInfo"]["PlayerId"].whole(); }

/// Lets the player choose up to two allies against the operators' boss.
class qyGmTimeForceTeamWnd : public qyTabWnd {
public:
    qyGmTimeForceTeamWnd() : qyTabWnd("activity/time_force_team") {}

    void refresh(const Value& force) {
        force_ = force;
        allies_ = {};
        showPlayer(part("party.1"), toValue(g_GameData.BaseInfo));
        setShown("party.1.waiting", false);
        refreshTeamList();
        selectTab(Friends);
    }

private:
    void build() override {
        on(qyGameEvent::Event_TeamForce, [this] { refreshList(); });
        on(qyGameEvent::Event_LegionMemberDetailAck, [this] { refreshList(); });
        for (std::size_t place = 0; place < allies_.size(); ++place)
            onTap(slotOf(place) + ".btnDrop", [this, place] { choose(allies_[place], {}); });
        onTap("btnFight", [this] { onFight(); });
        initTab(Tabs);
    }

    /// The player has the first slot.
    static std::string slotOf(std::size_t place) { return fmt::format("party.{}", place + 2); }

    void doSelectTab() override {
        if (!isShow()) return;
        refreshList();
        list().scrollTo(0);
        if (currTab() == Friends)
            g_WsMsgHandler->WS_Friends_GetData_Req();
        else if (g_Self->kLegionHandler->isInLegion())
            g_WsMsgHandler->WS_Legion_GetMembers_Req();
    }

    void refreshList() {
        list().fill(candidates(), [this](Row& row, const Value& person) { showCandidate(row, person); });
    }

    /// The strongest first.
    Value::List candidates() const {
        const Value& friends = g_Self->kFriendHandler->frienddata;
        Value::List people;
        if (currTab() == Friends)
            people = friends["FriendsList"].items();
        else if (g_Self->kLegionHandler->isInLegion())
            people = toValue(g_Self->kLegionHandler->members()).items();
        std::erase_if(people, [](const Value& one) { return idOf(one) == g_Self->getPlayerId(); });
        std::ranges::stable_sort(people, std::greater(),
                                 [](const Value& one) { return one["PlayerBaseInfo"]["FV"].number(); });
        return people;
    }

    void showCandidate(Row& row, const Value& person) {
        const auto place = std::ranges::find(allies_, idOf(person), idOf) - allies_.begin();
        const bool isChosen = place < std::ssize(allies_);
        const bool isResting = force_["FriendHire"].contains(static_cast<double>(idOf(person)));
        showPlayer(row.part("player"), person["PlayerBaseInfo"]);
        row.setShown("lbResting", isResting);
        row.setShown("btnChoose", !isResting && !isChosen);
        row.setShown("btnDrop", !isResting && isChosen);
        row.setText("lbOrder", isChosen && !isResting ? std::to_string(place + 1) : "");
        row.onTap([id = idOf(person)] { lookAtPlayer(id); });
        row.onTap("btnDrop", [this, place] { choose(allies_[static_cast<std::size_t>(place)], {}); });
        row.onTap("btnChoose", [this, person] {
            const auto free = std::ranges::find_if(allies_, &Value::isNothing);
            free == allies_.end() ? g_Bubble.bubbleInfo(kPartyIsFull) : choose(*free, person);
        });
    }

    void choose(Value& place, const Value& ally) {
        place = ally;
        refreshTeamList();
        refreshList();
    }

    void refreshTeamList() {
        for (std::size_t place = 0; place < allies_.size(); ++place) {
            Node& slot = part(slotOf(place) + ".ally");
            slot.setVisible(allies_[place].isTable());
            setShown(slotOf(place) + ".waiting", !slot.isVisible());
            showPlayer(slot, allies_[place]["PlayerBaseInfo"]);
        }
    }

    void onFight() {
        goToTimeForceFight(Value::list({allies_[0], allies_[1]}));
        hide();
    }

    Value force_;
    /// A place that nobody takes is nothing.
    std::array<Value, 2> allies_;
};

const RegisterWnd<qyGmTimeForceTeamWnd> registered(showGmTimeForceTeamWnd);

}  // namespace
