#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/bag/recycle/PickSlot.h"

/// Five slots around a furnace, into which their picks fly once the server has taken them.
class FurnacePage : public Page {
public:
    struct Kind {
        std::string_view layoutTemplate;
        GameEvent success;
        /// The argument of the request that lists the picks.
        std::string_view list;
        /// Where the picks fly, from the middle of the slots.
        Vec2 mouth;
    };
    FurnacePage(qyBaseWnd& centre, const Kind& kind) : Page(centre, kind.layoutTemplate), kind_(kind) {}

    void build() override;
    void refresh() override { fill({}); }

protected:
    /// In the order of their slots.
    Picks picks() const;
    /// From the first slot on, one after the other. Ends a flight where it stands.
    void fill(const Picks& picks);

    /// As the request lists it.
    virtual Value written(const Pick& pick) const = 0;
    Value written(const Picks& picks) const;
    virtual void openSelect(const OnPicked& onPicked) = 0;
    virtual void onDecompose() = 0;
    virtual void onPicksChanged() {}
    /// What will come back for the picks, or may.
    virtual std::vector<Award> outcomes() const;
    /// After the flight, with the slots empty.
    virtual void showResult() {}

private:
    void bind(PickSlot& slot);
    void picksChanged();
    void playerEffect();
    void endFlight();

    Kind kind_;
    std::vector<std::unique_ptr<PickSlot>> slots_;
};
