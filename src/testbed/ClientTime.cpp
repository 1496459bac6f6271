#include "testbed/ClientTime.h"

#include <ctime>

namespace {

double serverSeconds = 0;

double processSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

}  // namespace

double clientSeconds() { return processSeconds() - serverSeconds; }

ServersWork::ServersWork() : start_(processSeconds()) {}
ServersWork::~ServersWork() { serverSeconds += processSeconds() - start_; }
