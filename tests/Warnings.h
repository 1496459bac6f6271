#pragma once
#include <string>

// A warning or error in the log fails the test that runs, unless the test declares it, before or after, by a
// part of its line.

/// The test also fails when no such line comes.
void expectWarning(std::string part);
/// Such lines may come or not. Without a part, any may: for tests that feed nothing but rubbish.
void allowWarnings(std::string part = "");
