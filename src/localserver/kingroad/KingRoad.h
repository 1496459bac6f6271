#pragma once
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/records/KingRoadInfo.h"
#include "tables/kingroad/KingRoadSettings.h"

/// A task, and how much of what it counts had been done before.
struct WeekTask {
    int Index = 0;
    int TaskId = 0;
    std::int64_t Before = 0;
};
BOOST_DESCRIBE_STRUCT(WeekTask, (), (Index, TaskId, Before))

struct KingRoad {
    int Month = 0;
    std::int64_t Week = 0;
    int Level = 0;
    int Exp = 0;
    int NormalAwardLv = 0;
    int KingAwardLv = 0;
    int KingState = 0;
    int Score = 0;
    /// How often each offer was bought and each exchange made.
    std::vector<int> Bought;
    std::vector<int> Exchanged;
    std::vector<WeekTask> Tasks;
    int TasksDone = 0;
};
BOOST_DESCRIBE_STRUCT(KingRoad, (),
                      (Month, Week, Level, Exp, NormalAwardLv, KingAwardLv, KingState, Score, Bought,
                       Exchanged, Tasks, TasksDone))
extern const Note<KingRoad> kKingRoad;

/// Why the player may not walk it now.
std::optional<EErrorCode> refusalOfKingRoad(const Role& role);
/// Before anything is read or done here: with the month a new road begins, with the week new tasks.
KingRoad& kingRoadOf(Role& role);
void climb(KingRoad& road, int exp);
/// All that the client knows of it.
Value toldOfKingRoad(const Role& role);

/// Serves only who may walk the road now.
template <Reply (*serve)(const Request&, KingRoad&)>
Reply onKingRoad(const Request& request) {
    if (const auto refused = refusalOfKingRoad(request.role)) return *refused;
    return serve(request, kingRoadOf(request.role));
}

/// How often each of a list of offers, counted from 1, was taken.
inline int& countAt(std::vector<int>& counts, int index) {
    counts.resize(std::max(counts.size(), static_cast<std::size_t>(index)));
    return counts[static_cast<std::size_t>(index - 1)];
}
inline int countAt(const std::vector<int>& counts, int index) {
    return index <= std::ssize(counts) ? counts[static_cast<std::size_t>(index - 1)] : 0;
}
