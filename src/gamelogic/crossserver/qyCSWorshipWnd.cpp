/*
 * Shows the ranking across all servers within the window that WorshipWnd provides, and lets the
 * player worship or fight whoever is ranked there. Opening it only asks the server for the
 * ranking; the answer is kept in the contest's handler and an event then leads to onRankAck. The
 * overrides tie the base window to this ranking: they hand it the list, fill a row or the details
 * of an entry, and send the requests. Entries stay raw values until readAs turns them into a
 * Contestant, whose player and achievements may be absent.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/arena/WorshipWnd.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "protocol/crossserver/Messages.h"

namespace {

enum Text {
    NoPastSeason = 10154,
    AlreadyWorshipped = 10155,
    Server = 10464,
    Rank = 10610,
    Fights = 10611,
    Wins = 10612,
    WinRate = 10613,
    Title = 25200,
    GoToContest = 25201
};
constexpr int kFromWorship = 2;

const qyCrossServerHandler& contest() { return *g_Self->kCrossServerHandler; }

/// The best of all servers.
class qyCSWorshipWnd : public WorshipWnd {
public:
    void refresh() { ask::WS_CrossServer_GetRankInfo_Req(); }

private:
    void build() override {
        WorshipWnd::build();
        setText("lbTitle", getStringTable(Title));
        part<Button>("btnGo").setTitle(getStringTable(GoToContest));
        setShown("chosenRank", false);
        onTap("btnPast", [] {
            // The cast to void gives both branches the same type, as bubbleInfo returns nothing;
            // the opener's result is dropped.
            contest().crossServerRankInfo.HistoryIdList.empty() ? g_Bubble.bubbleInfo(NoPastSeason)
                                                                : void(showCSPastWnd());
        });
        on(qyGameEvent::Event_CrossServerRankInfo, [this] { onRankAck(); });
        // The ranking's own event comes before the answer's word on today's worship is kept.
        on(qyGameEvent::Event_Update_CrossServerDetail, [this] { refreshDetail(); });
        // challenge() leaves the window open, and it closes when this event announces the start of
        // the fight.
        on(qyGameEvent::Event_CSFightStart_Ack, [this] { hide(); });
    }

    // Handed out by reference, so the handler's current answer is read and no copy is kept here.
    const Value& ranking() const override { return contest().crossServerRankInfo.RankList; }
    const Value& playerOf(const Value& entry) const override { return entry["PlayerBaseInfo"]; }

    void showRow(Row& row, const Value& entry) override {
        row.setShown("rank", false);
        const auto contestant = readAs<Contestant>(entry);
        // An entry without player data leaves the portrait, name and server text as they were;
        // only the rank mark has been hidden by then.
        if (!contestant.PlayerBaseInfo) return;
        showPlayer(row.part("player"), baseInfoWithOffice(contestant));
        row.setText("lbName", nameWithServer(*contestant.PlayerBaseInfo));
        // The server is already part of the name above, so its own label is emptied.
        row.setText("lbServer", "");
    }

    // Fills rank and heroes first, then the server if the player is known. The achievements come
    // last, because their absence ends the method and leaves the contest's labels untouched.
    void showExtras(const Value& entry) override {
        const auto contestant = readAs<Contestant>(entry);
        setText("lbRank", formatText(Rank, contestant.Rank));
        fillPlaces<qyItem>("hero.", contestant.PlayerHeroList,
                           [](qyItem& icon, const HeroEntry::Base& hero) { icon.refreshHero(hero); });
        // Both are told below.
        setShown("chosen.office", false);
        setText("chosen.lbServer", "");
        if (const auto& player = contestant.PlayerBaseInfo)
            setText("lbWorshipServer",
                    fmt::format("{}-{}", getStringTable(Server), serverNumber(player->ServerId)));
        if (!contestant.PlayerAchieveInfo) return;
        const ContestAchievements& achieved = *contestant.PlayerAchieveInfo;
        showContestOffice(part("contest"), achieved);
        setText("lbFights", formatText(Fights, achieved.FightCount));
        setText("lbWins", formatText(Wins, achieved.FightWinCount));
        // Rounded to a whole percent, so that 66.67 becomes 67.
        setText("lbWinRate", formatText(WinRate, std::round(achieved.percentWon())));
    }

    int worshipCount() const override { return contest().getWorshipCount(); }
    bool mayWorship() const override { return mayWorshipContest(); }
    int alreadyWorshipped() const override { return AlreadyWorshipped; }
    /// Nothing tells of the answer, but the ranking that follows it.
    void worship(const Value& playerId) override {
        ask::WS_CrossServer_Worship_Req(playerId);
        // Sent second, so that the ranking is asked for after the worship and can already reflect
        // it.
        ask::WS_CrossServer_GetRankInfo_Req();
    }
    void challenge(const Value& player) override {
        // The request names the opponent by player and server id together, so the raw value is
        // read as a PlayerInfo first.
        const auto opponent = readAs<PlayerInfo>(player);
        ask::WS_CrossServer_CommonFightStart_Req(opponent.PlayerId, opponent.ServerId, kFromWorship);
    }
    void go() override {
        // While the feature is locked the player gets a tip and this window stays open; otherwise
        // it hides before the link is followed.
        if (qyFunHelper::isLockAndTip(EFuncType::CrossServer)) return;
        hide();
        qyLinkHelper::execLink("kuafuzhan");
    }
};

// Constructing this static object at program start ties the opener to the window class.
const RegisterWnd<qyCSWorshipWnd> registered(showCSWorshipWnd);

}  // namespace
