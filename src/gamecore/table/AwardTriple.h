#pragma once
#include "gamecore/table/Award.h"
