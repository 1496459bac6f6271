#pragma once
#include "protocol/records/EquipEntry.h"
#include "tables/common/Award.h"

class qyItem;

/// Something that is offered or chosen for the furnace: a piece of equipment, fragments or a gem.
struct Pick {
    static constexpr std::size_t kMost = 5;

    Award award;
    std::optional<EquipEntry> piece{};

    static Pick of(const EquipEntry& piece);
    /// What the furnace gives for it.
    std::vector<Award> yield() const;
    /// Where a window is opened by name, its picks are written as awards.
    void readFrom(const Value& written) { award = readAward(written); }
    /// However many of it.
    bool isSame(const Pick& other) const;
    void showIn(qyItem& icon, bool counted = true) const;
};
using Picks = std::vector<Pick>;
/// The best that is among them, for who agrees to melt it for good (gamecore/player/role/qySetHandler.h).
Value bestOf(const Picks& picks);
using OnPicked = std::function<void(const Picks&)>;

/// How many of a gem's stack are not among the picks.
int gemsLeft(int templateId, const Picks& picks);
