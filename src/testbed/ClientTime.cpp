#include "testbed/ClientTime.h"

#include <ctime>

namespace {

double client = 0, server = 0;

double processSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

}  // namespace

double clientSeconds() { return client; }

ClientsWork::ClientsWork() : start_(processSeconds() - server) {}
ClientsWork::~ClientsWork() { client += processSeconds() - server - start_; }

ServersWork::ServersWork() : start_(processSeconds()) {}
ServersWork::~ServersWork() { server += processSeconds() - start_; }
