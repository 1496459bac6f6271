#pragma once
#include "testbed.h"
#include "tests.h"
