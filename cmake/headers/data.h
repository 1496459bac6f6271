#pragma once
// What tables, messages and the local server's services are written with.
#include "standard.h"
// ... and on top of that:
#include "base/data/CsvTable.h"
#include "base/data/Described.h"
#include "base/data/Value.h"
#include "platform/Log.h"
