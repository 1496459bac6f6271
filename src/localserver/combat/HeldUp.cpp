/*
 * Remembers for each way to play the place where the player is stuck and since which day, and
 * derives from it a factor that weakens the enemies there. Another place than the noted one gives
 * 1.
 */
#include "localserver/combat/HeldUp.h"

#include <cmath>

#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/entryOf.h"

namespace {

struct HeldUp {
    std::string Way;
    int Place = 0;
    std::int64_t SinceDay = 0;
};
BOOST_DESCRIBE_STRUCT(HeldUp, (), (Way, Place, SinceDay))
const Note<std::vector<HeldUp>> kHeldUp{"HeldUp"};

}  // namespace

double wornOut(const Role& role, std::string_view wayToPlay, int place) {
    constexpr double kADay = 0.975;
    constexpr std::int64_t kMostDays = 10;
    const std::vector<HeldUp>& all = kHeldUp.of(role);
    const auto found = std::ranges::find(all, wayToPlay, &HeldUp::Way);
    if (found == all.end() || found->Place != place) return 1;
    // Hardly at first, while there is something to train. After a week they give way.
    const std::int64_t days = std::min(serverDay() - found->SinceDay, kMostDays);
    // The square makes it slow at first: about 0.98 after one day, 0.80 after three, 0.29 after
    // seven and 0.08 after ten, where it stays.
    return std::pow(kADay, days * days);
}

void noteHeldUp(Role& role, std::string_view wayToPlay, int place) {
    HeldUp& entry = entryOf(kHeldUp.of(role), &HeldUp::Way, std::string(wayToPlay));
    // Further defeats at the same place must keep the first day, or the count would begin anew
    // with each.
    if (entry.Place != place) entry = {std::string(wayToPlay), place, serverDay()};
}
