#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// The best of a ranking: the first may be worshipped once a day, the others challenged. There are two such
/// windows; each says whose ranking it shows.
class WorshipWnd : public qyBaseWnd {
public:
    WorshipWnd() : qyBaseWnd("arena/worship") {}

protected:
    void build() override;

    /// The ranking has arrived.
    void onRankAck();
    void refreshDetail();
    void onWorshipSel(int rank);
    /// The entry whose details show.
    const Value& chosen() const { return entryAt(selectRank_); }

    // --- the ranking
    /// Its entries, each with its `Rank`.
    virtual const Value& ranking() const = 0;
    virtual const Value& playerOf(const Value& entry) const = 0;
    virtual void showRow(Row& row, const Value& entry) = 0;
    virtual void showExtras(const Value& entry) = 0;
    virtual void onCell(const Value& entry) { onWorshipSel(entry["Rank"].integer()); }

    // --- what can be done there
    virtual int worshipCount() const = 0;
    virtual bool mayWorship() const = 0;
    /// The text for who may not.
    virtual int alreadyWorshipped() const = 0;
    virtual void worship(const Value& playerId) = 0;
    virtual void challenge(const Value& player) = 0;
    virtual void go() = 0;

private:
    const Value& entryAt(int rank) const { return ranking().entryWith("Rank", rank); }
    void showWorship();
    void showChosen(const Value& player);
    void onWorship();

    int selectRank_ = 1;
};
