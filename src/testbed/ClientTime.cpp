#include "testbed/ClientTime.h"

#include <ctime>

namespace {

double client = 0, server = 0;

/// Of the one thread on which both play; others paint beside it.
double threadSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

}  // namespace

double clientSeconds() { return client; }
double serverSeconds() { return server; }

ClientsWork::ClientsWork() : start_(threadSeconds() - server) {}
ClientsWork::~ClientsWork() { client += threadSeconds() - server - start_; }

ServersWork::ServersWork() : start_(threadSeconds()) {}
ServersWork::~ServersWork() { server += threadSeconds() - start_; }
