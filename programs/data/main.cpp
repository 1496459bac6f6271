// ./run data checks the design data: it names all that is wrong with it and fails when there is anything.
// ./run data --messages prints every message with a number, as "messageIds" in config/client.json has them.
#include "art/StandInArt.h"
#include "base/data/Json.h"
#include "protocol/Messages.h"
#include "tables/common/DataCheck.h"
#include "tables/common/LinkKeys.h"

namespace {

void printMessages() {
    Value numbers = Value::record();
    for (const MessageId id : allMessages()) numbers.set(messageName(id), numbers.members().size() + 1);
    fmt::print("{}\n", writeJson(numbers));
}

}  // namespace

int main(int argc, char** argv) {
    if (argc > 1 && std::string_view(argv[1]) == "--messages") return printMessages(), 0;
    std::vector<std::string> faults = checkData();
    std::ranges::copy(checkPictures(art::hasStandIn), std::back_inserter(faults));
    std::ranges::copy(checkLinks([](std::string_view key) { return std::ranges::count(kLinkKeys, key) > 0; }),
                      std::back_inserter(faults));
    for (const std::string& fault : faults) fmt::print("{}\n", fault);
    fmt::print("{} faults in the design data\n", faults.size());
    return faults.empty() ? 0 : 1;
}
