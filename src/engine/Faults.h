#pragma once
#include <functional>
#include <string>

// An exception that escapes the game's code ends the step, touch or answer that it came from, and nothing
// else. Without a handler, as in tests, it goes its way.
namespace engine {

void setFaultHandler(std::function<void(const std::string& what)> handler);
/// Inside a catch block: hands the exception to the handler.
void reportFault();

/// Does the work; false when it ended in a fault.
template <class Work>
bool survives(Work&& work) {
    try {
        work();
        return true;
    } catch (...) {
        reportFault();
        return false;
    }
}

}  // namespace engine
