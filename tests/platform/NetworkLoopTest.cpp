/*
 * Hands work to other threads through the loop and checks where the work and its follow-up run,
 * what a thrown exception does, and what the loop's end waits for. The follow-ups come while the
 * loop is stepped.
 */
#include <thread>

#include "platform/Log.h"
#include "tests/platform/NetworkFixture.h"

namespace {

using BesideTheLoop = NetworkTest;

TEST_F(BesideTheLoop, OthersWorkAndItsOwnThreadHearsOfIt) {
    constexpr int kWorks = 100;
    const auto own = std::this_thread::get_id();
    std::vector<int> made(kWorks);
    int told = 0;
    for (int i = 0; i < kWorks; ++i) {
        // Work writes to its own element, so the threads need no lock; -1 marks work done on the
        // loop's thread.
        const auto work = [&made, i, own] { made[i] = std::this_thread::get_id() == own ? -1 : i; };
        loop.beside(work, [&, i] { told += made[i] == i && std::this_thread::get_id() == own; });
    }
    EXPECT_TRUE(reach([&] { return told == kWorks; }));
}

TEST_F(BesideTheLoop, AFaultIsLoggedAndTheRestGoesOn) {
    int errors = 0;
    const auto print = platform::setLogSink([&](platform::LogLevel, std::string_view) { ++errors; });
    bool isTold = false;
    // The follow-up is called even though its work threw.
    loop.beside([] { throw std::runtime_error("no memory left"); }, [&] { isTold = true; });
    EXPECT_TRUE(reach([&] { return isTold; }));
    platform::setLogSink(print);
    EXPECT_EQ(errors, 1);
}

TEST_F(BesideTheLoop, AnEndWaitsOnlyForWhatHasBegun) {
    std::atomic<int> begun = 0;
    const auto work = [&] {
        ++begun;
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    };
    {
        platform::NetworkLoop ending;
        // 10,000 works of 5 ms are 50 seconds of sleep in sum. Those not begun when the loop ends
        // are dropped, and no follow-up runs, as this loop is never stepped.
        for (int i = 0; i < 10'000; ++i) ending.beside(work, [] { FAIL() << "nobody listens any more"; });
    }
    EXPECT_LT(begun, 10'000);
}

}  // namespace
