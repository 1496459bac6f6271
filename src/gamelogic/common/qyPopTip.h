#pragma once
#include <set>

#include "gamebase/window/Widget.h"

enum class EPopTip { Hero_Up, HeroSkill_Up, Equip_CuiLian, God_Up };

/// A speech bubble beside a button. Each kind shows until it has once stood its three seconds.
class qyPopTip : public Widget {
public:
    qyPopTip();
    /// `scaleX` -1 points the other way. Without a text it says what it said last.
    void show(EPopTip kind, Node& parent, Vec2 position, float scaleX = 1, std::string_view text = "");
    void free() { remove(); }

private:
    std::set<EPopTip> popTipCheck_;
};

inline std::shared_ptr<qyPopTip> createPopTip() { return make<qyPopTip>(); }
/// The scene state makes and frees it.
inline std::shared_ptr<qyPopTip> g_PopTip;
