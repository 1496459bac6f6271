#pragma once
#include "standard.h"
// ... and on top of that:
#include <gmock/gmock.h>

#include <filesystem>
