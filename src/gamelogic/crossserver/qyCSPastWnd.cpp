/*
 * Leafs through the finished seasons and shows up to three contestants of each. Control goes by
 * way of the server: refresh() only asks for the season that season_ points to, and showPodium()
 * fills the window from historyRankInfo when the answer's event arrives.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/crossserver/Messages.h"

namespace {

enum Text { IsOldest = 10151, IsNewest = 10152, Season = 10595 };
constexpr std::size_t kPodium = 3;

/// The ids of the seasons that are over, the oldest first.
const std::vector<ToldId>& seasons() {
    return g_Self->kCrossServerHandler->crossServerRankInfo.HistoryIdList;
}

/// The three best of a season that is over.
class qyCSPastWnd : public qyBaseWnd {
public:
    qyCSPastWnd() : qyBaseWnd("crossserver/past_seasons") {}

    void refresh() {
        // With no season over, newest() is 0 and season_ is 1, so the window closes before the
        // empty list is indexed.
        if (season_ > newest()) return hide();
        // Seasons count from 1 and the list from 0: season 3 is the id at index 2.
        ask::WS_CrossServer_HistoryRankInfo_Req(seasons()[static_cast<std::size_t>(season_ - 1)]);
    }

private:
    void build() override {
        season_ = std::max(newest(), 1);
        // The places stay hidden until the first answer has come.
        for (std::size_t place = 1; place <= kPodium; ++place)
            setShown(fmt::format("place.{}", place), false);
        on(qyGameEvent::Event_CSHistoryRankInfo_Ack, [this] { showPodium(); });
        onTap("btnPast", [this] { leaf(-1, IsOldest); });
        onTap("btnNext", [this] { leaf(1, IsNewest); });
    }

    static int newest() { return static_cast<int>(seasons().size()); }

    void leaf(int by, int refusal) {
        // Tested before season_ changes, so a refused step leaves it in range: from season 1, a
        // step of -1 would give 0 and only shows the refusal.
        if (season_ + by < 1 || season_ + by > newest()) return g_Bubble.bubbleInfo(refusal);
        season_ += by;
        refresh();
    }

    void showPodium() {
        part("btnPast").setGrey(season_ <= 1);
        part("btnNext").setGrey(season_ >= newest());
        setText("lbTitle", formatText(Season, season_));
        const auto& best = g_Self->kCrossServerHandler->historyRankInfo.HistoryRankList;
        // Goes through all three places even if fewer contestants are known: the empty Contestant
        // makes showPlace() hide a place left over from another season.
        for (std::size_t place = 1; place <= kPodium; ++place)
            showPlace(part(fmt::format("place.{}", place)),
                      place <= best.size() ? best[place - 1] : Contestant());
    }

    static void showPlace(Node& place, const Contestant& contestant) {
        const auto& player = contestant.PlayerBaseInfo;
        place.setVisible(player.has_value());
        if (!player) return;
        showContestant(place, contestant);
        if (auto* figure = place.find<Pedestal>("figure")) figure->avatar().refreshAvatar(player->HeadId);
    }

    /// Counted from 1.
    int season_ = 1;
};

const RegisterWnd<qyCSPastWnd> registered(showCSPastWnd);

}  // namespace
