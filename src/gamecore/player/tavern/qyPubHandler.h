#pragma once
#include "protocol/records/BarInfo.h"
#include "tables/tavern/TavernEnums.h"

/// The tavern, where heroes are recruited.
class qyPubHandler {
public:
    /// What the server told of a pool; nothing while it has none.
    static std::optional<BarPool> pool(EBarType pool);
    /// A single draw may be, once a day.
    static bool isFree(EBarType pool, int count);
    /// What one or ten draws cost: tickets when the player holds enough of them, else diamonds where the pool
    /// takes them. The free draw doesn't count.
    static Award drawPrice(EBarType pool, int count);

    /// Asks for a draw. `onRevealed` runs when the player has closed the reveal of the hero that it brings.
    void draw(EBarType pool, int count, std::function<void()> onRevealed = {});
    /// With its answer: another draw may have been tried meanwhile.
    void noteDraw(EBarType pool, int count);
    /// An answer without awards empties the list of the last draw; one without pools leaves them as they are.
    void updateBarInfoAwardList(const Value& barInfo, std::vector<Award> awards = {});

    // The last draw: what it gave, the pool and count that its result offers again, and what waits for the
    // end of its reveal.
    std::vector<Award> AwardList;
    EBarTab lastbarTab = EBarTab::Normal;
    int lastbarCount = 10;
    std::function<void()> callBack;

    // Whether a draw is free or paid for, or an award waits: in one of its pools, or anywhere.
    bool hasNormalGift() const;
    bool hasFriendGift() const;
    bool hasCountryGift() const;
    bool hasBarGift() const;
};
