#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"

// What operators' activities gave for many draws, points or scratched fields, and nobody has taken in their
// time.
namespace {

constexpr std::pair<std::string_view, std::string_view> kBoxes[] = {
    {"RobTreasure", "BoxsState"},   {"PrivilegeDraw", "BoxsState"},  {"LocalTurntable", "BoxsState"},
    {"InfiniteGift", "TargetList"}, {"ScratchCard", "ScratchPrize"},
};

const OnDayOver mailed{[](Role& role, std::vector<Award>& left) {
    for (const auto& [kind, boxes] : kBoxes) {
        changeAll(role, kind, [&](Value& activity) {
            if (!isShown(activity)) takeWaiting(activity.member(boxes), left);
        });
    }
}};

}  // namespace
