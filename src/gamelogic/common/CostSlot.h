#pragma once
#include "gamebase/window/Widget.h"
#include "tables/common/Award.h"

class qyBaseWnd;

/// How a cost shows beside its icon.
struct CostShows {
    bool name = false;
    /// "have/need" for a currency too, which otherwise shows only what is needed.
    bool owned = false;
    /// A tap on the icon leads to where more can be had; otherwise it brings the tip.
    bool leads = true;
};

/// One cost against what the player owns, green while it is enough and red while it isn't. It follows the
/// player's possessions by itself. In layouts <cost name="cost" size="90"/> is an item's icon above
/// "have/need", and <price name="price"/> a small icon beside the amount, for buttons and lines.
///
///     part<CostSlot>("cost").show({ECommonAwardType::Gold, 0, 5000});
class CostSlot : public Widget {
public:
    enum class Shape { Slot, Price };
    explicit CostSlot(Shape shape = Shape::Slot, float width = 0);

    void show(const Award& cost, CostShows shows = {});
    /// A frame without anything in it.
    void showEmpty() { show({}); }
    bool isMet() const;

private:
    void showIcon();
    void showAmounts();

    Award cost_;
    CostShows shows_;
};

/// Fills the slots of a row; those left over hide, and the others close up.
///
///     <costs name="costs" max="5" item="90"/>      showCosts(part("costs"), costs);
void showCosts(Node& row, const std::vector<Award>& costs, CostShows shows = {});

/// Opens the window where more of it can be had: a thing's ways or recipe, a currency's exchange or shop.
/// False where there is none. The window that asks is hidden for as long as the other one is up.
bool offerMore(const Award& need, qyBaseWnd* asking = nullptr);
/// What a refusal says: "…不足", with the first thing that lacks, or nothing where all is there.
std::string lackOf(const std::vector<Award>& costs);
/// Who can't pay hears what lacks first, and is led to more of it.
bool canPayOrOffer(const std::vector<Award>& costs, qyBaseWnd* asking = nullptr);
/// As costs: `if (!canPayOrOffer(inDiamonds(20))) return;`
inline std::vector<Award> inDiamonds(int price) { return {{ECommonAwardType::Diamond, 0, price}}; }
