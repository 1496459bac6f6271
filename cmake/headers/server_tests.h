#pragma once
#include "server.h"
#include "tests.h"
