#pragma once
#include <unistd.h>

#include <chrono>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/draw/GraphicsMemory.h"
#include "tests/gamelogic/OnePixel.h"

/// What frames take on a slow phone, worked out from processor time: a busy machine tells the same.
class Phone {
public:
    static constexpr double kSlower = 5;  ///< than a core of ours
    static constexpr double kFrameMs = 100.0 / 3;

    /// Draws the present frame, as the client does before a window: one that lacks pictures is drawn again as
    /// soon as they are there. `msBefore` is what its steps have taken our core.
    void drawFrame(double msBefore) {
        auto* memory = engine::graphicsMemory();
        memory->paintBeside();
        phoneMs = longestMs = 0;
        draw(msBefore);
        letOthersWork(phoneMs);
        while (memory->isWaiting() && phoneMs < kFrameMs) {
            if (memory->isWaitOver()) {
                draw(0);
                continue;
            }
            constexpr double kMoment = 4;
            letOthersWork(kMoment);
            phoneMs += kMoment;
        }
        isShown = !memory->isWaiting();
        letOthersWork(kFrameMs - phoneMs);
    }

    // Of the frame drawn last:
    bool isShown = false;
    double phoneMs = 0;    ///< until it was drawn
    double longestMs = 0;  ///< for which it kept the game's own thread at one go, here

private:
    /// Another thread of this process.
    struct Thread {
        double worked = 0;  ///< seconds
        int idle = 0;       ///< looks at it
    };

    void draw(double msBefore) {
        const double start = clientSeconds();
        screen_.draw();
        const double ms = msBefore + (clientSeconds() - start) * 1000;
        longestMs = std::max(longestMs, ms);
        phoneMs += ms * kSlower;
    }

    /// Until each of the threads beside the game has had so much of a phone's core, or has nothing to do.
    void letOthersWork(double phonesMs) {
        constexpr std::chrono::microseconds kPause(100);
        // Who has just been given something may still sleep.
        const int surelyIdle = engine::graphicsMemory()->isLacking() ? 4 : 1;
        for (bool isOver = false; !isOver;) {
            isOver = true;
            for (const auto& task : std::filesystem::directory_iterator("/proc/self/task")) {
                const int id = std::stoi(task.path().filename());
                if (id == getpid()) continue;
                Thread& thread = others_[id];
                thread.idle = isRunning(task.path()) ? 0 : thread.idle + 1;
                const double hadMs = (secondsOf(id) - thread.worked) * 1000;
                isOver = isOver && (thread.idle >= surelyIdle || hadMs >= phonesMs / kSlower);
            }
            if (!isOver) std::this_thread::sleep_for(kPause);
        }
        for (auto& [id, thread] : others_) thread = {secondsOf(id), 0};
    }
    static bool isRunning(const std::filesystem::path& task) {
        std::string text;
        std::getline(std::ifstream(task / "stat"), text);
        return text.find(") R") != std::string::npos;
    }
    /// By the clock that pthread_getcpuclockid would give to whoever started the thread.
    static double secondsOf(int thread) {
        timespec time{};
        clock_gettime(static_cast<clockid_t>(~static_cast<unsigned>(thread) << 3 | 6), &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    }

    OnePixel screen_;
    std::map<int, Thread> others_;
};
