/*
 * Reads and writes lists of records as JSON in the writable folder. Reading gives an empty list
 * whenever there is no path, file or valid list; writing without a path does nothing.
 */
#include "gamecore/player/chat/DeviceFile.h"

#include "base/data/Json.h"
#include "base/util/qyGameCore.h"
#include "platform/Files.h"

Value readDeviceList(const std::string& file) {
    const std::string path = qyGameCore::Instance().writablePath(file);
    const auto written = path.empty() ? std::nullopt : platform::readFile(path);
    if (!written) return Value::list();
    const auto records = readJson(*written);
    if (!records) platform::logInfo("{} can't be read and begins anew", file);
    // Valid JSON that isn't a list also counts as empty, but without the log line.
    return records && records->isList() ? *records : Value::list();
}

bool hasDeviceFile(const std::string& file) {
    const std::string path = qyGameCore::Instance().writablePath(file);
    return !path.empty() && platform::readFile(path).has_value();
}

void writeDeviceList(const std::string& file, const Value& records) {
    const std::string path = qyGameCore::Instance().writablePath(file);
    if (!path.empty()) platform::writeFile(path, writeJson(records));
}
