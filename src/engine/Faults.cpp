/*
 * Holds the one global handler and gives it the text of the exception being handled.
 */
#include "engine/Faults.h"

#include <exception>

namespace engine {

namespace {

std::function<void(const std::string& what)> g_faultHandler;

}  // namespace

void setFaultHandler(std::function<void(const std::string& what)> handler) {
    g_faultHandler = std::move(handler);
}

void reportFault() {
    if (!g_faultHandler) throw;
    try {
        // Throwing again is how the current exception's type is found out here.
        throw;
    } catch (const std::exception& fault) {
        g_faultHandler(fault.what());
    } catch (...) {
        g_faultHandler("an exception of unknown kind");
    }
}

}  // namespace engine
