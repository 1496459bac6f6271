// ./run data checks the design data: it names all that is wrong with it and fails when there is anything.
#include "art/StandInArt.h"
#include "tables/common/DataCheck.h"
#include "tables/common/LinkKeys.h"

int main() {
    std::vector<std::string> faults = checkData();
    std::ranges::copy(checkPictures(art::hasStandIn), std::back_inserter(faults));
    std::ranges::copy(checkLinks([](std::string_view key) { return std::ranges::count(kLinkKeys, key) > 0; }),
                      std::back_inserter(faults));
    for (const std::string& fault : faults) fmt::print("{}\n", fault);
    fmt::print("{} faults in the design data\n", faults.size());
    return faults.empty() ? 0 : 1;
}
