#pragma once
#include "base/data/Value.h"

/// What has no table of its own: the daily award beside those for recharging.
extern Value kActCommon;
extern Value m_kActWishTurntable;
extern Value kOnlineTable;
/// The stages of the lucky diamond, each with its stake and what may be won.
extern Value kLuckyDiamondTable;

/// A box's picture and what may be in it.
struct OnlineBox {
    std::string icon;
    Value randItems = Value::list();
};

inline OnlineBox getOnlineRandBoxByIndex(int boxId) {
    const Value& box = kOnlineTable["randBoxs"].entryWith("boxid", boxId);
    if (!box.isRecord()) return {};
    return {box["icon"].text(), box["randItems"]};
}

/// The wait for a box in seconds.
inline int getCdByBoxid(int boxId) {
    return kOnlineTable["randBoxs"].entryWith("boxid", boxId)["cd"].integer() * 60;
}
