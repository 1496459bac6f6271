#pragma once
#include "base/data/Described.h"

/// A list of records in a file of the writable folder, written whole or not at all.
Value readDeviceList(const std::string& file);
bool hasDeviceFile(const std::string& file);
void writeDeviceList(const std::string& file, const Value& records);
