/*
 * Holds the current host; null selects one that does nothing, so callers needn't check.
 */
#include "gamebase/window/WindowHost.h"

namespace {
WindowHost noHost;
WindowHost* currentHost = &noHost;
}  // namespace

WindowHost& WindowHost::current() { return *currentHost; }

void WindowHost::setCurrent(WindowHost* host) { currentHost = host ? host : &noHost; }
